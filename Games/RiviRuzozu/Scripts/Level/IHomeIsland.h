#pragma once

#include "Engine/Tasks/Task.h"
#include "Utils/Scope.h"

namespace Corvalenta
{
class Node;
}

namespace Corvalenta::Shared
{
class ICameraController;
class IWaypointGuideTarget;
}

namespace Corvalenta::RiviRuzozu
{
// Where the rescued are brought. It sits on the node of the zone from which they can leap ashore.
class IHomeIsland
{
public:
    virtual Node& JumpPoint() const = 0;
    virtual Shared::IWaypointGuideTarget& WaypointGuideTarget() const = 0;
    // It is shown until the handle is dropped.
    virtual Utils::Scope ApplyFocusOnHomeCamera(Shared::ICameraController& cameras) = 0;
    virtual Task<> PlayReadyCollectAnimation(CancellationToken ct) = 0;

protected:
    ~IHomeIsland() = default;
};
}
