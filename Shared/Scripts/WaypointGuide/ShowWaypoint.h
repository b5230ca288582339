#pragma once

#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"
#include "Utils/Scope.h"

#include <memory>

namespace Corvalenta::Shared
{
// Guides the player to `target` until the returned scope ends. The scope must not outlive `guide`.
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
