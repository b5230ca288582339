/*
 * Plays the game selection as a whole, from the list of cards through the page of a game to the
 * start of the next one. A test describes its world to `SelectionTest` with games, a saved state
 * or remote values, then acts for the player with taps, drags and jumps of the clock. What comes
 * of it is read in the nodes of the UI, in the player's state and in the analytics lines, where an
 * empty answer from `FirstMissing` means that all were found. Flows that wait for the player are
 * started without waiting for them, so that the test can give the answers itself.
 */
#include "Application/Scripts/GameSelection/GameCatalog.h"
#include "Application/Scripts/GameSelection/GameSelectionCommands.h"
#include "Application/Scripts/GameSelection/GameSelectionSaveState.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/GameSelection/UI/GameSelectionSortExtensions.h"
#include "Application/Scripts/GameSelection/UI/ScrollToGameUIQuery.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Application/Tests/GameSelection/SelectionTest.h"
#include "Engine/Testing/RandomFingers.h"
#include "Engine/UI/Carousel.h"
#include "Engine/UI/Toggle.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UISystem.h"
#include "Utils/Values/BreadCrumb.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
// A piece of the saved state, with ids in the lower case that `GameId::ToString` gives. The order
// counts: the last entry is the game that opened last, and the carousel shows it first.
constexpr const char* ThreeAreOpen = R"("UnlockedGames": ["raraduvavad", "growtheater", "dedozivozir"])";
constexpr const char* Selection = "CarouselGameSelectionUIRoot/_rootObject";
constexpr const char* Bar = "UniversalBottomMetaBar/_rootObject";
constexpr const char* PlayButton = "SingleGameUI/_playButton";
constexpr float ScreenHeight = 1920;
constexpr bool IsClosingAllowed = true;

Node& NodeAt(const std::string& path)
{
    return Ref<UIElement>(UISystem::Find(path))->GetNode();
}

// Keeps the order of the children, so a test can check how cards are sorted. Inactive ones are
// left out because the list switches off the card of a game that does not belong to a tab and
// keeps its node.
Lines ActiveChildren(const std::string& path)
{
    Lines names;
    for (const Node* child : NodeAt(path).Children())
    {
        if (child->IsActive())
        {
            names.push_back(child->Name());
        }
    }
    return names;
}

// An analytics event about the list of games, or about the page of `game`.
std::string Report(const char* event, const char* source, const char* runningGame, const char* game)
{
    // Doubled braces come out as single ones. The event "close" from "test" with the running game
    // "home" and the page "gamehub" gives a_gs_popup_close
    // {"source":"test","game_id":"home","id":"gamehub"}.
    return fmt::format(R"(a_gs_popup_{} {{"source":"{}","game_id":"{}","id":"{}"}})", event, source, runningGame, game);
}

// Asks the open page of a game to turn to another one, as the bottom bar does for missions.
void TurnPageTo(SelectionTest& test, const char* game)
{
    // An open game gets its page, a locked one brings up its offer first, and an unknown one
    // leaves the page as it is.
    test.Get<IUIController>().SendQuery(ScrollToGameUIQuery{GameId(game)}, {}).Forget();
    test.Advance(1);
}
}

TEST(GameSelection, ShowsEveryGameAndLightsUpTheCardOfOneThatOpens)
{
    SelectionTest test({.Games = AllGames, .SavedState = ThreeAreOpen});
    // The selection has to move and count down even while the time scale is zero, so the tests
    // that set this rely on `Advance` alone.
    test.GetEngine().GetClock().SetTimeScale(0);
    test.OpenSelection();
    test.SavePicture("Selection");
    EXPECT_EQ(ActiveChildren("_rootObject/_allGamesContainer").size(), AllGames.size());
    EXPECT_FALSE(test.IsShown("_rootObject/_recommendedGameContainer"));
    EXPECT_TRUE(test.IsShown("_allGamesContainer/raraduvavad/_currentlyPlayingBadge"));
    EXPECT_FALSE(test.IsShown("_allGamesContainer/growtheater/_isNewBadge"));

    test.Scroll(1000);
    // The same node is watched before and after the game opens. The two helpers below read it anew
    // on each call, so the card has to change in place, without the list being opened again.
    const Node& card = NodeAt("_allGamesContainer/rovivovoduze");
    const auto isOn = [&](const char* part) { return card.FindBelow(part)->IsActive(); };
    const auto tint = [&] { return card.FindBelow("_imageB")->Get<UIGroup>()->Tint(); };

    test.SetMinutes(RovivOvoduzeOpens - 0.5);
    test.Advance(1.2);
    // Half a minute is 30 seconds, and 1.2 of them have passed, which leaves 28.8. Both ways of
    // rounding are accepted.
    const std::string countdown = test.TextOf("_allGamesContainer/rovivovoduze/_lockedLabel");
    EXPECT_TRUE(countdown == "28s" || countdown == "29s") << countdown;
    EXPECT_TRUE(isOn("_lockIcon") && isOn("_tapToPlayObject"));
    EXPECT_NE(tint(), Color::White);

    test.SetMinutes(RovivOvoduzeOpens);
    test.Advance(2);
    EXPECT_TRUE(!isOn("_lockIcon") && !isOn("_lockedLabel") && isOn("_isNewBadge"));
    EXPECT_EQ(tint(), Color::White);
    EXPECT_TRUE(NodeAt("_allGamesContainer/veruravivezer/_lockIcon").IsActive()) << "the next game is still locked";
    test.SavePicture("SelectionScrolled");

    for (int i = 0; i < 4; ++i)
    {
        test.Scroll(1200);
    }
    test.SavePicture("SelectionEnd");
    // At the end of the list, the lower edge of the last card must lie above the upper edge of the
    // button. Otherwise the bar would cover part of the card with no way to scroll it free.
    const float endOfLastCard = UISystem::Find("_allGamesContainer/examplegame")->ScreenRect().Min.y;
    EXPECT_GT(endOfLastCard, UISystem::Find("UniversalBottomMetaBar/_continueButton")->ScreenRect().Max().y);
    test.Tap("UniversalBottomMetaBar/_continueButton");
    test.Advance(1);
    EXPECT_FALSE(test.Get<IUIController>().HasBlockingUIRoots());
}

TEST(GameSelection, ScrollsToTheGameOfAMissionFromWhereverThatIsSeen)
{
    SelectionTest test({.Games = AllGames, .SavedState = ThreeAreOpen});
    const auto expectShown = [&]
    {
        test.Advance(1);
        test.Get<IUIController>().SendQuery(ShowGameQuery{GameId{"Home"}});
        test.Advance(3);
        EXPECT_TRUE(test.IsShown(Selection));
        // That the card exists does not prove any scrolling, so it must lie wholly between the bar
        // and the upper edge of the screen.
        const Rect card = UISystem::Find("_allGamesContainer/home")->ScreenRect();
        EXPECT_GT(card.Min.y, UISystem::Find("UniversalBottomMetaBar/_gamesButton")->ScreenRect().Max().y);
        EXPECT_LT(card.Max().y, ScreenHeight);
    };
    // From a game, while the list is closed.
    test.Get<IUniversalBottomMetaBarController>().ShowMissions({}).Forget();
    expectShown();

    // From another tab, while the list is open and shows the favourites only.
    test.Scroll(-2000);
    // Nothing is a favourite in this saved state, so the query has to leave this tab before there
    // is a card of Home to scroll to.
    test.Tap("_rootObject/FavouritesTab");
    test.Tap("UniversalBottomMetaBar/_progressButton");
    test.Tap("UniversalBottomMetaBar/_missionsButton");
    expectShown();
    EXPECT_FALSE(test.IsShown("MissionSystemUI/_currentMission"));
}

TEST(GameSelection, TurnsThePagesOfOpenPromotedGamesByItselfAndByHand)
{
    SelectionTest test({.Games = AllGames, .SavedState = ThreeAreOpen});
    test.GetEngine().GetClock().SetTimeScale(0);
    test.OpenSelection();
    EXPECT_EQ(ActiveChildren("_rootObject/_scrollSnap"), (Lines{"dedozivozir", "growtheater", "raraduvavad"}))
        << "the game that opened last comes first";
    // Checks the carousel and its row of dots together, since a page can be turned by time, by a
    // drag or by a dot and the two must agree each time.
    const auto expectPage = [](int page)
    {
        EXPECT_EQ(NodeAt("_rootObject/_scrollSnap").Get<Carousel>()->CurrentPage().Get(), page);
        EXPECT_TRUE(NodeAt("_rootObject/_paginationContainer").Child(page).Get<Toggle>()->Value());
    };
    // Each page is shown for five seconds, even if the player has turned to it.
    test.Advance(3);
    expectPage(0);
    test.Advance(3);
    expectPage(1);
    // About six seconds have passed, and the page turned by itself at five. The drag must start a
    // new count: without that, the page would turn again at about ten, before the check that
    // follows. Another 1.5 seconds complete the five, and after the last page comes the first.
    test.Drag(Vector2(900, 1550), Vector2(200, 1550));
    test.Advance(4);
    expectPage(2);
    test.Advance(1.5);
    expectPage(0);

    // The dot brings growtheater into view, so that its picture can be tapped.
    test.Tap(NodeAt("_rootObject/_paginationContainer").Child(1));
    test.Advance(1);
    test.Tap("_scrollSnap/growtheater");
    test.Advance(1);
    EXPECT_EQ(test.TextOf("SingleGameUI/_currentGameName"), "GrowthEater");
}

TEST(GameSelection, HasAnotherMixEachDayAndNoCarouselWithoutAnOpenPromotedGame)
{
    // The short codes of Home, of no game, and of GameHub. Both games are locked.
    SelectionTest test({.Games = AllGames, .RemoteValues = R"({"promoted_games": " HO-zz-ga"})"});
    const GameCatalog& catalog = test.Get<GameCatalog>();
    // The leading blank and the mixed case do not matter, the unknown code is skipped, and the
    // others keep their order.
    EXPECT_EQ(catalog.PromotedGames().Games, (std::vector{GameId("Home"), GameId("GameHub")}));
    test.OpenSelection();
    // Being promoted is not enough. With both games locked there is no page to show, so the whole
    // container goes.
    EXPECT_FALSE(test.IsShown("_rootObject/_carouselContainer"));
    EXPECT_EQ(ActiveChildren("_rootObject/_dailyMixContainer").size(), 3) << "the size of a mix";

    const std::vector<GameId> mix = catalog.DailyMix(catalog.GameList());
    test.SetMinutes(10 * 60); // later on the same day
    // As vectors are compared, the order must be the same too, not just the choice of games.
    EXPECT_EQ(catalog.DailyMix(catalog.GameList()), mix);
    test.SetMinutes(24 * 60); // the next day
    EXPECT_NE(catalog.DailyMix(catalog.GameList()), mix);
}

// Follows one game through a like, a favourite, a share and the end of the like, then through a
// restart. Only the favourite may be left at the end.
TEST(GameSelection, KeepsLikesAndFavouritesAndListsThemWhenTheirTabIsTapped)
{
    SelectionTest test;
    test.OpenSelection();
    test.Tap("Tabs/FavouritesTab");
    test.Advance(1);
    EXPECT_TRUE(test.IsShown("_rootObject/_noFavouritesHint"));
    test.SavePicture("NoFavourites");
    test.Tap("Tabs/AllGamesTab");
    test.Advance(1);

    test.OpenPage("growtheater");
    EXPECT_EQ(test.TextOf("SingleGameUI/_currentGameDescription"), "All about GrowthEater, and how to win at it.");
    test.Tap("SingleGameUI/_likeButton");
    test.Tap("SingleGameUI/_favouriteButton");
    test.Advance(0.3);
    EXPECT_EQ(NodeAt("_favouriteButton/Mark").ChildCount(), 1) << "the stars";
    test.SavePicture("GamePage");
    test.Tap("SingleGameUI/_shareButton");

    // Farther down, a small header takes the place of the main one.
    test.Advance(3);
    test.Scroll(900);
    EXPECT_EQ(NodeAt("SingleGameUI/_topAreaSmallVersionCanvasGroup").Get<UIGroup>()->Opacity(), 1);
    EXPECT_TRUE(test.IsShown("_likeButtonSmall/Mark"));
    test.Tap("SingleGameUI/_likeButtonSmall");
    // The small button and the main one show the same like, so a tap on one also clears the mark
    // of the other.
    EXPECT_FALSE(NodeAt("_likeButton/Mark").IsActive());
    // The page already shows this game. Asking for it again turns nothing and only scrolls back
    // up, where the small header can no longer be touched.
    TurnPageTo(test, "GrowthEater");
    EXPECT_NE(Spot("SingleGameUI/_likeButtonSmall").Look().Obstacle, "") << "the page is back at its top";

    test.Tap("SingleGameUI/_closeButton");
    test.Tap("Tabs/FavouritesTab");
    test.Advance(1);
    EXPECT_EQ(ActiveChildren("_rootObject/_allGamesContainer"), Lines{"growtheater"});
    // The first line belongs to the list itself, which reports the running game as its `id`. The
    // others belong to the page of growtheater.
    EXPECT_EQ(test.FirstMissing(
                  {Report("open", "raraduvavad.bottom_bar", "raraduvavad", "raraduvavad"),
                   Report("open", "raraduvavad.bottom_bar", "raraduvavad", "growtheater"),
                   R"(a_gs_game_liked {"game_id":"growtheater"})", R"(a_gs_game_favourited {"game_id":"growtheater"})",
                   R"(a_gs_game_shared {"game_id":"growtheater"})", R"(a_gs_game_unliked {"game_id":"growtheater"})",
                   Report("close", "raraduvavad.bottom_bar", "raraduvavad", "growtheater")}),
              "");

    test.StartAgain("{}");
    // The refusals show what was saved: a command is turned down when it would change nothing. The
    // id with a blank in it must mean the same game as the one without, and a command without a
    // game is refused as well.
    EXPECT_FALSE(test.Modify(MarkGameAsFavouriteGameCommand{GameId("Growth Eater")})) << "it is a favourite already";
    EXPECT_FALSE(test.Modify(RemoveGameAsLikedGameCommand{GameId("GrowthEater")})) << "it is not liked any more";
    EXPECT_FALSE(test.Modify(MarkGameAsLikedGameCommand{}));
    test.OpenSelection();
    test.OpenPage("growtheater");
    EXPECT_TRUE(test.IsShown("_favouriteButton/Mark"));
    EXPECT_FALSE(test.IsShown("_likeButton/Mark"));
}

TEST(GameSelection, ATouchThatStopsTheGlidingPageOfAGameStartsNothing)
{
    SelectionTest test({.SavedState = ThreeAreOpen});
    test.OpenSelection();
    test.OpenPage("growtheater");
    test.Advance(1);
    test.Drag(Vector2(540, 500), Vector2(540, 700), 0.05); // so fast that the page glides on
    // The touch comes while the page is still gliding. It may stop the page but must not count as
    // a tap on play, which would have taken the page away two seconds later.
    test.TapHastily({PlayButton});
    test.Advance(2);
    EXPECT_TRUE(test.IsShown(PlayButton));
}

TEST(GameSelection, WhatIsNoFavouriteAnyMoreIsGoneFromTheirListWhichKeepsItsPlace)
{
    std::string favourites;
    for (const std::string& game : AllGames)
    {
        // The first id gets only its quotes, and each later one a comma in front, which makes the
        // inside of a JSON array. Going through `GameId` gives the names the form in which they
        // are saved.
        favourites += (favourites.empty() ? "\"" : ", \"") + GameId(game).ToString() + "\"";
    }
    SelectionTest test(
        {.Games = AllGames, .SavedState = R"("GameSelectionSaveState": {"FavouriteGames": [)" + favourites + "]}"});
    test.OpenSelection();
    test.Tap("Tabs/FavouritesTab");
    test.Advance(1);
    test.OpenPage("rovivovoduze");
    // Measured on the card of another game, which must stay where it is. If the list were built
    // anew and went back to its top, this would move.
    const auto place = [] { return UISystem::Find("_allGamesContainer/raraduvavad")->ScreenRect().Min.y; };
    const float before = place();
    test.Tap("SingleGameUI/_favouriteButton");
    test.Tap("SingleGameUI/_closeButton");
    test.Advance(1);
    EXPECT_FALSE(NodeAt("_allGamesContainer/rovivovoduze").IsActive());
    EXPECT_NEAR(place(), before, 1);
}

TEST(GameSelection, RequestsTheViewedGameAndAnswersTheTappedCard)
{
    SelectionTest test({.SavedState = ThreeAreOpen});
    // Set by the callback that the controller calls when the selection has come up.
    bool isShown = false;
    auto choice = test.Get<IGameSelectionController>().ShowGameSelectionUI(
        GameId("RaraDuvavad"), "test", [&] { isShown = true; }, IsClosingAllowed, {}, {});
    test.Advance(1.5);
    EXPECT_TRUE(isShown);

    test.OpenPage("growtheater");
    TurnPageTo(test, "VarIvur"); // does not exist here
    TurnPageTo(test, "DedozIvozir");
    EXPECT_EQ(test.TextOf("SingleGameUI/_currentGameName"), "GrowthEater") << "the header does not change";
    EXPECT_EQ(test.TextOf(PlayButton), "Play");

    test.Tap(PlayButton);
    // Looks only a moment after the tap, while the loading screen is still up.
    test.Advance(0.2);
    EXPECT_TRUE(test.IsShown("LoadingScreen/PictureOfDedozIvozir"));
    // Two games are at work here. The answer is GrowthEater, whose card was tapped, while the game
    // that gets loaded and started is DedozIvozir, to which the page was turned afterwards.
    EXPECT_EQ(test.Finish(std::move(choice)), GameId("GrowthEater"));
    test.Advance(2);
    // The sources differ because the page was turned by a query, while "test" is the source that
    // was given to `ShowGameSelectionUI`.
    EXPECT_EQ(test.FirstMissing({Report("select", "ui-query", "raraduvavad", "dedozivozir"),
                                 Report("play", "test", "raraduvavad", "dedozivozir"),
                                 R"(a_gs_popup_continue {"source":"test","game_id":"raraduvavad"})",
                                 R"(start_game {"game_id":"dedozivozir","count":1})"}),
              "");
    EXPECT_TRUE(test.Saved().GameSelectionSaveState->HasSeenForcedSecondGameTutorial);
}

TEST(GameSelection, GoesOnWithTheRunningGameAndComesBackFromAnotherTab)
{
    SelectionTest test;
    test.OpenSelection();
    test.OpenPage("raraduvavad");
    test.Tap("UniversalBottomMetaBar/_progressButton");
    test.Advance(1);
    EXPECT_FALSE(test.IsShown(Selection) || test.IsShown(PlayButton));
    test.Tap("UniversalBottomMetaBar/_gamesButton");
    test.Advance(1);

    // The page has to be opened again, as changing the tab closed it along with the list.
    test.OpenPage("raraduvavad");
    EXPECT_EQ(test.TextOf(PlayButton), "Continue");
    test.Tap(PlayButton);
    test.Advance(3);
    EXPECT_FALSE(test.IsShown(Selection) || test.IsShown(Bar));
    // One start in all: to continue the running game must not start it a second time.
    EXPECT_EQ(test.CountLogged("Analytics: start_game "), 1);
}

TEST(GameSelection, LeavesNothingOverTheNextGameWhenTheOldOneEndsTheFlow)
{
    SelectionTest test;
    CancellationSource oldGame;
    // Cancels the token under which the selection is running at the very moment it asks for the
    // next game. The flow is cut off in the middle and must still remove its screens, the bar and
    // any blocker.
    test.Get<IGameSelectionController>().NextGameRequested().Subscribe(oldGame.Token(), [&] { oldGame.Cancel(); });
    test.OpenSelection(oldGame.Token());
    test.OpenPage("home");
    test.Tap(PlayButton);
    test.Advance(3);
    EXPECT_EQ(test.State().GetCurrentGame(), GameId("Home"));
    EXPECT_EQ(*test.State().UnlockedGames, Lines{"raraduvavad"}) << "a locked game is played, and stays locked";
    EXPECT_FALSE(test.IsShown(Selection) || test.IsShown(PlayButton) || test.IsShown(Bar));
    EXPECT_EQ(test.Get<IUIBlockerController>().CurrentBlockType(), UIBlockType::None);
}

// The fixed seed makes a run repeatable. Twelve rounds of 20 seconds give four minutes of touches,
// and the back key before each round leads the fingers out of a screen that may hold them. The
// count at the end makes sure that they got as far as playing.
TEST(GameSelection, StandsRandomFingers)
{
    SelectionTest test({.Games = AllGames});
    constexpr std::uint64_t seed = 1;
    RandomFingers fingers(test, seed);
    fingers.Restarts = false;
    for (int round = 0; round < 12; ++round)
    {
        test.Back();
        fingers.Play(20); // seconds
    }
    EXPECT_GT(test.State().VisitedGames->size(), 2) << "the fingers have also started games";
}

// With an empty unlock order there is nothing to list. The task must then end without a touch, and
// its answer is the game that was passed in as the viewed one.
TEST(GameSelection, DoesNotOpenWithoutAGame)
{
    SelectionTest test(
        {.FirstGame = "VarIvur", .Assets = R"({ "key": "Application/GameUnlockOrderConfig", "labels": ["default"],
                                       "GameUnlockOrderConfig": {} })"});
    auto choice =
        test.Get<IGameSelectionController>().ShowGameSelectionUI(GameId("Home"), "test", {}, IsClosingAllowed, {}, {});
    EXPECT_EQ(test.Finish(std::move(choice), 0.1), GameId("Home"));
}

// Goes through three ends of an offer. Closing it leaves the page at raraduvavad. Buying turns the
// page to home and takes 5 from 1250. If the game opens in the meantime, the page turns to it too,
// at no cost, and the offer is reported as cancelled.
TEST(GameSelection, OffersALockedGameThatThePageIsAskedFor)
{
    SelectionTest test({.SavedState = R"("PremiumCurrency": 1250, "HasNotificationsBeenAsked": true)"});
    const auto hasClosed = [&](const char* game, const char* end)
    {
        // The duration differs from run to run, so a line is recognised by the text before that
        // number and by its end.
        const std::string start =
            fmt::format(R"(Analytics: a_gs_locked_game_close {{"game_id":"{}","duration":)", game);
        return std::ranges::any_of(test.Reports(), [&](const std::string& line)
                                   { return line.starts_with(start) && line.ends_with(end); });
    };
    // Likes the viewed game, and reads in the player's record which one it was.
    const auto viewedGame = [&]
    {
        // This works once for each game: a second tap would take the like away, and the last entry
        // would be another game.
        test.Tap("SingleGameUI/_likeButton");
        return test.State().GameSelectionSaveState->LikedGames->back();
    };

    test.OpenSelection();
    test.OpenPage("raraduvavad");
    TurnPageTo(test, "Home");
    EXPECT_EQ(test.TextOf("LockedGamePopupUI/_purchaseButton"), R"(<sprite name="PC">5)");
    EXPECT_EQ(test.TextOf("LockedGamePopupUI/_premiumCurrencyButton"), "1.2K");
    test.SavePicture("LockedGame");
    test.Tap("LockedGamePopupUI/_closeButton");
    EXPECT_EQ(viewedGame(), "raraduvavad");
    EXPECT_TRUE(hasClosed("home", R"("currency_cost":5,"result":"cancelled","source":"ui-query"})"));

    TurnPageTo(test, "Home");
    test.Tap("LockedGamePopupUI/_purchaseButton");
    test.Tap("GameUnlockRewardUI/_continueButton");
    EXPECT_EQ(viewedGame(), "home");
    EXPECT_EQ(test.State().PremiumCurrency, 1250 - 5);
    EXPECT_TRUE(hasClosed("home", R"("currency_cost":5,"result":"purchased","source":"ui-query"})"));

    TurnPageTo(test, "GrowthEater");
    test.SetMinutes(GrowthEaterOpens);
    EXPECT_EQ(viewedGame(), "growtheater") << "the offer ends when the game opens by itself";
    EXPECT_TRUE(hasClosed("growtheater", R"("currency_cost":5,"result":"cancelled","source":"ui-query"})"));
}

// The offer is still open when the tab changes, and nobody answers it. Nothing that blocks may be
// left after the selection is over, neither the offer nor a screen that follows on it.
TEST(GameSelection, TheOfferOfALockedGameGoesWithItsTabAndNoQuestionFollows)
{
    SelectionTest test({.Games = AllGames, .SavedState = ThreeAreOpen});
    test.OpenSelection();
    test.OpenPage("raraduvavad");
    TurnPageTo(test, "VarIvur");
    test.Tap("UniversalBottomMetaBar/_shopButton");
    test.Tap("UniversalBottomMetaBar/_continueButton");
    test.Advance(1);
    EXPECT_FALSE(test.Get<IUIController>().HasBlockingUIRoots());
}

TEST(GameSelection, BecomesDueAlongTheMissionRoad)
{
    // A row names only what differs from the defaults, so a flag that is not mentioned is expected
    // to be false. Four steps make the forced choice due while the selection is still locked. A
    // finished road unlocks it and adds the tutorial, even though no step of the next road is
    // saved. After seven steps in a promoted game, only the tutorial is due.
    const struct
    {
        const char* Name;
        const char* SavedState;
        bool ForcesSecondGame = false;
        bool ShowsTutorial = false;
        bool IsLocked = false;
        const char* CurrentGame = "Home"; // which is not promoted
    } cases[] = {
        {.Name = "before the fourth step",
         .SavedState = R"("MissionRoadSaveState": {"CompletedStepsCount": 3})",
         .IsLocked = true},
        {.Name = "after the fourth step",
         .SavedState = R"("MissionRoadSaveState": {"CompletedStepsCount": 4})",
         .ForcesSecondGame = true,
         .IsLocked = true},
        {.Name = "on the second road",
         .SavedState = R"("MissionRoadSaveState": {"CompletedRoadsCount": 1})",
         .ForcesSecondGame = true,
         .ShowsTutorial = true},
        {.Name = "after the seventh step, in a promoted game",
         .SavedState = R"("MissionRoadSaveState": {"CompletedStepsCount": 7})",
         .ShowsTutorial = true,
         .CurrentGame = "RaraDuvavad"},
        {.Name = "both tutorials are over", .SavedState = R"("MissionRoadSaveState": {"CompletedStepsCount": 7},
            "GameSelectionSaveState": {"HasSeenForcedSecondGameTutorial": true, "HasSeenGameSelectionTutorial": true})"},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        SelectionTest test({.SavedState = c.SavedState, .CurrentGame = c.CurrentGame});
        auto& selection = test.Get<IGameSelectionController>();
        // The lock is not worked out at the start but by the call that follows, so a check without
        // that call would find every row unlocked.
        EXPECT_FALSE(selection.IsGameSelectionLocked());
        selection.UpdateGameSelectionLockedState();
        EXPECT_EQ(selection.ShouldShowForcedSecondGameTutorial(), c.ForcesSecondGame);
        EXPECT_EQ(selection.ShouldShowGameSelectionTutorial(), c.ShowsTutorial);
        EXPECT_EQ(selection.IsGameSelectionLocked(), c.IsLocked);
    }
}

TEST(GameSelection, PromotesEachNewGameOnceAndWithAPause)
{
    // RaraDuvavad and GrowthEater are promoted and open. No other game opens in the next 1000 minutes. Promotions begin
    // after two steps of the mission road.
    SelectionTest test(
        {.SavedState = R"("UnlockedGames": ["growtheater"], "MissionRoadSaveState": {"CompletedStepsCount": 2})",
         .CurrentGame = "Home",
         .RemoteValues = R"({"game_unlock_triggers": "1000"})"});
    constexpr double pause = 8; // minutes
    auto& selection = test.Get<IGameSelectionController>();
    // Asks for a promotion at the given minute and returns the title on its button, or an empty
    // text if none appears. The task is left running, as the popup waits for a tap that the test
    // makes later.
    const auto promoteAt = [&](double minutes)
    {
        constexpr const char* title = "GamePromotionPopupUI/_promotedGameButton/Name";
        test.SetMinutes(minutes);
        selection.TryShowGameCrossPromotionUI(GameId("Home"), {}).Forget();
        test.Advance(1);
        return test.IsShown(title) ? test.TextOf(title) : "";
    };
    EXPECT_TRUE(selection.HasNewPromotedGames());
    EXPECT_EQ(promoteAt(1), "RaraDuvavad");
    test.SavePicture("GamePromotion");
    // Staying with the running game uses up the promotion as well, so the next one is for
    // GrowthEater.
    test.Tap("GamePromotionPopupUI/_currentGameButton");
    test.Advance(1);

    // The pause counts from the first promotion at minute 1, so 8.99 is too early and 9.01 is late
    // enough.
    EXPECT_EQ(promoteAt(1 + pause - 0.01), "");
    EXPECT_EQ(promoteAt(1 + pause + 0.01), "GrowthEater");
    test.Tap("GamePromotionPopupUI/_promotedGameButton");
    test.Advance(2);
    // Accepting has opened the page of GrowthEater. This leaves the selection, so that the next
    // request is made from the running game again.
    selection.ContinueCurrentGame();
    test.Advance(1);

    // Minute 60 is far beyond the pause, so the pause cannot be the reason for the empty answer.
    EXPECT_EQ(promoteAt(60), "") << "both have been promoted";
    EXPECT_EQ(test.Get<IUIBlockerController>().CurrentBlockType(), UIBlockType::None);

    selection.LockInCurrentPromotedGamePath();
    EXPECT_EQ(test.FirstMissing({R"(a_gs_cross_promo_open {"game_id":"home","id":"raraduvavad"})",
                                 R"(a_gs_cross_promo_close {"game_id":"home","id":"raraduvavad"})",
                                 R"(a_gs_cross_promo_select {"game_id":"home","id":"growtheater"})",
                                 Report("open", "game-promotion", "home", "growtheater"),
                                 R"(user property {"promoted_game_path":"cross-promotion"})"}),
              "");
}

TEST(GameSelection, CanBeSortedByAvailabilityAndTaste)
{
    SelectionTest test(
        {.Games = {"RaraDuvavad", "GrowthEater", "DedozIvozir", "Home", "GameHub", "TownMerge", "VarIvur"},
         .SavedState = R"("UnlockedGames": ["growtheater", "dedozivozir", "home"])"});
    // A copy, so the change to `IsNew` does not reach the catalog. It makes DedozIvozir the one
    // open game that has been played, which separates it from the new ones.
    std::vector<GameUnlockingInfo> games = test.Get<GameCatalog>().GameList();
    std::ranges::find(games, GameId("DedozIvozir"), &GameUnlockingInfo::Id)->IsNew = false;
    // The viewed game and the two liked ones are the same in both calls. Only the running game and
    // whether the viewed one is kept in the list vary.
    const auto sorted = [&](const GameId& current, bool includesViewed)
    {
        Lines ids;
        for (const GameUnlockingInfo& game : GeneralSortByIdAvailabilityAndPlayerPreferences(
                 games, current, GameId("GrowthEater"), {GameId("RaraDuvavad"), GameId("TownMerge")}, includesViewed))
        {
            ids.push_back(game.Id().ToString());
        }
        return ids;
    };
    constexpr bool withViewed = true;
    const GameId noGame;
    // Being open counts for more than a like: townmerge is liked too, but it is locked and stays
    // behind gamehub, which opens earlier. The running game stands above both rules, as the locked
    // varivur shows in the second list.
    EXPECT_EQ(sorted(noGame, withViewed),
              (Lines{"raraduvavad", "growtheater", "home", "dedozivozir", "gamehub", "townmerge", "varivur"}))
        << "the liked game, two new ones by their titles, one that was played, and three locked ones as they open";
    EXPECT_EQ(sorted(GameId("VarIvur"), !withViewed),
              (Lines{"varivur", "raraduvavad", "home", "dedozivozir", "gamehub", "townmerge"}))
        << "the running game comes first, and the viewed one is left out";
}
}
