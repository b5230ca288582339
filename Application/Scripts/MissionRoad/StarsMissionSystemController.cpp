/*
 * Passes the amount of every star gain on as progress for missions of the type "gain-stars",
 * whatever its source, once Initialize has subscribed.
 */
#include "Application/Scripts/MissionRoad/StarsMissionSystemController.h"

#include "Application/Scripts/MissionRoad/IMissionRoadController.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"

namespace Corvalenta::Application
{
void StarsMissionSystemController::Initialize()
{
    _road.StarsGained().Subscribe(
        this, [this](int amount, const std::string& source)
        { _missions.AdvanceGlobalMission(MissionTypeId{"gain-stars"}, MissionProgress{amount}, SaveNow); });
}
}
