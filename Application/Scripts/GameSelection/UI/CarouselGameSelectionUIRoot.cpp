/*
 * Builds and runs the screen that lists the games. `LoadAssets` loads a preview for each game in
 * the handle's list and creates carousel pages, daily mix cards and list cards from these
 * previews. `Idle` then fades in the daily mix, selects the tab with all games and waits until the
 * handle is ready to close. Tabs, favourites and scroll requests work on the same list cards,
 * which are hidden and shown but not created anew. The carousel runs beside this: its timer, its
 * dots and its current page keep each other in step through `OnPanelSelected`.
 */
#include "Application/Scripts/GameSelection/UI/CarouselGameSelectionUIRoot.h"

#include "Application/Scripts/GameInitialization/GamePictures.h"
#include "Application/Scripts/GameInitialization/IGamePreviewConfig.h"
#include "Application/Scripts/GameSelection/UI/CarouselGameSelectionBehaviour.h"
#include "Application/Scripts/GameSelection/UI/GameSelectionUIGameItem.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Beat.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Carousel.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/Toggle.h"
#include "Engine/UI/UITweens.h"
#include "Utils/Options/Contains.h"

#include <algorithm>
#include <functional>
#include <ranges>

namespace Corvalenta::Application
{
namespace
{
// The carousel's waiting time grows in steps of this size, so an interval between two steps is
// rounded up: 5.2 seconds become 5.5.
constexpr float TurnCheckSeconds = 0.5f;
// `SelectCategory` starts the update of the list without waiting for it. This delay has to outlast
// the fading out there, or the searched card may still be inactive and have no proper place in the
// list.
constexpr double SecondsUntilCardsAreShown = 0.6;
constexpr double ScrollSeconds = 0.4;

using Fade = Task<> (GameSelectionUIItem::*)(CancellationToken);

// The fades are collected first and awaited together, so the result is one task for the whole
// group. `fade` points to a member of the base class and can be called on the derived cards.
auto FadeAll(const std::vector<Ref<GameSelectionUIGameItem>>& cards, Fade fade, const CancellationToken& ct)
{
    std::vector<Task<>> fades;
    for (const auto& card : cards)
    {
        fades.push_back(((*card).*fade)(ct));
    }
    return WhenAll(std::move(fades));
}
}

FIELDS(CategoryButton, Button, Text, Underline)

COMPONENT(CarouselGameSelectionUIRoot, UIRoot, _rootObject, _carouselButtonPrefab, _smallGameSelectionPrefab,
          _carouselContainer, _recommendedGameContainer, _recommendedGame, _dailyMixContainer, _allGamesContainer,
          _noFavouritesHint, _paginationContainer, _paginationItem, _scrollSnap, _scrollRect, _scrollInterval,
          _selectedCategoryTextColor, _notSelectedCategoryTextColor, _favouriteCategoryButton, _allGamesCategoryButton)

void CarouselGameSelectionUIRoot::Init()
{
    Handle().IsHidden.Subscribe(this, [this](bool isHidden) { _rootObject->SetActive(!isHidden); });
    _scrollSnap->CurrentPage().OnChange(this, &CarouselGameSelectionUIRoot::OnPanelSelected);
    _favouriteCategoryButton.Button->Clicked.Subscribe(this, [this] { SelectCategory(Category::Favourites); });
    _allGamesCategoryButton.Button->Clicked.Subscribe(this, [this] { SelectCategory(Category::AllGames); });
    // The player chooses his favourites on the games' pages, which open above this list.
    Handle().FavouriteGames.OnChange(this,
                                     [this]
                                     {
                                         // The other categories do not depend on the favourites,
                                         // so their list need not fade out and in again.
                                         if (_currentCategory == Category::Favourites)
                                         {
                                             UpdateGamesList(DestructionToken()).Forget();
                                         }
                                     });
    TurnPages(DestructionToken()).Forget();
}

// `info` is taken by value because the coroutine uses it again after it has been suspended. A game
// without a preview config still gets a preview, only with no description.
Task<CarouselGameSelectionUIRoot::Preview> CarouselGameSelectionUIRoot::LoadGameInfo(GameUnlockingInfo info,
                                                                                     CancellationToken ct)
{
    const Asset<IGamePreviewConfig> config = co_await info.GameInfo->LoadGamePreviewConfig(ct);
    std::vector<GamePicture> sprites = co_await LoadGamePreviewGameSelectionSprites(*info.GameInfo, ct);
    co_return Preview{info, std::move(sprites), config ? config->Description() : ""};
}

Task<> CarouselGameSelectionUIRoot::LoadAssets(CancellationToken ct)
{
    // The loads are collected before the first wait, so no game has to wait here for the one
    // before it.
    std::vector<Task<Preview>> loads;
    for (const GameUnlockingInfo& info : Handle().GameList)
    {
        loads.push_back(LoadGameInfo(info, ct));
    }
    const std::vector<Preview> previews = co_await WhenAll(std::move(loads));

    ShowRecommendedGame(previews, ct);
    // The later a game opens, the earlier comes its page.
    for (const Preview& preview : std::views::reverse(previews))
    {
        // With the games A, B and C in the list and A and C in the carousel, the pages are C, then
        // A. A carousel id that is missing from the list gets no page.
        if (Utils::Contains(Handle().CarouselGames, preview.Info.Id()))
        {
            AddPage(preview);
        }
    }
    _carouselContainer->SetActive(!_togglesInScrollSnap.empty());
    // A single page leaves nothing to choose, so its dot stays hidden.
    _paginationContainer->SetActive(_togglesInScrollSnap.size() > 1);
    // Marks the first page's dot and starts its full waiting time. Without pages only the time is
    // reset.
    OnPanelSelected(0);

    for (const Preview& preview : previews)
    {
        // A daily mix game gets two cards, one here and one in the full list. Only the one in the
        // full list follows the selected category.
        if (Utils::Contains(Handle().DailyMixGames, preview.Info.Id()))
        {
            _instantiatedDailyMixItems.emplace_back(AddCard(preview, *_dailyMixContainer));
        }
        _instantiatedAllGameItems.emplace_back(AddCard(preview, *_allGamesContainer));
    }
}

void CarouselGameSelectionUIRoot::ShowRecommendedGame(const std::vector<Preview>& previews, CancellationToken ct)
{
    _recommendedGameContainer->SetActive(Handle().RecommendedGame.has_value());
    // An empty optional equals no id, so without a recommended game nothing is found.
    const auto preview = std::ranges::find_if(previews, [this](const Preview& one)
                                              { return one.Info.Id() == Handle().RecommendedGame; });
    if (preview != previews.end())
    {
        constexpr bool isCurrentlyPlaying = false; // the card invites to play, whichever game is running
        _recommendedGame->Setup(preview->Info, isCurrentlyPlaying, GameSelected(), preview->Sprites,
                                Handle().TimeController);
        _recommendedGame->Show(std::move(ct)).Forget();
    }
}

void CarouselGameSelectionUIRoot::AddPage(const Preview& preview)
{
    CarouselGameSelectionBehaviour& page = _carouselButtonPrefab.Instantiate(_scrollSnap->GetNode());
    page.GetNode().SetName(preview.Info.Id().ToString());
    page.Setup(preview.Sprites, preview.Info, preview.Description, GameSelected());

    Toggle& dot = _paginationItem.Instantiate(*_paginationContainer);
    // The index is taken before the dot is added, so the first dot gets 0 and the second 1. It
    // serves both as page number and as position in `_togglesInScrollSnap`, so pages and dots must
    // be added in the same order.
    dot.Changed.Subscribe(this,
                          [this, index = static_cast<int>(_togglesInScrollSnap.size())](bool isOn)
                          {
                              // A dot that is switched off must not turn the page. Only the newly
                              // chosen one does.
                              if (isOn)
                              {
                                  _scrollSnap->ShowPage(index);
                              }
                          });
    _togglesInScrollSnap.emplace_back(dot);
}

GameSelectionUIGameItem& CarouselGameSelectionUIRoot::AddCard(const Preview& preview, Node& container)
{
    GameSelectionUIGameItem& card = _smallGameSelectionPrefab.Instantiate(container);
    card.GetNode().SetName(preview.Info.Id().ToString());
    const bool isCurrentlyPlaying = preview.Info.Id() == Handle().CurrentPlayedGame;
    card.Setup(preview.Info, isCurrentlyPlaying, GameSelected(), preview.Sprites, Handle().TimeController);
    return card;
}

// Shared by pages, cards and the recommended game. The returned function keeps a pointer to this
// screen, so it must not be called after the screen is destroyed.
std::function<void(const GameId&)> CarouselGameSelectionUIRoot::GameSelected()
{
    return [this](const GameId& game)
    { Handle().Callbacks.OnGameSelected(game, Handle().Source, DestructionToken()).Forget(); };
}

// Each change of page starts the waiting time anew, so a page the player has swiped to also stays
// for the full interval.
void CarouselGameSelectionUIRoot::OnPanelSelected(int selected)
{
    _sinceLastScroll = 0;
    if (!_togglesInScrollSnap.empty())
    {
        // Set quietly, because the dot's own handler would otherwise ask the carousel to show a
        // page it is just reporting.
        _togglesInScrollSnap[selected]->SetQuietly(true);
    }
}

Task<> CarouselGameSelectionUIRoot::TurnPages(CancellationToken ct)
{
    // Unscaled time keeps the carousel turning while the game's time is slowed or stopped.
    for (Beat beat{TimeBase::Unscaled};;)
    {
        co_await beat.Next(TurnCheckSeconds);
        _sinceLastScroll += TurnCheckSeconds;
        // With an interval of 5 seconds the tenth check reaches 10 * 0.5 = 5 and turns the page.
        // Halves add up exactly in a float, so no check is lost to rounding.
        if (_sinceLastScroll >= _scrollInterval)
        {
            _scrollSnap->ShowNextPage();
            // Needed besides the reset in `OnPanelSelected`, which is not called if the page stays
            // the same. The carousel would then be asked to turn at each check.
            _sinceLastScroll = 0;
        }
    }
}

Task<> CarouselGameSelectionUIRoot::Idle(CancellationToken ct)
{
    // Held in a local variable so that the high frame rate lasts until `Idle` ends.
    const auto fluent = Services().FrameRates.AddTarget(FrameRate::High);
    co_await FadeAll(_instantiatedDailyMixItems, &GameSelectionUIItem::Show, ct);
    SelectCategory(Category::AllGames);
    // Returns as soon as `ReadyToClose` is true; `identity` uses the value itself as the
    // condition.
    co_await First(Handle().ReadyToClose, std::identity{});
}

void CarouselGameSelectionUIRoot::SelectCategory(Category category)
{
    const auto mark = [this](const CategoryButton& tab, bool isSelected)
    {
        tab.Text->SetColor(isSelected ? _selectedCategoryTextColor : _notSelectedCategoryTextColor);
        tab.Underline->SetActive(isSelected);
    };
    mark(_favouriteCategoryButton, category == Category::Favourites);
    mark(_allGamesCategoryButton, category == Category::AllGames);
    // Must be set before the update starts, because `UpdateGamesList` reads it.
    _currentCategory = category;
    UpdateGamesList(DestructionToken()).Forget();
}

// Fades out the whole list first, so that cards change places while they are invisible. The
// category is read only after that wait: if the player switches tabs during the fade, the later
// choice decides what is listed.
Task<> CarouselGameSelectionUIRoot::UpdateGamesList(CancellationToken ct)
{
    co_await FadeAll(_instantiatedAllGameItems, &GameSelectionUIItem::Hide, ct);
    bool isEmpty = true;
    for (const auto& card : _instantiatedAllGameItems)
    {
        const bool isListed = _currentCategory != Category::Favourites ||
                              Utils::Contains(Handle().FavouriteGames.Get(), card->GetGameId());
        // `Show` does this only after the fade. An empty list would lose the player's place meanwhile.
        card->GetNode().SetActive(isListed);
        (isListed ? card->Show(ct) : card->Hide(ct)).Forget();
        // Stays true only if no card is listed. One listed card is enough to make it false for
        // good.
        isEmpty &= !isListed;
    }
    _noFavouritesHint->SetActive(isEmpty);
}

Task<> CarouselGameSelectionUIRoot::HandleQuery(ScrollToGameUIQuery query, CancellationToken ct)
{
    // The searched game may not be a favourite, so its card is only certain to be listed among all
    // games.
    SelectCategory(Category::AllGames);
    co_await Delay(SecondsUntilCardsAreShown, TimeBase::Unscaled);
    const auto card =
        std::ranges::find(_instantiatedAllGameItems, query.Game, [](const auto& item) { return item->GetGameId(); });
    // For an unknown game the switch to all games remains, but nothing scrolls.
    if (card == _instantiatedAllGameItems.end())
    {
        co_return;
    }
    // Nothing is drawn between these lines: the jump only tells where the card is.
    const Vector2 start = _scrollRect->Position();
    _scrollRect->SetPositionTo(*(*card)->Get<UIElement>());
    const Vector2 end = _scrollRect->Position();
    // Back to where the player was, so that the scrolling starts there and does not begin at its
    // own end.
    _scrollRect->SetPosition(start);
    co_await ScrollTo(*_scrollRect, end, ScrollSeconds).Eased(Ease::OutQuad).On(TimeBase::Unscaled);
    constexpr int twiceThereAndBack = 4;
    // Four legs take the scale from 1 to 1.08, to 1, to 1.08 and back to 1. An odd number would
    // leave the card enlarged. The query does not wait for this.
    ScaleTo(**card, 1.08f, 0.15).From(1).Yoyo(twiceThereAndBack).On(TimeBase::Unscaled);
}

// The same flag decides both the callback and the result, so false means that `CloseInvoked` was
// not called.
bool CarouselGameSelectionUIRoot::HandleAndroidBackButton()
{
    if (Handle().IsClosingAllowed)
    {
        Handle().Callbacks.CloseInvoked();
    }
    return Handle().IsClosingAllowed;
}
}
