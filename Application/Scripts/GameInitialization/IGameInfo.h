#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Content/Asset.h"

namespace Corvalenta::Application
{
class IGamePreviewConfig;

// A picture of a game: a template of UI elements that fills the place where it is shown.
using GamePicture = Asset<Node>;

// The description of a game: what the shell shows to players.
class IGameInfo
{
public:
    virtual const GameId& GetGameId() const = 0;
    virtual std::string DisplayName() const = 0;
    // One or two letters that stand for the game in analytics and in remote values. They need not fit its name.
    virtual std::string ShortCode() const = 0;

    // The results are empty if the game has no preview. If a picture fails to load, the result is an empty asset.
    virtual Task<std::optional<GamePicture>> LoadGameBanner(CancellationToken ct) const = 0;
    virtual Task<std::optional<GamePicture>> LoadGameIcon(CancellationToken ct) const = 0;
    virtual Task<Asset<IGamePreviewConfig>> LoadGamePreviewConfig(CancellationToken ct) const = 0;
    virtual Task<std::optional<GamePicture>> LoadGameLoadingScreen(CancellationToken ct) const = 0;

protected:
    ~IGameInfo() = default;
};
}
