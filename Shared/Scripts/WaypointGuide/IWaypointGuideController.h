#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/ReactiveList.h"

#include <memory>

namespace Corvalenta::Shared
{
// A place that the player is led to. It is a component or a service, so that a `Ref` tells when it has been destroyed.
class IWaypointGuideTarget
{
public:
    // From now on the target is active while this says so. Before, it is not.
    virtual void Setup(const Stream<bool>& isActive) = 0;
    virtual Vector3 Position() const = 0;
    virtual const ReadOnlyProperty<bool>& IsWaypointActive() const = 0;

protected:
    ~IWaypointGuideTarget() = default;
};

// In the order of their activation.
using WaypointTargets = ReactiveList<Ref<IWaypointGuideTarget>>;

// Shows the way to active targets: a needle in the world, or a screen of markers.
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
    // Any number of compasses may show the same targets.
    virtual void SetupWaypointCompass(IWaypointGuideCompass& compass) = 0;
    virtual void AddWaypoint(IWaypointGuideTarget& target) = 0;
    // Also takes one that has been destroyed. Until then that stays listed, and hides the needle if it is the first.
    virtual void RemoveWaypoint(const Ref<IWaypointGuideTarget>& target) = 0;

protected:
    ~IWaypointGuideController() = default;
};
}
