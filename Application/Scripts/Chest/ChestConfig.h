#pragma once

#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Engine/Content/AssetKey.h"

#include <vector>

namespace Corvalenta::Application
{
// A group of rewards in a chest. If the group is drawn, all its rewards are equally likely.
struct ChestRewardPoolConfig
{
    // How likely this pool is drawn, compared to the weights of the other pools that have a reward for the player. A
    // pool with weight 0 is never drawn.
    float Weight = 1;
    std::vector<AssetKey<IRewardConfig>> Rewards;

    void Fields(FieldVisitor& visit);
};

// The rewards that a chest can contain. Give every chest a pool of coins: if the player already owns everything that a
// chest can contain, it cannot be opened.
class IChestConfig
{
public:
    virtual const std::vector<ChestRewardPoolConfig>& RewardPools() const = 0;

protected:
    ~IChestConfig() = default;
};

class ChestConfig : public IChestConfig
{
public:
    void Fields(FieldVisitor& visit);

    const std::vector<ChestRewardPoolConfig>& RewardPools() const override { return _rewardPools; }

private:
    std::vector<ChestRewardPoolConfig> _rewardPools;
};
}
