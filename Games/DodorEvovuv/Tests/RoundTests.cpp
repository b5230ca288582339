/*
 * Plays rounds in the running shell and checks what they pay, save, report and show, from the
 * first touch to the choice of the next round or another game. All tests but the one about missing
 * content build a `SquadTest`, whose constructor returns once a round waits for its touch. They
 * then drive the run to a win, a loss or a moment in between, and step the clock until a screen
 * appears. Money is read back from the saved record, and events from the log.
 */
#include "Application/Scripts/AdsToken/IAdsTokenController.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Files/Preferences.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UISystem.h"
#include "Games/DodorEvovuv/Scripts/FinalRun/FinalRun.h"
#include "Games/DodorEvovuv/Scripts/Levels/Block.h"
#include "Games/DodorEvovuv/Scripts/Shooting/PrefabPool.h"
#include "Games/DodorEvovuv/Scripts/Shooting/Shooter.h"
#include "Games/DodorEvovuv/Tests/SquadTest.h"
#include "Shared/Testing/MetaPlay.h"
#include "Shared/Testing/ShellScreens.h"

namespace Corvalenta::DodorEvovuv
{
namespace
{
using namespace Application;

constexpr const char* CloseAd = "LocalAd/_closeButton";
// The tutorial asks the player to buy fire power, and he has just enough coins for one upgrade.
constexpr const char* InTutorial = R"("LevelIndex": 1, "IngameCurrency": 100)";

// Frames per second.
constexpr int UsualFrameRate = 30;
constexpr int FrameRateOfRuns = 60;

// The walls of a staged level ask for `PowerForWalls` altogether, and exactly that much is enough
// to win. A failed ASSERT leaves only this helper, so the calling test goes on with its next line.
void Win(SquadTest& game)
{
    game.StartWithPower(PowerForWalls);
    ASSERT_TRUE(game.AwaitResult());
}

void Lose(SquadTest& game)
{
    game.RunOffTheEdge();
    ASSERT_FALSE(game.AwaitResult());
}

// The player opens the advertisement behind `button` and closes it before it ends. `OnWaiting` is
// cleared first, so that no handler left there acts in the test's place.
void CloseAdEarly(SquadTest& game, const char* button)
{
    game.OnWaiting = nullptr;
    game.Tap(button);
    game.Tap(CloseAd);
    game.Advance(1);
}

void CloseSelection(SquadTest& game)
{
    game.OnWaiting = nullptr;
    game.Tap("UniversalBottomMetaBar/_continueButton");
}

// Level 1 is lost once and then won. The lost run pays nothing, so the coins are 5 * 5 for the
// walls and 2 * 100 for the prize, 225 in all: the advertisement doubles the prize, but not what
// the walls have paid.
TEST(DodorEvovuvRound, ASecondTryIsWonDoubledAndReported)
{
    SquadTest game{ShortLevel()};
    EXPECT_FALSE(game.IsShown(Driver::FireRateCard)) << "upgrades are sold from the second level on";
    EXPECT_EQ(game.GetEngine().GetClock().TargetFrameRate(), UsualFrameRate);
    Lose(game);
    EXPECT_EQ(game.GetEngine().GetClock().TargetFrameRate(), FrameRateOfRuns);
    game.Tap(Driver::Retry);
    game.AwaitRound();
    EXPECT_EQ(game.GetEngine().GetClock().TargetFrameRate(), UsualFrameRate);

    Win(game);
    // `LevelIndex` counts from 0 and has already moved on to 1, while the label still names the
    // level just won.
    EXPECT_EQ(game.SavedData().LevelIndex, 1);
    EXPECT_EQ(game.TextOf("OverlayUI/_levelNumberLabel"), "1");
    Shared::WatchRewardedAd(game, Driver::DoublePrize);
    game.Advance(2.4); // both numbers count up, one after the other
    EXPECT_EQ(game.TextOf(Driver::Prize), std::to_string(2 * FirstLevelsPrize));
    EXPECT_EQ(game.TextOf("LevelCompletedUI/_softCurrencyAmountLabel"), std::to_string(2 * SoftPrize));
    game.AwaitShown(Driver::PlayAgain);
    EXPECT_EQ(game.TextOf("PostGameUI/Banner/Title"), "Level 2");

    const DodorEvovuvData saved = game.SavedData();
    EXPECT_EQ(saved.IngameCurrency, PowerForWalls * RewardPerWallHealth + 2 * FirstLevelsPrize);
    EXPECT_EQ(std::tuple(saved.StartedRuns, saved.CurrentLevelAttempts, saved.CompletedRuns), std::tuple(2, 0, 1));
    EXPECT_EQ(game.Saved().SoftCurrency, 2 * SoftPrize);
    EXPECT_EQ(game.FirstMissing(
                  {R"(mr_run_started {"level":"1","attempt":1})", R"(mr_run_failed {"level":"1","attempt":1})",
                   R"(mr_run_started {"level":"1","attempt":2})", R"(mr_run_finished {"level":"1","attempt":2})",
                   R"(mr_reward_ui_open {"level":"1","attempt":2,"type":"default"})",
                   R"(mr_reward_ui_close {"level":"1","attempt":2,"type":"ad","result":"watched"})"}),
              "");
}

// Closing the advertisement leaves the plain prize, 25 + 100 coins. The report still has the type
// "ad", and its result alone tells that nothing was watched.
TEST(DodorEvovuvRound, AnAdvertisementThatIsClosedDoublesNothing)
{
    SquadTest game{ShortLevel()};
    Win(game);
    CloseAdEarly(game, Driver::DoublePrize);
    game.AwaitShown(Driver::PlayAgain);
    EXPECT_EQ(game.SavedData().IngameCurrency, PowerForWalls * RewardPerWallHealth + FirstLevelsPrize);
    EXPECT_TRUE(game.HasReported(R"(mr_reward_ui_close {"level":"1","attempt":1,"type":"ad","result":"watch_error"})"));
}

TEST(DodorEvovuvRound, PlayGoesOnAfterLevelsThreeAndSix)
{
    // `TaskRewardEveryXLevels` names every third level, but nothing comes between it and the next.
    for (const int level : {3, 6})
    {
        SquadTest game{ShortLevel(), fmt::format(R"("LevelIndex": {})", level - 1)};
        Win(game);
        game.DeclineDoubling();
        game.AwaitShown(Driver::PlayAgain);
        game.Advance(0.3);
        const Ref<UIGroup> levelNumber = FindNode("OverlayUI")->Get<UIGroup>();
        EXPECT_EQ(levelNumber->Opacity(), 0) << "the title names the next level";
        game.Tap(Driver::PlayAgain);
        game.AwaitRound();
        EXPECT_EQ(levelNumber->Opacity(), 1);
        EXPECT_EQ(game.TextOf("OverlayUI/_levelNumberLabel"), std::to_string(level + 1));
        EXPECT_EQ(game.CountLogged(R"("result":"skipped")"), 1);
        // The pellet pool belongs to one round. It has to be gone by the time the next one waits,
        // and disposed of just once.
        EXPECT_EQ(game.CountLogged("Disposing of Pellet pool"), 1);
    }
}

TEST(DodorEvovuvRound, TheFirstLevelIsLostByOneRunnerWithoutSteeringAndItsGoalLiesOnTheBelt)
{
    SquadTest game{RealLevels};
    EXPECT_EQ(FindNode("Goal")->GetBelow<FinalRunGoal>(Search::Active)->Get<WorldText>()->Text(), "5");
    game.Start();
    game.Await([&] { return game.SquadEngine().IsFinalRun(); }, "the finish line is reached", 40);
    // Power 1 against walls of 5 is "4 SHORT" in the test of the advice, so 1 short of this goal
    // of 5 means that he arrives with 4.
    EXPECT_FALSE(game.AwaitResult());
    EXPECT_EQ(game.TextOf("GameOverUI/Banner/Advice"), "YOU WERE 1 SHORT");
}

TEST(DodorEvovuvRound, TapsThatGoOnAfterTryAgainDoNotStartTheRun)
{
    // Both rows of taps last almost three seconds.
    for (const auto& [pause, taps] : {std::pair{0.2, 14}, {0.55, 5}})
    {
        SCOPED_TRACE(pause);
        SquadTest game;
        Lose(game);
        // The spot is looked up before the first tap, because the later taps have to land there
        // even when the button has gone.
        const Vector2 retry = UISystem::Find(Driver::Retry)->ScreenCenter();
        game.TapHastily(std::vector<Spot>(taps, retry), pause);
        game.AwaitRound();
        // The squad has no members until the run starts, so an empty one shows that none of the
        // taps was taken for the first touch.
        EXPECT_TRUE(game.SquadEngine().Squad().IsEmpty());

        game.TapHastily({retry});
        game.Advance(0.5);
        EXPECT_FALSE(game.SquadEngine().Squad().IsEmpty()) << "whoever has paused means what he taps";
    }
}

// The crate is 12 units ahead, about 2.4 seconds at 5 units per second. With about two pellets of
// damage 1 per second, most of its 100 health is left when he hits it. In the last case, power 1
// lacks 4 of the 5 that the walls ask for.
TEST(DodorEvovuvRound, TheAdviceFitsHowTheRunWasLost)
{
    const struct
    {
        const char* Advice;
        std::string Level;
        void (*Play)(SquadTest& game);
    } cases[] = {
        {"STAY ON THE BELT", OnlyLevel(), [](SquadTest& game) { game.RunOffTheEdge(); }},
        {"SHOOT IT OR GO ROUND IT", OnlyLevel({.Things = {Thing("Blocks/Crate", 0, 12)}, .BlockHealth = 100}),
         [](SquadTest& game) { game.Start(); }},
        {"YOU WERE 4 SHORT", ShortLevel(), [](SquadTest& game) { game.Start(); }},
    };
    for (const auto& lost : cases)
    {
        SquadTest game{lost.Level};
        lost.Play(game);
        ASSERT_FALSE(game.AwaitResult());
        EXPECT_EQ(game.TextOf("GameOverUI/Banner/Advice"), lost.Advice);
    }
}

TEST(DodorEvovuvRound, TheLastWallsSignIsGoneWhenTheRunIsLostBeforeIt)
{
    SquadTest game{ShortLevel()};
    game.StartWithPower(1);
    // The last block found is the last wall. The walls take 1, 1, 1 and 2, so a runner with power
    // 1 never reaches it, and the sign has to go without being hit.
    const Ref<Node> sign = FindAllInScenes<Block>(Search::Active).back()->GetNode().FindBelow("Text/Banner");
    EXPECT_TRUE(sign->IsActive());
    ASSERT_FALSE(game.AwaitResult());
    EXPECT_FALSE(sign->IsActive()) << "it would stand behind the title";
}

TEST(DodorEvovuvRound, CoinsInFlightArePaidOnceWhenItEnds)
{
    SquadTest game;
    game.Start();
    game.Back();
    game.Await(Shared::IsSelectionReady, "the games are shown");
    // One swarm after the other, so that some are under way whenever the choice falls.
    int fallen = 0;
    game.OnFrame = [&]
    {
        // The search for the node comes first, so that the engine is not asked for once the game
        // and its screens are gone.
        if (FindNode("CharacterInputUI") && !game.SquadEngine().Squad().IsEmpty())
        {
            game.SquadEngine().OnKilledBlock({});
            ++fallen;
        }
    };
    Shared::LeaveForGame(game, "ExampleGame");
    // Coins need about one second to arrive. Three seconds are long enough for a late second
    // payment to show up in the sum.
    game.Advance(3);
    EXPECT_GT(fallen, 30) << "one in each frame, until the game is left";
    EXPECT_EQ(game.SavedData().IngameCurrency, fallen * BlockReward);
}

// The coins start 7 below the largest int, so the 25 from the walls already exceed it, and the
// level cannot be counted up at all. Both values have to stop at the limit instead of wrapping to
// negative ones.
TEST(DodorEvovuvRound, HugeNumbersSaturate)
{
    SquadTest game{ShortLevel(), R"("LevelIndex": 2147483647, "IngameCurrency": 2147483640)"};
    Win(game);
    game.DeclineDoubling();
    game.AwaitShown(Driver::PlayAgain);
    EXPECT_EQ(game.SavedData().IngameCurrency, std::numeric_limits<int>::max());
    EXPECT_EQ(game.SavedData().LevelIndex, std::numeric_limits<int>::max());
}

// Each case breaks one asset and lists pieces of the error texts that this must cause. The plain
// `ShellTest` is used because the constructor of `SquadTest` would wait for a round that never
// comes. Afterwards not even an inactive engine may be left in the scenes.
TEST(DodorEvovuvRound, ContentThatIsMissingEndsTheRunWithItsName)
{
    const std::pair<const char*, std::vector<std::string>> cases[] = {
        {R"({ "key": "DodorEvovuv/Levels/1" })", {"DodorEvovuv/Levels/1", "a layout that it lists"}},
        {R"({ "key": "DodorEvovuv/LevelsConfig", "LevelConfig": {} })", {"DodorEvovuv/LevelsConfig lists no"}},
        {R"({ "key": "DodorEvovuv/Rewards", "RewardsDataConfig": {} })", {"LevelRewards"}},
        {R"({ "key": "DodorEvovuv/Upgrades", "UpgradesDataConfig": {} })", {"UpgradeCosts"}},
    };
    for (const auto& [assets, errors] : cases)
    {
        SCOPED_TRACE(assets);
        ShellTest shell{{.Assets = assets, .ExpectedErrors = errors, .RealGame = "DodorEvovuv"}};
        shell.AwaitShown("GenericErrorPopupUI/_continueButton", 20);
        EXPECT_EQ(FindInScenes<CharacterEngine>(Search::All), nullptr);
    }
}

// 130 coins buy the fire rate for 100, and the 30 left are too few for another upgrade, so both
// cards turn to advertisements. Each is watched in a round of its own and costs no coins. The fire
// rate ends at 2, one bought and one watched, and fire power at 1.
TEST(DodorEvovuvUpgrades, CoinsBuyOneAndThenAnAdvertisementOneOfEachKind)
{
    SquadTest game{ShortLevel(), R"("LevelIndex": 2, "IngameCurrency": 130)"};
    game.Tap(Driver::FireRateCard);
    game.Advance(0.2);
    EXPECT_EQ(game.TextOf("PreGameUI/_gameCurrencyLabel"), "30") << "the first upgrade of each kind costs 100";
    EXPECT_EQ(game.TextOf("_upgradeFireRateButton/_nextLevel"), "2");

    for (const char* card : {Driver::FirePowerCard, Driver::FireRateCard})
    {
        EXPECT_TRUE(UISystem::Find(card)->GetNode().FindBelow("_byAd")->IsActive());
        Shared::WatchRewardedAd(game, card);
        game.Advance(3);
        EXPECT_FALSE(UISystem::Find(card)->GetNode().Get<Button>()->IsInteractable());
        EXPECT_FLOAT_EQ(UISystem::Find(card)->GetNode().GetBelow<UIGroup>(Search::Active)->Opacity(), 0.3f)
            << "it looks disabled";
        // No advertisement was loaded when the offers were last worked out. The next round has one again.
        Lose(game);
        game.Tap(Driver::Retry);
        game.AwaitRound();
    }

    EXPECT_EQ(game.SavedData().ToString(), "Damage: 1, Fire Rate: 2, Level: 2");
    EXPECT_EQ(game.SavedData().IngameCurrency, 30);
    EXPECT_EQ(game.FirstMissing({R"(mr_upgrade_done {"type":"firerate","source":"coin"})",
                                 R"(mr_upgrade_done {"type":"firepower","source":"ad"})",
                                 R"(mr_upgrade_done {"type":"firerate","source":"ad"})"}),
              "");
    EXPECT_EQ(game.SavedData().StartedRuns, 2) << "a tap on a card starts no run";
    EXPECT_FALSE(game.IsShown("_upgradeFirePowerButton/_byAd")) << "its token is used";
}

// Level 28 already gives a shot in each frame, so level 27 is the last that can be improved. With
// 100000 coins the price cannot be what disables the button.
TEST(DodorEvovuvUpgrades, AFireRateOfOneShotInEachFrameIsSoldNoMore)
{
    for (const auto& [level, isSold] : {std::pair{27, true}, {28, false}})
    {
        SquadTest game{ShortLevel(), fmt::format(R"("LevelIndex": 2, "IngameCurrency": 100000,
            "BaseAttributes": {{ "FireRateLevel": {} }})",
                                                 level)};
        EXPECT_EQ(UISystem::Find(Driver::FireRateCard)->GetNode().Get<Button>()->IsInteractable(), isSold);
        EXPECT_EQ(game.IsShown("_upgradeFireRateButton/_atBest"), !isSold);
        EXPECT_EQ(game.IsShown("_upgradeFireRateButton/_cost"), isSold);
    }
}

// The first purchase spends all 100 coins, so the second card offers an advertisement. After it is
// closed, the 1000 coins added meanwhile are untouched, fire power is still 0 and the token is
// kept, yet the tutorial is over.
TEST(DodorEvovuvUpgrades, AnAdvertisementThatIsClosedBuysNothingButWithEnoughCoinsEndsTheTutorial)
{
    SquadTest game{ShortLevel(), InTutorial};
    game.Tap(Driver::FireRateCard);
    // The card for fire power goes on offering an advertisement, although the player could pay with coins again.
    game.Modify(AddCoinsCommand{});
    CloseAdEarly(game, Driver::FirePowerCard);
    EXPECT_FALSE(game.IsShown("PreGameUI/_tutorialOverlay"));
    EXPECT_EQ(game.SavedData().IngameCurrency, 1000);
    EXPECT_EQ(game.SavedData().BaseAttributes.DamageLevel, 0);
    EXPECT_EQ(game.Get<IAdsTokenController>().GetTokenCountFor("mr_firepower"), 1) << "the offer is not used up";
}

// The 100 coins went into the fire rate, so the purchase that the tutorial asks for is out of
// reach. Its overlay stays, but the pointing finger disappears, and a start must still be
// possible.
TEST(DodorEvovuvUpgrades, WhoSpendsHisCoinsBesideTheTutorialCanStillStart)
{
    SquadTest game{ShortLevel(), InTutorial};
    game.Tap(Driver::FireRateCard);
    game.Tap("_tutorialGlow/Hand"); // starts nothing
    game.Advance(0.5);
    EXPECT_TRUE(game.IsShown("PreGameUI/_tutorialOverlay"));
    EXPECT_EQ(FindNode("_finger")->Get<UIGroup>()->Opacity(), 0);

    game.Start();
    game.Advance(0.2);
    EXPECT_FALSE(game.IsShown("PreGameUI/_tutorialOverlay"));
}

// The sum is 100 + 1000 - 100. A purchase that worked with the coins from before the cheat would
// save 0.
TEST(DodorEvovuvUpgrades, TheCoinsOfTheCheatPageSurviveAPurchase)
{
    SquadTest game{ShortLevel(), R"("LevelIndex": 2, "IngameCurrency": 100)", {.Engine = {.HasDeveloperTools = true}}};
    game.GetEngine().GetPreferences().SetText("Corvalenta.Application.Cheats.PinnedPage", "Cog Squad");
    game.PressKey(Key::Q);
    game.Tap("Cheats/_addCoinsButton");
    game.PressKey(Key::Q);
    game.Tap(Driver::FirePowerCard);
    game.Advance(0.2);
    EXPECT_EQ(game.SavedData().IngameCurrency, 1000);
}

// Twelve seconds are enough to finish either run, yet below the selection no result may come.
// After it closes, one second without a result shows that the run goes on from where it stood and
// did not run ahead unseen.
TEST(DodorEvovuvLeaving, ARunStandsStillBelowTheSelectionAndEndsAfterIt)
{
    constexpr double wholeRun = 12;
    for (const auto& [power, resultScreen] : {std::pair{PowerForWalls, Driver::Prize}, {1, Driver::Retry}})
    {
        SquadTest game{ShortLevel()};
        game.StartWithPower(power);
        game.Back();
        game.Advance(wholeRun);
        EXPECT_TRUE(Shared::IsSelectionReady());
        EXPECT_FALSE(game.IsShown(resultScreen));

        CloseSelection(game);
        EXPECT_FALSE(game.AdvanceUntil([&] { return game.IsShown(resultScreen); }, 1));
        game.AwaitShown(resultScreen, wholeRun);
    }
}

TEST(DodorEvovuvLeaving, TheFastestRunnerDoesNotShootBelowTheSelection)
{
    SquadTest game;
    game.Start();
    Driver::Runners().front()->SetFireRate(20); // one shot in each frame
    game.Back();
    game.Advance(1);
    EXPECT_TRUE(Shared::IsSelectionReady());
    const auto pellets = [] { return FindAllInScenes<Projectile>(Search::Active).size(); };
    const std::size_t before = pellets();
    game.Advance(1);
    // Neither may new pellets appear nor those in flight be used up, or the count changes.
    EXPECT_EQ(pellets(), before);
}

TEST(DodorEvovuvLeaving, ThePostGameScreenWaitsForTheSelectionToo)
{
    SquadTest game{ShortLevel()};
    Win(game);
    game.DeclineDoubling();
    game.Await([&] { return !game.IsShown(Driver::Prize); }, "the coins pour");
    game.Advance(0.1);
    game.Back();
    game.Advance(4);
    EXPECT_FALSE(game.IsShown(Driver::PlayAgain));
    CloseSelection(game);
    game.AwaitShown(Driver::PlayAgain, 3);
}

// Nothing of the game may be left three seconds after the player goes, whichever moment he picks.
// In the won case the prize screen is still open, and taking it away must not be reported as
// closing it.
TEST(DodorEvovuvLeaving, TheGameCanBeLeftAtAnyMoment)
{
    const auto byBackKey = [](void (*reach)(SquadTest&))
    {
        return [reach](SquadTest& game)
        {
            reach(game);
            game.Back();
            game.Await(Shared::IsSelectionReady, "the games are shown");
        };
    };
    const std::pair<const char*, std::function<void(SquadTest&)>> moments[] = {
        {"before the run, by the games button", [](SquadTest&) {}},
        {"in the run", byBackKey([](SquadTest& game) { game.Start(); })},
        {"lost", byBackKey(Lose)},
        {"won", byBackKey(Win)},
    };
    for (const auto& [name, reach] : moments)
    {
        SCOPED_TRACE(name);
        // At 5 units per second a belt of 40 lasts about 8 seconds, so the run is still under way
        // when it is left. Index 1 is the second level, the first that sells upgrades.
        SquadTest game{OnlyLevel({.Length = 40}), R"("LevelIndex": 1)"};
        reach(game);
        Shared::LeaveForGame(game, "ExampleGame");
        game.Advance(3);
        EXPECT_EQ(FindInScenes<PrefabPoolProvider>(Search::All), nullptr);
        for (const char* screen : {"OverlayUI", "PreGameUI", "CharacterInputUI", "GameOverUI", "LevelCompletedUI"})
        {
            EXPECT_EQ(FindNode(screen), nullptr) << screen;
        }
        EXPECT_EQ(game.Get<IUIBlockerController>().CurrentBlockType().Get(), UIBlockType::None);
        EXPECT_EQ(game.GetEngine().GetClock().TargetFrameRate(), UsualFrameRate);
        EXPECT_EQ(game.CountLogged("mr_reward_ui_close"), 0);
    }
}
}
}
