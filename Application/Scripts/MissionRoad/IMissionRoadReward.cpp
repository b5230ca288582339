/*
 * Recognises a game unlock by the reward's runtime type; a tier without a reward gives false.
 */
#include "Application/Scripts/MissionRoad/IMissionRoadReward.h"

#include "Application/Scripts/GameUnlocking/GameUnlockRewardConfig.h"

namespace Corvalenta::Application
{
bool IMissionRoadReward::UnlocksGame(MissionRoadTier tier) const
{
    return dynamic_cast<const IGameUnlockRewardConfig*>(Reward(tier)) != nullptr;
}
}
