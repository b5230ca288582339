/*
 * Declares the service that carries the application from its first frame to its first session.
 * Initialize starts InitializeAsync, which calls the other private methods as its steps. They
 * share the save state and the other services through _services, and the loaded configs through
 * _configs.
 */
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

// Starts the application. All steps run once and in a fixed order, until the first game begins.
class ApplicationController final : public Service, public IInitializable
{
public:
    // Groups the references so that the constructor takes one argument for all of them. The
    // controller owns none of these objects, so they must outlive it and its unfinished startup.
    // Copying the struct copies references, not services.
    struct Services
    {
        IAdsController& Ads;
        IAppRatingFlowController& AppRatingFlow;
        ITargetFrameRateController& TargetFrameRate;
        IGameInfoProvider& GameInfoProvider;
        IAttributionSDKController& AttributionSDK;
        ISocialSDKController& SocialSDK;
        IAnalyticsSDKController& AnalyticsSDK;
        IApplicationPauseController& Pause;
        IGameLeaderboardsController& GameLeaderboards;
        IGameSelectionController& GameSelection;
        IGameUnlockingController& GameUnlocking;
        IAnalyticsController& Analytics;
        RemoteSetup& Remote;
        ISaveStateController& SaveState;
        INotificationsController& Notifications;
        ILoadingScreenController& LoadingScreen;
        ISettingsController& Settings;
        IUserConsentController& UserConsent;
        ISoundsController& Sounds;
        ITimeController& Time;
        IChestUnlockSlotsController& ChestSlots;
        IToastsController& Toasts;
        IUIController& UI;
        IUserConsentUIController& UserConsentUI;
        SessionController& Session;
        IUniversalBottomMetaBarController& BottomMetaBar;
        IPlatform& Platform;
    };

    ApplicationController(Services services, CancellationToken cancellationToken);

    // Does not wait for the startup, so the caller gets control back while the steps are still
    // running. Code that needs a finished startup cannot rely on Initialize having returned.
    void Initialize() override { InitializeAsync(_cancellationToken).Forget(); }

private:
    Task<> InitializeAsync(CancellationToken ct);
    Task<> LoadConfigs(CancellationToken ct);
    Task<> ShowLogoScreen(CancellationToken ct);
    Task<> CompensateForSaveStateReset(CancellationToken ct);
    void ReportPlayer();
    Task<> SetupFeatures(CancellationToken ct);

    Services _services;
    CancellationToken _cancellationToken;

    // Empty until LoadConfigs has finished. ShowLogoScreen runs beside LoadConfigs and so must not
    // read it; the steps after both may.
    Asset<ApplicationConfigs> _configs;
};
}
