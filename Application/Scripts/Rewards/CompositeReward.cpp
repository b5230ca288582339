/*
 * Gives a bundle by loading one handler for each part and passing every claim and show on to them
 * in order. Nested bundles are flattened first. Parts with a fixed result load together, chests
 * and rollable rewards follow one by one, and the results are put back into the order of the
 * bundle.
 */
#include "Application/Scripts/Rewards/CompositeReward.h"

#include "Application/Scripts/Rewards/ChestReward.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/Rewards/IRollableRewardConfig.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
bool IsDrawn(const IRewardConfig& reward)
{
    return dynamic_cast<const IChestRewardConfig*>(&reward) || dynamic_cast<const IRollableRewardConfig*>(&reward);
}

// Returns the parts of a bundle. A bundle among them is replaced by its own parts.
std::vector<const IRewardConfig*> PartsOf(const ICompositeRewardConfig& bundle)
{
    std::vector<const IRewardConfig*> parts;
    for (const IRewardConfig* const part : bundle.RewardConfigs())
    {
        if (const auto* const inner = dynamic_cast<const ICompositeRewardConfig*>(part))
        {
            // Recursion keeps the order at any depth: A, [B, C], D becomes A, B, C, D. A bundle
            // that contained itself would never end.
            std::ranges::copy(PartsOf(*inner), std::back_inserter(parts));
        }
        else
        {
            parts.push_back(part);
        }
    }
    return parts;
}
}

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

bool CompositeRewardHandler::CanRewardBeClaimed() const
{
    // An empty list gives false, so a bundle cannot be claimed before it is loaded or when no part
    // has a handler.
    return std::ranges::any_of(_loadedHandlers,
                               [](const Owned<RewardHandler>& part) { return part->CanRewardBeClaimed(); });
}

Task<> CompositeRewardHandler::LoadReward(CancellationToken ct)
{
    const std::vector<const IRewardConfig*> parts = PartsOf(_config);
    std::vector<Task<Owned<RewardHandler>>> loads;
    for (const IRewardConfig* const part : parts)
    {
        if (!IsDrawn(*part))
        {
            loads.push_back(_rewards.LoadRewardHandler(*part, ct));
        }
    }
    std::vector<Owned<RewardHandler>> certain = co_await WhenAll(std::move(loads));

    // Rewards that are drawn by chance are loaded last, and one after the other. They then leave out what another part
    // already gives.
    std::vector<Owned<RewardHandler>> loaded;
    // `next` walks through the fixed results while the loop walks through all parts. For gems,
    // chest, hat, `certain` holds gems and hat: gems take the first, the chest is loaded here, and
    // the hat takes the second. This needs `IsDrawn` to answer the same in both loops.
    auto next = certain.begin();
    for (const IRewardConfig* const part : parts)
    {
        if (IsDrawn(*part))
        {
            loaded.push_back(co_await _rewards.LoadRewardHandler(*part, ct));
        }
        else
        {
            loaded.push_back(std::move(*next++));
        }
    }
    // Empty handlers may go only now, since removing them from `certain` would shift the pairing
    // above. The other methods dereference each handler without a check and rely on this.
    std::erase_if(loaded, [](const Owned<RewardHandler>& handler) { return !handler; });
    _loadedHandlers = std::move(loaded);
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
        // If a part throws, for example on cancellation, the parts after it are not shown, though
        // they have already been claimed.
        co_await handler->Show(ct);
    }
}
}
