/*
 * Holds a game's preview data in fields that are visited through `Fields`, and hands them out by
 * reference through a read-only interface. Pictures are held as keys, and whoever needs one has to
 * load it from its key.
 */
#pragma once

#include "Application/Scripts/GameInitialization/IGamePreviewConfig.h"

namespace Corvalenta::Application
{
class GamePreviewConfig : public IGamePreviewConfig
{
public:
    /* The interface's destructor is protected and not virtual, so an object can be deleted through
       this class but not through the interface. */
    virtual ~GamePreviewConfig() = default;
    void Fields(FieldVisitor& visit);

    const AssetKey<Node>& GameBanner() const override { return _gameBanner; }
    const AssetKey<Node>& GameIcon() const override { return _gameIcon; }
    const std::vector<AssetKey<Node>>& GameSelectionSprites() const override { return _gameSelectionSprites; }
    const AssetKey<Node>& GameLoadingScreen() const override { return _gameLoadingScreen; }
    const std::string& Description() const override { return _description; }
    const std::string& ShareLinkUrl() const override { return _shareLinkUrl; }

private:
    AssetKey<Node> _gameBanner;
    AssetKey<Node> _gameIcon;
    std::vector<AssetKey<Node>> _gameSelectionSprites;
    AssetKey<Node> _gameLoadingScreen;
    std::string _description;
    std::string _shareLinkUrl;
};
}
