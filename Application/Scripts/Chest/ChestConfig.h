#pragma once

#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Engine/Content/AssetKey.h"

#include <vector>

namespace Corvalenta::Application
{
// Rewards that are as likely as each other.
struct ChestRewardPoolConfig
{
    // Against the other pools that have something to give. With 0 it is never drawn.
    float Weight = 1;
    std::vector<AssetKey<IRewardConfig>> Rewards;

    void Fields(FieldVisitor& visit);
};

// What a chest may hold. Give each a pool of coins: a chest that holds only what the player has stays shut.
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
