#pragma once

#include "Application/Scripts/GameInitialization/IGameInfo.h"
#include "Engine/Content/AssetKey.h"
#include "Engine/Services/ContainerComponent.h"

namespace Corvalenta::Application
{
// The root of a game's template: says what the game is, and binds its services. The shell reads the template itself and
// runs copies of it, one at a time.
class GameContext : public ContainerComponent, public IGameInfo
{
public:
    void Fields(FieldVisitor& visit) override;

    Task<std::optional<GamePicture>> LoadGameBanner(CancellationToken ct) const final;
    Task<std::optional<GamePicture>> LoadGameIcon(CancellationToken ct) const final;
    Task<Asset<IGamePreviewConfig>> LoadGamePreviewConfig(CancellationToken ct) const final;
    Task<std::optional<GamePicture>> LoadGameLoadingScreen(CancellationToken ct) const final;

    // Until the game names the next one. What it leaves running on its token ends with the run.
    Task<GameId> Run(CancellationToken ct);

protected:
    // Among others the game's `IGameController`.
    virtual void InstallContextBindings(Container& container) = 0;

private:
    using Picture = const AssetKey<Node>& (IGamePreviewConfig::*)() const;

    void InstallBindings(Container& container) final;
    Task<std::optional<GamePicture>> LoadPicture(Picture picture, CancellationToken ct) const;

    AssetKey<IGamePreviewConfig> _gamePreviewConfig;
};
}
