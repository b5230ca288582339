/*
 * Runs the game as a loop of rounds under one overlay. Run prepares the save and opens the
 * overlay, then calls PlayRound until it returns a game to go to. Each round loads its scene,
 * plays it, and clears it away behind the loading screen.
 */
#include "Games/DodorEvovuv/Scripts/DodorEvovuvController.h"

#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Content/Loading.h"
#include "Games/DodorEvovuv/Scripts/Gameplay/IGameplayController.h"
#include "Games/DodorEvovuv/Scripts/SaveState/DodorEvovuvSaveState.h"
#include "Games/DodorEvovuv/Scripts/Shooting/PrefabPool.h"
#include "Games/DodorEvovuv/Scripts/UI/PlayUIs.h"
#include "Shared/Scripts/Scenes/IScenesController.h"
#include "Utils/Scope.h"

namespace Corvalenta::DodorEvovuv
{
using namespace Application;

namespace
{
constexpr const char* KEY_RUNNER_SCENE = "DodorEvovuv/Scene";
}

DodorEvovuvController::DodorEvovuvController(ILoadingScreenController& loadingScreen, Shared::IScenesController& scenes,
                                             IGameplayController& gameplay, ISaveStateController& saveState,
                                             IUIController& ui)
    : _loadingScreen(loadingScreen),
      _scenes(scenes),
      _gameplay(gameplay),
      _saveState(saveState),
      _ui(ui),
      _record(GetDodorEvovuvSaveState(saveState))
{
}

Task<GameId> DodorEvovuvController::Run(CancellationToken ct)
{
    // Has to come before the first round, because PlayRound reads the level through the
    // DodorEvovuvData pointer.
    _saveState.ModifyState(EnsureInitializedDodorEvovuvSaveStateCommand{});
    // Closes the game's screens when this task ends in any way.
    CancellationSource run{ct};
    // Declared after run, so it is destroyed first and still finds run alive.
    const Utils::Scope end{[&run] { run.Cancel(); }};
    _ui.ShowUI(std::make_shared<OverlayUIHandle>(_currentDisplayedLevel), run.Token()).Forget();
    std::optional<GameId> nextGame;
    while (!nextGame)
    {
        nextGame = co_await PlayRound(run.Token());
    }
    co_return *nextGame;
}

Task<std::optional<GameId>> DodorEvovuvController::PlayRound(CancellationToken ct)
{
    const auto scene = co_await _scenes.LoadScene(KEY_RUNNER_SCENE, ct);
    // As a scope, this also clears the pools if a later step throws or is cancelled.
    Utils::Scope pools{&PrefabPoolProvider::DisposePoolsFromFirstController};
    co_await _gameplay.SetupGame(ct);
    // Read anew in each round, and set before the loading screen goes, so that the old number is
    // not seen.
    _currentDisplayedLevel.Set(_record.DodorEvovuvData->LevelNumber());
    co_await _loadingScreen.HideLoadingScreen(ct);
    const RoundOutcome outcome = co_await _gameplay.RunGame(ct);
    co_await _loadingScreen.ShowLoadingScreen(LoadingScreenType::Secondary, ct);
    pools.End();
    co_await scene->DisposeAsync();
    // Comes last, because the assets of the round stay in use until the pools and the scene are
    // gone.
    co_await ReleaseUnused();
    // An empty NextGame also gives nothing, even with ReadyToExit, and Run then plays another
    // round.
    co_return outcome.Result == GameplayResult::ReadyToExit ? outcome.NextGame : std::nullopt;
}
}
