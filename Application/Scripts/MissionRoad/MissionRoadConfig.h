#pragma once

#include "Application/Scripts/MissionRoad/IMissionRoadReward.h"
#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Application/Scripts/Shop/TierProduct.h"
#include "Engine/Content/Asset.h"

#include <vector>

namespace Corvalenta::Application
{
// The steps of one road, with their rewards.
class MissionRoadRewardConfig
{
public:
    class MissionRoadReward final : public IMissionRoadReward
    {
    public:
        void Fields(FieldVisitor& visit);

        int RequiredPoints() const override;
        const IRewardConfig* Reward(MissionRoadTier tier) const override;

    private:
        int _requiredPoints = 0;
        Asset<IRewardConfig> _lowTierReward;
        Asset<IRewardConfig> _mediumTierReward;
        Asset<IRewardConfig> _highTierReward;
    };

    void Fields(FieldVisitor& visit);

    const std::vector<MissionRoadReward>& Rewards() const { return _rewardList; }

private:
    std::vector<MissionRoadReward> _rewardList;
};

class MissionRoadConfig
{
public:
    static constexpr const char* Key = "Application/MissionRoad/MissionRoadConfig";

    void Fields(FieldVisitor& visit);

    // The road that comes after `completedRoads` completed ones. The first road of the list comes only once, unless it
    // is the only one; then the others repeat in order. Null if the list is empty.
    const MissionRoadRewardConfig* RoadAfter(int completedRoads) const;
    // Nothing reads these products: the road gives the player its tiers without the shop.
    const TierProduct& MidTierProduct() const { return _midTierProduct; }
    const TierProduct& HighTierProduct() const { return _highTierProduct; }

private:
    std::vector<MissionRoadRewardConfig> _rewardConfigs;
    TierProduct _midTierProduct;
    TierProduct _highTierProduct;
};
}
