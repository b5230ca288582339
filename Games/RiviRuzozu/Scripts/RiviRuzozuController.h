/*
 * Declares the controller that drives the whole game. `Run` lets the meta controller run
 * `RunInternal`, which gets the configuration once and then repeats `LevelLoop`. Each turn goes
 * through `BeginLevel`, `OpenScreens`, `Play` and `ShowOutcome`, and `Play` books the result
 * before it returns. These steps share their state through `LevelState` and `_universalFocusMode`,
 * while two more tasks run beside them.
 */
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

// Runs one level after the other, each in a freshly loaded scene: sets it up, waits until it is won, lost or left, and
// saves and rewards the result.
class RiviRuzozuController final : public Service, public Application::IGameController
{
public:
    // All members are references, so a copy is cheap but owns nothing: every service must outlive
    // the controller.
    struct Services
    {
        LevelState& Level;
        LevelFleet& Fleet;
        LevelScreens& Screens;
        LevelRewards& Rewards;
        HomeDelivery& Delivery;
        RaftStats& Stats;
        IRiviRuzozuAnalyticsController& Analytics;
        IRaftController& Rafts;
        ILevelController& Levels;
        ObjectiveController& Objective;
        Application::IAddressableResourcesProvider<RiviRuzozuConfig>& ConfigProvider;
        Application::ILoadingScreenController& LoadingScreen;
        Shared::IScenesController& Scenes;
        Application::ISaveStateController& SaveState;
        Application::ISoftCurrencyController& SoftCurrency;
        Shared::IJoystickController& Joystick;
        Shared::ICameraController& Cameras;
        Application::IUIBlockerController& UIBlocker;
        Shared::IUniversalMetaController& Meta;
        Application::IBoostTokensController& BoostTokens;
        Application::ITargetFrameRateController& FrameRate;
        Application::IInterstitialAdsController& Interstitials;
        Application::IMissionSystemController& Missions;
    };

    explicit RiviRuzozuController(Services services);

    // The result is the game to run next. It comes from the meta controller, since `RunInternal`
    // itself returns no value.
    Task<Application::GameId> Run(CancellationToken ct) override;

private:
    Task<> RunInternal(CancellationToken ct);
    // The order matters: the level is loaded into the new scene, its spawn point is read after
    // that, and the scene is disposed of only behind the loading screen.
    Task<> LevelLoop(const RiviRuzozuConfig& config, CancellationToken ct);
    void BeginLevel(const RiviRuzozuConfig& config);
    // The level may have no home island. The overlays are shown even then, but the task that
    // focuses the island starts only if there are both an island and a player's raft.
    Task<> OpenScreens(CancellationToken ct);
    Task<> Play(CancellationToken ct);
    // A level that was left undecided is neither completed nor failed, so nothing is saved or paid
    // for it.
    void BookOutcome();
    Task<> ShowOutcome(CancellationToken ct);

    // Started without being awaited. It sets the focus mode anew each frame, to false if there is
    // no player's raft.
    Task<> UniversalMetaBattleDisablerTask(CancellationToken ct);
    // Keeps using the island across its wait, so the island must live that long.
    Task<> FocusHome(IHomeIsland& homeIsland, CancellationToken ct);

    Services _services;
    Property<bool> _universalFocusMode{false}; // true while the player is in a battle
};
}
