/*
 * Shows single screens of the game selection and checks how each behaves when a test stands behind
 * it. `Show` hands a handle to `IUIController`, the test acts on the screen with taps, drags and
 * the back key, and the fixture's callbacks append to `_calls`. That log is then compared with the
 * expected one, along with the handle's `State()` and `Result()`. Options such as
 * `ForceGameSelection`, and the list `_features`, are set before `Show`. Simulated time has to
 * pass through `Advance` before an opening, closing or snapping movement can be judged.
 */
#include "Application/Scripts/GameSelection/GameCatalog.h"
#include "Application/Scripts/GameSelection/IGameSelectionGameFeature.h"
#include "Application/Scripts/GameSelection/UI/CarouselGameSelectionUIHandle.h"
#include "Application/Scripts/GameSelection/UI/CrossPromotionPopupUI.h"
#include "Application/Scripts/GameSelection/UI/FirstGameChoiceUI.h"
#include "Application/Scripts/GameSelection/UI/GamePromotionPopupUI.h"
#include "Application/Scripts/GameSelection/UI/GameSelectionUIGameItem.h"
#include "Application/Scripts/GameSelection/UI/LockedGamePopupUI.h"
#include "Application/Scripts/GameSelection/UI/SingleGameUIHandle.h"
#include "Application/Scripts/GameUnlocking/GameUnlockRewardUI.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Tests/GameSelection/SelectionTest.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"

namespace Corvalenta::Application
{
namespace
{
// A block of a page is as wide as the screen, so this is also the distance between the centres of
// two neighbouring blocks.
constexpr float ScreenWidth = 1080;
constexpr float ScreenMiddle = ScreenWidth / 2;

constexpr const char* Pageless = "pageless";

// Adds an empty block to the page of a game. The block's name is `id`. With the id `Pageless` there is none.
class TestFeature final : public IGameSelectionGameFeature
{
public:
    TestFeature(std::string id, int order) : _id(std::move(id)), _order(order) {}

    std::string FeatureId() const override { return _id; }
    int Order() const override { return _order; }
    Task<Node*> LoadAndInstantiate(Node& parent, CancellationToken ct) override
    {
        if (_id == Pageless)
        {
            co_return nullptr;
        }
        Node& page = Node::Create(_id, &parent);
        // Nothing inside the block would give it a height, and the test of the blocks needs one to
        // drag on and an upper edge to compare.
        page.Add<UIElement>().SetHeight(800);
        co_return &page;
    }

private:
    std::string _id;
    int _order;
};

// Opens the screens itself, also with data that the controller never gives them, and takes the controller's place:
// `_calls` notes what the screens ask of it. There is no bottom bar, which would take the back key from them.
class GameScreens : public testing::Test,
                    protected SelectionTest,
                    public CarouselGameSelectionUIHandle::ICallbacks,
                    public SingleGameUIHandle::ICallbacks,
                    public LockedGamePopupUIHandle::ICallbacks,
                    public CrossPromotionPopupUIHandle::ICallbacks
{
protected:
    GameScreens()
    {
        Destroy(*UISystem::Find("UniversalBottomMetaBar/Content")->GetNode().Parent());
        Advance(0.1);
    }

    // Home is both the running game and the viewed one.
    GameScreenData Data() const
    {
        // One empty list serves for likes and favourites alike. It can stay read-only because the
        // fixture ignores the clicks that would change them.
        const ReadOnlyProperty<std::vector<GameId>> none(std::vector<GameId>{});
        return {.GameList = Get<GameCatalog>().GameList(),
                .CurrentViewedGame = ReadOnlyProperty(GameId("Home")),
                .LikedGames = none,
                .FavouriteGames = none,
                .CurrentPlayedGame = GameId("Home"),
                .HighlightController = Get<IHighlightController>(),
                .TimeController = Get<ITimeController>()};
    }

    // The task of `ShowUI` is not awaited. The test follows the screen through the handle, which
    // is returned so that it can be created in the call itself.
    template <class THandle>
    std::shared_ptr<THandle> Show(std::shared_ptr<THandle> handle)
    {
        Get<IUIController>().ShowUI(handle, {}).Forget();
        Advance(1.5);
        return handle;
    }

    // Only builds the page, so that a test can still set its options before it passes it to
    // `Show`.
    auto Page() { return std::make_shared<SingleGameUIHandle>(Data(), std::vector<GameId>(), *this); }

    // Really presses the key, so the question changes the screen. The wait leaves time for the
    // closing movement, as the state is not `Done` before that is over.
    bool ClosesOnBack(const std::shared_ptr<UIHandle>& handle)
    {
        Back();
        Advance(1.5);
        return handle->State() == UIState::Done;
    }

    // Nothing clears this between steps, so an expectation has to list all that was noted since
    // the test began.
    Lines _calls;
    // Given to a page for whatever game it asks about. While it is empty, the page hides its
    // container of blocks.
    std::vector<std::shared_ptr<IGameSelectionGameFeature>> _features;

private:
    Task<> OnGameSelected(GameId game, Utils::BreadCrumb source, CancellationToken ct) override
    {
        _calls.push_back("card " + game.ToString());
        return {};
    }
    void CloseInvoked() override { _calls.push_back("close"); }
    void RequestToHide() override {}
    void OnGameSelected(const GameId& game, const Utils::BreadCrumb&) override { _calls.push_back("play"); }
    void GameLikedClicked(const GameId&) override {}
    void GameFavouritedClicked(const GameId&) override {}
    void GameShared(const GameId&) override {}
    void AnotherGameSelected(const GameId&, const Utils::BreadCrumb&) override {}
    std::vector<std::shared_ptr<IGameSelectionGameFeature>> GetGameFeatures(const GameId&) override
    {
        return _features;
    }
    // Notes the bread crumb itself, because its text, made of the place and the game, is what the
    // test checks.
    void OnPremiumCurrencyButton(const Utils::BreadCrumb& source) override { _calls.push_back(source.ToString()); }
    // Refuses every purchase, whatever the offer costs, so that the popup has to deal with
    // `false`.
    Task<bool> OnPurchaseUnlock(GameUnlockOffer offer, CancellationToken ct) override
    {
        _calls.push_back("too dear");
        co_return false;
    }
    void OnGoToNewGame(const GameId&, const GameId& game) override { _calls.push_back("go " + game.ToString()); }
};

// The carousel does not close itself on the back key. It reports "close" and stays, which is why
// `ClosesOnBack` is false although closing is still allowed. The second press comes after
// `IsClosingAllowed` is cleared and must leave no further line in the log.
TEST_F(GameScreens, TheCarouselCanRecommendAGameAndForceACard)
{
    const ReadOnlyProperty<bool> isReadyToClose(false);
    const ReadOnlyProperty<bool> isHidden(false);
    const auto carousel = std::make_shared<CarouselGameSelectionUIHandle>(Data(), isReadyToClose, isHidden, *this);
    carousel->RecommendedGame = GameId("Home");
    Show(carousel);
    EXPECT_FALSE(IsShown("_recommendedGame/_currentlyPlayingBadge")) << "although Home is running";

    EXPECT_FALSE(ClosesOnBack(carousel));
    carousel->IsClosingAllowed = false;
    Back();

    auto& card = *UISystem::Find("_rootObject/_recommendedGame")->Get<GameSelectionUIGameItem>();
    EXPECT_TRUE(card.TryRunForceGameSelection(GameId("VarIvur"), Get<IHighlightController>(), {}).IsDone())
        << "another card is meant";
    // This has to start before the tap and be finished after it: the task lasts until the card is
    // touched, and meanwhile the rest of the screen is covered.
    Task<> forced = card.TryRunForceGameSelection(GameId("Home"), Get<IHighlightController>(), {});
    Advance(1);
    EXPECT_NE(Spot("Tabs/FavouritesTab").Look().Obstacle, "") << "only the card can be touched";
    Tap("_rootObject/_recommendedGame");
    Finish(std::move(forced));
    Tap("Tabs/FavouritesTab");
    EXPECT_EQ(_calls, (Lines{"close", "card home"})) << "the back key counts only while closing is allowed";
}

// The first page is left by the back key, and its result `false` says that no game was chosen. The
// second one may not be closed, so even after the tap on play it stays: the callback only notes
// the call, and nothing else ends the page.
TEST_F(GameScreens, APageClosesOnlyWhereThatIsAllowed)
{
    const auto page = Show(Page());
    EXPECT_FALSE(IsShown("SingleGameUI/_gameFeaturesContainer"));
    EXPECT_TRUE(ClosesOnBack(page));
    EXPECT_EQ(page->Result(), false);

    const auto lasting = Page();
    lasting->IsClosingAllowed = false;
    Show(lasting);
    EXPECT_FALSE(IsShown("SingleGameUI/_closeButton"));
    EXPECT_EQ(TextOf("SingleGameUI/_playButton"), "Play") << "and not Continue, although Home is running";
    Tap("SingleGameUI/_playButton");
    EXPECT_FALSE(ClosesOnBack(lasting));
    EXPECT_EQ(_calls, Lines{"play"});
}

// Here the page ends by itself on the tap, with the result `true`, whereas the page that merely
// forbids closing stays open after the same tap.
TEST_F(GameScreens, AForcedSelectionEndsWithPlay)
{
    const auto page = Page();
    page->ForceGameSelection = GameId("Home");
    Show(page);
    SavePicture("ForcedSelection");
    EXPECT_NE(Spot("SingleGameUI/_closeButton").Look().Obstacle, "");
    Tap("SingleGameUI/_playButton");
    Advance(1.5);
    EXPECT_EQ(page->Result(), true);
    EXPECT_FALSE(Get<IUIController>().HasBlockingUIRoots());
}

// The features are given as third, pageless, second, first. Sorted by `Order` and then by name,
// the visible blocks must stand as first, second, third. With the focus on second, its centre is
// at 540 and that of first is one screen farther left, at 540 - 1080 = -540.
TEST_F(GameScreens, APageOrdersItsBlocksOpensOnOneAndSnapsToTheNearest)
{
    // Blocks with the same `Order` stand in the order of their names.
    _features = {std::make_shared<TestFeature>("third", 2), std::make_shared<TestFeature>(Pageless, 0),
                 std::make_shared<TestFeature>("second", 1), std::make_shared<TestFeature>("first", 1)};
    const auto page = Page();
    page->FocussedGameFeatureId = "second";
    Show(page);
    const auto middleOf = [](const std::string& block)
    { return UISystem::Find("_pagesContainer/" + block)->ScreenCenter().x; };
    EXPECT_NEAR(middleOf("first"), ScreenMiddle - ScreenWidth, 1);
    EXPECT_NEAR(middleOf("second"), ScreenMiddle, 1);
    // Since y grows upwards, this compares the upper edge of the block with the lower edge of the
    // header.
    EXPECT_NEAR(UISystem::Find("_pagesContainer/second")->ScreenRect().Max().y,
                UISystem::Find("SingleGameUI/_topArea")->ScreenRect().Min.y, 50)
        << "the page is scrolled down to its blocks";
    EXPECT_EQ(Spot("SingleGameUI/_likeButtonSmall").Look().Obstacle, "");

    // Half a block is 540 units. A drag by 400, from x 900 to 500, falls short of that and returns
    // to second, while one by 700 passes it and goes on to third. The second of waiting lets the
    // snapping come to rest.
    const auto dragToTheLeft = [this](float units)
    {
        Drag(Vector2(900, 1100), Vector2(900 - units, 1100));
        Advance(1);
    };
    dragToTheLeft(400);
    EXPECT_NEAR(middleOf("second"), ScreenMiddle, 1) << "a drag by less than half a block leads back";
    dragToTheLeft(700);
    EXPECT_NEAR(middleOf("third"), ScreenMiddle, 1);
}

TEST_F(GameScreens, TheLockedPopupOutlastsAFailedPurchaseAndWaitsWithoutATime)
{
    Property<int> gems(3);
    const GameUnlockRequirement withoutTime{.Game = GameId("Home")};
    const GameUnlockOffer tooDear{GameId("Home"), 5};
    const auto popup = Show(std::make_shared<LockedGamePopupUIHandle>(withoutTime, Info("Home"), tooDear, gems,
                                                                      Get<ITimeController>(), *this));
    EXPECT_FALSE(IsShown("LockedGamePopupUI/_unlockTimer"));

    // The purchase is tried again after the refusal, which shows that a failed attempt leaves the
    // button in working order.
    for (const char* button : {"LockedGamePopupUI/_purchaseButton", "LockedGamePopupUI/_premiumCurrencyButton",
                               "LockedGamePopupUI/_purchaseButton"})
    {
        Tap(button);
    }
    // The popup must follow the property and not keep the number it opened with.
    gems = 40;
    EXPECT_EQ(TextOf("LockedGamePopupUI/_premiumCurrencyButton"), "40");

    EXPECT_EQ(_calls, (Lines{"too dear", "game-selection.unlock.home", "too dear"}));
    EXPECT_EQ(popup->State(), UIState::Idle);
    EXPECT_TRUE(ClosesOnBack(popup));
}

TEST_F(GameScreens, TheBackKeyDeclinesPromotionsAndClosesTheAnnouncement)
{
    const auto promotion = Show(std::make_shared<GamePromotionPopupUIHandle>(Info("Home"), Info("GrowthEater")));
    EXPECT_TRUE(ClosesOnBack(promotion));
    EXPECT_EQ(promotion->Result(), GamePromotionPopupUIResult::Stay);
    EXPECT_TRUE(ClosesOnBack(Show(std::make_shared<GameUnlockRewardUIHandle>(Info("Home")))));

    // GrowthEater's popup is still open after the button, so the back key closes it. Home's is
    // already `Done` by then and simply stays so.
    for (const char* game : {"GrowthEater", "Home"})
    {
        const auto popup = Show(std::make_shared<CrossPromotionPopupUIHandle>(GameId("Home"), Info(game), *this));
        SavePicture("CrossPromotion");
        Tap("CrossPromotionPopupUI/_goToNewGameButton");
        Advance(1);
        // The `std::string` makes this a comparison of text, as two `const char*` would be
        // compared by address.
        EXPECT_EQ(popup->State() == UIState::Done, game == std::string("Home"))
            << "only the offer of the running game closes by itself";
        EXPECT_TRUE(ClosesOnBack(popup));
    }
    EXPECT_EQ(_calls, (Lines{"go growtheater", "go home"}));
}

TEST_F(GameScreens, TheFirstChoiceMustBeMadeAndIsShownForASecond)
{
    const auto choice = Show(std::make_shared<FirstGameChoiceUIHandle>(Info("Home"), Info("GrowthEater")));
    EXPECT_FALSE(ClosesOnBack(choice));
    SavePicture("FirstGameChoice");
    Tap("FirstGameChoiceUI/_gameBButton");
    // The wait is split in two to catch the state between: the other game has shrunk to nothing
    // while the screen is still in `Hide`. Only after the second part is it `Done`.
    Advance(0.7);
    EXPECT_EQ(choice->State(), UIState::Hide);
    EXPECT_EQ(UISystem::Find("FirstGameChoiceUI/_gameAButton")->GetNode().LocalScale().x, 0);
    Advance(0.7);
    EXPECT_EQ(choice->State(), UIState::Done);
    EXPECT_EQ(choice->Result(), GameId("GrowthEater"));
}
}
}
