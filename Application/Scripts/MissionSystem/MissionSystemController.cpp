/*
 * Runs the life of the current mission. Reported progress goes through `Advance` into the mission
 * that the roller holds; a completed mission has its reward paid and is replaced, and an
 * unfinished one can be exchanged for a price. Lasting changes go to the save state as commands
 * and are read back through `Record`. The claim and the paid roll are coroutines that share
 * `_isReplacingMission`, so that only one of them runs at a time, and they check the state again
 * after waiting, because progress can arrive meanwhile.
 */
#include "Application/Scripts/MissionSystem/MissionSystemController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/MissionSystem/MissionDraws.h"
#include "Application/Scripts/MissionSystem/MissionRoller.h"
#include "Application/Scripts/MissionSystem/MissionState.h"
#include "Application/Scripts/MissionSystem/MissionSystemAnalyticsController.h"
#include "Application/Scripts/MissionSystem/MissionSystemCommands.h"
#include "Application/Scripts/MissionSystem/MissionSystemConfig.h"
#include "Application/Scripts/MissionSystem/UI/MissionSystemUI.h"
#include "Application/Scripts/PremiumCurrency/IShopConnectedPremiumCurrencyController.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Engine/Tasks/Waits.h"
#include "Utils/Scope.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Application
{
namespace
{
constexpr const char* MissionSystemId = "mission_system";
constexpr const char* RerollPlacement = "mission_roll";
constexpr double HoursUntilReminder = 1;
}

MissionSystemController::MissionSystemController(MissionRoller& roller, IAdsController& ads,
                                                 MissionSystemAnalyticsController& analytics,
                                                 IRewardsController& rewards, ISaveStateController& saveState,
                                                 IShopConnectedPremiumCurrencyController& premiumCurrency,
                                                 ITimeController& time, IUIController& ui,
                                                 IHighlightController& highlights, IGameInfoProvider& gameInfos,
                                                 INotificationsController& notifications, Random& random,
                                                 CancellationToken applicationToken)
    : _roller(roller),
      _ads(ads),
      _analytics(analytics),
      _rewards(rewards),
      _saveState(saveState),
      _premiumCurrency(premiumCurrency),
      _time(time),
      _ui(ui),
      _highlights(highlights),
      _gameInfos(gameInfos),
      _notifications(notifications),
      _random(random),
      _applicationToken(std::move(applicationToken))
{
}

void MissionSystemController::Initialize()
{
    _notifications.RegisterNotificationSource(*this);
}

// Must run before this object is destroyed, as the notifications controller has been given a
// reference to it in `Initialize`.
void MissionSystemController::Dispose()
{
    _notifications.UnRegisterNotificationSource(*this);
}

// Looks the record up anew on each call, so that a check after a command or a wait does not rest
// on a reference taken earlier.
const MissionSystemSaveState& MissionSystemController::Record() const
{
    return *_saveState.GetCurrentState().MissionSystemSaveState;
}

Task<> MissionSystemController::Setup(CancellationToken ct)
{
    co_await _roller.Setup(ct);
    // Compares dates, not elapsed time: 23:50 and 00:10 are different days and reset the count,
    // while 00:10 and 23:50 of one date keep it. A clock set back to an earlier date resets it
    // too.
    if (const DateTime now = _time.LocalNow(); now.Date() != Record().CurrentDay.Date())
    {
        _saveState.ModifyState(ResetRollsCountSaveStateCommand{now});
    }
    _isRerollAllowed = Record().HasCompletedAllPresetMissions;
}

const ReadOnlyProperty<std::shared_ptr<const IMissionState>>& MissionSystemController::CurrentMission() const
{
    return _roller.CurrentMission();
}

// Looks at completion only, not at whether the reward has been paid. It therefore stays true
// between the payment and the next roll, which is what lets `ClaimRewardAndRollNewMission` pick up
// a claim that was cut short.
bool MissionSystemController::HasClaimeableReward() const
{
    return _roller.Current() && _roller.Current()->IsComplete();
}

void MissionSystemController::AdvanceMission(const MissionTypeId& type, MissionProgress amount, bool shouldSerialize)
{
    Advance(type, amount, shouldSerialize, /*isGlobal=*/false);
}

void MissionSystemController::AdvanceGlobalMission(const MissionTypeId& type, MissionProgress amount,
                                                   bool shouldSerialize)
{
    Advance(type, amount, shouldSerialize, /*isGlobal=*/true);
}

void MissionSystemController::Advance(const MissionTypeId& type, const MissionProgress& amount, bool shouldSerialize,
                                      bool isGlobal)
{
    _progressReported.Raise(type, amount);
    // The shared pointer keeps the mission alive to the end of the method, even if the roller
    // takes another one meanwhile.
    const std::shared_ptr<MissionState> mission = _roller.Current();
    if (!mission || mission->Config().Type() != type)
    {
        return;
    }
    // A mission of a game counts progress while that game is the current one, whether or not it is
    // reported as global. A mission of no game counts global reports only. So a mission of game A
    // ignores everything reported while game B is current.
    if (mission->Game() ? mission->Game() != _saveState.GetCurrentState().GetCurrentGame() : !isGlobal)
    {
        return;
    }
    // Compared with the state after the change, so that completion is reported once. If the goal
    // is 5 and the count 4, adding 1 completes the mission; adding 1 more finds it complete
    // already.
    const bool wasComplete = mission->IsComplete();
    mission->Advance(amount);
    const bool isJustCompleted = !wasComplete && mission->IsComplete();
    if (isJustCompleted)
    {
        _analytics.SendMissionCompleted(*mission);
    }
    // Completion is saved even if the caller did not ask for it, since the player's claim to the
    // reward depends on it.
    if (shouldSerialize || isJustCompleted)
    {
        FlushMissionState();
    }
}

void MissionSystemController::FlushMissionState()
{
    if (_roller.Current())
    {
        _saveState.ModifyState(RecordCurrentMissionSaveStateCommand{.Mission = _roller.Current()});
    }
}

Task<> MissionSystemController::ClaimRewardAndRollNewMission(Utils::BreadCrumb source, CancellationToken ct)
{
    // The exchange has to stand last. It then sets the flag only if the other conditions let the
    // claim go on; placed first, an early return would leave the flag set with no scope to clear
    // it, and later claims and rolls would be refused.
    if (!HasClaimeableReward() || !_roller.Config() || std::exchange(_isReplacingMission, true))
    {
        co_return;
    }
    // Clears the flag on every way out, including an exception from one of the waits below.
    const Utils::Scope replacing{[this] { _isReplacingMission = false; }};
    // The reward has already been paid if the game ended while the reward was shown. Then only the next mission is
    // missing.
    if (Record().HasClaimedCurrentMissionReward || co_await TryPayReward(source, ct))
    {
        co_await _roller.RollNewMission("claim_reward", ct);
        // Copied again because the saved flag may have changed since `Setup`. Observers then learn
        // that rolls are open.
        _isRerollAllowed = Record().HasCompletedAllPresetMissions;
    }
}

Task<bool> MissionSystemController::TryPayReward(Utils::BreadCrumb source, CancellationToken ct)
{
    // Held across the wait, so that the analytics event names the mission that was paid for,
    // whatever the roller holds by then.
    const std::shared_ptr<const MissionState> mission = _roller.Current();
    const IRewardConfig* const reward =
        DrawReward(_roller.Config()->GetRewardsForDifficulty(mission->Difficulty()), _random);
    // Without a reward the claim flag stays unset and the mission stays in place, so the player
    // can try again.
    if (!reward)
    {
        co_return false;
    }
    // The mark is handed to `ClaimReward` instead of being set here, so that the saved flag tells
    // afterwards whether the reward was really given.
    const std::vector<SaveStateCommand> claimCommands{MarkCurrentMissionRewardClaimedSaveStateCommand{}};
    co_await _rewards.ClaimReward(*reward, MissionSystemId, claimCommands, ct);
    ct.ThrowIfCancelled();
    // `ClaimReward` gives nothing if no handler knows the kind of the reward.
    if (!Record().HasClaimedCurrentMissionReward)
    {
        co_return false;
    }
    _analytics.SendMissionRewardClaimed(*mission, source);
    co_return true;
}

Task<> MissionSystemController::ShowClaimingTutorial(CancellationToken ct)
{
    if (!HasClaimeableReward())
    {
        co_return;
    }
    const std::shared_ptr<const MissionState> mission = _roller.Current();
    // Not awaited, so the highlight stays up while the wait below runs. That wait compares
    // pointers and ends when another mission takes the place of this one, not when the reward is
    // merely paid. Holding `mission` also keeps its address from being used again for the next
    // one, which would make the two look equal.
    _highlights.HighlightFromIds(ct, {ClaimMissionRewardsButtonId}).Forget();
    co_await WaitUntil([&] { return _roller.Current() != mission; });
    _saveState.ModifyState(MarkClaimTutorialShownSaveStateCommand{});
    _highlights.RemoveHighlight();
}

std::vector<Notification> MissionSystemController::CollectNotifications()
{
    // The saved flag is tested as well, because a mission that has been paid for stays complete
    // until the next roll. Without the test, the player would be reminded of a reward already
    // received.
    if (!HasClaimeableReward() || Record().HasClaimedCurrentMissionReward)
    {
        return {};
    }
    return {{.Type = NotificationType::MissionSystemController,
             .Title = "Claim your mission reward!",
             .Body = "You have an unclaimed mission reward!",
             .ScheduleDateTime = _time.LocalNow() + TimeSpan::FromHours(HoursUntilReminder),
             .Source = MissionSystemId}};
}

Task<> MissionSystemController::ShowWindow(CancellationToken ct)
{
    MissionCandidates others = co_await GetOtherMissions(ct);
    // The current mission is read after the previews have arrived, so the window opens with the
    // one that is current by then.
    co_await _ui.ShowUI(
        std::make_shared<MissionSystemUIHandle>(GetCurrentMission(), std::move(others), *this, _isRerollAllowed), ct);
}

std::shared_ptr<const IMissionState> MissionSystemController::GetCurrentMission() const
{
    return _roller.Current();
}

Task<MissionCandidates> MissionSystemController::GetOtherMissions(CancellationToken ct)
{
    return _roller.GetPreviews(std::move(ct));
}

std::string MissionSystemController::GetDisplayText(const MissionConfigId& id) const
{
    // A mission of no game and a game without an entry at the provider both end up as "Global".
    const IGameInfo* const game = id.Game ? _gameInfos.GetGameInfo(*id.Game) : nullptr;
    return game ? game->DisplayName() : "Global";
}

void MissionSystemController::OnShowGameClicked()
{
    if (_roller.Current() && _roller.Current()->Game())
    {
        _ui.SendQuery(ShowGameQuery{*_roller.Current()->Game()});
    }
}

RerollPrice MissionSystemController::GetRerollCost() const
{
    const MissionSystemConfig* const config = _roller.Config();
    return config ? config->GetRerollPrice(Record().RerollCountForToday) : RerollPrice::PremiumCurrency;
}

Task<bool> MissionSystemController::OnRollClicked(CancellationToken ct)
{
    // What the player has paid for is delivered even if the screen closes before that.
    return ForceReroll(_applicationToken);
}

Task<bool> MissionSystemController::ForceReroll(CancellationToken ct)
{
    if (std::exchange(_isReplacingMission, true))
    {
        co_return false;
    }
    const Utils::Scope replacing{[this] { _isReplacingMission = false; }};
    // Read once, before the count goes up, so that the price charged is also the one reported.
    // With the prices free, advertisement and currency and a saved count of 1, this roll costs an
    // advertisement; the count then becomes 2 and the next one costs currency.
    const RerollPrice price = GetRerollCost();
    // Loaded before the payment, so that the player is not charged when there is no other mission
    // to offer.
    const MissionRoller::RerollChoice choice = co_await _roller.LoadRerollChoice(ct);
    // Play time counts on below the missions' window, so a mission can be finished there. A roll would throw its reward
    // away.
    if (choice.IsEmpty() || HasClaimeableReward() || !co_await TryPayReroll(price, ct))
    {
        co_return false;
    }
    _saveState.ModifyState(IncreaseDailyRollCountSaveStateCommand{});
    if (_roller.Current())
    {
        // Has to come before `Reroll`, while the mission being given up is still the current one.
        _analytics.SendMissionDiscarded(*_roller.Current(), price);
    }
    _roller.Reroll(choice);
    co_return true;
}

Task<bool> MissionSystemController::TryPayReroll(RerollPrice price, CancellationToken ct)
{
    switch (price)
    {
    case RerollPrice::Free:
        co_return true;
    case RerollPrice::RewardedAd:
        // The mission may have been finished while the advertisement was loading.
        co_return co_await _ads.ShowPreloadedRewardedAd(RerollPlacement, ct) && !HasClaimeableReward();
    case RerollPrice::PremiumCurrency:
        co_return co_await _premiumCurrency.TrySpend(_roller.Config()->PremiumCurrencyCost(),
                                                     {MissionSystemId, "forced_reroll"}, {}, ct);
    }
    // A price that matches no case above counts as not paid, so the roll is refused.
    co_return false;
}
}
