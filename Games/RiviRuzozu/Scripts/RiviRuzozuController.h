#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IBoostTokensController;
class IInterstitialAdsController;
class ILoadingScreenController;
class IMissionSystemController;
class ISaveStateController;
class ISoftCurrencyController;
class ITargetFrameRateController;
class IUIBlockerController;
}

namespace Corvalenta::Shared
{
class ICameraController;
class IJoystickController;
class IScenesController;
class IUniversalMetaController;
}

namespace Corvalenta::RiviRuzozu
{
class HomeDelivery;
class IHomeIsland;
class ILevelController;
class IRaftController;
class IRiviRuzozuAnalyticsController;
class LevelFleet;
class LevelRewards;
class LevelScreens;
class LevelState;
class ObjectiveController;
class RaftStats;
struct RiviRuzozuConfig;

// Plays one level after the other, each in a fresh scene: sets it up, waits for its end, and books that.
class RiviRuzozuController final : public Service, public Application::IGameController
{
public:
    RiviRuzozuController(LevelState& level, LevelFleet& fleet, LevelScreens& screens, LevelRewards& rewards,
                         HomeDelivery& delivery, RaftStats& stats, ObjectiveController& objective,
                         IRaftController& rafts, ILevelController& levels, IRiviRuzozuAnalyticsController& analytics,
                         Application::IAddressableResourcesProvider<RiviRuzozuConfig>& configProvider,
                         Shared::IUniversalMetaController& meta, Shared::IScenesController& scenes,
                         Shared::IJoystickController& joystick, Shared::ICameraController& cameras,
                         Application::ILoadingScreenController& loadingScreen,
                         Application::ISaveStateController& saveState,
                         Application::ISoftCurrencyController& softCurrency,
                         Application::IUIBlockerController& uiBlocker, Application::IBoostTokensController& boostTokens,
                         Application::ITargetFrameRateController& frameRate,
                         Application::IInterstitialAdsController& interstitials,
                         Application::IMissionSystemController& missions);

    Task<Application::GameId> Run(CancellationToken ct) override;

private:
    Task<> RunInternal(CancellationToken ct);
    Task<> LevelLoop(const RiviRuzozuConfig& config, CancellationToken ct);
    void BeginLevel(const RiviRuzozuConfig& config);
    Task<> OpenScreens(CancellationToken ct);
    Task<> Play(CancellationToken ct);
    Task<> SettleOutcome(CancellationToken ct);

    Task<> UniversalMetaBattleDisablerTask(CancellationToken ct);
    Task<> FocusHome(IHomeIsland& homeIsland, CancellationToken ct);

    LevelState& _level;
    LevelFleet& _fleet;
    LevelScreens& _screens;
    LevelRewards& _rewards;
    HomeDelivery& _delivery;
    RaftStats& _stats;
    ObjectiveController& _objective;
    IRaftController& _rafts;
    ILevelController& _levels;
    IRiviRuzozuAnalyticsController& _analytics;
    Application::IAddressableResourcesProvider<RiviRuzozuConfig>& _configProvider;
    Shared::IUniversalMetaController& _meta;
    Shared::IScenesController& _scenes;
    Shared::IJoystickController& _joystick;
    Shared::ICameraController& _cameras;
    Application::ILoadingScreenController& _loadingScreen;
    Application::ISaveStateController& _saveState;
    Application::ISoftCurrencyController& _softCurrency;
    Application::IUIBlockerController& _uiBlocker;
    Application::IBoostTokensController& _boostTokens;
    Application::ITargetFrameRateController& _frameRate;
    Application::IInterstitialAdsController& _interstitials;
    Application::IMissionSystemController& _missions;

    Property<bool> _universalFocusMode{false}; // the player is in a battle
};
}
