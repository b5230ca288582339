/*
 * Owns the subscriptions to the added targets and the one list of active targets that each compass
 * receives. The list is shared, so a compass may keep it longer than this service. Disposing ends
 * the subscriptions but leaves the entries.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"

#include <map>

namespace Corvalenta::Shared
{
class WaypointGuideController final : public Service, public IWaypointGuideController, public IDisposable
{
public:
    void SetupWaypointCompass(IWaypointGuideCompass& compass) override { compass.SetActiveTargets(_activeTargets); }
    void AddWaypoint(IWaypointGuideTarget& target) override;
    void RemoveWaypoint(const Ref<IWaypointGuideTarget>& target) override;
    void Dispose() override { _targets.clear(); }

private:
    std::map<Ref<IWaypointGuideTarget>, Subscription> _targets;
    std::shared_ptr<WaypointTargets> _activeTargets = std::make_shared<WaypointTargets>();
};
}
