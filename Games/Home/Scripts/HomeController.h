#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Shared/Scripts/Scenes/IScenesController.h"

#include <memory>
#include <optional>
#include <vector>

namespace Corvalenta::Home
{
class IHomeSceneLoadedHandler
{
public:
    virtual Task<> OnSceneLoaded(CancellationToken ct) = 0;

protected:
    ~IHomeSceneLoadedHandler() = default;
};

// The game's controller. Home has no game loop: it loads its scene, lets the registered handlers set it up, and waits
// until the player leaves.
class HomeController final : public Service,
                             public Application::IGameController,
                             public IInitializable,
                             public IDisposable
{
public:
    HomeController(Shared::IScenesController& scenes, Application::ILoadingScreenController& loadingScreen,
                   Application::IUIBlockerController& uiBlocker, Application::IGameSelectionController& gameSelection)
        : _scenes(scenes), _loadingScreen(loadingScreen), _uiBlocker(uiBlocker), _gameSelection(gameSelection)
    {
    }

    void Initialize() override;
    void Dispose() override { _sceneHandle.reset(); }
    Task<Application::GameId> Run(CancellationToken ct) override;

    void RegisterHomeSceneLoadedHandler(IHomeSceneLoadedHandler& handler)
    {
        _homeSceneLoadedHandlers.push_back(&handler);
    }
    // Home's own id starts Home again. If there are several requests, the last one counts.
    void ExitToGame(const Application::GameId& gameId) { _requestedGameToExit = gameId; }
    void CHEATS_ResetHome();
    bool IsExitRequested() const { return _requestedGameToExit.has_value(); }

private:
    Shared::IScenesController& _scenes;
    Application::ILoadingScreenController& _loadingScreen;
    Application::IUIBlockerController& _uiBlocker;
    Application::IGameSelectionController& _gameSelection;

    std::vector<IHomeSceneLoadedHandler*> _homeSceneLoadedHandlers;
    std::optional<Application::GameId> _requestedGameToExit; // the game to exit to
    std::unique_ptr<Shared::ISceneHandle> _sceneHandle;
};
}
