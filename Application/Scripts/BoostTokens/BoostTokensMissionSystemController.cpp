/*
 * Turns each `TokensUsed` event into mission progress equal to the number of tokens spent: using 5
 * tokens advances the mission by 5.
 */
#include "Application/Scripts/BoostTokens/BoostTokensMissionSystemController.h"

#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Application
{
void BoostTokensMissionSystemController::Initialize()
{
    _boostTokens.TokensUsed().Subscribe(
        this, [this](int amount, const Utils::BreadCrumb&)
        { _missions.AdvanceGlobalMission(MissionTypeId{MissionType}, MissionProgress{amount}, SaveNow); });
}
}
