/*
 * Runs the startup as one chain of steps. The configs load while the logo shows; then come
 * consent, the SDKs, the first changes to the save state and the first analytics, and after them
 * the remote setup, the features and the session. An exception or cancellation that reaches
 * InitializeAsync skips the remaining steps, because nothing here catches it. Work started with
 * Forget stands outside the chain: later steps do not wait for it.
 */
#include "Application/Scripts/Startup/ApplicationController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/AnalyticsSDK/IAnalyticsSDKController.h"
#include "Application/Scripts/AppRatingFlow/IAppRatingFlowController.h"
#include "Application/Scripts/ApplicationPause/IApplicationPauseController.h"
#include "Application/Scripts/AttributionSDK/IAttributionSDKController.h"
#include "Application/Scripts/ChestUnlockSlots/IChestUnlockSlotsController.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameInitialization/RequestedGame.h"
#include "Application/Scripts/GameLeaderboards/IGameLeaderboardsController.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/Notifications/INotificationsController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveStateCommands.h"
#include "Application/Scripts/SaveState/ExperienceSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Settings/ISettingsController.h"
#include "Application/Scripts/SocialSDK/ISocialSDKController.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/Startup/ApplicationConfigs.h"
#include "Application/Scripts/Startup/RemoteSetup.h"
#include "Application/Scripts/Startup/SessionController.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/Toasts/IToastsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UI/Popups/VersionConsolidationPopupUI.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Application/Scripts/UserConsent/IUserConsentController.h"
#include "Application/Scripts/UserConsent/IUserConsentUIController.h"
#include "Engine/Content/Loading.h"
#include "Engine/Engine.h"
#include "Engine/Platform/IPlatform.h"
#include "Engine/Tasks/Flows.h"

namespace Corvalenta::Application
{
namespace
{
constexpr const char* ConfigsKey = "Application/ApplicationConfigs";
constexpr const char* LogoScene = "Loading Screen.scene";
constexpr double LogoSeconds = 2;

constexpr int CompensationBoostTokens = 100;
constexpr int CompensationPremiumCurrency = 100;
}

ApplicationController::ApplicationController(Services services, CancellationToken cancellationToken)
    : _services(services), _cancellationToken(std::move(cancellationToken))
{
}

Task<> ApplicationController::InitializeAsync(CancellationToken ct)
{
    {
        // The inner block ends the life of frameRate before the consent step. Loading and logo run
        // side by side, so the slower one sets the wait: configs that are ready after 0.5 seconds
        // still wait for the logo's 2.
        const auto frameRate = _services.TargetFrameRate.AddTarget(FrameRate::High);
        co_await WhenAll(LoadConfigs(ct), ShowLogoScreen(ct));
    }
    // A player who has started the program with the name of a game is not asked, and gets into the game at once.
    // Without the player's consent, nothing is sent.
    if (!FindRequestedGame(_services.GameInfoProvider))
    {
        co_await _services.UserConsentUI.TryShowConsentUI(ct);
    }
    _services.AttributionSDK.Setup();
    // Awaited before the first SetUserProperty below, so that the analytics SDK's setup has
    // finished by then.
    co_await WhenAll(_services.SocialSDK.Init(ct), _services.AnalyticsSDK.Setup(ct));

    if (_services.SaveState.GetCurrentState().IsPendingResetConsolidation)
    {
        co_await CompensateForSaveStateReset(ct);
    }
    ReportPlayer();
    _services.SaveState.ModifyState(RecordFirstSessionStartTimeCommand{_services.Time});
    _services.SaveState.ModifyState(RecordCurrentSessionStartTimeCommand{_services.Time});
    _services.Notifications.TrySendStartupSourceAnalytics();

    co_await _services.Remote.Run(*_configs, ct);
    co_await SetupFeatures(ct);
    // Comes last, when the awaited feature setups are done. The bottom bar's initialization may
    // still be running.
    co_await _services.Session.StartApplication(ct);
}

Task<> ApplicationController::LoadConfigs(CancellationToken ct)
{
    _configs = co_await Assets::Current().Load<ApplicationConfigs>(ConfigsKey);
    // An empty asset ends the startup here, because InitializeAsync later dereferences _configs
    // without a check.
    if (!_configs)
    {
        throw AssetError(_configs);
    }
}

Task<> ApplicationController::ShowLogoScreen(CancellationToken ct)
{
    // Loaded before it is needed, the logo's scene opens without an empty frame.
    const AssetHandle asset = Assets::Current().Load(LogoScene);
    // The load above is not awaited, so it can go on while the cover leaves. The handle is held
    // until this function returns.
    co_await _services.LoadingScreen.HideLoadingScreen(ct);
    const Scene logo = co_await LoadScene(LogoScene);
    // The unloading is passed as clean-up so that it also happens if the wait is cancelled.
    // Unscaled time keeps the logo's 2 seconds independent of the time scale.
    co_await WithCleanup([](CancellationToken) -> Task<> { co_await Delay(LogoSeconds, TimeBase::Unscaled); },
                         [&logo](CancellationToken) { return logo.Unload(); });
    // The program may have ended while the logo was unloaded.
    ct.ThrowIfCancelled();
    // Not awaited: the startup goes on while the cover is still appearing.
    _services.LoadingScreen.ShowLoadingScreen(LoadingScreenType::Primary, ct).Forget();
}

Task<> ApplicationController::CompensateForSaveStateReset(CancellationToken ct)
{
    // Comes before the popup, so that the grant does not depend on how or when the popup is
    // closed.
    _services.SaveState.ModifyState(ConsolidateForSaveStateResetCommand{
        .BoostTokenAmount = CompensationBoostTokens, .PremiumCurrencyAmount = CompensationPremiumCurrency});
    // The handle takes premium currency first and boost tokens second, the reverse of the order in
    // which the constants are declared. Both are ints of 100, so a swap would compile and stay
    // invisible until the amounts differ.
    co_await _services.UI.ShowUI(
        std::make_shared<VersionConsolidationPopupUIHandle>(CompensationPremiumCurrency, CompensationBoostTokens), ct);
    // Set before the check for cancellation, and therefore also when the popup was closed by the
    // program's end.
    _services.Analytics.SetUserProperty({UserProperties::ResetConsolidation, _services.Platform.VersionText()});
    // The popup also closes when the program ends.
    ct.ThrowIfCancelled();
}

void ApplicationController::ReportPlayer()
{
    const bool hasConsent = _services.UserConsent.HasConsentForPersonalizedAds();
    _services.Analytics.SetUserProperty({UserProperties::PersonalizedAdsConsent, hasConsent ? "true" : "false"});

    const auto& experience = _services.SaveState.GetCurrentState().ExperienceSaveState;
    // Without saved experience the player counts as level 1. A saved Level of 7 is reported as the
    // text "7".
    const int level = experience.Exists() ? experience->Level : 1;
    _services.Analytics.SetUserProperty({UserProperties::PlayerLevelNumber, std::to_string(level)});
}

Task<> ApplicationController::SetupFeatures(CancellationToken ct)
{
    // These setups overlap, so none of them may count on another having finished. The calls below
    // start only after all of them have.
    co_await WhenAll(_services.Ads.Initialize(ct), _services.AppRatingFlow.Setup(ct),
                     _services.GameLeaderboards.Setup(ct), _services.GameUnlocking.Setup(ct),
                     _services.GameSelection.Setup(ct), _services.Sounds.Setup(ct), _services.Toasts.Setup(ct),
                     _services.ChestSlots.SetupController(ct));
    _services.Pause.Setup();
    _services.BottomMetaBar.InitializeBar(ct).Forget();
    _services.Settings.ApplyCurrentSettings();
    _services.Notifications.UpdateNotifications();
}
}
