#pragma once

#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Engine/Content/AssetKey.h"
#include "Engine/Services/ContainerComponent.h"

namespace Corvalenta::Application
{
// The component on the root of a game's template, which describes the game and binds its services. The shell reads the
// description from the template itself. To play, it makes a copy, and there is never more than one copy at a time.
class GameContext : public ContainerComponent, public IGameInfo
{
public:
    void Fields(FieldVisitor& visit) override;

    Task<std::optional<GamePicture>> LoadGameBanner(CancellationToken ct) const final;
    Task<std::optional<GamePicture>> LoadGameIcon(CancellationToken ct) const final;
    Task<Asset<IGamePreviewConfig>> LoadGamePreviewConfig(CancellationToken ct) const final;
    Task<std::optional<GamePicture>> LoadGameLoadingScreen(CancellationToken ct) const final;

    // Runs the game, and returns the game that should run next. Tasks that were started with the token which
    // `IGameController::Run` receives are cancelled at the end of the run.
    Task<GameId> Run(CancellationToken ct);

protected:
    // Binds the game's services. One of them must be an `IGameController`.
    virtual void InstallContextBindings(Container& container) = 0;

private:
    using Picture = const AssetKey<Node>& (IGamePreviewConfig::*)() const;

    void InstallBindings(Container& container) final;
    Task<std::optional<GamePicture>> LoadPicture(Picture picture, CancellationToken ct) const;

    AssetKey<IGamePreviewConfig> _gamePreviewConfig;
};
}
