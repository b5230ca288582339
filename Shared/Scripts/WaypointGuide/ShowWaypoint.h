#pragma once

#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"
#include "Utils/Scope.h"

#include <memory>

namespace Corvalenta::Shared
{
// Leads the player to the target for as long as the result is kept, which must not outlive the guide.
[[nodiscard]] inline Utils::Scope ShowWaypoint(IWaypointGuideController& guide, IWaypointGuideTarget& target)
{
    auto isActive = std::make_unique<Property<bool>>(false);
    target.Setup(*isActive);
    guide.AddWaypoint(target);
    isActive->Set(true);
    return Utils::Scope{[&guide, isActive = std::move(isActive), target = Ref{target}]
                        {
                            isActive->Set(false);
                            guide.RemoveWaypoint(target);
                        }};
}
}
