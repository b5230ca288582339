/*
 * Runs the page of one game from filling it to the player's choice. Init connects the buttons,
 * LoadAssets fills the header and the feature pages, and IdleWithResult waits for play or close.
 * ChoosePlay sets a flag that IdleWithResult turns into true, while a close button gives false.
 * The like and favourite marks exist in a large and a small form that follow the same properties
 * of the handle, so a tap on either form updates both.
 */
#include "Application/Scripts/GameSelection/UI/SingleGameUIRoot.h"

#include "Application/Scripts/GameInitialization/GamePictures.h"
#include "Application/Scripts/GameInitialization/IGamePreviewConfig.h"
#include "Application/Scripts/GameSelection/UI/GameSelectionUIFeaturesContainer.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/UI/Utils/ImageSlideShow.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Utils/Options/Contains.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
constexpr const char* PlayButtonId = "game-selection-ui-play-button";
constexpr double PauseBeforeForcing = 0.5;
constexpr double ScrollToTopSeconds = 0.3;

// A plain function, because ConnectMark passes its address to CombineLatest.
bool Holds(const std::vector<GameId>& games, const GameId& game)
{
    return Utils::Contains(games, game);
}
}

COMPONENT(SingleGameUIRoot, UIRootWithResult, _closeButton, _closeButtonContainer, _fullScreenCloseButton, _playButton,
          _playButtonText, _starEffect, _backgroundSlideShow, _backgroundLoadingOverlay, _scrollRect, _shareButton,
          _likeButton, _likeGraphics, _favouriteButton, _favouriteGraphics, _currentGameName, _currentGameNameShadow,
          _currentGameDescription, _gameIcon, _shareButtonSmall, _likeButtonSmall, _likeGraphicsSmall,
          _favouriteButtonSmall, _favouriteGraphicsSmall, _currentGameNameSmall, _gameFeaturesContainer,
          _gameFeaturesScrollAnchor)

void SingleGameUIRoot::Init()
{
    using ICallbacks = SingleGameUIHandle::ICallbacks;
    if (Handle().FocussedGameFeatureId)
    {
        // The anchor's position is read only after a layout. An anchor at y = -600 moves the
        // content to 600, which brings the features into view.
        _gameFeaturesScrollAnchor->LayoutNow();
        _scrollRect->Content().SetAnchoredPosition({0, -_gameFeaturesScrollAnchor->AnchoredPosition().y});
    }
    ConnectMark(*_likeButton, *_likeGraphics, Handle().LikedGames, &ICallbacks::GameLikedClicked);
    ConnectMark(*_likeButtonSmall, *_likeGraphicsSmall, Handle().LikedGames, &ICallbacks::GameLikedClicked);
    ConnectMark(*_favouriteButton, *_favouriteGraphics, Handle().FavouriteGames, &ICallbacks::GameFavouritedClicked);
    ConnectMark(*_favouriteButtonSmall, *_favouriteGraphicsSmall, Handle().FavouriteGames,
                &ICallbacks::GameFavouritedClicked);
    for (const Ref<Button>& share : {_shareButton, _shareButtonSmall})
    {
        share->Clicked.Subscribe(this, [this] { Handle().Callbacks.GameShared(ViewedGame()); });
    }
    _playButton->Clicked.Subscribe(this, &SingleGameUIRoot::ChoosePlay);
    _closeButtonContainer->SetActive(Handle().IsClosingAllowed);
}

void SingleGameUIRoot::ConnectMark(Button& button, Node& mark, const ReadOnlyProperty<std::vector<GameId>>& games,
                                   Report report)
{
    // The mark is worked out again when either the list or the viewed game changes.
    mark.ActiveWhile(CombineLatest(&Holds, games, Handle().CurrentViewedGame));
    button.Clicked.Subscribe(this,
                             [this, &mark, games, report]
                             {
                                 (Handle().Callbacks.*report)(ViewedGame());
                                 // The callback has already changed the list, so this tests the
                                 // new state: stars appear when a game is added, not when it is
                                 // removed.
                                 if (Holds(games, ViewedGame()))
                                 {
                                     _starEffect.Instantiate(mark);
                                 }
                             });
}

void SingleGameUIRoot::ChoosePlay()
{
    _anyGameSelected = true;
    if (Handle().ForceGameSelection)
    {
        // The highlight that ForcePlay put on the play button is taken down before the choice is
        // reported.
        Handle().HighlightController.RemoveHighlight();
    }
    Handle().Callbacks.OnGameSelected(ViewedGame(), Handle().Source);
}

// Returns null if the game is not in the list, so callers must check the result.
const IGameInfo* SingleGameUIRoot::FindGame(const GameId& game) const
{
    const auto entry = std::ranges::find(Handle().GameList, game, &GameUnlockingInfo::Id);
    return entry != Handle().GameList.end() ? entry->GameInfo : nullptr;
}

Task<> SingleGameUIRoot::LoadAssets(CancellationToken ct)
{
    if (const IGameInfo* const game = FindGame(ViewedGame()))
    {
        co_await WhenAll(FillHeader(*game, ct),
                         _gameFeaturesContainer->LoadFeatures(Handle().Callbacks.GetGameFeatures(game->GetGameId()),
                                                              Handle().FocussedGameFeatureId, ct));
        // The overlay goes only when both the header and the feature pages are ready. For a game
        // that is not in the list it stays.
        _backgroundLoadingOverlay->SetOpacity(0);
    }
}

Task<> SingleGameUIRoot::FillHeader(const IGameInfo& game, CancellationToken ct)
{
    // The three loads run together, and nothing is filled in until all of them are done, so the
    // header does not change piece by piece.
    const auto [config, icon, sprites] = co_await WhenAll(game.LoadGamePreviewConfig(ct), game.LoadGameIcon(ct),
                                                          LoadGamePreviewGameSelectionSprites(game, ct));
    for (const Ref<Text>& title : {_currentGameName, _currentGameNameShadow, _currentGameNameSmall})
    {
        title->Set(game.DisplayName());
    }
    _currentGameDescription->Set(config ? config->Description() : "");
    // Both conditions are needed: when the player must choose a game, even the running one says
    // "Play".
    const bool goesOn = game.GetGameId() == Handle().CurrentPlayedGame && Handle().IsClosingAllowed;
    _playButtonText->Set(goesOn ? "Continue" : "Play");
    _backgroundSlideShow->StartSlideShow(ToSlides(sprites));
    ShowPicture(*_gameIcon, Template<Node>(icon.value_or(GamePicture())));
}

Task<bool> SingleGameUIRoot::IdleWithResult(CancellationToken ct)
{
    // Kept in a variable so that the request for a high frame rate lasts as long as this wait.
    const auto fluent = Services().FrameRates.AddTarget(FrameRate::High);
    if (Handle().ForceGameSelection)
    {
        co_await ForcePlay(*Handle().ForceGameSelection, ct);
    }
    if (!Handle().IsClosingAllowed)
    {
        // The page stays, even after "Play", until the code that has opened it cancels it.
        co_await Forever();
    }
    // Race gives the index of the wait that ended first: 0 means play and gives true, 1 means a
    // close button and gives false.
    co_return co_await Race(WaitUntil([this] { return _anyGameSelected; }),
                            FirstClick(_closeButton, _fullScreenCloseButton)) == 0;
}

Task<> SingleGameUIRoot::ForcePlay(GameId game, CancellationToken ct)
{
    if (!Handle().IsFocussedOnCurrentGame && FindGame(game))
    {
        // Lives until the end of this block, so the player can neither tap nor scroll during the
        // pause.
        const auto blockedInput = Services().UIBlocker.AddUIBlock(UIBlockType::Blocked);
        _scrollRect->SetAxes(false, false); // no scrolling
        co_await Delay(PauseBeforeForcing, TimeBase::Unscaled);
    }
    co_await Handle().HighlightController.HighlightFromIds(ct, {PlayButtonId});
    // Gives back the vertical scrolling that was switched off for the pause.
    _scrollRect->SetAxes(false, true); // up and down only
}

Task<> SingleGameUIRoot::HandleQuery(ScrollToGameUIQuery query, CancellationToken ct)
{
    if (query.Game != ViewedGame())
    {
        Handle().Callbacks.AnotherGameSelected(query.Game, "ui-query");
    }
    else
    {
        // The page already shows this game, so it only returns to the top, where the vertical
        // position is 1.
        _scrolling = ScrollTo(*_scrollRect, {0, 1}, ScrollToTopSeconds).Eased(Ease::OutQuad).On(TimeBase::Unscaled);
    }
    // The query is answered at once, while the scrolling goes on by itself.
    return {};
}

void SingleGameUIRoot::HandleQuery(const CloseTabUIs& query)
{
    _closeButton->Click();
}

bool SingleGameUIRoot::HandleAndroidBackButton()
{
    // Ends the same wait as a tap on a close button, so going back gives false. While closing is
    // not allowed, IdleWithResult does not wait for this click and the page stays.
    _fullScreenCloseButton->Click();
    return true;
}
}
