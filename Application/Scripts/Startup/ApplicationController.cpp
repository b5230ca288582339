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

ApplicationController::ApplicationController(
    ITargetFrameRateController& targetFrameRate, ILoadingScreenController& loadingScreen,
    IUserConsentUIController& userConsentUI, IUserConsentController& userConsent,
    IAttributionSDKController& attributionSDK, ISocialSDKController& socialSDK, IAnalyticsSDKController& analyticsSDK,
    ISaveStateController& saveState, IUIController& ui, IAnalyticsController& analytics, ITimeController& time,
    INotificationsController& notifications, RemoteSetup& remoteSetup, IAdsController& ads,
    IAppRatingFlowController& appRatingFlow, IGameLeaderboardsController& gameLeaderboards,
    IGameUnlockingController& gameUnlocking, IGameSelectionController& gameSelection, ISoundsController& sounds,
    IToastsController& toasts, IChestUnlockSlotsController& chestSlots, IApplicationPauseController& pause,
    IUniversalBottomMetaBarController& bottomMetaBar, ISettingsController& settings, SessionController& session,
    IGameInfoProvider& gameInfoProvider, IPlatform& platform, CancellationToken cancellationToken)
    : _targetFrameRate(targetFrameRate),
      _loadingScreen(loadingScreen),
      _userConsentUI(userConsentUI),
      _userConsent(userConsent),
      _attributionSDK(attributionSDK),
      _socialSDK(socialSDK),
      _analyticsSDK(analyticsSDK),
      _saveState(saveState),
      _ui(ui),
      _analytics(analytics),
      _time(time),
      _notifications(notifications),
      _remoteSetup(remoteSetup),
      _ads(ads),
      _appRatingFlow(appRatingFlow),
      _gameLeaderboards(gameLeaderboards),
      _gameUnlocking(gameUnlocking),
      _gameSelection(gameSelection),
      _sounds(sounds),
      _toasts(toasts),
      _chestSlots(chestSlots),
      _pause(pause),
      _bottomMetaBar(bottomMetaBar),
      _settings(settings),
      _session(session),
      _gameInfoProvider(gameInfoProvider),
      _platform(platform),
      _cancellationToken(std::move(cancellationToken))
{
}

Task<> ApplicationController::InitializeAsync(CancellationToken ct)
{
    {
        const auto frameRate = _targetFrameRate.AddTarget(FrameRate::High);
        co_await WhenAll(LoadConfigs(ct), ShowLogoScreen(ct));
    }
    // Who starts a game by its name wants to be in it at once. Until they are asked, nothing is sent.
    if (!FindRequestedGame(_gameInfoProvider))
    {
        co_await _userConsentUI.TryShowConsentUI(ct);
    }
    _attributionSDK.Setup();
    co_await WhenAll(_socialSDK.Init(ct), _analyticsSDK.Setup(ct));

    // From here on commands find the record, because it has been read.
    if (_saveState.GetCurrentState().IsPendingResetConsolidation)
    {
        co_await CompensateForSaveStateReset(ct);
    }
    ReportPlayer();
    _saveState.ModifyState(RecordFirstSessionStartTimeCommand{_time});
    _saveState.ModifyState(RecordCurrentSessionStartTimeCommand{_time});
    _notifications.TrySendStartupSourceAnalytics();

    co_await _remoteSetup.Run(*_configs, ct);
    co_await SetupFeatures(ct);
    co_await _session.StartApplication(ct);
}

Task<> ApplicationController::LoadConfigs(CancellationToken ct)
{
    _configs = co_await Assets::Current().Load<ApplicationConfigs>(ConfigsKey);
    if (!_configs)
    {
        throw AssetError(_configs);
    }
}

Task<> ApplicationController::ShowLogoScreen(CancellationToken ct)
{
    // Held before it is needed, it comes without an empty frame.
    const AssetHandle asset = Assets::Current().Load(LogoScene);
    co_await _loadingScreen.HideLoadingScreen(ct);
    const Scene logo = co_await LoadScene(LogoScene);
    co_await WithCleanup([](CancellationToken) -> Task<> { co_await Delay(LogoSeconds); },
                         [&logo](CancellationToken) { return logo.Unload(); });
    // The program may have ended while the logo went.
    ct.ThrowIfCancelled();
    _loadingScreen.ShowLoadingScreen(LoadingScreenType::Primary, ct).Forget();
}

Task<> ApplicationController::CompensateForSaveStateReset(CancellationToken ct)
{
    _saveState.ModifyState(ConsolidateForSaveStateResetCommand{.BoostTokenAmount = CompensationBoostTokens,
                                                               .PremiumCurrencyAmount = CompensationPremiumCurrency});
    co_await _ui.ShowUI(
        std::make_shared<VersionConsolidationPopupUIHandle>(CompensationPremiumCurrency, CompensationBoostTokens), ct);
    _analytics.SetUserProperty({UserProperties::ResetConsolidation, _platform.VersionText()});
    // A program that is closed closes the popup too.
    ct.ThrowIfCancelled();
}

void ApplicationController::ReportPlayer()
{
    const bool hasConsent = _userConsent.HasConsentForPersonalizedAds();
    _analytics.SetUserProperty({UserProperties::PersonalizedAdsConsent, hasConsent ? "true" : "false"});

    const auto& experience = _saveState.GetCurrentState().ExperienceSaveState;
    const int level = experience.Exists() ? experience->Level : 1;
    _analytics.SetUserProperty({UserProperties::PlayerLevelNumber, std::to_string(level)});
}

Task<> ApplicationController::SetupFeatures(CancellationToken ct)
{
    co_await WhenAll(_ads.Initialize(ct), _appRatingFlow.Setup(ct), _gameLeaderboards.Setup(ct),
                     _gameUnlocking.Setup(ct), _gameSelection.Setup(ct), _sounds.Setup(ct), _toasts.Setup(ct),
                     _chestSlots.SetupController(ct));
    _pause.Setup();
    _bottomMetaBar.InitializeBar(ct).Forget();
    _settings.ApplyCurrentSettings();
    _notifications.UpdateNotifications();
}
}
