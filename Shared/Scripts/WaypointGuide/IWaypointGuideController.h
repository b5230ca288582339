#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/ReactiveList.h"

#include <memory>

namespace Corvalenta::Shared
{
// A place to which the player is guided. Implementations must be components or services, so that a `Ref` can tell when
// they have been destroyed.
class IWaypointGuideTarget
{
public:
    // From now on the target is active whenever `isActive` is true. Before this call it is inactive.
    virtual void Setup(const Stream<bool>& isActive) = 0;
    virtual Vector3 Position() const = 0;
    virtual const ReadOnlyProperty<bool>& IsWaypointActive() const = 0;

protected:
    ~IWaypointGuideTarget() = default;
};

// The active targets, in the order in which they became active.
using WaypointTargets = ReactiveList<Ref<IWaypointGuideTarget>>;

// Shows the way to the active targets, either by a needle in the world or by markers on the screen.
class IWaypointGuideCompass
{
public:
    virtual void SetActiveTargets(std::shared_ptr<const WaypointTargets> targets) = 0;

protected:
    ~IWaypointGuideCompass() = default;
};

class IWaypointGuideController
{
public:
    // Lets `compass` show all active targets. Any number of compasses can be in use.
    virtual void SetupWaypointCompass(IWaypointGuideCompass& compass) = 0;
    virtual void AddWaypoint(IWaypointGuideTarget& target) = 0;
    // Must be called for destroyed targets too. Until then a destroyed target remains in the list, and hides the needle
    // if it is the first one.
    virtual void RemoveWaypoint(const Ref<IWaypointGuideTarget>& target) = 0;

protected:
    ~IWaypointGuideController() = default;
};
}
