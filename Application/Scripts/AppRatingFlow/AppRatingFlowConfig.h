#pragma once

#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Engine/Content/AssetKey.h"

namespace Corvalenta::Application
{
// Reaching any one of the three numbers, or buying anything for money except a pass's tier, shows that the player likes
// the game and can be asked for a rating.
struct AppRatingFlowConfig
{
    AssetKey<IRewardConfig> ThankYouReward;
    int RequiredMissionCountForTrigger = 5;
    int RequiredVisitCountForTrigger = 5; // different games
    // Measured in stars of the mission road, which take time to gather.
    int RequiredPlayTimeForTrigger = 100;

    void Fields(FieldVisitor& visit);
};
}
