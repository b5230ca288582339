#pragma once

#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Engine/Content/AssetKey.h"

namespace Corvalenta::Application
{
// Any of the three shows that a player likes the game.
struct AppRatingFlowConfig
{
    AssetKey<IRewardConfig> ThankYouReward;
    int RequiredMissionCountForTrigger = 5;
    int RequiredVisitCountForTrigger = 5;
    // In stars of the mission road, which take time to gather.
    int RequiredPlayTimeForTrigger = 100;

    void Fields(FieldVisitor& visit);
};
}
