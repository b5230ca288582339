/*
 * Plays rounds from the start screen through a race to the results, or to a crash and another try,
 * and checks what is saved, reported, paid and shown on the way. The tests drive a SlideTest game,
 * often with a prepared record, by taps, slides and waits, and then compare the saved state and
 * the logged events. Races are cut short by moving the player to the end of the track or by
 * failing him in the air. The last two tests leave for another game at various moments, and count
 * what remains after several races.
 */
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/MissionRoad/MissionRoadCommands.h"
#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Input/Input.h"
#include "Engine/Tasks/TaskRuntime.h"
#include "Engine/Time/Standstill.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/UI/UIGroup.h"
#include "Games/ZiruvAridi/Tests/SlideTest.h"
#include "Shared/Testing/MetaPlay.h"

#include <gmock/gmock.h>

namespace Corvalenta::ZiruvAridi
{
using namespace Application;

namespace
{
// A piece of the saved state without braces around it, as `SavedState` takes it. The tests of
// leaving need a second unlocked game to go to.
constexpr const char* BothGames = R"("UnlockedGames": ["ziruvaridi", "examplegame"])";

// Ends the race as lost, by failing him once he is over the lip. The finger is lifted before the
// wait, so that callers can go on with taps.
void Crash(SlideTest& game)
{
    game.SwingOverLip(Rider::Right);
    Rider::Me().Fail();
    game.Lift();
    game.AwaitShown(Rider::TryAgain);
}

void KnockOut(Slider& rival)
{
    // A contact knocks out only a rival who is beside the player. Without this move, one farther
    // ahead or behind would cause a bump and no knock-out.
    rival.TeleportToRaceProgress(Rider::Me().GetCachedFollowerPercent());
    Rider::Me().CollideWith(rival);
}

// Ahead of everybody, past all stars.
void JumpToTheEnd()
{
    // Progress runs from 0 to 1. The final jump still follows, so callers have to wait before they
    // look at the results.
    Rider::Me().TeleportToRaceProgress(1);
}

// Starts a rewarded advertisement, and closes it before its end.
void BreakOffAd(SlideTest& game, const char* button)
{
    // Without this hook, which would wait for the end of the advertisement.
    const auto onWaiting = std::exchange(game.OnWaiting, nullptr);
    game.Tap(button);
    game.Tap("LocalAd/_closeButton");
    // Put back because the same game may go on to watch an advertisement to its end, as the test
    // of the boost does.
    game.OnWaiting = onWaiting;
}
}

TEST(ZiruvAridiLoop, ALossRepeatsTheTrackWithTheHintAndAWinMovesOn)
{
    constexpr const char* hint = "SwipeUI/_tutorial";
    // World 1 and track 2, both counted from 0, after six wins. Events about races therefore carry
    // the level 6 + 1 = 7, those about the results 2 + 1 = 3, and the win must lead to track 3 and
    // seven wins.
    SlideTest game{{}, SlideTest::At(1, 2) + R"(, "TotalWonLevelsCount": 6)"};
    game.StartRace();
    EXPECT_TRUE(game.IsShown(hint));
    game.Slide(0.1f, 0.2);
    game.Advance(1.5);
    EXPECT_TRUE(game.SavedRecord().HasShownTutorial);

    Crash(game);
    game.Tap(Rider::TryAgain);
    EXPECT_FALSE(game.IsShown(Rider::BoostButton)) << "it would take a token for a race that is over";
    game.StartRace();
    // The record already says that the tutorial has been shown, so it is the loss that brings the
    // hint back.
    EXPECT_TRUE(game.IsShown(hint));
    EXPECT_EQ(game.SavedRecord().CurrentLevelAttemptCount, 2);

    {
        // The block limits the life of this object, so that the pause is over before the player
        // jumps to the end.
        const Standstill pause;
        game.Advance(10);
    }
    JumpToTheEnd();
    game.ContinueFromResults();

    const ZiruvAridiSaveState record = game.SavedRecord();
    EXPECT_EQ(record.CurrentWorld, 1);
    EXPECT_EQ(record.CurrentLevel, 3);
    EXPECT_EQ(record.TotalWonLevelsCount, 7);
    EXPECT_EQ(record.CurrentLevelAttemptCount, 0);

    // The events about races number all levels in a row, those about the results the world's tracks.
    EXPECT_EQ(game.CountLogged(R"(ws_level_failed {"level":"7","attempt":1,"duration":)"), 1);
    // The expected text stops after the decimal point, so any duration from 14 up to just below 15
    // seconds matches.
    EXPECT_EQ(game.CountLogged(R"(ws_level_won {"level":"7","attempt":2,"rank":"Rank 1","duration":14.)"), 1)
        << "the pause of 10 seconds counts, and the final jump takes 4";
    // An empty result means that none of the four texts is missing. The advertisement counts as
    // skipped because he went on from the results without starting it.
    EXPECT_EQ(game.FirstMissing({R"(ws_level_started {"level":"7","attempt":1})",
                                 R"(ws_level_started {"level":"7","attempt":2})",
                                 R"(ws_reward_ui_open {"level":"3","attempt":1,"type":"ad"})",
                                 R"(ws_reward_ui_close {"level":"3","attempt":1,"type":"ad","result":"skipped"})"}),
              "");
}

TEST(ZiruvAridiLoop, AWholeAdvertisementDoublesStarsOfTrackAndRankButNotOfKnockOuts)
{
    for (const bool isWatched : {true, false})
    {
        SCOPED_TRACE(isWatched);
        SlideTest game;
        std::vector<std::string> gains;
        // Notes each gain in the order of arrival, as amount and source. The subscription is kept
        // in a variable, because it has to last until the gains are compared.
        const Subscription booking = game.Get<ISaveStateController>().SubscribeToChanges<MissionRoadGainPointsCommand>(
            [&](const MissionRoadGainPointsCommand& gain)
            { gains.push_back(fmt::format("{} {}", gain.Amount, gain.Source)); });
        game.StartRace();
        Rider::Me().StarCollected();
        KnockOut(SlideTest::Rival(0));
        JumpToTheEnd();
        game.AwaitShown(Rider::DoubleStars);
        // The button exists before the results have fully appeared, and must not react to a tap
        // until then.
        EXPECT_FALSE(FindNode("_continueButtonWithAds")->Get<UIGroup>()->IsInteractable()) << "nobody sees it yet";
        game.AwaitResults();
        EXPECT_EQ(game.TextOf("ResultsUI/_scoreText"), "4") << "one from the track, and three for the first place";

        // The race itself brings 1 + 1 + 3 = 5 stars, but the score shows 4, without the one for
        // the knock-out. Those 4 are what a whole advertisement adds once more; one that is broken
        // off adds nothing.
        std::vector<std::string> expected{"1 ws_star_collected", "1 ws_enemy_killed", "3 ws_stars_from_rank"};
        if (isWatched)
        {
            Shared::WatchRewardedAd(game, Rider::DoubleStars);
            expected.push_back("4 ws_win_screen_double_stars");
        }
        else
        {
            BreakOffAd(game, Rider::DoubleStars);
        }
        game.Advance(1);
        EXPECT_EQ(gains, expected);
        EXPECT_EQ(game.CountLogged(isWatched ? R"("result":"watched")" : R"("result":"watch_error")"), 1);
    }
}

TEST(ZiruvAridiLoop, ABoostCostsATokenOrAWholeAdvertisementAndThenCoolsDown)
{
    SlideTest game{{.SavedState = R"("BoostTokens": { "TokenCount": 1 })", .Assets = Straight(2000)}};
    game.StartAlone();
    game.Tap(Rider::BoostButton);
    game.Await([] { return !Rider::Me().IsSpeedDefault(); }, "the boost works");
    game.Advance(6.4); // of the boost's 6.6 seconds
    EXPECT_TRUE(game.SavedRecord().HasUsedBoost);
    EXPECT_EQ(game.Get<IBoostTokensController>().TokensCount().Get(), 0);
    // The first pass looks after 6.4 seconds, while the boost still works, and the second after
    // 6.8, when its 6.6 seconds are over.
    for (const bool isOver : {false, true})
    {
        EXPECT_EQ(Rider::Me().IsSpeedDefault(), isOver);
        EXPECT_NE(game.IsShown("ZiruvAridiBoostUIRoot/_loadingIndicator"), isOver)
            << "the dial lasts as long as the boost";
        game.Advance(0.4);
    }

    BreakOffAd(game, Rider::BoostButton);
    game.Advance(5);
    // Five seconds are less than a boost lasts, so one that had been granted for the broken-off
    // advertisement would still show here.
    EXPECT_TRUE(Rider::Me().IsSpeedDefault());

    Shared::WatchRewardedAd(game, Rider::BoostButton);
    game.Advance(0.5);
    EXPECT_FALSE(Rider::Me().IsSpeedDefault());
    // The token and the whole advertisement make two uses. The one that was broken off must not be
    // reported as a use.
    EXPECT_EQ(game.CountLogged("ws_use_boost_speedboost {"), 2);
    EXPECT_EQ(game.FirstMissing({R"(ws_use_boost_speedboost {"level":"0","attempt":1,"type":"token"})",
                                 R"(ws_use_boost_speedboost {"level":"0","attempt":1,"type":"ad"})"}),
              "");
}

TEST(ZiruvAridiLoop, EachSortOfMissionAdvancesAndIsSavedBeforeTheResults)
{
    const struct
    {
        const char* Name;
        int Index; // in the game's list of missions
        bool ComesFirst;
        int Progress;
    } cases[] = {
        {"finished races", 0, false, 1},
        {"rivals knocked out", 1, true, 2},
        {"first places", 2, true, 1},
        {"first places, when he is second", 2, false, 0},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        SlideTest game{{.SavedState = fmt::format(R"("MissionSystemSaveState": {{ "CurrentMissionGameId": "ziruvaridi",
            "CurrentMissionIndex": {}, "HasCompletedAllPresetMissions": true }})",
                                                  c.Index)}};
        game.StartRace();
        KnockOut(SlideTest::Rival(0));
        KnockOut(SlideTest::Rival(1));
        // Rival 2 either waits at half of the track, or is at its end before the player, who then
        // comes second.
        SlideTest::Rival(2).TeleportToRaceProgress(c.ComesFirst ? 0.5 : 1);
        // Finishers are ranked in the order of their arrival, so the rival needs a moment to
        // arrive before the player does.
        game.Advance(0.1);
        JumpToTheEnd();
        game.AwaitShown("ResultsUI/_scoreText");
        // Read as soon as the score shows and before anyone taps to continue, so the progress must
        // have been saved by then. Both knock-outs count, and a finished race counts even for the
        // second place.
        EXPECT_EQ(game.Saved().MissionSystemSaveState->IntValue, c.Progress);
    }
}

TEST(ZiruvAridiLoop, AStoredTrackThatDoesNotExistBecomesTheFirst)
{
    // A world past the last one, a track past the last one of world 1, and a negative number for
    // each.
    for (const auto& [world, track] : {std::pair{3, 0}, {1, 4}, {-1, 2}, {2, -1}})
    {
        // The other two numbers are repaired along with the position: the glider level -2 becomes
        // 1, and the -5 wins become 0.
        SlideTest game{{},
                       SlideTest::At(world, track) + R"(, "GliderLevel": -2, "TotalWonLevelsCount": -5, "Later": 7)"};
        EXPECT_EQ(game.CountLogged("has no track"), 1);
        // World 0 and track 0, because zeros are left out. What a later version has saved stays.
        EXPECT_EQ(game.SavedJson("ziruvaridi.json"), Json::Parse(R"({ "GliderLevel": 1, "Later": 7 })"));
        EXPECT_EQ(game.TextOf("ZiruvAridiUIRoot/_gliderLevelText"), "Lv. 1");
    }
}

TEST(ZiruvAridiLoop, RivalsWearHatsAndThePlayerOnlyHisOwn)
{
    SlideTest game;
    EXPECT_EQ(Rider::Me().DisplayName(), "Me");
    EXPECT_EQ(Rider::Me().GetNode().FindBelow("Hat")->FindBelow("Prop Slot"), nullptr);
    for (int i = 0; i < SlideTest::Rivals; ++i)
    {
        // A prop, and the hat.
        EXPECT_EQ(SlideTest::Rival(i).GetNode().FindBelow("Prop Slot")->ChildCount(), 2);
    }
}

TEST(ZiruvAridiLoop, ThePlayersAvatarSlidesAndFlies)
{
    SlideTest game;
    // Taken once before the race, so the test also relies on the same animator serving him on the
    // track and in the air.
    const Animator& avatar = *Rider::Me().GetNode().GetBelow<Animator>(Search::Active);
    game.StartRace();
    game.Advance(0.1);
    EXPECT_EQ(avatar.State(), "Slide");
    game.SwingOverLip(Rider::Right);
    game.Advance(0.1);
    EXPECT_EQ(avatar.State(), "Fly");
}

TEST(ZiruvAridiLoop, DevelopersRestartWithRAndHurryWithF)
{
    SlideTest game{{.SavedState = BothGames, .Engine = {.HasDeveloperTools = true}}};
    const auto setF = [&](bool isDown)
    {
        game.GetEngine().Get<Input>().Post(KeyChange{Key::F, isDown});
        game.Advance(0.1);
        return game.GetEngine().GetClock().TimeScale();
    };
    game.StartRace();
    EXPECT_EQ(setF(true), 5);
    EXPECT_EQ(setF(false), 1);

    // F is still held down when R restarts the race. The time scale must return to 1 all the same,
    // or the start screen would run at five times the usual speed.
    setF(true);
    game.PressKey(Key::R);
    game.AwaitStartScreen();
    EXPECT_EQ(game.GetEngine().GetClock().TimeScale(), 1);
    game.StartRace();
    // The race that was given up counts as the first attempt, although he neither won nor lost it.
    EXPECT_EQ(game.SavedRecord().CurrentLevelAttemptCount, 2);
}

TEST(ZiruvAridiLeaving, TheGameCanBeLeftAtEveryMoment)
{
    // Each function brings a fresh game to one moment and returns in the middle of it, with
    // nothing awaited or tidied up.
    const std::pair<const char*, void (*)(SlideTest&)> moments[] = {
        {"start", [](SlideTest&) {}},
        {"countdown",
         [](SlideTest& game)
         {
             game.Tap(Rider::StartButton);
             game.Advance(0.5);
         }},
        {"race", [](SlideTest& game) { game.StartRace(); }},
        {"flight",
         [](SlideTest& game)
         {
             game.StartRace();
             game.SwingOverLip(Rider::Right);
             game.Lift();
         }},
        {"game over",
         [](SlideTest& game)
         {
             game.StartRace();
             Crash(game);
         }},
        {"final jump",
         [](SlideTest& game)
         {
             game.StartRace();
             JumpToTheEnd();
         }},
        {"flying stars",
         [](SlideTest& game)
         {
             game.StartRace();
             JumpToTheEnd();
             // The final jump takes about 4 seconds, so after 5 the results have begun and their
             // stars are on the way.
             game.Advance(5);
         }},
    };
    for (const auto& [name, reach] : moments)
    {
        SCOPED_TRACE(name);
        SlideTest game{{.SavedState = BothGames}};
        reach(game);
        if (game.IsShown(Rider::StartButton))
        {
            Shared::LeaveForGame(game, "ExampleGame");
        }
        else
        {
            // As the list of games does, which the back key opens at any time.
            game.Get<IGameSelectionController>().NextGameRequested().Raise(GameId{"ExampleGame"});
        }
        game.Advance(4);
        // `Search::All` also finds inactive racers, so not even a hidden one may be left. Leaving
        // in the middle of a transition must not keep the screen blocked, and results that nobody
        // closed must not be reported as closed.
        EXPECT_EQ(FindInScenes<Slider>(Search::All), nullptr);
        EXPECT_EQ(game.Get<IUIBlockerController>().CurrentBlockType().Get(), UIBlockType::None);
        EXPECT_EQ(game.CountLogged("ws_reward_ui_close"), 0);
    }
}

TEST(ZiruvAridiLeaving, ManyRacesLeaveNoMoreBehindThanOne)
{
    // With nine seconds for the glider, each crash comes long before that time is up. What hangs
    // on the glider's time then has to be ended by the crash.
    const std::string longGlider =
        R"({ "key": "ZiruvAridi/RewardsConfig", "ZiruvAridiRewardsConfig": { "gliderStartDuration": 9 } })";
    SlideTest game{{.Assets = longGlider}};
    const auto lose = [&](int races)
    {
        for (int i = 0; i < races; ++i)
        {
            game.StartRace();
            Crash(game);
            game.Tap(Rider::TryAgain);
        }
        game.AwaitStartScreen();
        // Running tweens are part of the comparison, so those of the change of screens get time to
        // end.
        game.Advance(2);
        return fmt::format("{} scenes, {} tweens, {} subscriptions, {} tasks", Scene::All().size(), RunningTweenCount(),
                           Corvalenta::Detail::SubscriberList::TotalCount(),
                           Corvalenta::Detail::TaskRuntime::Current()->LiveTaskCount());
    };
    // The first count is taken after one race and not before it, so that what a first race sets up
    // for good is in both texts. Four more races must then give exactly the same numbers.
    const std::string afterOne = lose(1);
    EXPECT_EQ(lose(4), afterOne);
}
}
