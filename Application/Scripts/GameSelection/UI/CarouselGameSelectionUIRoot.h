/*
 * Declares the screen with the list of games, its two category tabs and its carousel. The screen
 * gets its data and callbacks from the handle and reports taps and requests to close back through
 * it, without deciding itself what follows. Other code reaches it through two queries: one asks it
 * to hide, the other scrolls to a game's card. The cards and dots created while loading are kept
 * in vectors, which the later methods go through.
 */
#pragma once

#include "Application/Scripts/GameSelection/UI/CarouselGameSelectionUIHandle.h"
#include "Application/Scripts/GameSelection/UI/ScrollToGameUIQuery.h"
#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Engine/Content/Template.h"
#include "Engine/Math/Color.h"

namespace Corvalenta
{
class Button;
class Carousel;
class ScrollView;
class Text;
class Toggle;
}

namespace Corvalenta::Application
{
class CarouselGameSelectionBehaviour;
class GameSelectionUIGameItem;

// One tab: the button, and the text and underline that show whether it is selected.
struct CategoryButton
{
    // The type is written with its namespace because the member has the same name and would hide
    // it inside the struct.
    Ref<Corvalenta::Button> Button;
    Ref<Corvalenta::Text> Text;
    Ref<Node> Underline;

    void Fields(FieldVisitor& visit);
};

// The nodes of cards and pages have the ids of their games as names.
class CarouselGameSelectionUIRoot final : public UIRoot<CarouselGameSelectionUIHandle>,
                                          public IUIDirectQueryHandler<CloseTabUIs>,
                                          public IUIQueryHandler<ScrollToGameUIQuery>
{
public:
    void Fields(FieldVisitor& visit) override;
    // Only passes the request on. The screen closes when the handle's `ReadyToClose` becomes true.
    void HandleQuery(const CloseTabUIs& query) override { Handle().Callbacks.RequestToHide(); }
    Task<> HandleQuery(ScrollToGameUIQuery query, CancellationToken ct) override;

private:
    // Only `Favourites` filters the list. With either of the others each game is listed.
    enum class Category
    {
        ForYou, // until a tab has been selected
        Favourites,
        AllGames
    };

    // What is loaded for one game, shared by its page and its cards. The previews live only while
    // `LoadAssets` runs, so nothing created from them may keep references into them.
    struct Preview
    {
        GameUnlockingInfo Info;
        std::vector<GamePicture> Sprites;
        std::string Description;
    };

    void Init() override;
    Task<> LoadAssets(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;

    Task<Preview> LoadGameInfo(GameUnlockingInfo info, CancellationToken ct);
    void ShowRecommendedGame(const std::vector<Preview>& previews, CancellationToken ct);
    void AddPage(const Preview& preview);
    GameSelectionUIGameItem& AddCard(const Preview& preview, Node& container);
    std::function<void(const GameId&)> GameSelected();

    void OnPanelSelected(int selected);
    Task<> TurnPages(CancellationToken ct);
    void SelectCategory(Category category);
    Task<> UpdateGamesList(CancellationToken ct);

    Ref<Node> _rootObject;
    Template<CarouselGameSelectionBehaviour> _carouselButtonPrefab;
    Template<GameSelectionUIGameItem> _smallGameSelectionPrefab;
    Ref<Node> _carouselContainer;
    Ref<Node> _recommendedGameContainer;
    // Part of the screen itself, unlike the other cards, which are created from the template.
    Ref<GameSelectionUIGameItem> _recommendedGame;
    Ref<Node> _dailyMixContainer;
    Ref<Node> _allGamesContainer;
    Ref<Node> _noFavouritesHint;
    Ref<Node> _paginationContainer;
    Template<Toggle> _paginationItem;
    Ref<Carousel> _scrollSnap;
    Ref<ScrollView> _scrollRect;
    float _scrollInterval = 5; // seconds until the carousel turns to its next page by itself
    Color _selectedCategoryTextColor;
    Color _notSelectedCategoryTextColor;
    CategoryButton _favouriteCategoryButton;
    CategoryButton _allGamesCategoryButton;

    // In the order of the handle's game list. Cards left out by a category stay in here and are
    // only deactivated.
    std::vector<Ref<GameSelectionUIGameItem>> _instantiatedAllGameItems;
    std::vector<Ref<GameSelectionUIGameItem>> _instantiatedDailyMixItems;
    // The dots, where position n belongs to page n of the carousel.
    std::vector<Ref<Toggle>> _togglesInScrollSnap;
    Category _currentCategory = Category::ForYou;
    // Seconds since the page last changed or was last turned automatically.
    float _sinceLastScroll = 0;
};
}
