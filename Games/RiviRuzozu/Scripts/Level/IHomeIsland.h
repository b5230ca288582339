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
// The island where rescued people are brought. The component belongs on the trigger zone from which people can jump
// ashore.
class IHomeIsland
{
public:
    virtual Node& JumpPoint() const = 0; // where people land
    virtual Shared::IWaypointGuideTarget& WaypointGuideTarget() const = 0;
    // Shows the island until the returned scope ends.
    virtual Utils::Scope ApplyFocusOnHomeCamera(Shared::ICameraController& cameras) = 0;
    // Lets the island's signal fire blaze up. Returns when the player has seen it.
    virtual Task<> PlayReadyCollectAnimation(CancellationToken ct) = 0;

protected:
    ~IHomeIsland() = default;
};
}
