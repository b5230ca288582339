#pragma once

#include "Engine/Content/AssetKey.h"

namespace Corvalenta::Application
{
// What players see of a game before they enter it.
class IGamePreviewConfig
{
public:
    virtual const AssetKey<Node>& GameBanner() const = 0;
    virtual const AssetKey<Node>& GameIcon() const = 0;
    // Shown one after the other, as a slide show.
    virtual const std::vector<AssetKey<Node>>& GameSelectionSprites() const = 0;
    virtual const AssetKey<Node>& GameLoadingScreen() const = 0;
    virtual const std::string& Description() const = 0;
    // The link that players send when they share the game.
    virtual const std::string& ShareLinkUrl() const = 0;

protected:
    ~IGamePreviewConfig() = default;
};
}
