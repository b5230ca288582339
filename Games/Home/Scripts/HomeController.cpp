/*
 * Runs Home from loading its scene to leaving it. `Run` starts the registered handlers together,
 * waits for all of them and then for an exit request, which may come from the shell's game
 * selection or from `ExitToGame`. A request made during loading is kept and takes effect after the
 * handlers are done.
 */
#include "Games/Home/Scripts/HomeController.h"

#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Waits.h"
#include "Games/Home/Scripts/SaveState/HomeSaveState.h"

#include <utility>

namespace Corvalenta::Home
{
void HomeController::Initialize()
{
    // The back key opens the shell's list of games, even at home.
    _gameSelection.NextGameRequested().Subscribe(this,
                                                 [this](const Application::GameId& gameId)
                                                 {
                                                     // Without this check, choosing Home at home would
                                                     // restart it, as `CHEATS_ResetHome` does on purpose.
                                                     if (gameId != HomeGameId())
                                                     {
                                                         ExitToGame(gameId);
                                                     }
                                                 });
}

void HomeController::CHEATS_ResetHome()
{
    ExitToGame(HomeGameId());
}

Task<Application::GameId> HomeController::Run(CancellationToken ct)
{
    _sceneHandle = co_await _scenes.LoadScene("Home", ct);
    std::vector<Task<>> handlers;
    for (IHomeSceneLoadedHandler* handler : _homeSceneLoadedHandlers)
    {
        handlers.push_back(handler->OnSceneLoaded(ct));
    }
    co_await WhenAll(std::move(handlers));

    co_await WaitUntil([this] { return IsExitRequested(); });
    // Held until `Run` returns, so no input arrives behind the loading screen.
    const auto block = _uiBlocker.AddUIBlock(Application::UIBlockType::Blocked);
    co_await _loadingScreen.ShowLoadingScreen(Application::LoadingScreenType::Secondary, ct);
    // Read last, so a request made while the loading screen appears still counts.
    co_return *_requestedGameToExit;
}
}
