#pragma once

#include "Engine/Services/Service.h"
#include "Games/DodorEvovuv/Scripts/Gameplay/IGameplayController.h"

#include <memory>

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
    GameplayController(GameCoins& coins, UpgradesController& upgrades, ICharacterController& squad,
                       ILevelController& levels, Shared::ICameraController& cameras,
                       Application::IUIBlockerController& uiBlocker, Application::IUIController& ui,
                       Application::ISaveStateController& saveState, IDodorEvovuvAnalyticsController& analytics,
                       Shared::ISceneEnginesController& sceneEngines,
                       Application::ISoftCurrencyController& softCurrency,
                       Shared::IMultiplyRewardsByAdController& multiplyRewards,
                       Application::IHapticsController& haptics, Shared::IUniversalMetaController& meta,
                       Application::ITargetFrameRateController& frameRate);

    Task<> SetupGame(CancellationToken ct) override;
    Task<RoundOutcome> RunGame(CancellationToken ct) override;
    const ReadOnlyProperty<int>& GameCurrency() const override { return _gameCurrency; }

private:
    // As they were when the run began.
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
    Task<> Win(RunNumbers run, CancellationToken ct);
    Prize PayLevel();
    Task<> OfferToDouble(RunNumbers run, Prize prize, CancellationToken ct);
    Task<> Lose(RunNumbers run, CancellationToken ct);
    // Until no screen of the shell lies over the game: one opened above it would bury it for good.
    Task<> AwaitUncovered(CancellationToken ct);
    void EndRound();

    Property<int>& _gameCurrency;
    UpgradesController& _upgrades;
    ICharacterController& _squad;
    ILevelController& _levels;
    Shared::ICameraController& _cameras;
    Application::IUIBlockerController& _uiBlocker;
    Application::IUIController& _ui;
    Application::ISaveStateController& _saveState;
    IDodorEvovuvAnalyticsController& _analytics;
    Shared::ISceneEnginesController& _sceneEngines;
    Application::ISoftCurrencyController& _softCurrency;
    Shared::IMultiplyRewardsByAdController& _multiplyRewards;
    Application::IHapticsController& _haptics;
    Shared::IUniversalMetaController& _meta;
    Application::ITargetFrameRateController& _frameRate;
    const DodorEvovuvSaveState& _record;

    Property<bool> _hasStartedRunning{false};
    CancellationSource _roundScreens;
};
}
