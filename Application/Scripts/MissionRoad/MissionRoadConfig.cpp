/*
 * Describes the config's fields to the engine and picks the road that follows a number of
 * completed ones.
 */
#include "Application/Scripts/MissionRoad/MissionRoadConfig.h"

#include "Engine/Fields/Fields.h"

#include <algorithm>

namespace Corvalenta::Application
{
FIELDS(MissionRoadRewardConfig::MissionRoadReward, _requiredPoints, _lowTierReward, _mediumTierReward, _highTierReward)
FIELDS(MissionRoadRewardConfig, _rewardList)
FIELDS(MissionRoadConfig, _rewardConfigs, _midTierProduct, _highTierProduct)
REGISTER(MissionRoadConfig)

int MissionRoadRewardConfig::MissionRoadReward::RequiredPoints() const
{
    // A negative configured cost counts as 0, so paying for a step cannot add stars.
    return std::max(_requiredPoints, 0);
}

const IRewardConfig* MissionRoadRewardConfig::MissionRoadReward::Reward(MissionRoadTier tier) const
{
    return ByTier(tier, _lowTierReward, _mediumTierReward, _highTierReward).Get();
}

const MissionRoadRewardConfig* MissionRoadConfig::RoadAfter(int completedRoads) const
{
    if (_rewardConfigs.empty())
    {
        return nullptr;
    }
    const std::size_t repeating = _rewardConfigs.size() - 1;
    const bool isFirst = completedRoads < 1 || repeating == 0;
    // With 3 roads, 0 completed gives index 0; then 1, 2 and 3 completed give 1, 2 and 1.
    return &_rewardConfigs[isFirst ? 0 : static_cast<std::size_t>(completedRoads - 1) % repeating + 1];
}
}
