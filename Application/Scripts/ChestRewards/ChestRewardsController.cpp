#include "Application/Scripts/ChestRewards/ChestRewardsController.h"

#include "Application/Scripts/Chest/ChestsAnalyticsController.h"
#include "Application/Scripts/Chest/IChestController.h"
#include "Application/Scripts/ChestRewards/ChestContentRoller.h"
#include "Application/Scripts/ChestRewards/ChestProgressUI.h"
#include "Application/Scripts/ChestRewards/ChestRewardsAnalyticsController.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/Rewards/RewardHandler.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Stats/IStatsController.h"
#include "Application/Scripts/Stats/StatsSaveState.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Time/Standstill.h"

#include <algorithm>

namespace Corvalenta::Application
{
using Utils::Permille;

namespace
{
constexpr Permille ClaimingRequirement = Permille::Whole;
}

ChestRewardsController::ChestRewardsController(IUIController& ui, IChestController& chests, IStatsController& stats,
                                               ChestsAnalyticsController& chestsAnalytics, IRewardsController& rewards,
                                               IUIBlockerController& blocker, ISaveStateController& saveState,
                                               ChestContentRoller& roller, ChestRewardsAnalyticsController& analytics,
                                               IChestUnlockSlotsController& slots)
    : _ui(ui),
      _chests(chests),
      _stats(stats),
      _chestsAnalytics(chestsAnalytics),
      _rewards(rewards),
      _blocker(blocker),
      _saveState(saveState),
      _roller(roller),
      _analytics(analytics),
      _slots(slots)
{
}

std::vector<ChestProgressionStep> ChestRewardsController::IncreaseChestProgression(const GameId& gameId,
                                                                                   Permille increase)
{
    std::vector<ChestProgressionStep> steps;
    Permille start = _chests.GetChestProgression().Get();
    for (Permille rest = _chests.IncreaseChestProgressionForGames(increase); rest >= Permille{};
         rest = rest - ClaimingRequirement)
    {
        ChestProgressionStep step{std::exchange(start, {}), std::min(rest, ClaimingRequirement), std::nullopt};
        if (rest >= ClaimingRequirement)
        {
            step.Chest = _chests.GainChest();
            _chests.SetProgressForGamesTo(rest - ClaimingRequirement);
        }
        // There is no movement to show if nothing was gained, or after the last chest was filled exactly.
        if (step.CurrentValue != step.IncreasedValue)
        {
            steps.push_back(std::move(step));
        }
    }
    return steps;
}

Task<> ChestRewardsController::ShowChestRewardProgress(std::vector<ChestProgressionStep> steps, float openingDelay,
                                                       std::string source, CancellationToken ct)
{
    for (const ChestProgressionStep& step : steps)
    {
        // The sign would lie over the list of games if the player has opened that already.
        co_await Standstill::WaitForEnd();
        const auto progress = std::make_shared<ChestProgressUIHandle>(step, openingDelay);
        // The small sign hides nothing of the play, which would otherwise stand still in full sight.
        progress->SetLayer(UILayer::Passing);
        _ui.ShowUI(progress, ct).Forget();
        co_await progress->WaitUntilHide(ct);
        _analytics.SendProgressShow(step.CurrentValue, step.IncreasedValue,
                                    _saveState.GetCurrentState().StatsSaveState->ChestsClaimedCount,
                                    step.Chest.has_value());
        if (step.Chest)
        {
            // The player may have opened the list of games while the bar was filling. The chest does not follow him
            // there.
            co_await Standstill::WaitForEnd();
            co_await _slots.OpenUIForChoice(step.Chest->Id, step.Chest->ConfigType, source, ct);
        }
    }
    // The player may have opened the list of games while the last chest was flying home. The cover of a game's next
    // level would lie over it.
    co_await Standstill::WaitForEnd();
}

Task<const IRewardConfig*> ChestRewardsController::OpenHiddenChest(ChestId chestId, CancellationToken ct,
                                                                   std::vector<std::function<void()>> preclaimActions)
{
    return OpenChest(std::move(preclaimActions), std::move(ct));
}

Task<> ChestRewardsController::ChestClaimedSuccessfully(ChestId chestId, PreClaimActions preClaimActions,
                                                        bool showChestAnimation, CancellationToken ct)
{
    const auto block = _blocker.AddUIBlock(UIBlockType::Blocked);
    preClaimActions.push_back([this, chestId] { _chests.RemoveChest(chestId, SerializationTime::NextFrame); });
    co_await OpenChest(std::move(preClaimActions), ct);
}

Task<const IRewardConfig*> ChestRewardsController::OpenChest(PreClaimActions preClaimActions, CancellationToken ct)
{
    const auto block = _blocker.AddUIBlock(UIBlockType::Blocked);
    const Asset<IRewardConfig> content = co_await _roller.RollChestContent(ct);
    if (!content)
    {
        co_return nullptr;
    }
    Owned<RewardHandler> handler = co_await _rewards.LoadRewardHandler(*content, ct);
    if (!handler || !handler->CanRewardBeClaimed())
    {
        co_return nullptr;
    }

    // There must be no wait between the actions and the claim: then one write to the saved state holds the payment, the
    // removal of the chest and the reward.
    for (const std::function<void()>& action : preClaimActions)
    {
        if (action)
        {
            action();
        }
    }
    _chestsAnalytics.SendChestOpened(_stats.IncreaseOpenedChestsCount());
    co_await _rewards.ClaimReward(std::move(handler), "chest", {}, ct);
    co_return content.Get();
}

Task<Owned<RewardHandler>> ChestRewardsController::RollChestReward(const IChestConfig& chestConfig,
                                                                   CancellationToken ct)
{
    const Asset<IRewardConfig> content = co_await _roller.RollRewardFromChest(chestConfig, ct);
    if (!content)
    {
        co_return Owned<RewardHandler>{};
    }
    co_return co_await _rewards.LoadRewardHandler(*content, ct);
}
}
