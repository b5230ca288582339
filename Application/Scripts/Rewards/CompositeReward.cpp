#include "Application/Scripts/Rewards/CompositeReward.h"

#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"

namespace Corvalenta::Application
{
FIELDS(CompositeRewardConfig, _rewardConfigs)
REGISTER(CompositeRewardConfig)

std::vector<const IRewardConfig*> CompositeRewardConfig::RewardConfigs() const
{
    return RewardsIn(_rewardConfigs);
}

std::vector<const IRewardConfig*> RewardsIn(const std::vector<Asset<IRewardConfig>>& assets)
{
    std::vector<const IRewardConfig*> rewards;
    for (const Asset<IRewardConfig>& asset : assets)
    {
        if (asset)
        {
            rewards.push_back(asset.Get());
        }
    }
    return rewards;
}

Task<> CompositeRewardHandler::LoadReward(CancellationToken ct)
{
    std::vector<Task<Owned<RewardHandler>>> loads;
    for (const IRewardConfig* part : _config.RewardConfigs())
    {
        loads.push_back(_rewards.LoadRewardHandler(*part, ct));
    }
    _loadedHandlers = co_await WhenAll(std::move(loads));
    std::erase_if(_loadedHandlers, [](const Owned<RewardHandler>& handler) { return !handler; });
}

void CompositeRewardHandler::ClaimReward(const std::string& source)
{
    for (const Owned<RewardHandler>& handler : _loadedHandlers)
    {
        handler->Claim(source);
    }
}

Task<> CompositeRewardHandler::ShowReward(CancellationToken ct)
{
    for (const Owned<RewardHandler>& handler : _loadedHandlers)
    {
        co_await handler->Show(ct);
    }
}
}
