#pragma once

#include "Application/Scripts/GameSelection/UI/ScrollToGameUIQuery.h"
#include "Application/Scripts/GameSelection/UI/SingleGameUIHandle.h"
#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Engine/Content/Template.h"
#include "Engine/Tweens/TweenSlot.h"

namespace Corvalenta
{
class Button;
class ScrollView;
class Text;
class UIElement;
class UIGroup;
}

namespace Corvalenta::Application
{
class GameSelectionUIFeaturesContainer;
class ImageSlideShow;

// The header describes the game with which the page opens, and does not change afterwards. The buttons always act on
// the viewed game, which may change.
class SingleGameUIRoot final : public UIRootWithResult<SingleGameUIHandle, bool>,
                               public IUIQueryHandler<ScrollToGameUIQuery>,
                               public IUIDirectQueryHandler<CloseTabUIs>
{
public:
    void Fields(FieldVisitor& visit) override;
    Task<> HandleQuery(ScrollToGameUIQuery query, CancellationToken ct) override;
    void HandleQuery(const CloseTabUIs& query) override;

private:
    using Report = void (SingleGameUIHandle::ICallbacks::*)(const GameId&);

    void Init() override;
    Task<> LoadAssets(CancellationToken ct) override;
    Task<bool> IdleWithResult(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;

    // Shows `mark` while `games` contains the viewed game. If a click on `button` adds the game to `games`, stars burst
    // from the mark.
    void ConnectMark(Button& button, Node& mark, const ReadOnlyProperty<std::vector<GameId>>& games, Report report);
    void ChoosePlay();
    Task<> FillHeader(const IGameInfo& game, CancellationToken ct);
    Task<> ForcePlay(GameId game, CancellationToken ct);
    // Null if the game is not in the list.
    const IGameInfo* FindGame(const GameId& game) const;
    GameId ViewedGame() const { return Handle().CurrentViewedGame; }

    Ref<Button> _closeButton;
    Ref<Node> _closeButtonContainer;
    Ref<Button> _fullScreenCloseButton;
    Ref<Button> _playButton;
    Ref<Text> _playButtonText;
    Template<Node> _starEffect;
    Ref<ImageSlideShow> _backgroundSlideShow;
    Ref<UIGroup> _backgroundLoadingOverlay;
    Ref<ScrollView> _scrollRect;

    Ref<Button> _shareButton;
    Ref<Button> _likeButton;
    Ref<Node> _likeGraphics;
    Ref<Button> _favouriteButton;
    Ref<Node> _favouriteGraphics;
    Ref<Text> _currentGameName;
    Ref<Text> _currentGameNameShadow;
    Ref<Text> _currentGameDescription;
    Ref<Node> _gameIcon;

    Ref<Button> _shareButtonSmall;
    Ref<Button> _likeButtonSmall;
    Ref<Node> _likeGraphicsSmall;
    Ref<Button> _favouriteButtonSmall;
    Ref<Node> _favouriteGraphicsSmall;
    Ref<Text> _currentGameNameSmall;

    Ref<GameSelectionUIFeaturesContainer> _gameFeaturesContainer;
    Ref<UIElement> _gameFeaturesScrollAnchor;

    bool _anyGameSelected = false;
    TweenSlot _scrolling;
};
}
