#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Services/Service.h"

namespace Corvalenta
{
class IPlatform;
}

namespace Corvalenta::Application
{
class ApplicationConfigs;
class IAdsController;
class IAnalyticsController;
class IAnalyticsSDKController;
class IAppRatingFlowController;
class IApplicationPauseController;
class IAttributionSDKController;
class IChestUnlockSlotsController;
class IGameInfoProvider;
class IGameLeaderboardsController;
class IGameSelectionController;
class IGameUnlockingController;
class ILoadingScreenController;
class INotificationsController;
class ISaveStateController;
class ISettingsController;
class ISocialSDKController;
class ISoundsController;
class ITargetFrameRateController;
class ITimeController;
class IToastsController;
class IUIController;
class IUniversalBottomMetaBarController;
class IUserConsentController;
class IUserConsentUIController;
class RemoteSetup;
class SessionController;

// Brings the application up, once and in a fixed order, until games run.
class ApplicationController final : public Service, public IInitializable
{
public:
    ApplicationController(ITargetFrameRateController& targetFrameRate, ILoadingScreenController& loadingScreen,
                          IUserConsentUIController& userConsentUI, IUserConsentController& userConsent,
                          IAttributionSDKController& attributionSDK, ISocialSDKController& socialSDK,
                          IAnalyticsSDKController& analyticsSDK, ISaveStateController& saveState, IUIController& ui,
                          IAnalyticsController& analytics, ITimeController& time,
                          INotificationsController& notifications, RemoteSetup& remoteSetup, IAdsController& ads,
                          IAppRatingFlowController& appRatingFlow, IGameLeaderboardsController& gameLeaderboards,
                          IGameUnlockingController& gameUnlocking, IGameSelectionController& gameSelection,
                          ISoundsController& sounds, IToastsController& toasts, IChestUnlockSlotsController& chestSlots,
                          IApplicationPauseController& pause, IUniversalBottomMetaBarController& bottomMetaBar,
                          ISettingsController& settings, SessionController& session,
                          IGameInfoProvider& gameInfoProvider, IPlatform& platform,
                          CancellationToken cancellationToken);

    void Initialize() override { InitializeAsync(_cancellationToken).Forget(); }

private:
    Task<> InitializeAsync(CancellationToken ct);
    Task<> LoadConfigs(CancellationToken ct);
    Task<> ShowLogoScreen(CancellationToken ct);
    Task<> CompensateForSaveStateReset(CancellationToken ct);
    void ReportPlayer();
    Task<> SetupFeatures(CancellationToken ct);

    ITargetFrameRateController& _targetFrameRate;
    ILoadingScreenController& _loadingScreen;
    IUserConsentUIController& _userConsentUI;
    IUserConsentController& _userConsent;
    IAttributionSDKController& _attributionSDK;
    ISocialSDKController& _socialSDK;
    IAnalyticsSDKController& _analyticsSDK;
    ISaveStateController& _saveState;
    IUIController& _ui;
    IAnalyticsController& _analytics;
    ITimeController& _time;
    INotificationsController& _notifications;
    RemoteSetup& _remoteSetup;
    IAdsController& _ads;
    IAppRatingFlowController& _appRatingFlow;
    IGameLeaderboardsController& _gameLeaderboards;
    IGameUnlockingController& _gameUnlocking;
    IGameSelectionController& _gameSelection;
    ISoundsController& _sounds;
    IToastsController& _toasts;
    IChestUnlockSlotsController& _chestSlots;
    IApplicationPauseController& _pause;
    IUniversalBottomMetaBarController& _bottomMetaBar;
    ISettingsController& _settings;
    SessionController& _session;
    IGameInfoProvider& _gameInfoProvider;
    IPlatform& _platform;
    CancellationToken _cancellationToken;

    Asset<ApplicationConfigs> _configs;
};
}
