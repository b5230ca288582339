/*
 * Decides when a daily reward is due, shows the calendar and carries out the claim. One entry
 * point only shows the calendar, with a text on what comes next, while the other runs when a
 * reward is due and claims it after the calendar has closed. Whether and what the player gets
 * follows from the save: progress on the road, the date of the last claim and the number of
 * claims. A claim moves the last two on, which is what stops a second one on the same day.
 */
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsController.h"

#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsAnalyticsController.h"
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsSaveState.h"
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsUI.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameUnlocking/GameUnlockRewardConfig.h"
#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/Rewards/PossibleRewards.h"
#include "Application/Scripts/Rewards/RewardHandler.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Tasks/Waits.h"
#include "Utils/Options/Contains.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/BreadCrumb.h"

#include <fmt/format.h>

#include <algorithm>
#include <ranges>

namespace Corvalenta::Application
{
namespace
{
// Daily rewards start after this step of the first star pass: before it, a new player has enough to learn.
constexpr int FirstRoadStepWithRewards = 7;
// Counted from the start of the day of the last claim, so the reminder comes at noon of the next day.
constexpr double HoursUntilReminder = 36;

struct ClaimDailyLoginRewardCommand
{
    // Passed in, so that the saved time is the very one from which the analytics interval is
    // measured.
    DateTime LocalNow;

    void Execute(DailyLoginRewardsSaveState& record) const
    {
        // Stops at the largest value, because an overflow could make the count negative, which
        // `StatusAfter` does not accept.
        record.ClaimCount = Utils::AddSaturated(record.ClaimCount, 1);
        record.LastClaimLocalTime = LocalNow;
    }
};
}

DailyLoginRewardsController::DailyLoginRewardsController(
    ISaveStateController& saveState, ITimeController& time, IUIBlockerController& blocker, IUIController& ui,
    IRewardsController& rewards, IAddressableResourcesProvider<DailyLoginRewardsConfig>& config,
    IGameInfoProvider& games, INotificationsController& notifications, DailyLoginRewardsAnalyticsController& analytics,
    const PossibleRewards& possibleRewards)
    : _saveState(saveState),
      _time(time),
      _blocker(blocker),
      _ui(ui),
      _rewards(rewards),
      _config(config),
      _games(games),
      _notifications(notifications),
      _analytics(analytics),
      _possibleRewards(possibleRewards)
{
}

Task<> DailyLoginRewardsController::ShowDailyRewardWindow(CancellationToken ct)
{
    // The block is a local of the coroutine, so it lasts until the calendar has closed and ends on
    // every way out, exceptions included.
    const auto block = _blocker.AddUIBlock(UIBlockType::Blocked);
    if (const DailyLoginRewardsConfig* const config = co_await _config.Get(ct))
    {
        co_await ShowDailyLoginRewardUI(*config, DescribeOutlook(), ct);
    }
}

Task<> DailyLoginRewardsController::TryShowDailyRewardFlow(CancellationToken ct)
{
    const auto block = _blocker.AddUIBlock(UIBlockType::Blocked);
    // Checked first, so that no configuration is loaded when nothing is due.
    if (!IsEligibleForNextReward())
    {
        co_return;
    }
    if (const DailyLoginRewardsConfig* const config = co_await _config.Get(ct))
    {
        co_await ShowDailyLoginRewardUI(*config, std::nullopt, ct);
        // If the list of games has closed the calendar, the list opens in this frame. The reward's screen must open
        // after it, or the list would cover it.
        co_await NextFrame();
        co_await ClaimCurrentReward(*config, ct);
    }
}

const DailyLoginRewardsSaveState& DailyLoginRewardsController::Record() const
{
    return *_saveState.GetCurrentState().DailyLoginRewardsSaveState;
}

bool DailyLoginRewardsController::HaveRewardsBegun() const
{
    const MissionRoadSaveState& road = *_saveState.GetCurrentState().MissionRoadSaveState;
    // One completed road is enough, whatever the step count: 1 road with 0 steps passes, and so do
    // 0 roads with 7 steps, but not 0 roads with 6.
    return road.CompletedRoadsCount > 0 || road.CompletedStepsCount >= FirstRoadStepWithRewards;
}

bool DailyLoginRewardsController::IsEligibleForNextReward() const
{
    const std::optional<DateTime>& lastClaim = Record().LastClaimLocalTime;
    // Compares calendar dates, not elapsed time: after a claim at 23:50 the next one is possible
    // at 00:10.
    return HaveRewardsBegun() && (!lastClaim || lastClaim->Date() != _time.LocalNow().Date());
}

std::string DailyLoginRewardsController::DescribeOutlook() const
{
    if (!HaveRewardsBegun())
    {
        return fmt::format("Rewards begin after step {} of the Star pass.", FirstRoadStepWithRewards);
    }
    return IsEligibleForNextReward() ? "Most games give today's reward between rounds."
                                     : "The next reward comes tomorrow.";
}

// Returns the current sequence as it applies to this player, with fallbacks for games and
// replacements for things already owned. The calendar and the claim both call it, so they follow
// the same rules.
DailyRewardStatus DailyLoginRewardsController::GetCurrentRewardStatus(const DailyLoginRewardsConfig& config) const
{
    DailyRewardStatus status = config.StatusAfter(Record().ClaimCount);
    const std::vector<GameId> unlocked = _saveState.GetCurrentState().GetUnlockedGames();
    for (const IRewardConfig*& reward : status.Rewards)
    {
        const auto* const unlock = dynamic_cast<const IGameUnlockRewardConfig*>(reward);
        const std::optional<GameId> game = unlock ? unlock->SpecificGame() : std::nullopt;
        // A reward that unlocks no specific game is left alone here. One that names a game gives
        // way to its fallback if the game is unlocked already or has no game info.
        if (game && (Utils::Contains(unlocked, *game) || !_games.GetGameInfo(*game)))
        {
            // Changes the pointer in this result only, not the configuration.
            reward = &unlock->Fallback();
        }
    }
    // Except for games, days that were claimed already keep what they gave. Only the rewards to come are replaced if
    // the player owns them.
    for (const IRewardConfig*& reward : status.Rewards | std::views::drop(std::max(status.Index, 0)))
    {
        // Runs after the loop above, so a fallback chosen there is checked too. With an index of
        // 2, days 0 and 1 are skipped. An index of -1 is raised to 0, since `drop` must not get a
        // negative count.
        reward = _possibleRewards.UnlessOwned(reward);
    }
    return status;
}

Task<> DailyLoginRewardsController::ShowDailyLoginRewardUI(const DailyLoginRewardsConfig& config,
                                                           std::optional<std::string> outlook, CancellationToken ct)
{
    DailyRewardStatus status = GetCurrentRewardStatus(config);
    // Moving the list out leaves `status.Index` as it was, so it can still be read in the same
    // call.
    const auto calendar = std::make_shared<DailyLoginRewardsUIHandle>(std::move(status.Rewards), status.Index, _games);
    calendar->Outlook = std::move(outlook);
    // Only the hiding is waited for. The outlook is set before this call, so that the screen can
    // find it when it opens.
    _ui.ShowUI(calendar, ct).Forget();
    co_await calendar->WaitUntilHide(ct);
}

Task<> DailyLoginRewardsController::ClaimCurrentReward(const DailyLoginRewardsConfig& config, CancellationToken ct)
{
    // Worked out again instead of being taken from the calendar, because the save may have changed
    // while that was open.
    const DailyRewardStatus status = GetCurrentRewardStatus(config);
    if (status.Index < 0)
    {
        co_return;
    }
    // Loaded before the record is changed, so a reward without a handler does not use up the day.
    const Owned<RewardHandler> handler = co_await _rewards.LoadRewardHandler(*status.Rewards[status.Index], ct);
    // Another call may have claimed today's reward while this one's calendar was open.
    if (!handler || !IsEligibleForNextReward())
    {
        co_return;
    }
    const DateTime now = _time.LocalNow();
    // Has to be read before the command below overwrites the last claim. It stays empty on a first
    // claim.
    const auto sinceLastClaim = Record().LastClaimLocalTime.transform([now](DateTime last) { return now - last; });
    // Nothing is awaited between the check above and `Claim`, so no other coroutine on this thread
    // can slip in and claim the same day. Recording the claim makes the later ones fail that
    // check.
    _saveState.ModifyState(ClaimDailyLoginRewardCommand{now});
    handler->Claim("daily-login");
    // `status` dates from before the claim, so its index needs the + 1, while `ClaimCount` is read
    // afterwards and includes this claim already.
    _analytics.SendClaimReward(status.Index + 1, Record().ClaimCount, sinceLastClaim);
    co_await handler->Show(ct);
    co_await _notifications.TryAskForPermission("daily-login-rewards", ct);
    // Comes after the new claim time is saved, since the reminder is worked out from it.
    _notifications.UpdateNotifications();
}

std::vector<Notification> DailyLoginRewardsController::CollectNotifications()
{
    const std::optional<DateTime>& lastClaim = Record().LastClaimLocalTime;
    // Without a claim there is no day to count from, so there is no reminder.
    if (!lastClaim)
    {
        return {};
    }
    // A claim on Monday at 20:00 counts from Monday 00:00, and 36 hours later is Tuesday 12:00.
    // The sum is made in local time and converted last, so that it is noon for the player.
    return {{NotificationType::DailyReward, "Time to collect!",
             "Your daily rewards are waiting for you. Come back and claim them today.",
             (lastClaim->Date() + TimeSpan::FromHours(HoursUntilReminder)).ToUtc(), "daily_login_rewards"}};
}
}
