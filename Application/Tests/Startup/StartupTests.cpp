/*
 * Follows the application from its start into a running game, and checks the reports, the save
 * file, the popups on the way and the loop that leads from one game to the next. A test gives
 * StartupTest a script and perhaps a save file, waits for a screen or a number of runs, taps, and
 * compares. Runs are counted on over a restart, so later waits include the earlier ones. Saves
 * with version 0.1.0 bring up the compensation popup, and those with 1.0.0 are meant to go
 * straight on.
 */
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceSaveState.h"
#include "Application/Tests/Startup/StartupTest.h"
#include "Engine/Files/Preferences.h"

#include <algorithm>

namespace Corvalenta::Application
{
using Lines = std::vector<std::string>;

TEST(Startup, TellsAndKeepsEverythingInOrderAndGoesOnWhereThePlayerWas)
{
    // ExampleGame is chosen from the list and ends with Home as the next game. Home's run is past
    // the end of the script and stays.
    StartupTest game({"Home"});
    game.AwaitRuns(2);
    EXPECT_EQ(game.Runs(), (Lines{"ExampleGame", "Home"}));
    EXPECT_EQ(game.FirstMissing({
                  R"(user property {"personalized_ads_consent":"true"})",
                  R"(user property {"player_level_number":"1"})",
                  R"(remote_config_setup_start {})",
                  R"(remote_config_setup_success {})",
                  R"(user property {"starting_game":"home"})",
                  R"(app_start {"session":1,"sc":0,"chests_opened":0})",
                  R"(user property {"first_game_id":"examplegame"})",
                  R"(user property {"game_id":"examplegame"})",
                  R"(start_game {"game_id":"examplegame","count":1})",
                  R"(user property {"game_id":"home"})",
                  R"(start_game {"game_id":"home","count":1})",
              }),
              "");

    const ApplicationSaveState first = game.Saved();
    EXPECT_EQ(first.SessionCount, 1);
    // This is the starting game that the startup reports, not the one the player picks: home is
    // kept here, although examplegame was visited first.
    EXPECT_EQ(first.FirstTimeUserExperienceSaveState->FirstGame, "home");
    EXPECT_EQ(first.FirstVisitedGame, "examplegame");
    EXPECT_EQ(*first.VisitedGames, (Lines{"examplegame", "home"}));
    // The current game is saved with its id as the assets write it, while the lists of visited
    // games hold ids in lower case.
    EXPECT_EQ(first.CurrentGame, "Home");
    EXPECT_EQ(first.FirstSessionStartTime, first.CurrentSessionStartTime);

    game.RestartApplication();
    // Two runs came before the restart, so the third is the first one of this session.
    game.AwaitRuns(3);
    EXPECT_EQ(game.Runs().back(), "Home");
    // The count of home was 1 before the restart and has to go on to 2, so it must be kept in the
    // save and not start again with each session.
    EXPECT_EQ(game.FirstMissing({
                  R"(user property {"personalized_ads_consent":"true"})",
                  R"(user property {"player_level_number":"1"})",
                  R"(remote_config_setup_start {})",
                  R"(remote_config_setup_success {})",
                  R"(app_start {"session":2,"sc":0,"chests_opened":0})",
                  R"(user property {"game_id":"home"})",
                  R"(start_game {"game_id":"home","count":2})",
              }),
              "");

    const ApplicationSaveState second = game.Saved();
    EXPECT_EQ(second.SessionCount, 2);
    EXPECT_EQ(second.FirstSessionStartTime, first.FirstSessionStartTime);
    EXPECT_GT(second.CurrentSessionStartTime, first.CurrentSessionStartTime);
}

TEST(Startup, AsksANewPlayerForConsentAboveTheCoverAndSendsNothingWithout)
{
    StartupTest game;
    // Without these two entries the player counts as one who has not been asked yet. They have to
    // go before the first wait lets the application run.
    game.GetEngine().GetPreferences().Remove("Corvalenta.Application.UserConsent.Version");
    game.GetEngine().GetPreferences().Remove("Corvalenta.Application.UserConsent.IsLegalAge");
    game.AwaitShown("UserConsentAcceptTermsUI/_customizeButton", game.SecondsToStart);
    game.Tap("UserConsentAcceptTermsUI/_customizeButton");
    // The age is confirmed, but no other choice on this screen is touched, and the list of reports
    // has to stay empty.
    game.Tap("UserConsentCustomizeUI/_legalAgeToggle");
    game.Tap("UserConsentCustomizeUI/_continueButton");
    game.AwaitRuns(1);
    EXPECT_EQ(game.Reports(), Lines{});
}

TEST(Startup, IgnoresASavedGameThatTheShellNoLongerHas)
{
    StartupTest game({}, R"({"LastSavedVersion":"1.0.0","CurrentGame":"RemovedGame"})");
    game.AwaitRuns(1);
    EXPECT_EQ(game.Runs(), Lines{"ExampleGame"});
}

TEST(Startup, TakesAnEmptySavedFirstGameForNone)
{
    StartupTest game({}, R"({"LastSavedVersion":"1.0.0","CurrentGame":"Home","FirstVisitedGame":""})");
    game.AwaitRuns(1);
    // The empty text must not pass for a game already visited, or home would not be entered here.
    EXPECT_EQ(game.Saved().FirstVisitedGame, "home");
}

TEST(Startup, CompensatesPlayersWhoseSaveFileWasTooOld)
{
    StartupTest game({}, R"({"LastSavedVersion":"0.1.0","SoftCurrency":5000})");
    game.AwaitShown("VersionConsolidationPopupUI/_claimButton", game.SecondsToStart);
    EXPECT_EQ(game.TextOf("VersionConsolidationPopupUI/_premiumCurrencyAmount"), "100");
    // Back must not close this popup, because the claim button has to be there for the tap that
    // follows.
    game.Back();
    game.Tap("VersionConsolidationPopupUI/_claimButton");
    game.AwaitRuns(1);

    EXPECT_TRUE(game.HasReported(R"(user property {"reset_consolidation":"1.0.0"})"));
    EXPECT_EQ(game.Saved().PremiumCurrency, 100);
    // The mark has to be gone after the claim. Left set, it would still announce a compensation to
    // come.
    EXPECT_FALSE(game.Saved().IsPendingResetConsolidation);
}

TEST(Startup, DoesNotGoOnWhenTheProgramIsClosedDuringAPopup)
{
    StartupTest game({}, R"({"LastSavedVersion":"0.1.0"})");
    game.AwaitShown("VersionConsolidationPopupUI/_claimButton", game.SecondsToStart);
    game.RestartApplication();
    // The whole list is compared, so a startup step that ran on after the popup would show as a
    // further line.
    EXPECT_EQ(game.Reports(), Lines{R"(Analytics: user property {"reset_consolidation":"1.0.0"})"})
        << "sent when the popup closes with the program";
}

TEST(Startup, DoesNotWaitForServersWithoutANetwork)
{
    StartupTest game;
    // Set before the first wait, so the setup already finds no network and reports that reason
    // instead of a timeout.
    game.GetPlatform().IsReachable = false;
    game.AwaitRuns(1);
    EXPECT_TRUE(game.HasReported(R"(remote_config_setup_failed {"id":"no-connection"})"));
}

TEST(RunLoop, BeginsAGameAnewThatFailed)
{
    // One failure comes from the running game, the other from its setup before Run is called.
    // Either uses up one word, so the second try of ExampleGame takes "Home", and the third run is
    // Home.
    for (const char* failure : {"fail", "break"})
    {
        SCOPED_TRACE(failure);
        StartupTest game({failure, "Home"}, R"({"LastSavedVersion":"1.0.0","CurrentGame":"ExampleGame"})");
        game.ExpectError("The game is broken.");
        game.AwaitShown("GenericErrorPopupUI/_continueButton", game.SecondsToStart);
        EXPECT_EQ(game.TextOf("GenericErrorPopupUI/_exceptionMessageText"), "The game is broken.");
        game.Tap("GenericErrorPopupUI/_continueButton");
        game.AwaitRuns(3);
        EXPECT_EQ(game.Runs(), (Lines{"ExampleGame", "ExampleGame", "Home"}));
        // A scripted run sets the time scale to 0 before it fails or ends, so the loop has to put
        // it back to 1 for the next game.
        EXPECT_EQ(game.GetEngine().GetClock().TimeScale(), 1);
    }
}

TEST(RunLoop, LeadsToTheOtherGamesFromOneThatFailsAtEveryStart)
{
    constexpr const char* card = "_allGamesContainer/home";
    // Two failures in a row have to lead to the list of games, whether or not the program was
    // closed between them.
    for (const bool endsProgram : {false, true})
    {
        SCOPED_TRACE(endsProgram);
        StartupTest game({"fail", "fail"}, R"({"LastSavedVersion":"1.0.0","CurrentGame":"ExampleGame",
                                               "UnlockedGames":["examplegame","home"]})");
        game.ExpectError("The game is broken.");
        for (std::size_t failures = 1; failures <= 2; ++failures)
        {
            game.AwaitShown("GenericErrorPopupUI/_continueButton", game.SecondsToStart);
            game.Advance(1.5);
            // The failed game is not begun again while the popup is open, however long the player
            // waits.
            EXPECT_EQ(game.Runs().size(), failures);
            game.Back();
            game.Advance(1);
            EXPECT_FALSE(game.IsShown(card)) << "the list of games must not open behind the popup";
            if (endsProgram && failures == 1)
            {
                // The saved game is still ExampleGame, so it starts again after the restart and
                // takes the second "fail".
                game.RestartApplication();
            }
            else
            {
                game.Tap("GenericErrorPopupUI/_continueButton");
            }
        }
        game.Tap(card);
        game.Tap("SingleGameUI/_playButton");
        game.AwaitRuns(3);
        EXPECT_EQ(game.Runs().back(), "Home");
        EXPECT_FALSE(game.IsShown("UniversalBottomMetaBar/_rootObject"));
    }
}

TEST(RunLoop, LetsANewcomerChooseSeeAGameOpenSwitchBothWaysAndComeBack)
{
    StartupTest game;
    const auto play = [&](const std::string& id)
    {
        // Counted before the taps, so that the wait below needs a new run and is not met by those
        // already begun.
        const std::size_t runs = game.Runs().size();
        game.Tap("_dailyMixContainer/" + id);
        game.Tap("SingleGameUI/_playButton");
        game.Await([&] { return game.Runs().size() > runs; }, "the game runs");
        game.Advance(1);
        for (const char* left : {"SingleGameUI/_playButton", "CarouselGameSelectionUIRoot/_rootObject",
                                 "UniversalBottomMetaBar/_rootObject", "LoadingScreen/_gameIcon"})
        {
            EXPECT_FALSE(game.IsShown(left)) << left;
        }
    };
    game.AwaitShown("_dailyMixContainer/home", game.SecondsToStart);
    play("home");

    // These games do not react to the list of games above them, and this one has also stopped its time.
    Clock& clock = game.GetEngine().GetClock();
    clock.SetTimeScale(0);
    game.Back();
    game.AwaitShown("_dailyMixContainer/examplegame/_lockIcon");
    clock.SetUtcNow(clock.UtcNow() + TimeSpan::FromMinutes(5)); // the other game opens by then
    // The lock has to give way to the badge within 2 seconds while the list stays open, although
    // the time of the game below stands still.
    game.AwaitShown("_dailyMixContainer/examplegame/_isNewBadge", 2);
    play("examplegame");
    // The stopped time belonged to the game that was left and must not be carried into the new
    // one.
    EXPECT_EQ(clock.TimeScale(), 1);

    game.Back();
    play("home");
    game.RestartApplication();
    // Three runs came before the restart, so AwaitRuns taps nothing here: the fourth has to be the
    // saved game, begun without a choice.
    game.AwaitRuns(4);
    EXPECT_EQ(game.Runs(), (Lines{"Home", "ExampleGame", "Home", "Home"}));
}

TEST(RunLoop, HoldsTheGameThatIsLeftUntilItEnds)
{
    StartupTest game;
    game.AwaitRuns(1);
    game.Advance(1);
    const Clock& clock = game.GetEngine().GetClock();
    const double played = clock.Now();
    // The script is empty, so ExampleGame does not end by itself, and the switch has to work
    // without its help.
    ApplicationServices().Resolve<IGameSelectionController>().NextGameRequested().Raise(GameId("Home"));
    // The cover comes, and the game below it has one second to end by itself.
    game.Advance(1.2);
    // Advance has moved on by 1.2 seconds, yet the clock reads the same: the game's time is held
    // while it is being left.
    EXPECT_EQ(clock.Now(), played) << "the game stands still behind the cover";
    game.AwaitRuns(2);
    game.Advance(0.5);
    EXPECT_GT(clock.Now(), played);
}

TEST(RunLoop, AsksAgainAndAgainForAGameThatTheShellDoesNotHave)
{
    const char* error = "Attempt to run unknown game: nosuchgame";
    // ExampleGame ends with an id that neither of the two games has.
    StartupTest game({"NoSuchGame"});
    game.ExpectError(error);
    game.AwaitRuns(1);
    game.Advance(1);
    // More than one entry shows that the loop keeps trying after the first error instead of
    // stopping there.
    EXPECT_GT(std::ranges::count(game.Log(), error), 1);
}
}
