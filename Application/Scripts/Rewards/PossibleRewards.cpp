#include "Application/Scripts/Rewards/PossibleRewards.h"

#include "Application/Scripts/Avatars/AvatarsSaveState.h"
#include "Application/Scripts/Rewards/IAvatarExtensionRewardConfig.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Tasks/Flows.h"

namespace Corvalenta::Application
{
namespace
{
Task<Asset<IRewardConfig>> LoadIfPossible(AssetKey<IRewardConfig> key, RewardCheck isPossible, CancellationToken ct)
{
    Asset<IRewardConfig> reward = co_await key.Load();
    if (reward && !co_await isPossible(*reward, ct))
    {
        reward.Release();
    }
    co_return reward;
}
}

Task<std::vector<Asset<IRewardConfig>>> LoadPossibleRewards(const std::vector<AssetKey<IRewardConfig>>& rewards,
                                                            RewardCheck isPossible, CancellationToken ct)
{
    std::vector<Task<Asset<IRewardConfig>>> checks;
    for (const AssetKey<IRewardConfig>& key : rewards)
    {
        checks.push_back(LoadIfPossible(key, isPossible, ct));
    }
    std::vector<Asset<IRewardConfig>> possible = co_await WhenAll(std::move(checks));
    std::erase_if(possible, [](const Asset<IRewardConfig>& reward) { return !reward; });
    co_return possible;
}

Task<bool> OwnsExtension(ISaveStateController& saveState, const IAvatarExtensionRewardConfig& reward, std::string kind,
                         CancellationToken ct)
{
    const Asset<IAvatarExtensionConfig> extension = co_await reward.Config().Load();
    co_return extension&& saveState.GetCurrentState().AvatarsSaveState->OwnsItem(kind, extension->Id().Id);
}
}
