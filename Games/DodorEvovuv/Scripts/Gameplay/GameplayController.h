/*
 * Declares the controller that plays one round behind `IGameplayController`: the caller awaits
 * `SetupGame` first and then `RunGame`, whose outcome says what follows. The private tasks are the
 * stages of that round. `StartRun` yields the numbers that `Win`, `Lose` and `OfferToDouble` take,
 * and `PayLevel` yields the prize that `OfferToDouble` takes, so these values travel as arguments
 * and not as shared state.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Games/DodorEvovuv/Scripts/Gameplay/IGameplayController.h"

namespace Corvalenta::Application
{
class IHapticsController;
class ISaveStateController;
class ISoftCurrencyController;
class ITargetFrameRateController;
class IUIBlockerController;
class IUIController;
}

namespace Corvalenta::Shared
{
class ICameraController;
class IMultiplyRewardsByAdController;
class ISceneEnginesController;
class IUniversalMetaController;
}

namespace Corvalenta::DodorEvovuv
{
class GameCoins;
class ICharacterController;
class IDodorEvovuvAnalyticsController;
class ILevelController;
class UpgradesController;
struct DodorEvovuvSaveState;

class GameplayController final : public Service, public IGameplayController
{
public:
    // Holds nothing but references, so it can be copied cheaply but must be filled completely when
    // it is created. Each controller in it must outlive the `GameplayController`.
    struct Services
    {
        UpgradesController& Upgrades;
        ICharacterController& Squad;
        ILevelController& Levels;
        Shared::ICameraController& Cameras;
        Application::IUIBlockerController& UIBlocker;
        Application::IUIController& UI;
        Application::ISaveStateController& SaveState;
        IDodorEvovuvAnalyticsController& Analytics;
        Shared::ISceneEnginesController& SceneEngines;
        Application::ISoftCurrencyController& SoftCurrency;
        Shared::IMultiplyRewardsByAdController& MultiplyRewards;
        Application::IHapticsController& Haptics;
        Shared::IUniversalMetaController& Meta;
        Application::ITargetFrameRateController& FrameRate;
    };

    GameplayController(Services services, GameCoins& coins);

    Task<> SetupGame(CancellationToken ct) override;
    Task<RoundOutcome> RunGame(CancellationToken ct) override;
    // Callers get the coins as a `ReadOnlyProperty`, so they can read the amount but not set it
    // through this interface.
    const ReadOnlyProperty<int>& GameCurrency() const override { return _gameCurrency; }

private:
    // The numbers of the run in progress, as they were when it began. Levels and attempts count from 1.
    struct RunNumbers
    {
        int Level = 0;
        int Attempt = 0;
    };

    struct Prize
    {
        int Coins = 0;
        int SoftCurrency = 0;
    };

    Task<RoundOutcome> AwaitNextGame(CancellationToken ct);
    Task<RoundOutcome> PlayRound(CancellationToken ct);
    RunNumbers StartRun();
    Task<> ReachLevelEnd(CancellationToken ct);
    // `run` is passed by value because a coroutine keeps its own copy of such a parameter, which
    // stays valid across every suspension.
    Task<> Win(RunNumbers run, CancellationToken ct);
    Prize PayLevel();
    Task<> OfferToDouble(RunNumbers run, Prize prize, CancellationToken ct);
    Task<> Lose(RunNumbers run, CancellationToken ct);
    // Waits until no screen of the shell covers the game. A result screen would open below that one, where nobody sees
    // it.
    Task<> AwaitUncovered(CancellationToken ct);
    void EndRound();

    // Members are initialised in the order of their declaration, so the initialisers of the
    // members below may read from `_services`.
    Services _services;
    Property<int>& _gameCurrency;
    const DodorEvovuvSaveState& _record;

    Property<bool> _hasStartedRunning{false};
    CancellationSource _roundScreens;
};
}
