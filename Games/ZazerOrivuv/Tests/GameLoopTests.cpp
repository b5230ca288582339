/*
 * Checks what follows from a level's outcome: saved progress, stars, sounds, vibration, analytics,
 * extra lives and the way to another game. The tests go from screen to screen by taps, then read
 * the record, the log, the sounds played or the platform's calls. After a tap on Continue or Try
 * Again, AwaitLevel has to come before the next Dig, because Dig returns at once while the victory
 * screen is still shown.
 */
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/LoadingScreen/LoadingScreenBehaviour.h"
#include "Application/Scripts/MissionRoad/MissionRoadCommands.h"
#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UIBlocker/UIBlockerController.h"
#include "Engine/Audio/Audio.h"
#include "Engine/Scene/World.h"
#include "Engine/Tasks/TaskRuntime.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UISystem.h"
#include "Games/ZazerOrivuv/Tests/DrillTest.h"
#include "Shared/Testing/MetaPlay.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <cmath>

namespace Corvalenta::ZazerOrivuv
{
using namespace Application;

namespace
{
// A piece of the saved state without outer braces, so that a test can append more fields after a
// comma.
constexpr const char* BothGames = R"("UnlockedGames": ["zazerorivuv", "examplegame"])";

// Ends at the game over screen without leaving it. The level needs a hard ring within reach,
// because Crash waits for one below the ball and never digs its way there.
void Lose(DrillTest& game)
{
    game.Crash();
    game.Tap(Driller::GiveUp);
    game.AwaitShown(Driller::TryAgain);
}
}

TEST(ZazerOrivuvLoop, AttemptsCountUntilTheLevelIsWon)
{
    DrillTest game{{.Assets = FirstLevel("xoo")}};
    Lose(game);
    game.Tap(Driller::TryAgain);
    game.AwaitLevel();
    EXPECT_EQ(game.SavedRecord().AttemptCount, 2);
    // A hard ring made by FirstLevel has one soft segment among its eight. Dig waits until the
    // tower has turned it below the ball; at 48 degrees per second a full turn takes 7.5 seconds,
    // well within its limit of 20.
    game.Dig();
    game.Advance(0.1);
    // The win is already saved here, before Continue is tapped.
    EXPECT_EQ(game.SavedRecord().CurrentLevelIndex, 1);
    EXPECT_EQ(game.SavedRecord().AttemptCount, 0);
    EXPECT_EQ(game.TextOf(Driller::NextLevel), "Continue to Level 2");
    game.Tap(Driller::NextLevel);
    game.AwaitLevel();

    // The log counts levels from one, so index 0 appears as level 1. The attempt starts at 1 again
    // with the next level, although the record held 0 after the win.
    EXPECT_EQ(game.FirstMissing({R"(sd_level_started {"level":"1","attempt":1})",
                                 R"(sd_level_failed {"level":"1","attempt":1,"count":1})",
                                 R"(sd_level_started {"level":"1","attempt":2})",
                                 R"(sd_level_won {"level":"1","attempt":2,"count":0})",
                                 R"(sd_reward_ui_open {"level":"1","attempt":2,"type":"default"})",
                                 R"(sd_reward_ui_close {"level":"1","attempt":2,"type":"default","result":"skipped"})",
                                 R"(sd_level_started {"level":"2","attempt":1})"}),
              "");
}

TEST(ZazerOrivuvLoop, TapsThatGoOnAfterTryAgainDigNothingButAFingerThatStaysDownDoes)
{
    DrillTest game{{.Assets = FirstLevel("xoo")}};
    Lose(game);
    // The place is read while the button is still on the screen. All nine taps go there, so those
    // after the restart fall on the new level.
    const Vector2 button = UISystem::Find(Driller::TryAgain)->ScreenCenter();
    game.TapHastily(std::vector<Spot>(9, button), 0.3);
    EXPECT_TRUE(game.IsShown("StartUI/Content"));
    game.HoldUntil([&] { return !game.IsShown("StartUI/Content"); }, button, 1);
}

TEST(ZazerOrivuvLoop, ABoostPaysTwoStarsAndOneForEveryTwentyOfItsRings)
{
    // The boost takes rings 14 to 39; the next one has not begun at the goal.
    DrillTest game{{.Assets = FirstLevel(std::string(50, 'o'))}};
    std::vector<int> stars;
    const Subscription gains = game.Get<ISaveStateController>().SubscribeToChanges<MissionRoadGainPointsCommand>(
        [&](const MissionRoadGainPointsCommand& gain) { stars.push_back(gain.Amount); });
    game.Dig();
    // The boost takes 26 rings, which pays one star for the first twenty and nothing for the other
    // six. After it 11 rings remain, fewer than the 13 that start another boost.
    EXPECT_THAT(stars, testing::ElementsAre(2, 1, 6)) << "for the boost, for twenty of its rings, and for the level";
    EXPECT_EQ(game.CountLogged("sd_boost_activated"), 1);
}

TEST(ZazerOrivuvLoop, EachRingIsFeltAndPopsOneNoteHigherUntilTheFingerIsLifted)
{
    DrillTest game{{.Assets = FirstLevel("oooxoo")}};
    // The first hold breaks three rings and stops at the hard one. Dig then waits for the gap and
    // breaks the last three in one go, so the scale starts again.
    game.HoldUntil([] { return Driller::Ball().IsStuck(); });
    game.Dig();

    std::vector<long> halfTones;
    for (const AudioPlay& play : game.GetEngine().Get<Audio>().Plays())
    {
        if (play.Source == "FX2")
        {
            // Turns a pitch factor into half tones: an octave doubles the pitch and has twelve of
            // them, so a factor of about 1.122 gives 2.
            halfTones.push_back(std::lround(12 * std::log2(play.Pitch)));
        }
    }
    EXPECT_THAT(halfTones, testing::ElementsAre(2, 4, 5, 2, 4, 5)) << "the major scale from its second note, twice";
    EXPECT_EQ(std::ranges::count(game.GetPlatform().Calls, "Vibrate Light"), 6);
    EXPECT_EQ(std::ranges::count(game.GetPlatform().Calls, "Vibrate Medium"), 1) << "for the win";
}

TEST(ZazerOrivuvLoop, AnExtraLifeCostsATokenOrAWholeAdvertisementAndIsNoAttempt)
{
    DrillTest game{{.SavedState = R"("BoostTokens": { "TokenCount": 1 })", .Assets = FirstLevel("xoo")}};
    game.Crash();
    EXPECT_FALSE(game.IsShown("ExtraLifeUIRoot/_adGraphics"));
    game.Tap(Driller::Revive);
    game.Advance(1);
    EXPECT_EQ(game.Get<IBoostTokensController>().TokensCount().Get(), 0);

    // Nobody pressed during the boost, so the only hard ring is still there when it ends, and the
    // player can crash into it again.
    game.Crash();
    game.OnWaiting = nullptr; // the hook would wait for the end of the advertisement
    game.Tap(Driller::Revive);
    game.Tap("LocalAd/_closeButton");
    // An advertisement that is closed early pays for nothing: the offer is back, and the count of
    // boosts stays at one.
    game.AwaitShown("ExtraLifeUIRoot/_adGraphics");
    EXPECT_EQ(game.CountLogged("sd_boost_activated"), 1);

    Shared::WatchRewardedAd(game, Driller::Revive);
    game.Advance(1);
    EXPECT_EQ(game.CountLogged("sd_boost_activated"), 2);
    EXPECT_EQ(game.CountLogged("sd_level_started"), 1);
}

TEST(ZazerOrivuvLoop, WhoQuitsAtTheVictoryScreenKeepsTheLevelForHisMission)
{
    DrillTest game{
        {.SavedState =
             R"("MissionSystemSaveState": { "CurrentMissionGameId": "zazerorivuv", "HasCompletedAllPresetMissions": true })"}};
    // Continue is never tapped, so both the level and the mission's progress must be stored while
    // the victory screen is up.
    game.Dig();
    game.Advance(0.1);
    EXPECT_EQ(game.SavedRecord().CurrentLevelIndex, 1);
    EXPECT_EQ(game.Saved().MissionSystemSaveState->IntValue, 1);
}

TEST(ZazerOrivuvLoop, TheNextLevelWaitsUntilTheListOfGamesIsClosed)
{
    DrillTest game{{.SavedState = std::string(BothGames) + R"(, "GameSelectionSaveState": {
                        "HasSeenForcedSecondGameTutorial": true, "HasSeenGameSelectionTutorial": true })",
                    .Assets = FirstLevel("xoo")}};
    game.Dig();
    game.Tap(Driller::NextLevel);
    game.Advance(0.3);
    game.Back(); // opens the list of games
    // Looks for a loading screen in every frame of the next four seconds, so one that shows up
    // only briefly fails too.
    game.OnFrame = [] { EXPECT_EQ(FindInScenes<LoadingScreenBehaviour>(Search::Active), nullptr); };
    game.Advance(4);
    // The check has to end before the list is closed, because the next level may load from then
    // on.
    game.OnFrame = {};
    EXPECT_TRUE(Shared::IsSelectionReady());
    game.Tap("UniversalBottomMetaBar/_continueButton");
    game.AwaitLevel();
    EXPECT_EQ(game.CountLogged("sd_level_started"), 2);
}

TEST(ZazerOrivuvLeaving, TheGameCanBeLeftAtEveryScreen)
{
    const std::pair<const char*, std::function<void(DrillTest&)>> moments[] = {
        {"start", [](DrillTest&) {}},
        {"extra life", [](DrillTest& game) { game.Crash(); }},
        {"game over", Lose},
        {"victory", [](DrillTest& game) { game.Dig(); }},
    };
    for (const auto& [name, reach] : moments)
    {
        SCOPED_TRACE(name);
        DrillTest game{{.SavedState = BothGames, .Assets = FirstLevel("xoo")}};
        reach(game);
        Shared::LeaveForGame(game, "ExampleGame");
        game.Advance(3);
        EXPECT_EQ(FindInScenes<Stack>(Search::All), nullptr);
        EXPECT_EQ(game.Get<IUIBlockerController>().CurrentBlockType().Get(), UIBlockType::None);
        // Leaving from the victory screen must not be logged as closing the reward.
        EXPECT_EQ(game.CountLogged("sd_reward_ui_close"), 0);
    }
}

TEST(ZazerOrivuvLeaks, SixMoreLevelsLeaveNothingBehind)
{
    // All levels are alike, and so are their skies after six.
    DrillTest game{
        {.Assets = R"({ "key": "ZazerOrivuv/Levels", "ZazerOrivuvLevels": { "RingSets": ["ZazerOrivuv/Rings/Round"],
        "Levels": [ "ZazerOrivuv/Level1", "ZazerOrivuv/Level1", "ZazerOrivuv/Level1", "ZazerOrivuv/Level1",
          "ZazerOrivuv/Level1", "ZazerOrivuv/Level1", "ZazerOrivuv/Level1", "ZazerOrivuv/Level1", "ZazerOrivuv/Level1",
          "ZazerOrivuv/Level1" ] } })"}};
    const auto& blocker = dynamic_cast<UIBlockerController&>(game.Get<IUIBlockerController>());
    const auto play = [&](int levels)
    {
        for (int i = 0; i < levels; ++i)
        {
            game.Dig();
            game.Tap(Driller::NextLevel);
            game.AwaitLevel();
        }
        // Until the splashes have reached their limit, and to the same moment of a bounce.
        game.Advance(10);
        // Waiting for low first makes sure that the ball is then caught on its way up. With the
        // second wait alone, a ball that is already high and falling would do.
        game.Await([] { return FindNode("_ball")->Position().y < 1; }, "the ball is low");
        game.Await([] { return FindNode("_ball")->Position().y > 1.9f; }, "the ball is high up");
        // Each visuals handle and each screen has a task.
        return fmt::format("{} nodes, {} tweens, {} subscriptions, {} tasks, {} blocks", World::Current().NodeCount(),
                           RunningTweenCount(), Corvalenta::Detail::SubscriberList::TotalCount(),
                           Corvalenta::Detail::TaskRuntime::Current()->LiveTaskCount(), blocker.BlockCount());
    };
    // The first levels show instructions.
    const std::string afterThree = play(3);
    // Three and six levels make nine, so the last of the ten listed levels is the one that waits
    // during the second count.
    EXPECT_EQ(play(6), afterThree);
}
}
