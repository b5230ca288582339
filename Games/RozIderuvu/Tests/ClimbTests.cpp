/*
 * Tests results, revives, boosts, level order and leaving, in the whole shell from the start menu
 * to the result screen. Most tests start a climb, bring about a win or a death with a strike at
 * the goal or the slate, and then read what the player would see, the events that were logged and
 * the saved record. StrikeAt and Flood set up in one frame what would take a long climb, so the
 * calls to Advance between them matter: they give jumps, rivals and water the time to react.
 */
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"
#include "Engine/Audio/Audio.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Time/Clock.h"
#include "Engine/UI/UIElement.h"
#include "Games/RozIderuvu/Scripts/UI/RozIderuvuUI.h"
#include "Games/RozIderuvu/Tests/ClimbTest.h"

#include <algorithm>
#include <functional>

namespace Corvalenta::RozIderuvu
{
using namespace Application;

namespace
{
constexpr const char* WinText = "RozIderuvuUI/_winPlacementText";
// In frames per second.
constexpr int FrameRateInMenus = 30;
constexpr int FrameRateInClimbs = 60;
// Only a part of the saved state, without braces around it, so that a test can add further fields
// behind it.
constexpr const char* TwoTokens = R"("BoostTokens": { "TokenCount": 2 })";

// Expects the climb to be entered exactly once. The attempt counts whether it was won or lost, but
// the level goes up only with a win, so finishedLevels is 1 or 0. It presumes that the game began
// with no attempt.
void ExpectOneResult(ClimbTest& game, const std::string& parameters, int finishedLevels)
{
    EXPECT_EQ(game.CountLogged("tc_level_ended"), 1);
    EXPECT_TRUE(game.HasReported("tc_level_ended " + parameters)) << parameters;
    EXPECT_EQ(game.SavedRecord().Attempt, 1);
    EXPECT_EQ(game.SavedRecord().Level, finishedLevels);
}
}

TEST(RozIderuvuResult, AWinCountsTheAttemptBeforeItsEventAndTheWaterCannotUndoIt)
{
    // Negative counts in a record must be taken as zero: the event below names level 0 and attempt
    // 1.
    ClimbTest game{{.Assets = FirstLevel(), .Files = {{"rozideruvu.json", R"({"Attempt": -4, "Level": -2})"}}}};
    EXPECT_EQ(game.GetEngine().GetClock().TargetFrameRate(), FrameRateInMenus);
    game.StartClimb();
    EXPECT_EQ(game.GetEngine().GetClock().TargetFrameRate(), FrameRateInClimbs);
    game.StrikeGoal();
    // The water now stands two units above the goal, and the level is then failed directly as
    // well. Neither may kill the winner or bring a second result.
    game.Flood(GoalHeight + 2);
    game.Advance(1);
    game.Race().FailLevel();
    game.Advance(0.1);

    EXPECT_FALSE(game.Own().Dead());
    EXPECT_EQ(game.TextOf(WinText), "1st place!");
    ExpectOneResult(game, R"({"result":"finished","rank":"1","type":"noReviveUsed","level":"0","attempt":1})", 1);
    game.LeaveResult();
    EXPECT_EQ(game.TextOf("RozIderuvuUI/_wonMatchesCount"), "1");
}

TEST(RozIderuvuResult, TwoBoostJumpsOverTheGoalWinOnce)
{
    ClimbTest game{{.SavedState = TwoTokens, .Assets = FirstLevel()}};
    game.StartClimb();
    // One unit below the goal, either jump would carry him over it. The second starts while the
    // first is still going on.
    game.StrikeAt(0, GoalHeight - 1);
    game.Race().BoostAPressed();
    game.Advance(0.2);
    game.Race().BoostAPressed();
    game.Advance(2);
    ExpectOneResult(game, R"({"result":"finished","rank":"1","type":"noReviveUsed","level":"0","attempt":1})", 1);
    EXPECT_EQ(game.CountLogged("You finished!"), 1);
}

TEST(RozIderuvuResult, ARivalFinishesOnceAndOnlyFirstPlaceIsAWonMatch)
{
    // Indices of the game's missions.
    constexpr int reachTheTop = 0;
    // An index into the missions. Reaching the top counts in any place, winning a race only in the
    // first, hence the progress of 1 and 0 for a player who came second.
    constexpr int winARace = 1;
    const struct
    {
        int Mission;
        // Whether the rival finishes before the player does.
        bool IsBeaten;
        int Progress;
    } cases[] = {{reachTheTop, true, 1}, {winARace, true, 0}, {winARace, false, 1}};
    for (const auto& c : cases)
    {
        ClimbTest game{{.SavedState = fmt::format(R"("MissionSystemSaveState": {{ "CurrentMissionGameId": "rozideruvu",
                            "CurrentMissionIndex": {}, "HasCompletedAllPresetMissions": true }})",
                                                  c.Mission),
                        .Assets = FirstLevel(RivalAtGoal())}};
        game.StartClimb();
        if (c.IsBeaten)
        {
            // Close below the goal the player wakes the rival, whose first grip is already the
            // finish. When this is left out, the rival makes no grip before the player wins.
            game.StrikeAt(0, GoalHeight - 0.1f);
            game.Advance(2.5); // until the player swings higher than the rival's last grip
            EXPECT_EQ(game.CountLogged("Billy finished!"), 1);
        }
        // The rival is ahead in both cases: either he has finished, which no height of the player
        // can undo, or he just hangs higher.
        EXPECT_EQ(game.TextOf("RozIderuvuUI/_placementText"), "2nd");

        game.StrikeGoal();
        game.Advance(0.1);
        EXPECT_EQ(game.TextOf(WinText), c.IsBeaten ? "2nd place!" : "1st place!");
        EXPECT_EQ(game.Saved().MissionSystemSaveState->IntValue, c.Progress);
    }
}

TEST(RozIderuvuResult, TheWaterTakesARivalOnTheCliffWithHisNameButNoneOnTheSummit)
{
    ClimbTest game{{.Assets = FirstLevel(RivalAtGoal() + "," + RivalAt(0, 7, Asleep))}};
    // Rivals keep the order in which they are given to the level.
    const RozIderuvuCharacter& onSummit = *game.Race().Opponents().front();
    const RozIderuvuCharacter& onCliff = *game.Race().Opponents().back();
    game.StartClimb();
    // A stop at 17 brings the player near enough for the upper rival to finish before the player
    // himself does.
    game.StrikeAt(0, GoalHeight - 3);
    game.Advance(1);
    game.StrikeGoal();
    // The water reaches 20, above the rival at 7 but below the one who has finished at 20.5.
    game.Flood(GoalHeight);
    game.Advance(1);
    EXPECT_FALSE(onSummit.Dead());
    EXPECT_TRUE(onCliff.Dead());
    const auto names = FindNode("_characterNameParent")->GetAllBelow<WorldAnchor>(Search::All);
    ASSERT_EQ(names.size(), 2u);
    // The names are in the order of the rivals, so the first belongs to the survivor and still
    // shows, while the other has faded with its owner.
    EXPECT_EQ(names[0]->Get<UIGroup>()->Opacity(), 1);
    EXPECT_EQ(names[1]->Get<UIGroup>()->Opacity(), 0);
}

TEST(RozIderuvuResult, AJumpThatDeathHasStoppedDoesNotReachTheGoal)
{
    ClimbTest game{{.SavedState = TwoTokens, .Assets = FirstLevel()}};
    game.StartClimb();
    game.StrikeAt(0, GoalHeight - 0.5f);
    game.Race().BoostAPressed();
    // Long enough for the jump to be under way, but not over.
    game.Advance(0.3);
    game.Own().Die();
    // A boost pressed after death must not start a new jump either.
    game.Race().BoostAPressed();
    game.Tap(Alpinist::GiveUpButton);
    game.Advance(1);
    // He was half a unit below the goal, so he has to be lower than that now.
    EXPECT_LT(game.Own().BodyHeight(), GoalHeight - 1);
    ExpectOneResult(game, R"({"result":"failed","rank":"1","type":"reviveUsed","level":"0","attempt":1})", 0);
}

TEST(RozIderuvuResult, TheNextStartMenuShowsTheFootOfTheCliffEvenBehindAQuestion)
{
    ClimbTest game{{.Assets = FirstLevel()}};
    game.StartClimb();
    game.StrikeAt(0, 15);
    game.Advance(1.1);
    const Node& rig = *FindNode("CameraRig");
    EXPECT_GT(rig.Position().y, 8);
    game.StrikeGoal();
    game.AwaitShown(Alpinist::ContinueButton);
    game.Advance(2);
    // Stopped time stands for a question that pauses the game. The camera has to return to the
    // foot of the cliff even so.
    game.GetEngine().GetClock().SetTimeScale(0);
    game.Tap(Alpinist::ContinueButton);
    game.Advance(1.1);
    EXPECT_EQ(rig.Position().y, 0);
}

TEST(RozIderuvuResult, TapsThatGoOnAfterContinueStartNoClimb)
{
    ClimbTest game{{.Assets = FirstLevel()}};
    game.StartClimb();
    game.StrikeGoal();
    game.AwaitShown(Alpinist::ContinueButton);
    game.Advance(1.1);
    // All eight taps go to where the button was. The first leaves the result, and the others land
    // on the start menu, which must not take them for a start.
    game.TapHastily(std::vector<Spot>(8, FindNode("_continueFromGameOverButton")->Get<UIElement>()->ScreenCenter()),
                    0.3);
    EXPECT_TRUE(FindNode("_startMenuUI")->IsActive());
}

TEST(RozIderuvuRevive, ATapThatWasMeantForTheRockDoesNotGiveUp)
{
    ClimbTest game{{.Assets = FirstLevel()}};
    // The player keeps tapping at one spot, and after a death the button that gives up is under
    // his finger. The tap after 0.4 seconds is ignored, and the one a second later counts.
    const Vector2 pointer = FindNode("_startButton")->Get<UIElement>()->ScreenCenter();
    game.StartClimb();
    game.StrikeSlate(2.5f);
    game.Advance(0.4);
    game.Tap(pointer);
    EXPECT_FALSE(game.Race().HasResult());
    game.Advance(1);
    game.Tap(pointer);
    EXPECT_TRUE(game.Race().HasResult());
}

TEST(RozIderuvuRevive, ItIsSafeFromTheWaterUntilItHasLandedAndASecondDeathEndsTheClimb)
{
    ClimbTest game{{.Assets = FirstLevel()}};
    game.StartClimb();
    game.StrikeSlate(2.5f);
    // The water is now above the place where he died, so without protection the return would kill
    // him at once.
    game.Flood(5);
    game.TakeRevive();
    EXPECT_EQ(game.WaterHeight(), 0) << "it is lowered, but not below the foot of the cliff";
    game.Advance(1.5);
    EXPECT_FALSE(game.Own().Dead());
    EXPECT_NEAR(game.Own().CurrectHeight(), 2.5, 0.1);
    EXPECT_FALSE(game.IsShown("RozIderuvuUI/_timerText"));

    // He only hangs there, so the rising water reaches him. This time there is no offer, and the
    // lost screen comes directly.
    game.Await([] { return Alpinist::Own().Dead(); }, "the water takes him");
    game.Advance(0.1);
    EXPECT_TRUE(game.IsShown("RozIderuvuUI/_gameLostObject"));
    ExpectOneResult(game, R"({"result":"failed","rank":"1","type":"reviveUsed","level":"0","attempt":1})", 0);
}

TEST(RozIderuvuRevive, MetersAreNotCountedAgainAndItsWaterStaysInItsLevel)
{
    ClimbTest game{{.Assets = FirstLevel()}};
    game.StartClimb();
    game.StrikeAt(0, 9);
    // From 2.5 to 9 are 6.5 meters, of which the six whole ones are logged.
    EXPECT_EQ(game.CountLogged("6 meter Added, max height: 9"), 1) << "he started at 2.5";
    game.StrikeSlate(8);
    // The first rise must have ended, or the revive would not start one.
    game.Await([&] { return game.WaterHeight() > 7; }, "the water is at the rig", 30);
    game.Advance(3);
    game.TakeRevive();
    game.Advance(2.5);
    // After the revive he passes heights that he has reached before, so there is still just the
    // one entry.
    EXPECT_EQ(game.CountLogged("meter Added"), 1);
    EXPECT_GT(game.WaterHeight(), 4.1f) << "it was lowered to 4, and rises again";

    game.StrikeGoal();
    game.LeaveResult();
    // The next level has its own water, which must rest until its climb starts. A rise begun by
    // the revive must not carry on here.
    const float nextWater = game.WaterHeight();
    game.Advance(2);
    EXPECT_EQ(game.WaterHeight(), nextWater);
    game.StartClimb();
    game.Advance(1);
    EXPECT_GT(game.WaterHeight(), nextWater + 0.1f);
}

TEST(RozIderuvuRevive, TheOfferStopsTheRivalsAndOutlastsASkippedAdvertisement)
{
    ClimbTest game{{.Assets = FirstLevel(RivalAt(0, 6) + "," + RivalAt(0, 17))}};
    game.StartClimb();
    EXPECT_TRUE(game.Rival().Active());
    // He hangs at 17, too far above the player to have started.
    EXPECT_FALSE(game.Race().Opponents().back()->Active());
    game.StrikeSlate(3);
    EXPECT_FALSE(game.Rival().Active());

    game.Tap(Alpinist::ReviveButton);
    // The level is failed while the advertisement is open. This must not end the climb, since the
    // offer is still to come back.
    game.Race().FailLevel();
    game.Tap("LocalAd/_closeButton");
    game.AwaitShown(Alpinist::ReviveButton);
    EXPECT_EQ(game.CountLogged("tc_level_ended"), 0);

    game.Tap(Alpinist::GiveUpButton);
    game.Advance(0.1);
    // Giving up sets the rivals going again, including the one who had not started. Both are above
    // the player, hence rank 3.
    EXPECT_TRUE(game.Race().Opponents().back()->Active());
    ExpectOneResult(game, R"({"result":"failed","rank":"3","type":"reviveUsed","level":"0","attempt":1})", 0);
}

TEST(RozIderuvuRules, ASecondBoostLengthensTheFirstAndEveryTapHoldsUntilItEnds)
{
    ClimbTest game{{.SavedState = TwoTokens, .Assets = FirstLevel()}};
    game.StartClimb();
    game.Tap(Alpinist::BoostButton);
    game.Advance(0.7);
    game.Tap(Alpinist::BoostButton);
    game.Advance(0.1);
    // Less than a second of the ten has gone, so between 9 and 10 are left.
    EXPECT_EQ(game.TextOf("RozIderuvuUI/_timerText"), "9") << "two boosts last ten seconds";
    EXPECT_EQ(game.Get<IBoostTokensController>().TokensCount().Get(), 0);
    EXPECT_EQ(std::ranges::count(game.GetEngine().Get<Audio>().Plays(), "Sounds/PowerUp", &AudioPlay::Clip), 2);
    const Node& freeAxe = game.Own().FreePoint();
    game.TapNow();
    // A grip swaps the two axes, so the same node as before shows that the tap did nothing.
    EXPECT_EQ(&game.Own().FreePoint(), &freeAxe) << "a tap during a jump has gripped";

    // Nearly nine seconds have passed since the first boost, more than one boost lasts, and slate
    // still holds him. After another 1.2 seconds it kills.
    game.Advance(8);
    game.StrikeSlate(16);
    EXPECT_FALSE(game.Own().Dead());
    game.Advance(1.2);
    game.StrikeSlate(16);
    EXPECT_TRUE(game.Own().Dead());
}

TEST(RozIderuvuRules, TheNextClimberIsPromisedNothingThatIsLeftOfABoost)
{
    ClimbTest game{{.SavedState = TwoTokens, .Assets = FirstLevel()}};
    game.StartClimb();
    game.Tap(Alpinist::BoostButton);
    game.Advance(0.7);
    game.Tap(Alpinist::BoostButton);
    game.Advance(0.7);
    // He wins with most of the ten seconds left, which must not show as an active boost in the
    // next climb.
    game.StrikeGoal();
    game.Tap(Alpinist::ContinueButton);
    game.Tap(Alpinist::StartButton);
    game.Await([&] { return game.Own().Active(); }, "he hangs on the rock");
    EXPECT_FALSE(game.IsShown("_boostButtonA/_activeState"));
}

TEST(RozIderuvuRules, WholeMetersAreDueOnceMoreThanOneIsInStore)
{
    ClimbedMeters meters;
    meters.StartAt(0.5f);
    // Climbing from 0.5 to 2 brings 1.5 meters: one is due, and 0.5 stays in store.
    EXPECT_EQ(meters.Reach(2), 1);
    EXPECT_EQ(meters.Reach(1), 0);
    // The store is now exactly 1, which is not yet more than one. It outlasts the new start below,
    // where 1 + 1.25 = 2.25 makes two meters due.
    EXPECT_EQ(meters.Reach(2.5f), 0);
    meters.StartAt(0);
    EXPECT_EQ(meters.Reach(1.25f), 2);
}

TEST(RozIderuvuRules, PlacementsAbove3EndInTh)
{
    const std::pair<int, const char*> cases[] = {{0, ""}, {1, "1st"}, {2, "2nd"}, {3, "3rd"}, {4, "4th"}, {21, "21th"}};
    for (const auto& [placement, text] : cases)
    {
        EXPECT_EQ(RozIderuvuUIRoot::PlacementText(placement), text);
    }
}

TEST(RozIderuvuRules, TheStartingLevelsComeOnceAndThenTheLoopingOnesInTurn)
{
    // Level 2 is the last starting level and 3 the first looping one. After Mint at 8 the turn
    // begins again with Ember at 9.
    const std::pair<int, const char*> cases[] = {{2, "Third"}, {3, "Ember"}, {8, "Mint"}, {9, "Ember"}};
    for (const auto& [level, name] : cases)
    {
        ClimbTest game{{.Files = {{"rozideruvu.json", fmt::format(R"({{"Level": {}}})", level)}}}};
        EXPECT_EQ(game.Race().CurrentLevel().GetNode().Name(), name);
    }
}

TEST(RozIderuvuLeaving, TheGameCanBeLeftAtAnyMoment)
{
    // Each moment has a name for the trace and the steps that lead to it from a climb that has
    // just started.
    const std::pair<const char*, std::function<void(ClimbTest&)>> moments[] = {
        {"swing", [](ClimbTest&) {}},
        {"boost jump", [](ClimbTest& game) { game.Race().BoostAPressed(); }},
        {"offer", [](ClimbTest& game) { game.StrikeSlate(7); }},
        {"advertisement", [](ClimbTest& game) { game.StrikeSlate(7), game.Race().Revive(); }},
        {"revive", [](ClimbTest& game) { game.StrikeSlate(7), game.TakeRevive(); }},
        {"win", [](ClimbTest& game) { game.StrikeGoal(); }},
        {"next level", [](ClimbTest& game) { game.StrikeGoal(), game.Race().ContinueFromGameOverScreen(); }},
        {"next start", [](ClimbTest& game) { game.StrikeGoal(), game.LeaveResult(), game.Race().StartGame(); }},
    };
    for (const auto& [name, reach] : moments)
    {
        SCOPED_TRACE(name);
        // The other game must be unlocked, or the shell could not change to it.
        ClimbTest game{{.SavedState = std::string(TwoTokens) + R"(, "UnlockedGames": ["rozideruvu", "examplegame"])"}};
        game.StartClimb();
        reach(game);
        game.Get<IGameSelectionController>().NextGameRequested().Raise(GameId{"ExampleGame"});
        game.Await([] { return !FindInScenes<RozIderuvuEngine>(Search::All); }, "the game has gone", 30);
        // Gives whatever the game had begun, such as a jump or a wait, time to go on after its
        // nodes have gone, so that a leftover shows itself here.
        game.Advance(2);
        EXPECT_EQ(FindInScenes<RozIderuvuCharacter>(Search::All), nullptr);
        EXPECT_EQ(game.GetEngine().GetClock().TargetFrameRate(), FrameRateInMenus);
    }
}
}
