#include "Games/DodorEvovuv/Scripts/Gameplay/GameplayController.h"

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SoftCurrency/ISoftCurrencyController.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Flows.h"
#include "Games/DodorEvovuv/Scripts/Analytics/IDodorEvovuvAnalyticsController.h"
#include "Games/DodorEvovuv/Scripts/FinalRun/FinalRun.h"
#include "Games/DodorEvovuv/Scripts/Gameplay/GameplayEngine.h"
#include "Games/DodorEvovuv/Scripts/Gameplay/UpgradesController.h"
#include "Games/DodorEvovuv/Scripts/Levels/ILevelController.h"
#include "Games/DodorEvovuv/Scripts/SaveState/DodorEvovuvSaveState.h"
#include "Games/DodorEvovuv/Scripts/Squad/ICharacterController.h"
#include "Games/DodorEvovuv/Scripts/UI/PlayUIs.h"
#include "Games/DodorEvovuv/Scripts/UI/ResultUIs.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/MultiplyRewardsByAd/GameEconomyIncreaseHandles.h"
#include "Shared/Scripts/MultiplyRewardsByAd/IMultiplyRewardsByAdController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/Scope.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::DodorEvovuv
{
using namespace Application;
using namespace Shared;

GameplayController::GameplayController(GameCoins& coins, UpgradesController& upgrades, ICharacterController& squad,
                                       ILevelController& levels, ICameraController& cameras,
                                       IUIBlockerController& uiBlocker, IUIController& ui,
                                       ISaveStateController& saveState, IDodorEvovuvAnalyticsController& analytics,
                                       ISceneEnginesController& sceneEngines, ISoftCurrencyController& softCurrency,
                                       IMultiplyRewardsByAdController& multiplyRewards, IHapticsController& haptics,
                                       IUniversalMetaController& meta, ITargetFrameRateController& frameRate)
    : _gameCurrency(coins.Amount),
      _upgrades(upgrades),
      _squad(squad),
      _levels(levels),
      _cameras(cameras),
      _uiBlocker(uiBlocker),
      _ui(ui),
      _saveState(saveState),
      _analytics(analytics),
      _sceneEngines(sceneEngines),
      _softCurrency(softCurrency),
      _multiplyRewards(multiplyRewards),
      _haptics(haptics),
      _meta(meta),
      _frameRate(frameRate),
      _record(GetDodorEvovuvSaveState(saveState))
{
}

Task<> GameplayController::SetupGame(CancellationToken ct)
{
    auto* const engine = _sceneEngines.GetEngineAtSceneRoot<GameplayEngine>();
    if (engine)
    {
        // Now, and not when the level has been won.
        engine->UpgradesConfig().Check();
        engine->RewardConfig().Check();
    }
    _roundScreens = CancellationSource{ct};
    _hasStartedRunning.Set(false);
    _cameras.SetupFromCurrentScene();
    _squad.Setup(_gameCurrency);
    _squad.SetupEngine();
    // Screens lie in this order: steering, the upgrades, the meta screen.
    _squad.ShowInputUI();
    _ui.ShowUI(_upgrades.MakeOffers(_hasStartedRunning), _roundScreens.Token()).Forget();
    if (engine)
    {
        engine->ActivateStartCamera(_cameras);
    }
    co_await _meta.OpenUniversalMetaUI(_hasStartedRunning, _roundScreens.Token());
    co_await _levels.LoadCurrentLevel(ct);
    co_await _squad.SpawnFirstCharacter(ct);
}

Task<RoundOutcome> GameplayController::RunGame(CancellationToken ct)
{
    const Utils::Scope end{[this] { EndRound(); }};
    co_return co_await Race([this](CancellationToken round) { return AwaitNextGame(std::move(round)); },
                            [this](CancellationToken round) { return PlayRound(std::move(round)); });
}

void GameplayController::EndRound()
{
    _squad.PayCoinsInFlight();
    _squad.CloseInputUI();
    _roundScreens.Cancel();
}

Task<RoundOutcome> GameplayController::AwaitNextGame(CancellationToken ct)
{
    const GameId next = co_await Next(_meta.NextGame());
    co_return RoundOutcome{GameplayResult::ReadyToExit, next};
}

Task<RoundOutcome> GameplayController::PlayRound(CancellationToken ct)
{
    co_await _squad.WaitUntilFirstUserInput(ct);
    const auto fluent = _frameRate.AddTarget(FrameRate::High);
    const RunNumbers run = StartRun();
    const bool isWon =
        co_await Race([this](CancellationToken side) { return ReachLevelEnd(std::move(side)); },
                      [this](CancellationToken side) { return _squad.WaitUntilCrashed(std::move(side)); }) == 0;
    _squad.CloseInputUI();
    co_await (isWon ? Win(run, ct) : Lose(run, ct));
    co_return RoundOutcome{GameplayResult::ReadyForReload};
}

GameplayController::RunNumbers GameplayController::StartRun()
{
    _hasStartedRunning.Set(true);
    _squad.StartRunning();
    _squad.ActivateFollowingCamera();
    _saveState.ModifyState(StartRunSaveStateCommand{});
    const RunNumbers run{_record.DodorEvovuvData->LevelNumber(), _record.DodorEvovuvData->CurrentLevelAttempts};
    _analytics.SendRunStarted(run.Level, run.Attempt);
    return run;
}

Task<> GameplayController::ReachLevelEnd(CancellationToken ct)
{
    co_await _squad.WaitUntilReachedFinishLine(ct);
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    _squad.ActivateFinalRunCamera();
    co_await _squad.WaitUntilReachedLevelEnd(ct);
}

Task<> GameplayController::Win(RunNumbers run, CancellationToken ct)
{
    _squad.StopRunning();
    _squad.ActivateEndCamera();
    if (auto* const portal = FindInScenes<EndPortal>(Search::All))
    {
        portal->GetNode().SetActive(true);
    }
    _analytics.SendRunFinished(run.Level, run.Attempt);
    // All is booked before the first wait: the player may leave at any screen.
    const Prize prize = PayLevel();
    co_await OfferToDouble(run, prize, ct);

    _squad.RevertFinalRunCharacterToNormal();
    co_await _squad.PlayFinalRewardCoinEffect(prize.Coins, ct);
    co_await AwaitUncovered(ct);
    co_await _ui.AwaitUI(std::make_shared<PostGameUIHandle>(PostGameOptions{
                             .NextLevelNumber = Utils::AddSaturated(run.Level, 1), .IsPlayAgainEnabled = true}),
                         ct);
}

GameplayController::Prize GameplayController::PayLevel()
{
    const auto* const engine = _sceneEngines.GetEngineAtSceneRoot<GameplayEngine>();
    if (!engine)
    {
        return {};
    }
    const Prize prize{engine->RewardConfig().CalculateRewardForLevel(_levels.CurrentLevelIndex()),
                      engine->RewardConfig().SoftCurrencyForLevel};
    _gameCurrency.Set(Utils::AddSaturated(_gameCurrency, prize.Coins));
    _saveState.ModifyState(IncreaseCurrentDodorEvovuvLevelCommand{});
    _softCurrency.AddSoftCurrency(prize.SoftCurrency, true);
    return prize;
}

Task<> GameplayController::OfferToDouble(RunNumbers run, Prize prize, CancellationToken ct)
{
    using ResultType = LevelCompletedUIHandle::ResultType;
    co_await AwaitUncovered(ct);
    const auto offer = _multiplyRewards.CreateGenericDoubleRewardsHandler(
        prize.SoftCurrency, _softCurrency,
        std::make_shared<BasicGameEconomyIncreaseHandle>(prize.Coins, _gameCurrency));
    const bool hasAd = offer->IsReadyToShow();
    _analytics.SendRewardUIOpen(run.Level, run.Attempt, hasAd);
    const auto screen =
        std::make_shared<LevelCompletedUIHandle>(prize.Coins, prize.SoftCurrency, [] { return Task<>{}; }, offer);
    co_await _ui.AwaitUI(screen, ct);
    _analytics.SendRewardUIClose(run.Level, run.Attempt, hasAd, screen->Result == ResultType::Watched,
                                 screen->Result == ResultType::WatchError);
}

Task<> GameplayController::Lose(RunNumbers run, CancellationToken ct)
{
    _haptics.HeavyFeedback();
    _analytics.SendRunFailed(run.Level, run.Attempt);
    co_await AwaitUncovered(ct);
    co_await _ui.AwaitUI(std::make_shared<GameOverUIHandle>([](CancellationToken) { return Task<>{}; }), ct);
}

Task<> GameplayController::AwaitUncovered(CancellationToken ct)
{
    return _ui.SendQuery(WaitUntilUncovered{}, std::move(ct));
}
}
