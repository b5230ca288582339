#pragma once

#include "Application/Scripts/MissionRoad/IMissionRoadReward.h"
#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Engine/Content/Asset.h"

#include <vector>

namespace Corvalenta::Application
{
// One road.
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

    class RoadTierProduct
    {
    public:
        void Fields(FieldVisitor& visit);
        const std::string& ProductId() const { return _productId; }

    private:
        std::string _productId;
    };

    void Fields(FieldVisitor& visit);

    // The first road is walked once; the others take turns. Null where there is none.
    const MissionRoadRewardConfig* RoadAfter(int completedRoads) const;
    const RoadTierProduct& MidTierProduct() const { return _midTierProduct; }
    const RoadTierProduct& HighTierProduct() const { return _highTierProduct; }

private:
    std::vector<MissionRoadRewardConfig> _rewardConfigs;
    RoadTierProduct _midTierProduct;
    RoadTierProduct _highTierProduct;
};
}
