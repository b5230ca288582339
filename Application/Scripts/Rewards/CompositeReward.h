#pragma once

#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Application/Scripts/Rewards/RewardHandler.h"
#include "Engine/Content/Asset.h"

#include <vector>

namespace Corvalenta::Application
{
class IRewardsController;

// A bundle: all of its parts are given at once, and shown one after the other.
class ICompositeRewardConfig : public IRewardConfig
{
public:
    // The rewards of the bundle. None of them is null.
    virtual std::vector<const IRewardConfig*> RewardConfigs() const = 0;
};

class CompositeRewardConfig : public ICompositeRewardConfig
{
public:
    void Fields(FieldVisitor& visit);

    std::vector<const IRewardConfig*> RewardConfigs() const override;

private:
    std::vector<Asset<IRewardConfig>> _rewardConfigs;
};

// Returns the rewards that the assets hold, without the assets that are empty.
std::vector<const IRewardConfig*> RewardsIn(const std::vector<Asset<IRewardConfig>>& assets);

class CompositeRewardHandler final : public RewardHandler
{
public:
    CompositeRewardHandler(const ICompositeRewardConfig& config, IRewardsController& rewards)
        : _config(config), _rewards(rewards)
    {
    }

    // True if at least one of the rewards in it can be claimed.
    bool CanRewardBeClaimed() const override;

private:
    Task<> LoadReward(CancellationToken ct) override;
    void ClaimReward(const std::string& source) override;
    Task<> ShowReward(CancellationToken ct) override;

    const ICompositeRewardConfig& _config;
    IRewardsController& _rewards;
    std::vector<Owned<RewardHandler>> _loadedHandlers;
};
}
