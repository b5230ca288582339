/*
 * Asks the player first whether they like the game, then for stars, and rewards a good rating. The
 * saved status drives the popup: a callback changes it by a command through _saveState, and
 * UpdateStatus then turns it into the page, the close button and, after the reward, the end of the
 * popup. UpdateStatus must therefore follow each change that an open popup should show.
 * TryShowAppRatingFlow decides whether to ask, from the status, the date LastShown and
 * IsPlayerEngaged.
 */
#include "Application/Scripts/AppRatingFlow/AppRatingFlowController.h"

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/AppRatingFlow/AppRatingFlowAnalyticsController.h"
#include "Application/Scripts/AppRatingFlow/AppRatingFlowConfig.h"
#include "Application/Scripts/AppRatingFlow/AppRatingFlowSaveState.h"
#include "Application/Scripts/AppRatingFlowDevice/IAppRatingFlowDeviceController.h"
#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Shop/IAPSaveState.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Utils/Scene/ScopedValue.h"

namespace Corvalenta::Application
{
namespace
{
// From this many stars on, the store asks for a review. The player gets a reward, unless the store could not ask.
constexpr int FirstGoodRating = 4;
constexpr double DaysBetweenQuestions = 1;
// A player who gave fewer than `FirstGoodRating` stars, or whom the store could not ask, is asked again after that.
constexpr double DaysUntilNextRating = 28;

// Starts both waits anew and keeps the answer. TryShowAppRatingFlow also uses it, with Accept,
// when it brings back the stars.
struct MarkConsentDateSaveStateCommand
{
    DateTime Now;
    AppRatingConsentResponse Response;

    void Execute(AppRatingFlowSaveState& record) const
    {
        record.LastShown = Now;
        record.RatingFlowStatus = Response == AppRatingConsentResponse::Accept ? AppRatingFlowStatus::Accepted
                                                                               : AppRatingFlowStatus::Declined;
    }
};

// Leaves LastShown alone, so the 28 days count from the first question's answer or the last return
// of the stars, not from the rating.
struct MarkStarsSelectedSaveStateCommand
{
    int Stars;

    void Execute(AppRatingFlowSaveState& record) const
    {
        record.RatingFlowStatus = AppRatingFlowStatus::GivenRating;
        record.StarsGiven = Stars;
    }
};

// This status is final: TryShowAppRatingFlow neither shows nor resets anything after it.
struct MarkRewardClaimedSaveStateCommand
{
    void Execute(AppRatingFlowSaveState& record) const { record.RatingFlowStatus = AppRatingFlowStatus::Rewarded; }
};

struct ResetWindowForReshowingSaveStateCommand
{
    void Execute(AppRatingFlowSaveState& record) const
    {
        record.RatingFlowStatus = AppRatingFlowStatus::NotShown;
        record.StarsGiven = 0;
    }
};
}

AppRatingFlowController::AppRatingFlowController(IUIController& ui, ISaveStateController& saveState,
                                                 ITimeController& time, CancellationToken cancellationToken,
                                                 IAppRatingFlowDeviceController& device,
                                                 IAddressableResourcesProvider<AppRatingFlowConfig>& configProvider,
                                                 IRewardsController& rewards,
                                                 AppRatingFlowAnalyticsController& analytics)
    : _ui(ui),
      _saveState(saveState),
      _time(time),
      _cancellationToken(std::move(cancellationToken)),
      _device(device),
      _configProvider(configProvider),
      _rewards(rewards),
      _analytics(analytics)
{
}

Task<> AppRatingFlowController::Setup(CancellationToken ct)
{
    // If loading throws, _config stays null: IsPlayerEngaged then uses the defaults, and there is
    // no reward to claim.
    _config = co_await _configProvider.Get(ct);
}

bool AppRatingFlowController::IsPlayerEngaged() const
{
    // Needed until Setup is done. By default 5 missions, 5 games or 100 stars are enough. A single
    // purchase is enough with any config.
    const AppRatingFlowConfig defaults;
    const AppRatingFlowConfig& required = _config ? *_config : defaults;
    const ApplicationSaveState& state = _saveState.GetCurrentState();
    // Stars of the mission road stand for the time that the player has spent.
    return state.MissionRoadSaveState->TotalStarsGained() >= required.RequiredPlayTimeForTrigger ||
           state.MissionSystemSaveState->CompletedMissionsCount >= required.RequiredMissionCountForTrigger ||
           state.IAPSaveState->MoneyPurchasesCount > 0 ||
           static_cast<int>(state.VisitedGames->size()) >= required.RequiredVisitCountForTrigger;
}

Task<> AppRatingFlowController::TryShowAppRatingFlow(CancellationToken ct)
{
    // Looks the state up on every call, because the checks further down must see what ModifyState
    // has changed in between.
    const auto record = [this]() -> const AppRatingFlowSaveState&
    { return *_saveState.GetCurrentState().AppRatingFlowSaveState; };
    const TimeSpan sinceLastShown = _time.UtcNow() - record().LastShown.value_or(DateTime());
    // After a no, nothing here asks again: only a low rating is reset below.
    if (record().RatingFlowStatus == AppRatingFlowStatus::Declined || !IsPlayerEngaged() ||
        sinceLastShown < TimeSpan::FromDays(DaysBetweenQuestions))
    {
        co_return;
    }
    // For example, 3 stars with LastShown 27 days ago change nothing. At 28 days the status goes
    // back to NotShown, and the last check then asks the first question again in this same call.
    if (record().RatingFlowStatus == AppRatingFlowStatus::GivenRating && record().StarsGiven < FirstGoodRating &&
        sinceLastShown >= TimeSpan::FromDays(DaysUntilNextRating))
    {
        _saveState.ModifyState(ResetWindowForReshowingSaveStateCommand{});
    }
    if (record().RatingFlowStatus == AppRatingFlowStatus::Accepted)
    {
        // A player who closes the stars sees them again a day later. Some games call this in every frame between two
        // matches. If the stars came back at once, he could start no other match.
        _saveState.ModifyState(MarkConsentDateSaveStateCommand{_time.UtcNow(), AppRatingConsentResponse::Accept});
    }
    if (record().RatingFlowStatus == AppRatingFlowStatus::NotShown ||
        record().RatingFlowStatus == AppRatingFlowStatus::Accepted)
    {
        // The popup runs on the controller's own token, so cancelling the caller's `ct` does not
        // end it.
        co_await ShowAppRatingFlow(_cancellationToken);
    }
}

Task<> AppRatingFlowController::ShowAppRatingFlow(CancellationToken ct)
{
    // The popup does not end with the game that asked for it, so it may still be open when another game asks.
    if (_isOpen)
    {
        co_return;
    }
    // Sets the page before the popup opens, so a player who accepted earlier goes straight to the
    // stars.
    UpdateStatus();
    // The scope sets _isOpen back even if ShowUI throws. Otherwise no popup could open again.
    const Utils::Scope open = Utils::ScopedValue(_isOpen, true);
    co_await _ui.ShowUI(
        std::make_shared<AppRatingFlowUIHandle>(_isCloseButtonAvailable, _isOpen, _status, _isDimOverlayOn, *this), ct);
}

void AppRatingFlowController::UpdateStatus()
{
    const auto& record = *_saveState.GetCurrentState().AppRatingFlowSaveState;
    // The first question has no close button, so it has to be answered with yes or no.
    _isCloseButtonAvailable.Set(record.RatingFlowStatus != AppRatingFlowStatus::NotShown);
    switch (record.RatingFlowStatus)
    {
    case AppRatingFlowStatus::NotShown:
        _status.Set(AppRatingFlowUIState::AskingConsent);
        break;
    case AppRatingFlowStatus::Declined:
        _status.Set(AppRatingFlowUIState::ThankYou);
        break;
    case AppRatingFlowStatus::Accepted:
        _status.Set(AppRatingFlowUIState::GivingStars);
        break;
    case AppRatingFlowStatus::GivenRating:
        _status.Set(record.StarsGiven >= FirstGoodRating ? AppRatingFlowUIState::ThankYouWithReward
                                                         : AppRatingFlowUIState::ThankYou);
        break;
    case AppRatingFlowStatus::Rewarded:
        // AppRatingFlowUIRoot::Idle waits for this, and then ends.
        _isOpen.Set(false);
        break;
    }
}

void AppRatingFlowController::OnConsentSelected(AppRatingConsentResponse response)
{
    if (response == AppRatingConsentResponse::Accept)
    {
        _analytics.ConsentAccepted();
    }
    else
    {
        _analytics.ConsentDeclined();
    }
    _saveState.ModifyState(MarkConsentDateSaveStateCommand{_time.UtcNow(), response});
    UpdateStatus();
}

void AppRatingFlowController::OnStarSelected(int stars)
{
    _analytics.StarSelected(stars);
    Rate(stars, _cancellationToken).Forget();
}

// Keeps the stars and moves on to the last page. With 5 stars and a successful review, 5 is kept
// and the reward page follows. If the review fails, 0 is kept: no reward now, but another question
// after 28 days. With 2 stars the store is not asked, and 2 is kept.
Task<> AppRatingFlowController::Rate(int stars, CancellationToken ct)
{
    int starsToKeep = stars;
    if (stars >= FirstGoodRating)
    {
        _isDimOverlayOn.Set(true);
        const AppRatingFlowResult result = co_await _device.ReviewApp(ct);
        _isDimOverlayOn.Set(false);
        starsToKeep = result.IsSuccess ? stars : 0;
    }
    _saveState.ModifyState(MarkStarsSelectedSaveStateCommand{starsToKeep});
    UpdateStatus();
}

void AppRatingFlowController::OnCloseRequested()
{
    // Closing the reward page counts as claiming, so the player need not press the claim button.
    // The claim may still be running when the popup closes.
    if (_status == AppRatingFlowUIState::ThankYouWithReward)
    {
        OnClaim();
    }
    _isOpen.Set(false);
}

Task<> AppRatingFlowController::ClaimReward(CancellationToken ct)
{
    // The flag stops a second press while the first claim is running. The saved status stops one
    // after it, also in a later run.
    if (_claimingReward ||
        _saveState.GetCurrentState().AppRatingFlowSaveState->RatingFlowStatus == AppRatingFlowStatus::Rewarded)
    {
        co_return;
    }
    // Set before the first co_await, since another press can come while the reward loads.
    _claimingReward = true;
    _analytics.ClaimedReward();
    // If no reward is configured, `_claimingReward` stays true: otherwise each press would report another claim.
    if (!_config || !_config->ThankYouReward)
    {
        co_return;
    }
    // If claiming fails, the player can press the button again.
    const Utils::Scope end{[this] { _claimingReward = false; }};
    const Asset<IRewardConfig> reward = co_await _config->ThankYouReward.Load();
    if (reward)
    {
        // The command goes along with the claim instead of being run here, so a reward that did
        // not load leaves the status as it was. After the claim, UpdateStatus closes the popup.
        co_await _rewards.ClaimReward(*reward, "app_rating_flow_reward", {MarkRewardClaimedSaveStateCommand{}}, ct);
        UpdateStatus();
    }
}
}
