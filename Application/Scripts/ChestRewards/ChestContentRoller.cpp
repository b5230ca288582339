/*
 * Decides which reward a chest holds. The number of chests opened so far selects a config, the
 * possible rewards of its pools are loaded, and a weighted draw picks a pool and then a reward
 * from it. An empty asset means that there was no config or nothing to draw, so callers must check
 * the result.
 */
#include "Application/Scripts/ChestRewards/ChestContentRoller.h"

#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/AnalyticsSDK/IRemoteConfigController.h"
#include "Application/Scripts/AnalyticsSDK/RemoteConfigKeys.h"
#include "Application/Scripts/Chest/ChestConfig.h"
#include "Application/Scripts/Pets/IPetsController.h"
#include "Application/Scripts/Rewards/PetReward.h"
#include "Application/Scripts/Rewards/PossibleRewards.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Stats/StatsSaveState.h"
#include "Engine/Core/Log.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Flows.h"

#include <algorithm>

namespace Corvalenta::Application
{
std::string ChestContentRoller::NextChestKey() const
{
    const auto& stats = _saveState.GetCurrentState().StatsSaveState;
    const auto hasOpened = [&stats](int count) { return stats.Exists() && stats->ChestsOpenedCount == count; };
    // A saved count of 0 selects the first tutorial config, 1 the second, and 2 or more the
    // generic one.
    const std::string key = hasOpened(0)   ? "First Tutorial Chest Config"
                            : hasOpened(1) ? "Second Tutorial Chest Config"
                                           : "Generic Chest Config";
    // A remote value that is not set counts as false. With true, the key becomes, for example,
    // "GameHub/Generic Chest Config".
    return _remoteConfig.GetBooleanValue(RemoteConfigKeys::GameHub).value_or(false) ? "GameHub/" + key : key;
}

Task<Asset<IRewardConfig>> ChestContentRoller::RollChestContent(CancellationToken ct)
{
    const Asset<IChestConfig> chest =
        co_await Asset<IChestConfig>{LoadResource(NextChestKey(), {"Chest"}, MissingResource::IsExpected)};
    if (!chest)
    {
        co_return Asset<IRewardConfig>{};
    }
    // The local asset stays in this coroutine while it waits, as the called one takes the config
    // by reference.
    co_return co_await RollRewardFromChest(*chest, ct);
}

// `chest` is read again after the wait for the rewards, so it must live until the task has
// finished.
Task<Asset<IRewardConfig>> ChestContentRoller::RollRewardFromChest(const IChestConfig& chest, CancellationToken ct)
{
    std::vector<Task<std::vector<Asset<IRewardConfig>>>> checks;
    for (const ChestRewardPoolConfig& pool : chest.RewardPools())
    {
        checks.push_back(_rewards.Load(pool.Rewards, ct));
    }
    // Results come in the order of the tasks, so `pools[i]` belongs to `RewardPools()[i]`. The
    // weights below rely on this.
    std::vector<std::vector<Asset<IRewardConfig>>> pools = co_await WhenAll(std::move(checks));
    // Pets must go before the weights are built, so that a pool with nothing but pets counts as
    // empty.
    if (!_pets.ArePetsUnlocked())
    {
        for (auto& pool : pools)
        {
            std::erase_if(pool, [](const auto& reward) { return dynamic_cast<const IPetRewardConfig*>(reward.Get()); });
        }
    }

    std::vector<float> weights;
    for (std::size_t i = 0; i < pools.size(); ++i)
    {
        // An empty pool loses its weight to the others. With weights 3 and 1 and the first pool
        // empty, the weights are 0 and 1, and the second pool is drawn for certain.
        weights.push_back(pools[i].empty() ? 0 : chest.RewardPools()[i].Weight);
    }
    // Past this check at least one pool has both a reward and a weight above 0, which the draw
    // below needs.
    if (std::ranges::none_of(weights, [](float weight) { return weight > 0; }))
    {
        LogInfo("No reward available from chest config");
        co_return Asset<IRewardConfig>{};
    }
    // If a pool has weight 1 out of a total of 4 and holds two rewards, each has a chance of 1/8.
    co_return _random.Pick(pools[_random.WeightedIndex(weights)]);
}
}
