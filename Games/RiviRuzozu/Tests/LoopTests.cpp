/*
 * Plays whole levels to their win, loss, restart or abandonment and checks what is left of them in
 * the saved record, the missions, the stars, the reports and on the screen. A `Lagoon` fixes the
 * level, the configuration, the record and the shell's saved state before the game starts. The
 * tests then act through Give, Put, Sink and Win and let time pass. Short pauses often stand
 * before a check, because saving, leaping aboard and showing a screen take game time. StarLog
 * listens to the stars while the game runs, so it is built after the game and before the deeds it
 * is to record.
 */
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/MissionRoad/MissionRoadCommands.h"
#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SoftCurrency/ISoftCurrencyController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Application/Testing/GameService.h"
#include "Engine/Scene/World.h"
#include "Engine/Tasks/TaskRuntime.h"
#include "Engine/Tweens/Tween.h"
#include "Games/RiviRuzozu/Scripts/Level/LevelPieces.h"
#include "Games/RiviRuzozu/Scripts/Objective/ObjectiveController.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftDrive.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftEngine.h"
#include "Games/RiviRuzozu/Scripts/Stats/RaftStats.h"
#include "Games/RiviRuzozu/Scripts/Stats/RiviRuzozuConfig.h"
#include "Games/RiviRuzozu/Tests/LagoonTest.h"
#include "Shared/Testing/MetaPlay.h"

#include <gmock/gmock.h>

namespace Corvalenta::RiviRuzozu
{
using namespace Application;
using enum ResourceType;
using testing::ElementsAre;

namespace
{
constexpr const char* Gunboat = R"("Size": 4, "CharacterIndexes": [0], "CannonIndexes": [1])";
constexpr const char* BothGames = R"("UnlockedGames": ["riviruzozu", "examplegame"])";
constexpr const char* Message = "RiviRuzozuMessageUI/Title"; // calls the player home while he is shown the island

// These follow from the configuration in `Assets/Scene.json`.
constexpr float NormalSpeed = 4; // units per second
constexpr float BoostedSpeed = 6;
constexpr float NormalChargeSeconds = 1.25f;

// `index` is the mission's place in the game's list of missions.
ShellOptions OnMission(int index)
{
    // The text is a list of members without outer braces. The doubled braces are how `fmt::format`
    // writes single ones.
    return {.SavedState = fmt::format(R"("MissionSystemSaveState": {{ "CurrentMissionGameId": "riviruzozu",
        "CurrentMissionIndex": {}, "HasCompletedAllPresetMissions": true }})",
                                      index)};
}

ShellOptions WithTokens(int count)
{
    return {.SavedState = fmt::format(R"("BoostTokens": {{ "TokenCount": {} }})", count)};
}

int Delivered()
{
    return GameService<ObjectiveController>().CollectedAmount().Get();
}

float Speed()
{
    return Skipper::Raft()->Get<RaftDrive>()->MoveSpeed();
}

void Lose(LagoonTest& game)
{
    game.Sink(game.Raft());
    game.AwaitShown(Skipper::TryAgain);
}

// Stars as they are booked: "2 rb_raft_destroy".
struct StarLog
{
    // The callback keeps `this`, so a log must stay where it was built and not be copied or moved.
    // `substr` throws if "rb_" is not found, so a booked source has to contain it.
    explicit StarLog(LagoonTest& game)
        : Listening(game.Get<ISaveStateController>().SubscribeToChanges<MissionRoadGainPointsCommand>(
              [this](const MissionRoadGainPointsCommand& gain)
              { Gains.push_back(fmt::format("{} {}", gain.Amount, gain.Source.substr(gain.Source.rfind("rb_")))); }))
    {
    }

    // Declared before `Listening`, so that the list exists before the first event and outlives the
    // subscription, which is destroyed first.
    std::vector<std::string> Gains;
    Subscription Listening;
};
}

TEST(RiviRuzozuLoop, AttemptsCountUntilTheLevelIsWonAndEachStepIsReported)
{
    LagoonTest game{{.Player = Gunboat, .Enemies = {BarePiece, BarePiece}}};
    // One enemy sinks in the first attempt and none in the second, hence "count" is 1 in the
    // reports of the first and 2 in that of the win.
    game.Sink(game.Enemies()[0]);
    Lose(game);
    game.Advance(0.1);
    // The record counts attempts from 0 and the reports from 1.
    EXPECT_EQ(game.SavedRecord().CurrentAttemptIndex, 1);
    game.Tap(Skipper::TryAgain);
    game.AwaitLevel();

    game.Win();
    game.Advance(0.1);
    EXPECT_EQ(game.SavedRecord().CurrentLevelIndex, 1);
    EXPECT_EQ(game.SavedRecord().CurrentAttemptIndex, 0);
    EXPECT_EQ(game.Get<ISoftCurrencyController>().CurrentAmount().Get(), 20) << "the coins of one level";
    // This leads on to level 2, whose start is the last report expected below.
    game.Continue();

    // "count" is how many enemies have sunk, or after a win how many are left. "progress" is the raft's size, and
    // "ratio" the number of its cannons.
    std::vector<std::string> reports;
    for (const std::string& report : game.Reports())
    {
        if (const auto start = report.find(": rb_"); start != std::string::npos)
        {
            reports.push_back(report.substr(start + 2));
        }
    }
    using testing::MatchesRegex;
    // `MatchesRegex` wants the whole text to match. The dots before "level" and at the end stand
    // for the braces, which have a meaning of their own in a pattern, and `[.0]*` takes 4 as well
    // as 4.0.
    EXPECT_THAT(
        reports,
        ElementsAre(
            MatchesRegex(R"(rb_level_start ."level":"1","attempt":1.)"),
            MatchesRegex(
                R"(rb_enemy_raft_defeat ."level":"1","attempt":1,"count":1,"progress":4[.0]*,"ratio":1[.0]*,"duration":[0-9.]+.)"),
            MatchesRegex(R"(rb_level_fail ."level":"1","attempt":1,"count":1,"duration":[0-9.]+.)"),
            MatchesRegex(R"(rb_level_start ."level":"1","attempt":2.)"),
            MatchesRegex(
                R"(rb_level_win ."level":"1","attempt":2,"progress":4[.0]*,"ratio":1[.0]*,"duration":[0-9.]+,"count":2.)"),
            MatchesRegex(R"(rb_level_start ."level":"2","attempt":1.)")));
}

TEST(RiviRuzozuLoop, StarsFollowTheirSwitchesAndAnAdvertisementDoublesThem)
{
    LagoonTest game{
        {.Enemies = {LoneCannon, BarePiece}, .Assets = R"(, { "key": "RiviRuzozuConfig", "RiviRuzozuConfig": {
        "StarsFromCannons": true, "StarsFromRaftBuilding": true, "StarsFromPieceDestroying": true,
        "StarsFromCannonDestroy": true, "StarsFromRaftDestroy": 3 } })"}};
    // Has to listen before anything is built, or the first stars are missed.
    StarLog stars{game};
    game.Give(Wood, 5);
    game.Give(Metal, 9);
    game.Advance(2.5); // the cannon gets ready
    // The first hit takes the cannon and the second the only piece, so this raft pays 1 + 1 + 3
    // stars.
    game.Sink(game.Enemies()[0]);
    game.Win();
    EXPECT_THAT(std::exchange(stars.Gains, {}),
                ElementsAre("1 rb_raft_construct", "1 rb_cannon_construct", "1 rb_cannon_destroy",
                            "1 rb_raft_piece_destroy", "3 rb_raft_destroy"));
    EXPECT_EQ(game.TextOf(Skipper::Victory), "7");

    // Under the victory screen building pays no more, but shots still do.
    game.Give(Wood, 5);
    // The sunk raft has left the list, so the first entry is now the bare piece.
    game.Sink(game.Enemies()[0]);
    game.Advance(1.5);
    Shared::WatchRewardedAd(game, Skipper::DoubleStars);
    game.Advance(0.5);
    // The advertisement pays once more what the level has earned so far: 7 before the victory and
    // 1 + 3 after it.
    EXPECT_THAT(stars.Gains, ElementsAre("1 rb_raft_piece_destroy", "3 rb_raft_destroy", "11 rb_double_win_stars_ad"));
}

TEST(RiviRuzozuLoop, EachKindOfMissionAdvancesAndIsSavedByTheEndOfTheLevel)
{
    // The numbers repeat what is done below: one level won, 3 wood, 2 metal and one of the two
    // enemies sunk.
    const int expected[] = {1, 3, 2, 1}; // levels, wood, metal, rafts
    for (int mission = 0; mission < 4; ++mission)
    {
        SCOPED_TRACE(mission);
        LagoonTest game{{.Enemies = {BarePiece, BarePiece}, .Shell = OnMission(mission)}};
        game.Give(Wood, 3);
        game.Give(Metal, 2);
        game.Sink(game.Enemies()[0]);
        game.Win();
        game.Continue();
        EXPECT_EQ(game.Saved().MissionSystemSaveState->IntValue, expected[mission]);
    }
}

TEST(RiviRuzozuLoop, FocusModeFollowsTheBattleAndDoesNotOutlastItsLevel)
{
    constexpr const char* settings = "UniversalMetaUI/_settingsButton";
    constexpr const char* tooBigToSinkSoon = R"("Size": 25)";
    LagoonTest game{{.Player = Gunboat, .Enemies = {tooBigToSinkSoon}}};
    const auto isMetaAtHand = [&] { return Spot(settings).Look().Obstacle.empty(); };
    EXPECT_TRUE(isMetaAtHand());
    game.Put(*game.Enemies()[0], game.AtStart + Vector2{6, 0});
    game.Advance(1);
    EXPECT_FALSE(isMetaAtHand());

    // The level ends with a cannon at work.
    game.Put(*game.Enemies()[0], game.OutOfReach);
    game.Advance(0.1);
    game.Win();
    game.Put(*game.Enemies()[0], game.AtHome + Vector2{0, 6});
    game.Continue();
    game.Advance(1);
    EXPECT_TRUE(isMetaAtHand());
}

TEST(RiviRuzozuLoop, TheNKeyWinsALevelOnlyForDevelopers)
{
    for (const bool isDeveloper : {false, true})
    {
        LagoonTest game{{.Shell = {.Engine = {.HasDeveloperTools = isDeveloper}}}};
        game.PressKey(Key::N);
        game.Advance(3);
        EXPECT_EQ(game.IsShown(Skipper::Victory), isDeveloper);
    }
}

TEST(RiviRuzozuLoop, TheRecordKeepsWhatItDoesNotKnow)
{
    // One entry is unknown to the game, while `MoveSpeedLevel` is left out and so has to come from
    // its default of 1.
    LagoonTest game{{.Record = R"({ "CurrentAttemptIndex": 3, "Parrot": "Polly" })"}};
    game.Win();
    game.Advance(0.1);
    EXPECT_THAT(game.SavedFiles().at("riviruzozu.json"), testing::HasSubstr("Polly"));
    EXPECT_EQ(game.SavedRecord().MoveSpeedLevel, 1);
}

TEST(RiviRuzozuHome, OnlyARaftThatArrivesWithEverybodyAndOutsideABattleDelivers)
{
    LagoonTest game{{.Player = Gunboat, .Enemies = {R"("Size": 9)"}}};
    RaftBehaviour& enemy = *game.Enemies()[0];
    // An arrival counts when the raft enters the zone, so it has to leave first, and the pause in
    // between lets the game notice that. The wait at the end is kept short, because the test
    // further down takes the raft away again when only one person is ashore.
    const auto arrive = [&]
    {
        game.Put(*game.Raft(), game.AtHome + Vector2{0, 3}); // out of the zone
        game.Advance(0.1);
        game.Put(*game.Raft(), game.AtHome);
        game.Advance(0.05);
    };
    game.Give(Character);
    arrive();
    EXPECT_EQ(game.TextOf(Skipper::Progress), "1/2 people rescued.");
    game.Give(Character);
    // Long enough to leap aboard. The raft has been in the zone all the while, so the goal is
    // reached without a new arrival.
    game.Advance(0.6);
    EXPECT_EQ(game.TextOf(Skipper::Progress), "Sail out and in again!") << "the last came aboard in the zone";

    // The enemy has no cannon, but the player's own one finds a target here, which is enough for a
    // battle.
    game.Put(enemy, game.AtHome + Vector2{5, 1});
    arrive();
    EXPECT_EQ(Delivered(), 0);
    EXPECT_EQ(game.TextOf(Skipper::Progress), "Bring everyone Home!");

    game.Put(enemy, game.OutOfReach);
    game.Advance(0.5);
    EXPECT_EQ(game.TextOf(Skipper::Progress), "Sail out and in again!") << "he arrived during the battle";

    arrive();
    game.Put(*game.Raft(), game.AtStart);
    game.Advance(1);
    EXPECT_EQ(Delivered(), 1) << "he left when the first was ashore";
    EXPECT_FALSE(game.Raft()->DeliverCharacterToHome());

    arrive();
    game.Await([&] { return game.IsShown(Skipper::Victory); }, "the level is won", 3);
}

TEST(RiviRuzozuHome, WhoeverWasRescuedBeyondTheGoalGoesAshoreToo)
{
    LagoonTest game{{.Player = R"("Size": 6, "CharacterIndexes": [0])"}};
    // `Win` adds two more, so five people besides the captain come home while the goal is 2. The
    // count stops at the goal, though everybody goes ashore.
    game.Give(Character, 3);
    game.Win();
    EXPECT_EQ(Delivered(), 2);
    EXPECT_EQ(game.Raft()->CurrentNonMainCharacterCount().Get(), 0);
}

TEST(RiviRuzozuHome, WhoeverGoesAshoreWhileHeStillComesAboardBringsHisStar)
{
    LagoonTest game{{.Goal = 1}};
    StarLog stars{game};
    game.Give(Character);
    // No time passes between the two calls, so he is still leaping aboard when the raft is in the
    // zone.
    game.Put(*game.Raft(), game.AtHome);
    game.AwaitShown(Skipper::Victory);
    EXPECT_THAT(stars.Gains, ElementsAre("1 rb_character_rescue"));
}

TEST(RiviRuzozuHome, TheZoneIsLeftWithTheOnlyPieceThatWasInIt)
{
    constexpr int pieceNearestHome = 1;
    LagoonTest game;
    game.Put(*game.Raft(), {0, 14.2});
    game.Advance(0.1);
    EXPECT_TRUE(game.Raft()->IsInHomeIslandZone().Get());
    // The piece has no cannon, so the hit destroys the piece itself. No time passes before the
    // check: the zone has to be left at once.
    game.Hit(*game.Raft(), pieceNearestHome);
    EXPECT_FALSE(game.Raft()->IsInHomeIslandZone().Get());
}

TEST(RiviRuzozuHome, ALevelIsBookedOnceAndNeverWhenItWasLost)
{
    constexpr int longMission = 8; // to win seven levels, so that a second booking would count
    for (const bool sinks : {false, true})
    {
        SCOPED_TRACE(sinks);
        LagoonTest game{{.Enemies = {BarePiece}, .Goal = 1, .Shell = OnMission(longMission)}};
        game.Give(Character);
        game.Put(*game.Raft(), game.AtHome);
        game.Await([] { return Delivered() == 1; }, "he has leapt ashore"); // the level is won a moment later
        // Both branches use the gap between the last delivery and the win: the raft either sinks
        // in it or leaves and arrives a second time.
        if (sinks)
        {
            game.Sink(game.Raft());
        }
        else
        {
            game.Put(*game.Raft(), game.AtStart);
            // Without this wait the raft could be back before its leaving was noticed, and there
            // would be no second arrival.
            game.Await([&] { return !game.Raft()->IsInHomeIslandZone().Get(); }, "he has left");
            game.Put(*game.Raft(), game.AtHome);
        }
        game.Advance(2);
        EXPECT_EQ(game.State().MissionSystemSaveState->IntValue, sinks ? 0 : 1);
        EXPECT_EQ(game.SavedRecord().CurrentLevelIndex, sinks ? 0 : 1);
    }
}

TEST(RiviRuzozuHome, TheIslandIsShownOnceWhenAllEnemiesHaveSunkAndEverybodyIsAboard)
{
    LagoonTest game{{.Enemies = {BarePiece}}};
    game.Give(Character, 2);
    game.Put(*game.Raft(), {0, 30.2});
    game.Advance(2);
    EXPECT_FALSE(game.IsShown(Message));
    EXPECT_EQ(game.TextOf("RiviRuzozuHomeIndicatorUI/_distanceLabel"), "23m") << "22.2 units, rounded up";

    game.Sink(game.Enemies()[0]);
    // The three times frame the scene: it begins within 1.5 seconds, is still on 1.5 seconds later
    // and is over after another 6.
    game.Await([&] { return game.IsShown(Message); }, "the island is shown", 1.5);
    game.Advance(1.5);
    EXPECT_TRUE(game.IsShown(Message));
    game.Advance(6);
    EXPECT_FALSE(game.IsShown(Message));
    EXPECT_EQ(game.CountLogged("rb_home_island_focus"), 1);
    EXPECT_EQ(game.Get<IUIBlockerController>().CurrentBlockType().Get(), UIBlockType::None);
}

TEST(RiviRuzozuHome, AnArrivalCountsWhileTheIslandIsStillShown)
{
    LagoonTest game;
    game.Give(Character, 2);
    game.Await([&] { return game.IsShown(Message); }, "the island is shown");
    game.Put(*game.Raft(), game.AtHome);
    game.Await([] { return Delivered() == 2; }, "everybody is ashore");
    game.Advance(0.2);
    EXPECT_TRUE(game.IsShown(Message));
    // The level is booked while the island is still on the screen, and the victory screen comes
    // later.
    EXPECT_EQ(game.SavedRecord().CurrentLevelIndex, 1);
    game.AwaitShown(Skipper::Victory);
    EXPECT_EQ(game.CountLogged(R"(rb_home_island_focus {"level":"1","attempt":1)"), 1);
}

TEST(RiviRuzozuBoosts, ATokenOrAnAdvertisementBuysHalfAMinuteThatRunsOnInTheNextLevel)
{
    // The one token pays for the speed boost, so the boost of the rate of fire has to be paid for
    // with an advertisement.
    LagoonTest game{{.Shell = WithTokens(1)}};
    game.Tap(Skipper::SpeedBoost);
    game.Advance(1);
    EXPECT_EQ(Speed(), BoostedSpeed);
    EXPECT_TRUE(game.HasReported(R"(rb_boost_movespeed {"level":"1","attempt":1,"type":"token"})"));

    Lose(game);
    game.Tap(Skipper::TryAgain);
    game.Advance(4); // the next attempt begins
    EXPECT_EQ(Speed(), BoostedSpeed);
    EXPECT_TRUE(game.IsShown("RiviRuzozuUpgradeUIRoot/Speed/_loadingIndicator"));
    // With the 1 and 4 seconds above, at least 31 seconds have passed since the boost was bought,
    // and it lasts 30.
    game.Advance(26);
    EXPECT_EQ(Speed(), NormalSpeed);
    EXPECT_FALSE(game.IsShown("RiviRuzozuUpgradeUIRoot/Speed/_loadingIndicator"));

    Shared::WatchRewardedAd(game, Skipper::FireBoost);
    game.Advance(0.5);
    EXPECT_FLOAT_EQ(game.Raft()->CannonChargeTime(), NormalChargeSeconds / 2);
    EXPECT_TRUE(game.HasReported(R"(rb_boost_attackspeed {"level":"1","attempt":2,"type":"ad"})"));
    EXPECT_EQ(game.SavedRecord().MoveSpeedBoostCount, 1);
    EXPECT_EQ(game.SavedRecord().AttackSpeedBoostCount, 1);
}

TEST(RiviRuzozuBoosts, EachLevelOfSpeedGainsLessAndABoostComesOnTop)
{
    const RiviRuzozuConfig config{.MoveSpeedMaxLevel = 10,
                                  .MoveSpeedStartSpeed = 5,
                                  .MoveSpeedIncreasePerLevel = 1,
                                  .MoveSpeedBoost = 2,
                                  .AttackSpeed = 3,
                                  .AttackSpeedBoost = 4};
    constexpr bool boosted = true;
    // The second level gains 1.8, the third 1.6 and the tenth 0.2.
    for (const auto& [level, speed] : {std::pair{1, 5.0f}, {2, 6.8f}, {3, 8.4f}, {10, 14.0f}})
    {
        EXPECT_FLOAT_EQ(config.GetStatValue(UpgradeType::MoveSpeed, level, /*isBoosted=*/false), speed);
        EXPECT_FLOAT_EQ(config.GetStatValue(UpgradeType::MoveSpeed, level, boosted),
                        speed + config.GetBoostValue(UpgradeType::MoveSpeed));
        EXPECT_EQ(config.GetStatValue(UpgradeType::AttackSpeed, level, boosted), 3 + 4) << "the same at every level";
    }
}

TEST(RiviRuzozuBoosts, ASecondOneLastsUntilItsOwnEnd)
{
    // Each lasts 30 seconds, and the second begins 20 seconds after the first.
    LagoonTest game{{.Shell = WithTokens(2)}};
    for (int i = 0; i < 2; ++i)
    {
        EXPECT_TRUE(game.Finish(GameService<RaftStats>().Boost(UpgradeType::MoveSpeed)));
        game.Advance(20);
    }
    // 40 seconds have passed: the first boost ended at 30 and the second lasts until 50. The end
    // of the first must not switch off the second, and the speed is that of a single boost.
    EXPECT_EQ(Speed(), BoostedSpeed);
    // Now it is 51 seconds. If the second boost had been added to the end of the first, it would
    // last until 60 and the next check would fail.
    game.Advance(11);
    EXPECT_EQ(Speed(), NormalSpeed);
}

TEST(RiviRuzozuBoosts, AnUpgradeStartsFromTheNearestLevelThatExists)
{
    // Levels 1 to 10 exist. Levels 2, 3, 4 and 10 add 1.8, 3.4, 4.8 and 9 times 0.3 to a speed of 4.
    const struct
    {
        int Saved;
        float Speed;
        int SavedAfterwards;
        float SpeedAfterwards;
    } cases[] = {{-5, 4, 2, 4.54f}, {3, 5.02f, 4, 5.44f}, {99, 6.7f, 99, 6.7f}};

    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Saved);
        LagoonTest game{{.Record = fmt::format(R"({{ "MoveSpeedLevel": {} }})", c.Saved), .Shell = WithTokens(1)}};
        // The saved level changes just when an upgrade is possible. One that is not returns false,
        // costs no token and is not reported.
        const bool isPossible = c.Saved != c.SavedAfterwards;
        EXPECT_FLOAT_EQ(Speed(), c.Speed);
        EXPECT_EQ(game.Finish(GameService<RaftStats>().Upgrade(UpgradeType::MoveSpeed)), isPossible);
        game.Advance(0.1);
        EXPECT_FLOAT_EQ(Speed(), c.SpeedAfterwards);
        EXPECT_EQ(game.SavedRecord().MoveSpeedLevel, c.SavedAfterwards);
        EXPECT_EQ(game.Get<IBoostTokensController>().TokensCount().Get(), isPossible ? 0 : 1);
        EXPECT_EQ(
            game.HasReported(fmt::format(
                R"(rb_upgrade_movespeed {{"count":{},"level":"1","attempt":1,"type":"token"}})", c.SavedAfterwards)),
            isPossible);
    }
}

TEST(RiviRuzozuBoosts, AnAttackUpgradeIsPaidAndChangesNothing)
{
    LagoonTest game{{.Shell = WithTokens(1)}};
    // The errors are announced first, because they are logged during the upgrade below.
    game.ExpectError("Getting upgrade MAX level AttackSpeed failed, not implemented");
    game.ExpectError("Upgrading AttackSpeed failed, not implemented");
    game.ExpectError("Setting stat AttackSpeed value failed, not implemented");
    EXPECT_TRUE(game.Finish(GameService<RaftStats>().Upgrade(UpgradeType::AttackSpeed)));
    EXPECT_EQ(game.Get<IBoostTokensController>().TokensCount().Get(), 0);
    EXPECT_FLOAT_EQ(game.Raft()->CannonChargeTime(), NormalChargeSeconds);
    EXPECT_EQ(game.CountLogged(R"(rb_upgrade_attackspeed {"count":1,)"), 1);
}

TEST(RiviRuzozuBoosts, NumbersThatAreNotAboveZeroAreLoggedOnceAndCountAsOne)
{
    // Two numbers are not above 0, the highest level and the attack speed. The start speed is
    // valid and is kept.
    LagoonTest game{{.Enemies = {LoneRower}, .Assets = R"(, { "key": "RiviRuzozuConfig", "RiviRuzozuConfig": {
        "MoveSpeedMaxLevel": 0, "MoveSpeedStartSpeed": 3, "AttackSpeed": -2 } })"}};
    // A second attempt would log the same two numbers again if they were checked anew at each
    // start of a level.
    Lose(game);
    game.Tap(Skipper::TryAgain);
    game.AwaitLevel();
    EXPECT_EQ(Speed(), 3);
    EXPECT_EQ(game.Raft()->CannonChargeTime(), 1);
    EXPECT_EQ(game.CountLogged("must be above 0"), 2);
}

TEST(RiviRuzozuLeaving, TheGameCanBeLeftAtAnyMomentAndOnlyPlayIsReportedAsCancelled)
{
    // Each row brings the game to the moment at which it is left. `Cancels` is the number of
    // cancel reports expected then: 1 while the level is still being played and 0 once it is lost
    // or won.
    const struct
    {
        const char* Name;
        std::function<void(LagoonTest&)> Reach;
        int Cancels;
    } moments[] = {
        {"battle", [](LagoonTest& game) { game.Put(*game.Enemies()[0], game.AtStart + Vector2{6, 0}); }, 1},
        {"island shown",
         [](LagoonTest& game)
         {
             game.Sink(game.Enemies()[0]);
             game.Give(Character, 2);
             game.Await([&] { return game.IsShown(Message); }, "the island is shown");
         },
         1},
        {"sunk", Lose, 0},
        {"won", [](LagoonTest& game) { game.Win(); }, 0},
    };

    for (const auto& [name, reach, cancels] : moments)
    {
        SCOPED_TRACE(name);
        LagoonTest game{{.Player = Gunboat,
                         .Enemies = {R"("Size": 25, "CannonIndexes": [1])"},
                         .Shell = {.SavedState = BothGames}}};
        reach(game);
        game.Advance(0.7);
        game.Back();
        game.Advance(2);
        game.Tap("_allGamesContainer/examplegame");
        game.Tap("SingleGameUI/_playButton");
        game.Advance(6);
        EXPECT_EQ(FindInScenes<RaftEngine>(Search::All), nullptr);
        EXPECT_EQ(game.Get<IUIBlockerController>().CurrentBlockType().Get(), UIBlockType::None);
        EXPECT_EQ(game.CountLogged("rb_level_cancel"), cancels);
        EXPECT_EQ(game.CountLogged("rb_level_start"), 1);
    }
}

TEST(RiviRuzozuLeaving, WhatIsAboutToFloatUpGoesWithTheSea)
{
    LagoonTest game{{.Enemies = {R"("Size": 100)"}}};
    Lose(game);
    game.Tap(Skipper::TryAgain);
    // The enemy's pieces are shot away one by one until the scene is gone, so some wreckage is always still to come up.
    while (FindInScenes<RaftEngine>(Search::All))
    {
        // At one piece every 0.05 seconds the 100 pieces last about 5 seconds. The scene has to be
        // gone before that, as there would be no enemy left to take from the list.
        game.Hit(*game.Enemies().at(0), 0);
        game.Advance(0.05);
    }
    game.AwaitLevel();
}

TEST(RiviRuzozuLeaving, ALevelWithoutAStartSaysSoAndCanBeLeft)
{
    // LagoonTest would write a first level with a start, so this test uses the plain shell and a
    // level of its own without one.
    ShellTest shell{{.SavedState = BothGames,
                     .Assets = R"({ "key": "RiviRuzozu/Level1", "template": { "LevelBehaviour": {},
                        "children": [ { "base": "RiviRuzozu/Enemies/Brig" } ] } })",
                     .ExpectedErrors = {"No player spawn point found!"},
                     .RealGame = "RiviRuzozu"}};
    shell.Advance(8);
    EXPECT_EQ(shell.TextOf(Skipper::Progress), "0/5 people rescued.");
    Shared::LeaveForGame(shell, "ExampleGame");
}

TEST(RiviRuzozuLeaving, WithoutAConfigurationNoLevelBegins)
{
    ShellTest shell{{.Assets = R"({ "key": "RiviRuzozuConfig" })",
                     .ExpectedErrors = {"No configuration of Lagoon Rescue was found."},
                     .RealGame = "RiviRuzozu"}};
    shell.Advance(6);
    EXPECT_EQ(shell.CountLogged("rb_level_start"), 0);
}

TEST(RiviRuzozuLeaks, FiveLevelsLeaveNoMoreBehindThanOne)
{
    LagoonTest game{{.Player = Gunboat, .Enemies = {BarePiece}}};
    const auto play = [&](int levels)
    {
        for (int i = 0; i < levels; ++i)
        {
            Lose(game);
            game.Tap(Skipper::TryAgain);
            game.AwaitLevel();
        }
        // Sink the enemy, so that his name tag is not counted: its flag is random, and flags differ in their number of
        // nodes.
        game.Sink(game.Enemies()[0]);
        // Lets wreckage and animations come to an end, so that the counts are steady.
        game.Advance(8);
        return fmt::format("{} nodes, {} tweens, {} subscriptions, {} tasks", World::Current().NodeCount(),
                           RunningTweenCount(), Corvalenta::Detail::SubscriberList::TotalCount(),
                           Corvalenta::Detail::TaskRuntime::Current()->LiveTaskCount());
    };
    // The first round is the baseline, since whatever is created once and kept is already there.
    // Four more rounds, five in all, have to give the very same text.
    const std::string afterOne = play(1);
    EXPECT_EQ(play(4), afterOne);
}
}
