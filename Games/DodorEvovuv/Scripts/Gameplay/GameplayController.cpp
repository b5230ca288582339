/*
 * Runs one round of the game, from preparing the scene to the screens after a win or a loss.
 * `SetupGame` must come first, since it resets the round's state and opens the screens that
 * `RunGame` later closes. `RunGame` lets the player's run compete with a switch to another game,
 * and inside the run reaching the level's end competes with crashing. The numbers of the run are
 * taken once at its start and handed along, because winning advances the saved level.
 */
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
#include "Games/DodorEvovuv/Scripts/Squad/ICharacterEngine.h"
#include "Games/DodorEvovuv/Scripts/UI/PlayUIs.h"
#include "Games/DodorEvovuv/Scripts/UI/ResultUIs.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/MultiplyRewardsByAd/GameEconomyIncreaseHandles.h"
#include "Shared/Scripts/MultiplyRewardsByAd/IMultiplyRewardsByAdController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/Scope.h"
#include "Utils/Values/AddSaturated.h"

#include <fmt/format.h>

namespace Corvalenta::DodorEvovuv
{
using namespace Application;
using namespace Shared;

namespace
{
// A mishap without a case of its own gives an empty text.
std::string AdviceAfter(const ICharacterController& squad)
{
    switch (squad.LastMishap())
    {
    case Mishap::FellOff:
        return "STAY ON THE BELT";
    case Mishap::RanIntoBlock:
        return "SHOOT IT OR GO ROUND IT";
    case Mishap::WasTooWeak:
        return fmt::format("YOU WERE {} SHORT", squad.MissingPower());
    }
    return {};
}
}

GameplayController::GameplayController(Services services, GameCoins& coins)
    : _services(services), _gameCurrency(coins.Amount), _record(GetDodorEvovuvSaveState(services.SaveState))
{
}

Task<> GameplayController::SetupGame(CancellationToken ct)
{
    auto& engine = _services.SceneEngines.RequireEngineAtSceneRoot<GameplayEngine>();
    // An empty list must be reported here, and not when the level has been won.
    engine.UpgradesConfig().Check();
    engine.RewardConfig().Check();
    // The round's screens close when `EndRound` cancels this source or when the outer token is
    // cancelled.
    _roundScreens = CancellationSource{ct};
    // This must be reset before the upgrades and the meta screen receive it, or they would see the
    // new round as already started.
    _hasStartedRunning.Set(false);
    _services.Cameras.SetupFromCurrentScene();
    _services.Squad.Setup(_gameCurrency);
    _services.Squad.SetupEngine();
    // The order matters, because later screens lie on top: steering, the upgrades, the meta screen.
    _services.Squad.ShowInputUI();
    // The upgrades stay open while setup goes on, so their task is not awaited. The round's token
    // ends it.
    _services.UI.ShowUI(_services.Upgrades.MakeOffers(_hasStartedRunning), _roundScreens.Token()).Forget();
    engine.ActivateStartCamera(_services.Cameras);
    co_await _services.Meta.OpenUniversalMetaUI(_hasStartedRunning, _roundScreens.Token());
    co_await _services.Levels.LoadCurrentLevel(ct);
    co_await _services.Squad.SpawnFirstCharacter(ct);
}

Task<RoundOutcome> GameplayController::RunGame(CancellationToken ct)
{
    // The scope cleans up however the round ends: with a result, by cancellation or by an error.
    const Utils::Scope end{[this] { EndRound(); }};
    // The switch to another game can win the race at any point of the round, even while a result
    // screen is open.
    co_return co_await Race([this](CancellationToken round) { return AwaitNextGame(std::move(round)); },
                            [this](CancellationToken round) { return PlayRound(std::move(round)); });
}

void GameplayController::EndRound()
{
    _services.Squad.PayCoinsInFlight();
    _services.Squad.CloseInputUI();
    _roundScreens.Cancel();
}

Task<RoundOutcome> GameplayController::AwaitNextGame(CancellationToken ct)
{
    const GameId next = co_await Next(_services.Meta.NextGame());
    co_return RoundOutcome{GameplayResult::ReadyToExit, next};
}

Task<RoundOutcome> GameplayController::PlayRound(CancellationToken ct)
{
    // Nothing is counted as an attempt or reported until the player touches the controls.
    co_await _services.Squad.WaitUntilFirstUserInput(ct);
    // The high frame rate is requested until this coroutine ends, so it covers the result screens
    // too.
    const auto fluent = _services.FrameRate.AddTarget(FrameRate::High);
    const RunNumbers run = StartRun();
    // Index 0 is the level's end. A crash during the final run therefore still loses the level.
    const bool isWon = co_await Race([this](CancellationToken side) { return ReachLevelEnd(std::move(side)); },
                                     [this](CancellationToken side)
                                     { return _services.Squad.WaitUntilCrashed(std::move(side)); }) == 0;
    // `EndRound` closes the input again, so closing it twice must be harmless.
    _services.Squad.CloseInputUI();
    co_await (isWon ? Win(run, ct) : Lose(run, ct));
    co_return RoundOutcome{GameplayResult::ReadyForReload};
}

GameplayController::RunNumbers GameplayController::StartRun()
{
    _hasStartedRunning.Set(true);
    _services.Squad.StartRunning();
    _services.Squad.ActivateFollowingCamera();
    _services.SaveState.ModifyState(StartRunSaveStateCommand{});
    // The numbers are read after the command, so that they include what it changed in the saved
    // state.
    const RunNumbers run{_record.DodorEvovuvData->LevelNumber(), _record.DodorEvovuvData->CurrentLevelAttempts};
    _services.Analytics.SendRunStarted(run.Level, run.Attempt);
    return run;
}

Task<> GameplayController::ReachLevelEnd(CancellationToken ct)
{
    co_await _services.Squad.WaitUntilReachedFinishLine(ct);
    // The block lasts until this coroutine ends, at the level's end or when a crash wins the race,
    // so it is gone before the result screens open.
    const auto block = _services.UIBlocker.AddUIBlock(UIBlockType::Blocked);
    _services.Squad.ActivateFinalRunCamera();
    co_await _services.Squad.WaitUntilReachedLevelEnd(ct);
}

Task<> GameplayController::Win(RunNumbers run, CancellationToken ct)
{
    _services.Squad.StopRunning();
    _services.Squad.ActivateEndCamera();
    // The portal is inactive until now, so the search must include inactive nodes.
    if (auto* const portal = FindInScenes<EndPortal>(Search::All))
    {
        portal->GetNode().SetActive(true);
    }
    _services.Analytics.SendRunFinished(run.Level, run.Attempt);
    // Everything is paid and saved before the first wait, because the player may leave at any of the screens.
    const Prize prize = PayLevel();
    co_await OfferToDouble(run, prize, ct);

    _services.Squad.RevertFinalRunCharacterToNormal();
    // The coins were already added in `PayLevel`. The effect gets the plain prize, whether or not
    // the player doubled it.
    co_await _services.Squad.PlayFinalRewardCoinEffect(prize.Coins, ct);
    co_await AwaitUncovered(ct);
    // The next screen shows the number of the next level, so the current one must disappear.
    co_await _services.UI.SendQuery(HideLevelNumber{}, ct);
    // The next number comes from the run, not from the record, which `PayLevel` has already
    // advanced. Playing level 7 offers 8.
    co_await _services.UI.AwaitUI(
        std::make_shared<PostGameUIHandle>(
            PostGameOptions{.NextLevelNumber = Utils::AddSaturated(run.Level, 1), .IsPlayAgainEnabled = true}),
        ct);
}

GameplayController::Prize GameplayController::PayLevel()
{
    const auto& rewards = _services.SceneEngines.RequireEngineAtSceneRoot<GameplayEngine>().RewardConfig();
    // The reward must be computed before the command below raises the level, or the player would
    // be paid for the next one.
    const Prize prize{rewards.CalculateRewardForLevel(_services.Levels.CurrentLevelIndex()),
                      rewards.SoftCurrencyForLevel};
    // The saturated sum stops at the largest value instead of overflowing into a negative balance.
    _gameCurrency.Set(Utils::AddSaturated(_gameCurrency, prize.Coins));
    _services.SaveState.ModifyState(IncreaseCurrentDodorEvovuvLevelCommand{});
    _services.SoftCurrency.AddSoftCurrency(prize.SoftCurrency, /*updateReactiveProperties=*/true);
    return prize;
}

Task<> GameplayController::OfferToDouble(RunNumbers run, Prize prize, CancellationToken ct)
{
    using ResultType = LevelCompletedUIHandle::ResultType;
    co_await AwaitUncovered(ct);
    // The handler gets only the amounts to add on top, because the prize itself is already paid.
    // Leaving the screen without watching loses nothing.
    const auto offer = _services.MultiplyRewards.CreateGenericDoubleRewardsHandler(
        prize.SoftCurrency, _services.SoftCurrency,
        std::make_shared<BasicGameEconomyIncreaseHandle>(prize.Coins, _gameCurrency));
    // Asked once, so that the opening and closing reports agree even if the ad's state changes
    // while the screen is open.
    const bool hasAd = offer->IsReadyToShow();
    _services.Analytics.SendRewardUIOpen(run.Level, run.Attempt, hasAd);
    const auto noExperience = [] { return Task<>{}; };
    const auto screen = std::make_shared<LevelCompletedUIHandle>(prize.Coins, prize.SoftCurrency, noExperience, offer);
    // The result is valid only after the screen has closed, so the closing report must follow this
    // wait.
    co_await _services.UI.AwaitUI(screen, ct);
    _services.Analytics.SendRewardUIClose(run.Level, run.Attempt, hasAd, screen->Result == ResultType::Watched,
                                          screen->Result == ResultType::WatchError);
}

Task<> GameplayController::Lose(RunNumbers run, CancellationToken ct)
{
    // Feedback and report come before the first wait, so they happen even if the player leaves
    // before the screen appears.
    _services.Haptics.HeavyFeedback();
    _services.Analytics.SendRunFailed(run.Level, run.Attempt);
    co_await AwaitUncovered(ct);
    // The banner of the last wall would be visible behind the title.
    if (auto* const finalRun = FindInScenes<FinalRun>(Search::All))
    {
        // Hiding does nothing if no banner was found when the walls were built.
        finalRun->HideLastWallBanner();
    }
    const auto noExperience = [](CancellationToken) { return Task<>{}; };
    // The advice is made here from the squad's last mishap, so the squad must not be reset before
    // this screen is created.
    co_await _services.UI.AwaitUI(std::make_shared<GameOverUIHandle>(AdviceAfter(_services.Squad), noExperience), ct);
}

// `Win`, `OfferToDouble` and `Lose` wait for this before they show anything that a covering screen
// would hide.
Task<> GameplayController::AwaitUncovered(CancellationToken ct)
{
    return _services.UI.SendQuery(WaitUntilUncovered{}, std::move(ct));
}
}
