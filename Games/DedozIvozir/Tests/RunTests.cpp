/*
 * Plays short made-up roads and checks what the player would see, what is saved and what is
 * reported. A test gives the rows of its road, and a saved record where it needs one, then runs
 * until the punch button or the offer of a revive shows how the run went. Where the reward
 * matters, `Fight` follows `Run`, because the boss only flies once he is beaten. The clock is
 * checked as well, since walls slow down time and have to give it back.
 */
#include "Application/Scripts/LoadingScreen/LoadingScreenBehaviour.h"
#include "Engine/Audio/Audio.h"
#include "Engine/Cameras/CameraDirector.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Input/Input.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/GameTest.h"
#include "Engine/Time/Clock.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/InputField.h"
#include "Engine/UI/UISystem.h"
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirFightAnimator.h"
#include "Games/DedozIvozir/Scripts/Level/DedozIvozirLevelVisuals.h"
#include "Games/DedozIvozir/Scripts/Level/RoadPieces.h"
#include "Games/DedozIvozir/Scripts/Level/WallVisual.h"
#include "Games/DedozIvozir/Testing/Runner.h"
#include "Games/DedozIvozir/Tests/ColossusTest.h"
#include "Shared/Testing/MetaPlay.h"
#include "Shared/Testing/ShellScreens.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <string>

namespace Corvalenta::DedozIvozir
{
namespace
{
// Rows of a `RoadPlan` for `ColossusTest`, whose giant is green: "g" stands for what has his color.
constexpr const char* DeadlyWall = R"("wall b b", "gap 8")";
// Breaking his own wall starts a slow motion without hurting him, and the long gap keeps the boss
// away meanwhile.
constexpr const char* OwnWall = R"("wall g g", "gap 20")";
constexpr const char* FiveFigures = R"("..g.. 5")"; // enough to beat the boss
constexpr const char* FiveFiguresAndTenDiamonds = R"("..g.. 5", "..$.. 10")";

// How long bought rage is expected to last. The tests look shortly before or after this time, so
// they have to change with it.
constexpr double RageSeconds = 5;
}

TEST(DedozIvozirRun, WhatHeMeetsDecidesHisSizeAndHisLife)
{
    const struct
    {
        const char* Name;
        const char* Rows;
        // The label is one more than his size, which starts at 0. In the first case two wrong
        // figures leave him at 0, three right ones make 3, and one wrong one makes 2, so it reads
        // "Lv. 3". In the case of the high walls, a quarter off 6 leaves 4.5, shown as "Lv. 5"; a
        // second quarter would show less.
        const char* Size;
        const char* Death; // its cause in the reports; null if he gets to the boss
    } cases[] = {
        {"wrong figures, never below 0", R"("..b.. 2", "..g.. 3", "..b..")", "Lv. 3", nullptr},
        {"a small one passes what stands beside him", R"("...g. 2")", "Lv. 1", nullptr},
        {"a big one too", R"("..g.. 10", ".b.g. 2")", "Lv. 11", nullptr},
        {"both halves of a size gate count for him who runs through the middle", R"("size g5 g5")", "Lv. 11", nullptr},
        {"a gate repaints him", R"("gate b", "..b.. 2")", "Lv. 3", nullptr},
        {"rage takes all figures and walls", R"("..g.. 15", "..b.. 2", "wall b o", "gap 3")", "Lv. 18", nullptr},
        {"a wall of his level gives way", R"("..g.. 3", "wall 3 3", "gap 3")", "Lv. 4", nullptr},
        {"his own wall saves him from its neighbor", R"("wall b g", "gap 3")", "Lv. 1", nullptr},
        {"two high walls take a quarter once", R"("..g.. 6", "wall 7 7", "gap 3")", "Lv. 5", R"("source":"wall")"},
        {"two wrong walls kill once", R"("..g..", "wall b o", "gap 3")", "Lv. 2", R"("source":"wall_colored")"},
    };
    for (const auto& c : cases)
    {
        // Longer frames move him further at a time, so he could skip a thing or meet two at once.
        // The result must be the same at both rates.
        for (const int frameRate : {30, 60})
        {
            SCOPED_TRACE(fmt::format("{}, at {} frames a second", c.Name, frameRate));
            ColossusTest game{c.Rows};
            game.GetEngine().GetClock().SetFrameTime(1.0 / frameRate);
            // The punch button means that he has reached the boss, and the revive button that he
            // has died. Waiting for either lets a wrong outcome fail at the checks below instead
            // of at a timeout.
            game.RunStraightUntil([&] { return game.IsShown(Runner::Punch) || game.IsShown(Runner::Revive); });
            game.Advance(0.5);
            EXPECT_EQ(game.Size(), c.Size);
            EXPECT_EQ(game.CountReports("gr_player_died_running"), c.Death ? 1 : 0);
            // The first half keeps a null cause from being used as a text to search for.
            EXPECT_TRUE(!c.Death || game.CountReports(c.Death) == 1);
            // A wall that slowed down time must have restored it by now, also if he died there.
            EXPECT_EQ(game.GetEngine().GetClock().TimeScale(), 1);
        }
    }
}

TEST(DedozIvozirRun, TheBackKeyDoesNotBreakOffARevive)
{
    ColossusTest game{DeadlyWall};
    game.RunStraightUntilShown(Runner::Revive);
    game.Advance(1);
    game.Tap(Runner::Revive);
    // What the screen does for that key; the shell's bar would take a real one first.
    UISystem::Find(Runner::TryAgain)->Get<Button>()->Click();
    game.AwaitShown(Runner::Punch, 40);
    EXPECT_EQ(game.CountReports("gr_close_fail_screen"), 0);
    // Each start of a level adds an attempt, so 1 shows that the same run went on.
    EXPECT_EQ(game.SavedRecord().LevelAttempts, 1);
}

TEST(DedozIvozirRun, ARevivedGiantWaitsUntilTheFailScreenHasGone)
{
    ColossusTest game{DeadlyWall};
    game.RunStraightUntilShown(Runner::Revive);
    // Taken while he lies before the wall, to compare with his place once the screen has gone. Had
    // he started to run under the screen, he would be further along the road.
    const float place = Runner::Giant().GetNode().Position().z;
    game.Advance(1);
    Shared::WatchRewardedAd(game, Runner::Revive);
    game.Await([] { return !UISystem::Find(Runner::Revive); }, "the fail screen has gone");
    EXPECT_NEAR(Runner::Giant().GetNode().Position().z, place, 0.01);
    game.AwaitShown(Runner::Punch, 10);
}

TEST(DedozIvozirRun, AReviveWithoutItsAdvertisementIsOfferedAgainOnceTheNextOneIsLoaded)
{
    ColossusTest game{DeadlyWall};
    game.RunStraightUntilShown(Runner::Revive);
    game.Advance(1);
    game.OnWaiting = nullptr; // the hook would wait for the end of the advertisement
    game.Tap(Runner::Revive);
    game.Tap("LocalAd/_closeButton");
    // The same button is watched from here on, so the fail screen has to stay open until the next
    // advertisement is loaded.
    const Button& revive = *UISystem::Find(Runner::Revive)->Get<Button>();
    EXPECT_FALSE(revive.IsInteractable());
    game.Await([&] { return revive.IsInteractable(); }, "the next one is loaded", 3);
}

TEST(DedozIvozirRun, TapsThatGoOnAfterTryAgainNeitherStartAnAdvertisementNorTheRun)
{
    ColossusTest game{DeadlyWall};
    game.RunStraightUntilShown(Runner::Revive);
    EXPECT_EQ(game.TextOf("DedozIvozirFailScreenUiRoot/_advice"), "Pick the wall of your colour!");
    game.Advance(1.5);
    // Read before the first tap, because the button is gone as soon as the menu comes. The later
    // taps hit whatever lies at that place then.
    const Vector2 button = UISystem::Find(Runner::TryAgain)->ScreenCenter();
    for (int tap = 0; tap < 14; ++tap)
    {
        game.TapHastily({button}, 0.55);
        // Checked after each tap, as an advertisement that came up between two of them could be
        // gone at the end.
        EXPECT_FALSE(Shared::IsAdShown());
    }
    EXPECT_TRUE(game.IsShown(Runner::UpgradeKick)) << "the menu waits";
}

TEST(DedozIvozirRun, TheNextLevelWaitsUntilTheListOfGamesIsClosed)
{
    ColossusTest game{DeadlyWall};
    game.RunStraightUntilShown(Runner::Revive);
    game.Advance(1.5);
    game.Tap(Runner::TryAgain);
    game.Advance(0.1);
    // The key comes a tenth of a second after the tap, while the change to the next level is still
    // under way.
    game.Back();
    // The hook checks every frame of the three seconds, so a loading screen that only flashes up
    // is noticed too. It is removed before the list is closed, since loading is allowed from then
    // on.
    game.OnFrame = [] { EXPECT_EQ(FindInScenes<Application::LoadingScreenBehaviour>(Search::Active), nullptr); };
    game.Advance(3);
    game.OnFrame = {};
    EXPECT_TRUE(Shared::IsSelectionReady());
    game.Tap("UniversalBottomMetaBar/_continueButton");
    game.AwaitMenu();
}

TEST(DedozIvozirRun, ATrapKillsUnlessHeIsInRage)
{
    for (const bool isInRage : {false, true})
    {
        // One figure leaves him without rage, so the trap kills him; fifteen bring him into rage
        // just before it. The rest of the road is the same in both runs.
        const int figures = isInRage ? 15 : 1; // rage takes 15
        ColossusTest game{fmt::format(R"("gap 2", "...g. {}", "trap spinner right", "gap 3")", figures)};
        game.Press(ColossusTest::Grip);
        game.Slide(0.17f, 0.2); // to the right, where the figures and the trap are
        game.Await([&] { return game.IsShown(Runner::Punch) || game.IsShown(Runner::Revive); }, "the run ends", 30);
        EXPECT_EQ(game.CountReports("trap_spike_spinning_board"), isInRage ? 0 : 1);
        // Only the clips are compared. The sound is expected once with rage and not at all without
        // it, which shows that the two runs really differed in this.
        EXPECT_EQ(std::ranges::count(game.GetEngine().Get<Audio>().Plays(), "Sounds/Whoosh", &AudioPlay::Clip),
                  isInRage ? 1 : 0);
    }
}

TEST(DedozIvozirRun, AFingerThatOnlyTouchesLeavesTheOtherOneSteering)
{
    ColossusTest game{R"("gap 20")"};
    game.Press(ColossusTest::Grip);
    game.Advance(0.5);
    const float before = ColossusTest::Giant().GetNode().Position().x;
    // The first finger still holds its grip while a second one touches elsewhere. The slide that
    // follows belongs to the first, and must still move him to the right.
    game.Tap(Vector2{900, 800});
    game.Slide(0.1f, 0.1);
    game.Advance(0.3);
    EXPECT_GT(ColossusTest::Giant().GetNode().Position().x, before + 0.5f);
}

TEST(DedozIvozirLoading, ALevelThatCannotBeBuiltEndsTheRunWithItsError)
{
    // The plan of the first level is replaced by one with a trap of an unknown kind. The whole
    // shell is started here, because the game never gets as far as its menu.
    Application::ShellTest shell{
        {.Assets = R"([ { "key": "DedozIvozir/Roads/1", "template": { "base": "DedozIvozir/Level",
        "children": [ { "base": "DedozIvozir/Section", "RoadPlan": { "rows": ["trap banana left"] } } ] } } ])",
         .ExpectedErrors = {"means nothing"},
         .RealGame = "DedozIvozir"}};
    // The error has to be awaited first. Before the scene is loaded there is no level either, so
    // the second wait alone would be over at once.
    shell.Await([&] { return shell.CountLogged("means nothing") > 0; }, "the shell has the error");
    shell.Await([] { return !FindInScenes<DedozIvozirLevelVisuals>(Search::All); }, "the scene has gone");
}

TEST(DedozIvozirLoading, StarsWithoutAPlaceAreLeftOut)
{
    // The first level has ten stars, and here only one place for them.
    ColossusTest game{"",
                      "{}",
                      {.Assets = R"([ { "key": "DedozIvozir/Roads/1", "template": { "base": "DedozIvozir/Level",
        "children": [ { "base": "DedozIvozir/Section", "RoadPlan": { "rows": ["..$.."] } } ] } } ])",
                       .ExpectedErrors = {"left for 9 of its stars"}}};
    game.RunStraightUntilShown(Runner::Punch);
    // One star of ten found a place, hence the 9 in the error. Taking it brings the label from
    // "Lv. 1" to "Lv. 2".
    EXPECT_EQ(game.Size(), "Lv. 2");
}

TEST(DedozIvozirFlight, TheWallsCapTheMultiplierAndTheWinIsBookedBeforeTheClaim)
{
    // With 20 kick upgrades the boss flies far enough to reach the hard wall, which ends the
    // flight.
    ColossusTest game{FiveFiguresAndTenDiamonds, R"({"KickLevel": 20})"};
    game.Run();
    game.Fight();
    game.Advance(0.5);
    EXPECT_EQ(game.CountReports("hard_wall_hit"), 1);
    EXPECT_EQ(game.SavedRecord().Level, 1);
    // Ten diamonds times 2.5 are 25 coins. They and the new level are in the record although
    // nothing has been claimed yet.
    EXPECT_EQ(game.SavedRecord().Coins, 25);
    EXPECT_EQ(game.TextOf("DedozIvozirWinScreenUiRoot/_distanceText"), "10 diamonds, boss flew to X2.5")
        << "what the sign on the hard wall says";

    Shared::WatchRewardedAd(game, "DedozIvozirWinScreenUiRoot/_multiplierButton");
    game.AwaitShown("DedozIvozirWinScreenUiRoot/_multipliedClaimButton");
    game.Advance(0.2);
    EXPECT_GT(game.SavedRecord().Coins, 25);
    // The record began without coins, so the amount on the button and the whole balance have to be
    // equal.
    EXPECT_EQ(game.TextOf("DedozIvozirWinScreenUiRoot/_multipliedRewardClaimButtonAmountText"),
              std::to_string(game.SavedRecord().Coins));
}

TEST(DedozIvozirFlight, TheFirstKickThatIsBoughtBreaksAWall)
{
    const struct
    {
        int KickLevel;
        const char* WallHit;
    } cases[] = {{0, "none"}, {1, "soft_wall_hit"}};

    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.KickLevel);
        // The doubled braces become single ones when the text is formatted, which leaves a JSON
        // object with the level in it.
        ColossusTest game{"", fmt::format(R"({{"KickLevel": {}}})", c.KickLevel)};
        game.Run();
        game.Fight();
        EXPECT_EQ(game.CountReports(fmt::format(R"("source":"{}")", c.WallHit)), 1);
    }
}

TEST(DedozIvozirFlight, WallsThatBreakOneRightAfterTheOtherShareOneSlowMotion)
{
    ColossusTest game{FiveFigures, R"({"KickLevel": 5})"};
    game.Run();
    const Clock& clock = game.GetEngine().GetClock();
    const auto& director = *FindInScenes<CameraDirector>(Search::Active);
    double pace = 1;
    double largestJerk = 0;
    double secondsAtHardWall = 0;
    game.OnFrame = [&]
    {
        // `pace` still holds the scale of the frame before, so this is the largest change from one
        // frame to the next. It has to be updated only after the comparison.
        largestJerk = std::max(largestJerk, std::abs(clock.TimeScale() - pace));
        pace = clock.TimeScale();
        // There may be no live camera in a frame, which then counts as not being at the wall.
        const VirtualCamera* const camera = director.LiveCamera();
        const bool isAtHardWall = camera && camera->GetNode().Parent()->Name() == "HardWall";
        // Measured in unscaled time, because the slow motion would otherwise shrink the very
        // seconds that are counted.
        secondsAtHardWall += isAtHardWall ? clock.Delta(TimeBase::Unscaled) : 0;
    };
    game.Fight();
    EXPECT_LT(largestJerk, 0.3) << "time neither stops nor starts suddenly";
    EXPECT_GT(secondsAtHardWall, 0.2) << "the soft wall does not take the camera away from the hard one";
}

TEST(DedozIvozirFlight, AKnockoutWithoutGemsOffersNoMultipleOfNothing)
{
    ColossusTest game{FiveFigures};
    game.Run();
    game.Fight();
    game.Advance(0.5);
    EXPECT_TRUE(game.IsShown(Runner::Claim));
    // Without diamonds the reward is 0, and an advertisement that multiplies it would give him
    // nothing.
    EXPECT_FALSE(game.IsShown("DedozIvozirWinScreenUiRoot/_multiplierButton"));
    EXPECT_FALSE(FindInScenes<DedozIvozirLevelVisuals>(Search::Active)
                     ->GetNode()
                     .FindBelow("_hardWallLevelText")
                     ->IsSelfActive())
        << "it would read as the result";
}

TEST(DedozIvozirFlight, ABossWhoReachesNoSlabPaysOnce)
{
    ColossusTest game{FiveFiguresAndTenDiamonds};
    game.Run();
    // The slabs that measure the distance are switched off after the run and before the fight, so
    // the boss touches none of them. Inactive ones are searched too, so that none is missed.
    for (auto* piece : FindInScenes<DedozIvozirLevelVisuals>(Search::Active)
                           ->GetNode()
                           .GetAllBelow<DistanceMeasurementPiece>(Search::All))
    {
        piece->GetNode().SetActive(false);
    }
    game.Fight();
    game.Advance(0.2);
    // Without a slab the multiplier stays at 1, so ten diamonds make ten coins. A reward that was
    // booked twice would show as 20.
    EXPECT_EQ(game.SavedRecord().Coins, 10);
}

TEST(DedozIvozirFight, AReviveKeepsTheBossHurtAndReportsNoSecondStart)
{
    ColossusTest game{FiveFigures};
    game.Run();
    game.Advance(0.3);
    // A single punch hurts the boss without beating him. After it nobody taps, so the giant loses
    // and is offered the revive.
    game.Tap(Runner::Punch);
    game.AwaitShown(Runner::Revive, 30);
    Shared::WatchRewardedAd(game, Runner::Revive);
    game.AwaitShown(Runner::Punch);
    game.Advance(1);
    // The bar is read after the revive and before the next punch, so what is missing from it comes
    // from the first part of the fight.
    EXPECT_LT(FindNode("_bossHPBar")->Get<Image>()->GetFill(), 1);
    game.Fight();
    EXPECT_TRUE(game.IsShown(Runner::Claim));
    EXPECT_EQ(game.CountReports("gr_start_fight"), 1);
}

TEST(DedozIvozirFight, BothFightersAreInThePictureOfANarrowScreen)
{
    constexpr const char* roadToHugeSize = R"("..g.. 60")";
    ColossusTest game{roadToHugeSize, "{}", {.Engine = {.ScreenSize = {1080, 2400}}}};
    game.Run();
    game.Advance(0.8);
    const Camera& camera = *FindInScenes<CameraDirector>(Search::Active)->Get<Camera>();
    for (const auto* fighter :
         {&Runner::Giant().FightAnimator(), &FindInScenes<DedozIvozirLevelVisuals>(Search::Active)->BossAnimator()})
    {
        // Root and head are both checked, since a figure whose root is in the picture can still
        // have its head cut off.
        for (const Node* part : {fighter->FigureRoot(), fighter->FigureHead()})
        {
            const auto pixel = camera.WorldToScreen(part->Position());
            EXPECT_TRUE(pixel.x > 0 && pixel.x < 1080 && pixel.y > 0 && pixel.y < 2400) << part->Path();
        }
    }
}

TEST(DedozIvozirMenu, UpgradesCostCoinsOrAnAdvertisementUntilThePricesEnd)
{
    // The coins are just enough for the first kick upgrade. There are 20 wall upgrades.
    ColossusTest game{R"("gap 20")", R"({"Coins": 12, "WallDistanceLevel": 25})"};
    // The saved level of 25 is beyond the last price, and must read as the end instead of looking
    // up a price that does not exist.
    EXPECT_EQ(game.TextOf("DedozIvozirMenuUiRoot/_wallDistanceLevelButton/_costText"), "MAX");

    // The first upgrade takes all 12 coins. The second can then only be had for an advertisement,
    // so the kick ends at level 2 and the coins at 0.
    game.Tap(Runner::UpgradeKick);
    game.Advance(0.5);
    Shared::WatchRewardedAd(game, Runner::UpgradeKick);
    game.Advance(1);
    EXPECT_EQ(game.SavedRecord().KickLevel, 2);
    EXPECT_EQ(game.SavedRecord().Coins, 0);
    // Touching the menu's buttons must not count as the touch that starts the run.
    EXPECT_EQ(game.CountReports("gr_start_level"), 0);
}

TEST(DedozIvozirMenu, PointsAtTheOneUpgradeThatHeCanPayFor)
{
    // The next kick upgrade costs 32, and the next wall upgrade 36.
    const ColossusTest game{R"("gap 3")", R"({"Coins": 33, "KickLevel": 2, "WallDistanceLevel": 1})"};
    // 33 coins cover the 32 for the kick but not the 36 for the wall.
    EXPECT_TRUE(game.IsShown("_kickLevelButton/_pointer"));
    EXPECT_FALSE(game.IsShown("_wallDistanceLevelButton/_pointer"));
}

TEST(DedozIvozirMenu, RageIsBoughtOnceAndLastsFromTheFirstTouch)
{
    ColossusTest game{R"("gap 30")"};
    game.TapHastily({Runner::GetRage, Runner::GetRage});
    Shared::WatchRewardedAd(game, "DedozIvozirRageAdvertisementPopupUiRoot/_adButton");
    // Eight seconds are longer than the rage lasts. If its time ran in the menu, it would be over
    // before the first touch.
    game.Advance(8);
    EXPECT_FALSE(UISystem::Find(Runner::GetRage)->Get<Button>()->IsInteractable());

    game.RunStraightUntil([] { return Runner::Giant().IsRunning(); });
    // 4.7 seconds after the start he is still in rage, and at 5.2 it has ended.
    game.Advance(RageSeconds - 0.3);
    EXPECT_TRUE(Runner::Giant().IsRageOn());
    game.Advance(0.5);
    EXPECT_FALSE(Runner::Giant().IsRageOn());
}

TEST(DedozIvozirMenu, RageBoughtAfterTheRunHasStartedEndsToo)
{
    ColossusTest game{R"("gap 30")"};
    game.TapHastily({Runner::GetRage});
    // This touch starts the run right after the tap for rage, before the advertisement is watched.
    // Rage then begins in a run that is already going, and must still get its end.
    game.GetEngine().Get<Input>().Post(FingerDown{.Finger = 0, .Position = {540, 900}});
    game.Advance(0.1);
    game.GetEngine().Get<Input>().Post(FingerUp{.Finger = 0, .Position = {540, 900}});
    Shared::WatchRewardedAd(game, "DedozIvozirRageAdvertisementPopupUiRoot/_adButton");
    ASSERT_TRUE(Runner::Giant().IsRunning());
    EXPECT_TRUE(Runner::Giant().IsRageOn());
    game.Advance(RageSeconds + 0.2);
    EXPECT_FALSE(Runner::Giant().IsRageOn());
}

TEST(DedozIvozirLeaving, TheMenuLeavesTheGamesButtonFree)
{
    ColossusTest game{R"("gap 3")"};
    Shared::LeaveForGame(game, "ExampleGame");
    game.Advance(3);
    EXPECT_EQ(FindInScenes<DedozIvozirLevelVisuals>(Search::All), nullptr);
    EXPECT_EQ(game.CountReports("gr_start_level"), 0);
}

TEST(DedozIvozirLeaving, ASlowMotionEndsWithItsWall)
{
    ColossusTest game{OwnWall};
    const Clock& clock = game.GetEngine().GetClock();
    // Slow motion changes the length of the physics step as well as the time scale. The step is
    // noted before the run, so that both can be compared afterwards.
    const double step = clock.FixedStepLength();
    game.RunStraightUntil([&] { return clock.TimeScale() < 0.6; });
    for (auto* wall :
         FindInScenes<DedozIvozirLevelVisuals>(Search::Active)->GetNode().GetAllBelow<WallVisual>(Search::Active))
    {
        // The walls go while time is still slowed down, so they cannot finish the slow motion in
        // the usual way.
        Destroy(wall->GetNode());
    }
    game.Advance(0.1);
    EXPECT_EQ(clock.TimeScale(), 1);
    EXPECT_EQ(clock.FixedStepLength(), step);
}

TEST(DedozIvozirCheats, ApplyingValuesLoadsThatLevelAlsoInTheMiddleOfARun)
{
    ColossusTest game{OwnWall, "{}", {.Engine = {.HasDeveloperTools = true}}};
    game.RunStraightUntil([&] { return game.GetEngine().GetClock().TimeScale() < 0.6; });
    game.PressKey(Key::Q);
    game.AwaitShown("Cheats/_applyValuesButton");
    // A negative balance is entered on purpose, and the menu has to show 0. The kick level of 3
    // shows as "LVL 4", as the label counts from 1.
    FindNode("_coinsText")->Get<InputField>()->Set("-5");
    FindNode("_kickLevelText")->Get<InputField>()->Set("3");
    game.Tap("Cheats/_applyValuesButton");
    // The same key closes the panel again.
    game.PressKey(Key::Q);
    game.AwaitMenu();
    EXPECT_EQ(game.TextOf("DedozIvozirMenuUiRoot/_kickLevelButton/_levelText"), "LVL 4");
    EXPECT_EQ(game.TextOf("DedozIvozirMenuUiRoot/_coinsInBankText"), "0");
    // The level was left in the middle of a slow motion, which must not go on in the new one.
    EXPECT_EQ(game.GetEngine().GetClock().TimeScale(), 1);
}

TEST(DedozIvozirBench, ADigitKicksTheEnemyThatFar)
{
    GameTest bench{"DedozIvozir/AnimationTest"};
    bench.Advance(0.5);
    bench.PressKey(Key::Digit3);
    bench.Advance(1.3);
    // The digit 3 stands for 30 units, so he lands near 31, give or take 2.
    EXPECT_NEAR(FindNode("_enemyCharacter")->Position().z, 31, 2) << "30 units from his place at 1";
}
}
