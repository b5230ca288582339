/*
 * Finds out whether a config is a rollable reward, and makes the draw itself. The handler that is
 * created here calls back into RollRewardFromChest when it loads.
 */
#include "Application/Scripts/RollableReward/RollableRewardController.h"

#include "Application/Scripts/Rewards/IRollableRewardConfig.h"
#include "Application/Scripts/Rewards/PossibleRewards.h"
#include "Application/Scripts/RollableReward/RollableRewardHandler.h"
#include "Engine/Core/Log.h"
#include "Engine/Random/Random.h"

namespace Corvalenta::Application
{
Owned<RewardHandler> RollableRewardController::GetHandler(const IRewardConfig& rewardConfig)
{
    const auto* const rollable = dynamic_cast<const IRollableRewardConfig*>(&rewardConfig);
    // Empty means that the config is of another kind, so RewardsController asks the next provider.
    return rollable ? _handlers.Create(*rollable) : Owned<RollableRewardHandler>{};
}

Task<Owned<RewardHandler>> RollableRewardController::RollRewardFromChest(const IRollableRewardConfig& config,
                                                                         CancellationToken ct)
{
    const std::vector<Asset<IRewardConfig>> candidates = co_await _possibleRewards.Load(config.Rewards(), ct);
    if (candidates.empty())
    {
        LogInfo("No reward available from rollable reward");
        co_return Owned<RewardHandler>{};
    }
    // Goes back through RewardsController, so a reward on the list may itself be rollable.
    co_return co_await _rewards.LoadRewardHandler(*_random.Pick(candidates), ct);
}
}
