/*
 * Gives the shell a game's pictures and description, and runs the game with services of its own.
 * The pictures are found by way of the preview config, which is loaded first. `InstallBindings`
 * fills the container from which `Run` then takes the game's controller, so the bindings have to
 * be in place before a run.
 */
#include "Application/Scripts/GameInitialization/GameContext.h"

#include "Application/Scripts/GameInitialization/IGameController.h"
#include "Application/Scripts/GameInitialization/IGamePreviewConfig.h"
#include "Application/Scripts/Highlight/HighlightInstaller.h"
#include "Application/Scripts/UI/GameUIController.h"
#include "Application/Scripts/UIBlocker/GameUIBlockerController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/TaskScope.h"

namespace Corvalenta::Application
{
DERIVED_FIELDS(GameContext, ContainerComponent, _gamePreviewConfig)

Task<std::optional<GamePicture>> GameContext::LoadGameBanner(CancellationToken ct) const
{
    return LoadPicture(&IGamePreviewConfig::GameBanner, ct);
}

Task<std::optional<GamePicture>> GameContext::LoadGameIcon(CancellationToken ct) const
{
    return LoadPicture(&IGamePreviewConfig::GameIcon, ct);
}

Task<std::optional<GamePicture>> GameContext::LoadGameLoadingScreen(CancellationToken ct) const
{
    return LoadPicture(&IGamePreviewConfig::GameLoadingScreen, ct);
}

Task<Asset<IGamePreviewConfig>> GameContext::LoadGamePreviewConfig(CancellationToken ct) const
{
    co_return co_await _gamePreviewConfig.Load();
}

// The member pointer chooses which key to read from the config, so the three public loaders share
// one path. Without a config there is no picture, and the result is empty.
Task<std::optional<GamePicture>> GameContext::LoadPicture(Picture picture, CancellationToken ct) const
{
    const Asset<IGamePreviewConfig> preview = co_await _gamePreviewConfig.Load();
    if (!preview)
    {
        co_return std::nullopt;
    }
    // `preview` stays in the coroutine until the picture has loaded, which keeps the asset handle
    // alive while its key is in use.
    co_return co_await ((*preview).*picture)().Load();
}

Task<GameId> GameContext::Run(CancellationToken ct)
{
    // Stands outside the `try`, so the scope still exists while the handler below runs.
    const TaskScope run(ct);
    try
    {
        co_return co_await GetContainer().Resolve<IGameController>().Run(run.Token());
    }
    catch (...)
    {
        // If this run was cancelled, the game's own error does not matter: throws `Cancelled` instead.
        ct.ThrowIfCancelled();
        // Without a cancellation the game's own error goes on to the caller unchanged.
        throw;
    }
}

void GameContext::InstallBindings(Container& container)
{
    container.BindInstance(*this);
    container.BindValue(GetGameId());
    // The game gets its own UI controller and blocker under the same interfaces that the shell's
    // code uses.
    container.Bind<GameUIController, IUIController>();
    container.Bind<GameUIBlockerController, IUIBlockerController>();
    // Some screens of the shell remove all highlights of the shell's controller. Those of a game have to stay.
    container.Install<HighlightInstaller>();
    // Comes last, after the bindings that all games share.
    InstallContextBindings(container);
}
}
