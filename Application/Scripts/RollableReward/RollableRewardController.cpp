#include "Application/Scripts/RollableReward/RollableRewardController.h"

#include "Application/Scripts/Avatars/AvatarsSaveState.h"
#include "Application/Scripts/Avatars/IAvatarConfig.h"
#include "Application/Scripts/Rewards/AvatarReward.h"
#include "Application/Scripts/Rewards/IAvatarExtensionRewardConfig.h"
#include "Application/Scripts/Rewards/IRollableRewardConfig.h"
#include "Application/Scripts/Rewards/PossibleRewards.h"
#include "Application/Scripts/RollableReward/RollableRewardHandler.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Core/Log.h"
#include "Engine/Random/Random.h"
#include "Utils/Options/Contains.h"

#include <functional>

namespace Corvalenta::Application
{
Owned<RewardHandler> RollableRewardController::GetHandler(const IRewardConfig& rewardConfig)
{
    const auto* const rollable = dynamic_cast<const IRollableRewardConfig*>(&rewardConfig);
    return rollable ? _handlers.Create(*rollable) : Owned<RollableRewardHandler>{};
}

Task<Owned<RewardHandler>> RollableRewardController::RollRewardFromChest(const IRollableRewardConfig& config,
                                                                         CancellationToken ct)
{
    const std::vector<Asset<IRewardConfig>> candidates = co_await LoadPossibleRewards(
        config.Rewards(), std::bind_front(&RollableRewardController::IsRewardConfigAPossibleReward, this), ct);
    if (candidates.empty())
    {
        LogInfo("No reward available from rollable reward");
        co_return Owned<RewardHandler>{};
    }
    co_return co_await _rewards.LoadRewardHandler(*_random.Pick(candidates), ct);
}

Task<bool> RollableRewardController::IsRewardConfigAPossibleReward(const IRewardConfig& reward, CancellationToken ct)
{
    if (const auto* const extension = dynamic_cast<const IAvatarExtensionRewardConfig*>(&reward))
    {
        co_return !co_await OwnsExtension(_saveState, *extension, extension->ExtensionType(), ct);
    }
    if (const auto* const avatarReward = dynamic_cast<const IAvatarRewardConfig*>(&reward))
    {
        const Asset<IAvatarConfig> avatar = co_await avatarReward->AvatarConfig().Load();
        const auto& owned = *_saveState.GetCurrentState().AvatarsSaveState->UnlockedAvatars;
        co_return !avatar || !Utils::Contains(owned, avatar->Id().Value);
    }
    co_return true;
}
}
