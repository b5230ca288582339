#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Content/Asset.h"

namespace Corvalenta::Application
{
class IGamePreviewConfig;

// A picture of a game is a template of UI elements that fills the place where it is shown.
using GamePicture = Asset<Node>;

// What the shell tells players about a game.
class IGameInfo
{
public:
    virtual const GameId& GetGameId() const = 0;
    virtual std::string DisplayName() const = 0;
    // One or two letters for the analytics of the game.
    virtual std::string ShortCode() const = 0;

    // Nothing if the game has no preview; a picture that could not be loaded is an empty asset.
    virtual Task<std::optional<GamePicture>> LoadGameBanner(CancellationToken ct) const = 0;
    virtual Task<std::optional<GamePicture>> LoadGameIcon(CancellationToken ct) const = 0;
    virtual Task<Asset<IGamePreviewConfig>> LoadGamePreviewConfig(CancellationToken ct) const = 0;
    virtual Task<std::optional<GamePicture>> LoadGameLoadingScreen(CancellationToken ct) const = 0;

protected:
    ~IGameInfo() = default;
};
}
