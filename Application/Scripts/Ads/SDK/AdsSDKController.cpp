/*
 * Runs start-up, loading and showing as coroutines over `IAdSDK`. Start-up passes the player's
 * consent on, settles the service's own consent form and only then initializes the SDK. A load
 * puts its advertisement into the slot of its kind, and a show takes it from there, listens to its
 * events until one decides the outcome, and empties the slot. Failures of loads and shows don't
 * reach the caller as exceptions: they end as an empty slot or a failed `AdResult`.
 */
#include "Application/Scripts/Ads/SDK/AdsSDKController.h"

#include "Application/Scripts/Ads/SDK/AdsSDKAnalytics.h"
#include "Application/Scripts/AttributionSDK/IAttributionEventsController.h"
#include "Application/Scripts/OutsideServices/ServiceSettings.h"
#include "Application/Scripts/SocialSDK/ISocialSDKController.h"
#include "Application/Scripts/UserConsent/IUserConsentController.h"
#include "Engine/Core/Log.h"
#include "Engine/Tasks/Completion.h"
#include "Engine/Tasks/TaskScope.h"
#include "Engine/Tasks/Waits.h"
#include "Utils/Scope.h"

namespace Corvalenta::Application
{
namespace
{
// A reward may arrive a little later than the news that the advertisement was closed.
constexpr double SecondsToWaitForReward = 0.5;

std::string FormatFormError(const AdFormError& error)
{
    return fmt::format("{} ({})", error.Message, error.Code);
}

std::string OrUnknown(std::string error)
{
    return error.empty() ? "<unknown>" : std::move(error);
}
}

Task<bool> AdsSDKController::Initialize(CancellationToken ct)
{
    try
    {
        // Comes before the SDK is initialized, so that the networks have the player's choice when
        // the service starts.
        PassConsentOn();
        if (co_await CheckUserConsent(ct))
        {
            _analytics.SendInitStart();
            co_await _sdk.Initialize(ct);
            _analytics.SendInitComplete();
            co_return true;
        }
        LogError("Unable to initialize AdMob: Error checking for user consent");
    }
    // The game also works without advertisements.
    catch (const std::exception&)
    {
        LogException(std::current_exception(), "initializing ads");
    }
    co_return false;
}

// Reads the player's choice anew on each call, at start-up and before each load, so a change takes
// effect with the next load.
void AdsSDKController::PassConsentOn()
{
    const bool isLegalAge = _userConsent.IsLegalAge();
    const bool isPersonalized = _userConsent.HasConsentForPersonalizedAds();
    const auto text = [](bool flag) { return flag ? "true" : "false"; };

    _sdk.SetNetworkConsent(AdNetwork::First, "has_user_consent", text(isPersonalized));
    // Some keys state the opposite of the flag they come from. An adult who refused personalized
    // advertisements gives "has_user_consent" = "false", "is_age_restricted_user" = "false" and
    // "do_not_sell" = "true".
    _sdk.SetNetworkConsent(AdNetwork::First, "is_age_restricted_user", text(!isLegalAge));
    _sdk.SetNetworkConsent(AdNetwork::First, "do_not_sell", text(!isPersonalized));
    _sdk.SetNetworkConsent(AdNetwork::Second, "consent", text(isPersonalized));
    _sdk.SetNetworkConsent(AdNetwork::Second, "do_not_sell", text(!isPersonalized));
    _sdk.SetNetworkConsent(AdNetwork::Third, "gdpr.consent", text(isPersonalized));
    _sdk.SetNetworkConsent(AdNetwork::Third, "privacy.consent", text(isPersonalized));
    _sdk.SetRequestConfiguration({.IsUnderAgeOfConsent = !isLegalAge, .IsSameAppKeyEnabled = isPersonalized});
}

Task<bool> AdsSDKController::CheckUserConsent(CancellationToken ct)
{
    _analytics.SendUpdateConsent();
    if (const auto error = co_await _sdk.UpdateConsentInformation(!_userConsent.IsLegalAge(), ct))
    {
        _analytics.SendUpdateConsentError(FormatFormError(*error));
        co_return false;
    }
    // Without a form there is nothing to ask the player, which counts as agreement to go on and
    // not as an error.
    if (!_sdk.IsConsentFormAvailable())
    {
        co_return true;
    }
    // The form is shown again until the player has given the answer that is required.
    while (true)
    {
        _analytics.SendLoadConsentForm();
        if (const auto error = co_await _sdk.LoadConsentForm(ct))
        {
            _analytics.SendLoadConsentFormError(FormatFormError(*error));
            co_return false;
        }
        // Checked after the load and before the form is shown, so a form that is available but not
        // required is loaded and then skipped. After the player has closed a form, the next round
        // loads it anew and this check decides whether he has to see it again.
        if (_sdk.ConsentStatus() != AdConsentStatus::Required)
        {
            co_return true;
        }
        _analytics.SendShowConsentForm();
        if (const auto error = co_await _sdk.ShowConsentForm(ct))
        {
            _analytics.SendShowConsentFormError(FormatFormError(*error));
            co_return false;
        }
    }
}

// Cancelling the caller does not stop the load: its advertisement is kept for the next show.
Task<> AdsSDKController::PreloadNext(AdKind kind, CancellationToken ct)
{
    // The slot is emptied first, so `HasPreloaded` is false during the load and `Load` finds room
    // for the new advertisement.
    ClearCurrent(kind);
    const SharedTask<> load{[this, kind] { return Load(kind); }};
    co_await load.Wait();
}

Task<> AdsSDKController::Load(AdKind kind)
{
    _analytics.SendPreloadStart(kind);
    const bool isRewarded = kind == AdKind::Rewarded;
    LoadedAd loaded;
    try
    {
        PassConsentOn(); // the player may have changed his mind in the settings
        // The token is empty because the load has to go on when its caller is cancelled.
        loaded = co_await _sdk.Load(kind, isRewarded ? _settings.RewardedAdUnitId : _settings.InterstitialAdUnitId, {});
    }
    // The exception must not leave this task: shows that wait for the load would fail with it.
    catch (const std::exception& error)
    {
        loaded.Error = error.what();
    }
    // An error text counts as a failure even if an advertisement came with it. A missing
    // advertisement without a text is reported as "<unknown>".
    if (!loaded.Ad || !loaded.Error.empty())
    {
        _analytics.SendPreloadError(kind, OrUnknown(std::move(loaded.Error)));
        co_return;
    }
    // A load whose caller was cancelled may finish after a later one, whose advertisement may be on the screen by now.
    // The late one is not needed then.
    if (Current(kind))
    {
        loaded.Ad->Destroy();
    }
    else
    {
        Current(kind) = std::move(loaded.Ad);
    }
    // Sent for a late advertisement that was just destroyed too, since the load itself succeeded.
    _analytics.SendPreloadSuccess(kind);
}

bool AdsSDKController::HasPreloaded(AdKind kind) const
{
    // Read directly because `Current` is not const. A filled slot alone is not enough: an
    // advertisement may have become unshowable while it was held.
    const auto& ad = _current[static_cast<std::size_t>(kind)];
    return ad && ad->CanShow();
}

Task<AdResult> AdsSDKController::ShowPreloaded(AdKind kind, CancellationToken ct)
{
    if (!Current(kind))
    {
        co_return AdResult{.Error = "No video preloaded"};
    }
    // Runs on every way out from here, also when the advertisement is not ready or the show
    // throws. One attempt therefore uses the advertisement up, and the next show needs a new
    // `PreloadNext`.
    const Utils::Scope end{[this, kind] { ClearCurrent(kind); }};
    if (!Current(kind)->CanShow())
    {
        co_return AdResult{.Error = "Preloaded video not ready"};
    }
    try
    {
        // `Show` gets its own share of the pointer, so the object stays alive until the show has
        // ended, even if the slot is emptied meanwhile.
        co_return co_await Show(kind, Current(kind), ct);
    }
    catch (const Cancelled&)
    {
        co_return AdResult{.Error = "Operation canceled"};
    }
    catch (const std::exception&)
    {
        LogException(std::current_exception(), "showing an ad");
        co_return AdResult{.Error = "Unhandled exception"};
    }
}

// Shows `ad` and returns the outcome that the first decisive event tells: closed, failed, or reward earned.
Task<AdResult> AdsSDKController::Show(AdKind kind, std::shared_ptr<IAd> ad, CancellationToken ct)
{
    Completion<AdResult> outcome;
    // The order of these three locals matters. They are destroyed in reverse, so the handlers go
    // before the scope that they start a task in, and the scope goes before the outcome that this
    // task writes to.
    TaskScope closing{ct};
    const Subscription subscriptions[] = {
        ad->Clicked.Subscribe([&] { _analytics.SendClicked(kind); }),
        ad->Paid.Subscribe([&](const AdPaidValue& value) { ReportRevenue(kind, value); }),
        ad->ImpressionRecorded.Subscribe([&] { _analytics.SendImpressionRecorded(kind); }),
        ad->Opened.Subscribe([&] { _analytics.SendOpened(kind); }),
        ad->Closed.Subscribe(
            [&]
            {
                _analytics.SendClosed(kind);
                // An interstitial has no reward to wait for, so closing it is already the success.
                if (kind == AdKind::Interstitial)
                {
                    outcome.SetResult({.IsSuccess = true});
                    return;
                }
                // Closing a rewarded advertisement decides nothing yet. A reward that arrives 0.2
                // seconds later still makes the show a success; if none has come after 0.5
                // seconds, the outcome is "early close". The time is unscaled, so the wait also
                // ends while the game's time stands still.
                closing.Run(
                    [&outcome](CancellationToken) -> Task<>
                    {
                        co_await Delay(SecondsToWaitForReward, TimeBase::Unscaled);
                        outcome.SetResult({.Error = "early close"});
                    });
            }),
        ad->Failed.Subscribe(
            [&](const std::string& error)
            {
                _analytics.SendFailed(kind, OrUnknown(error));
                outcome.SetResult({.Error = OrUnknown(error)});
            }),
        ad->RewardEarned.Subscribe(
            [&](const std::string& type, double amount)
            {
                LogInfo("Successful rewarded ad: {} x{}", type, amount);
                // The reward decides at once, whether `Closed` has been raised before it or not.
                outcome.SetResult({.IsSuccess = true});
            }),
    };
    // Must come after the subscriptions, or an event raised during this call would be missed.
    ad->Show();
    AdResult result = co_await outcome.Wait();
    // The outcome arrives while `ad` is still raising an event, and the caller destroys `ad`.
    co_await NextFrame();
    co_return result;
}

void AdsSDKController::ReportRevenue(AdKind kind, const AdPaidValue& value)
{
    _analytics.SendPaid(kind, value);
    // Converts millionths to whole units of the currency: 12,500 micro-units become 0.0125. The
    // division is done in double because an integer division would turn every amount below one
    // unit into 0.
    const auto revenue = static_cast<float>(static_cast<double>(value.MicroUnits) / 1'000'000);
    _social.SendAdPaidEvent(revenue, value.CurrencyCode);
    if (kind == AdKind::Rewarded)
    {
        _attribution.SendRewardedAdPaidEvent(revenue, value.CurrencyCode);
    }
    else
    {
        _attribution.SendInterstitialAdPaidEvent(revenue, value.CurrencyCode);
    }
}

void AdsSDKController::ClearCurrent(AdKind kind)
{
    // The slot is emptied before `Destroy` is called, so code that runs during that call no longer
    // finds the advertisement there. An empty slot is left as it is, which lets callers clear
    // without checking.
    if (const auto ad = std::exchange(Current(kind), nullptr))
    {
        ad->Destroy();
    }
}
}
