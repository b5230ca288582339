/*
 * Tests a level from its last task to the start of the next, and what remains when the player
 * leaves for another game. The rules are cut down to one small task, so that a single piece of
 * land wins. Two places are compared again and again: the saved state, which is written at once,
 * and the wallet that the application shows, which follows later. Tests that leave also unlock a
 * second game, so that there is somewhere to go.
 */
#include "Application/Scripts/ChestRewards/IChestRewardsController.h"
#include "Application/Scripts/GameInitialization/GameContext.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SoftCurrency/ISoftCurrencyController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Scene/World.h"
#include "Engine/UI/Button.h"
#include "Games/RiruRazadav/Tests/HarbourTest.h"
#include "Shared/Testing/MetaPlay.h"

#include <gmock/gmock.h>

namespace Corvalenta::RiruRazadav
{
using namespace Application;

namespace
{
constexpr const char* BothGames = R"("UnlockedGames": ["rirurazadav", "examplegame"])";
// A level that is won with the first piece of land.
constexpr const char* OneTask = R"("Tasks": [ { "Type": "Land", "Amount": 1 } ])";
constexpr int NextLevel = UsualLevel + 1;
// Both as in a new `RiruRazadavGameSettings`. The reward is for a won level, and goes to the wallet.
constexpr int StartingCoins = 100;
constexpr int Reward = 100;
constexpr const char* Continue = "VictoryUI/_continueButtonWithAds";

// Needs rules such as `OneTask`, under which one piece of land on a free middle cell ends the
// level.
void Win(HarbourTest& game)
{
    game.Build({0, 0, 0});
    game.AwaitShown(Builder::VictoryScreen);
}

// The amount that the shell shows at the moment. It may lag behind `Saved().SoftCurrency` until
// the reward has been presented.
int ShownWallet(const HarbourTest& game)
{
    return game.Get<ISoftCurrencyController>().CurrentAmount().Get();
}
}

TEST(RiruRazadavLoop, AWonLevelIsBookedAtOnceAndTheNextBeginsOnAnEmptySea)
{
    HarbourTest game{{.Coins = 7, .Assets = Rules({}, OneTask)}};
    Win(game);
    const RiruRazadavSaveState saved = game.SavedRecord();
    // The record belongs to the next level while the victory screen is still open. Its coins start
    // afresh at 100, and the six that were left are not carried over.
    EXPECT_EQ(std::tuple(saved.Level, saved.Coins, saved.CurrentTask, saved.Blocks.size()),
              std::tuple(NextLevel, StartingCoins, 0, 0u));
    EXPECT_EQ(game.Saved().SoftCurrency, Reward);
    EXPECT_EQ(ShownWallet(game), 0) << "the victory screen has not closed yet";

    game.Tap(Continue);
    Shared::DealWithMetaLayer(game);
    game.AwaitLevel(NextLevel);
    // The call adds a single permille only to get at the state of the chest. The value of 500
    // comes from the level that was won.
    EXPECT_EQ(game.Get<IChestRewardsController>()
                  .IncreaseChestProgression(GameId{"RiruRazadav"}, Utils::Permille{1})
                  .at(0)
                  .CurrentValue.Permilles,
              500)
        << "a level fills half a chest";
    EXPECT_EQ(ShownWallet(game), Reward);
    EXPECT_EQ(game.Town().BlockCount(), 0);
    // Reports count levels from 1. "gc" is what is left of the seven coins.
    EXPECT_EQ(game.FirstMissing({R"(tb_level_started {"level":"4"})",
                                 R"(tb_level_won {"level":"4","count":1,"ratio":0.0,"gc":6})",
                                 R"(tb_level_started {"level":"5"})"}),
              "");
}

TEST(RiruRazadavLoop, AnAdvertisementDoublesALevelsOwnReward)
{
    HarbourTest game{
        {.Assets = Rules({}, std::string{OneTask} + R"(, "OverrideDefaultLevelRewards": true, "SoftCurrency": 30)")}};
    Win(game);
    game.Advance(1.5);
    EXPECT_EQ(game.TextOf("VictoryUI/_softCurrencyRewardText"), "30");

    Shared::WatchRewardedAd(game, Builder::DoubleReward);
    Shared::DealWithMetaLayer(game);
    game.AwaitLevel(NextLevel);
    // Twice the level's own 30. The default reward would have given 200.
    EXPECT_EQ(game.Saved().SoftCurrency, 60);
    EXPECT_GT(game.CountLogged("tb_level_completed"), 0);
}

TEST(RiruRazadavLoop, ATapAfterTheLevelsEndSavesNothingIntoTheNext)
{
    // The level ends as soon as the saved town has been rebuilt, before the two seconds of the level's start are over.
    HarbourTest game{{.Task = 1, .Cells = {{0, 0, 0}}, .Assets = Rules({}, OneTask), .AwaitsTurn = false}};
    game.AwaitShown(Builder::VictoryScreen);
    // Now the pause at the start is over as well, and only the end of the level can refuse the
    // tap. A block placed here would go into the record of the next level, which must stay empty.
    game.Advance(2);
    game.TapWorld(Vector3(0, 0.5f, 0));
    EXPECT_EQ(game.SavedRecord().Level, NextLevel);
    EXPECT_TRUE(game.SavedRecord().Blocks.empty());
}

TEST(RiruRazadavLoop, OnlyDevelopersCanEndALevelAndOnlyOnce)
{
    constexpr const char* skip = "GameUI/_levelCompleteButton";
    // This first game is a temporary and ends with the statement, before the second one is
    // created.
    EXPECT_FALSE(HarbourTest{}.IsShown(skip));

    HarbourTest game{{.Cells = {{0, 1, 0}}, .HasDeveloperTools = true}};
    // The level has to end while a coin is in the air, between its start and its landing.
    game.Await([] { return FindNode("_flyingCoins")->ChildCount() > 0; }, "a coin flies");
    game.Tap(skip);
    // Calls the button directly, without a touch, so that the second click reaches it even if
    // something covers it by now. A second reward would make 200.
    FindNode("_levelCompleteButton")->Get<Button>()->Click();
    game.Advance(12);
    EXPECT_EQ(game.Saved().SoftCurrency, Reward);
    EXPECT_EQ(game.SavedRecord().Level, NextLevel);
    // That coin counts for the next level, and no other has begun to fly.
    EXPECT_EQ(game.SavedRecord().Coins, StartingCoins + 1);
}

TEST(RiruRazadavLoop, LevelsLeaveNothingBehind)
{
    // Without progress for the chest, the next level follows right after the victory screen, and
    // the loop needs no `DealWithMetaLayer`.
    HarbourTest game{{.Level = 10, .Assets = Rules(R"("ChestProgression": 0)", R"("Tasks": [ { "Amount": 1 } ])")}};
    const auto play = [&game](int levels)
    {
        for (int level = 0; level < levels; ++level)
        {
            const int next = game.Level().LevelIndex() + 1;
            game.WorkOnTasks();
            game.Tap(Continue);
            game.AwaitLevel(next);
        }
        game.Advance(8);
        return std::pair{World::Current().NodeCount(), Corvalenta::Detail::SubscriberList::TotalCount()};
    };
    // The first level sets the measure, with whatever is created once and kept. If each level left
    // one node or subscriber behind, three more levels would add three.
    const auto afterOne = play(1);
    EXPECT_EQ(play(3), afterOne);
}

TEST(RiruRazadavLeaving, TheGameCanBeLeftAtEveryMoment)
{
    const struct
    {
        const char* Name;
        void (*Reach)(HarbourTest&);
    } moments[] = {
        {"empty sea", [](HarbourTest&) {}},
        {"a task's pause", [](HarbourTest& game) { game.Build({0, 0, 0}); }},
        {"victory", Win},
        {"next level",
         [](HarbourTest& game)
         {
             Win(game);
             game.Tap(Continue);
             Shared::DealWithMetaLayer(game);
             game.AwaitLevel(NextLevel);
         }},
    };
    for (const auto& moment : moments)
    {
        SCOPED_TRACE(moment.Name);
        HarbourTest game{{.Assets = Rules({}, OneTask), .SavedState = BothGames}};
        moment.Reach(game);
        Shared::LeaveForGame(game, "ExampleGame");
        game.Advance(3);
        EXPECT_EQ(FindInScenes<Island>(Search::All), nullptr);
        EXPECT_EQ(game.Get<IUIBlockerController>().CurrentBlockType().Get(), UIBlockType::None);
        EXPECT_EQ(ShownWallet(game), game.Saved().SoftCurrency);
        // When the player leaves during the pause after a task, the level may or may not be booked
        // yet. Either is fine, but the next level and the reward must come together or not at all.
        const bool hasWon = game.SavedRecord().Level == NextLevel;
        EXPECT_EQ(ShownWallet(game), hasWon ? Reward : 0);
    }
}

TEST(RiruRazadavLeaving, AWorkingTownKeepsEveryCoinThatHasLanded)
{
    HarbourTest game{
        {.Cells = HouseAndGarden, .Assets = Rules(R"("VillagerIdleRewardTime": 0.1)"), .SavedState = BothGames}};
    game.Build({0, 2, 0});
    // Read after the storey has been paid for, so that only landed coins can change the sum from
    // here on.
    const int coins = game.Level().Coins();
    int earned = 0;
    // The subscription stays until the end of the test and so also counts coins that land while
    // the game is being left.
    const Subscription landings = game.Level().CoinsAdded().Subscribe([&](int amount) { earned += amount; });
    game.Advance(3);
    Shared::LeaveForGame(game, "ExampleGame");
    game.Advance(3);
    EXPECT_EQ(game.SavedRecord().Blocks.size(), 4u);
    EXPECT_GT(earned, 0);
    EXPECT_EQ(game.SavedRecord().Coins, coins + earned);
}

TEST(RiruRazadavLeaving, TheHudLeavesTheBackKeyToTheShell)
{
    HarbourTest game{{.SavedState = BothGames}};
    game.Back();
    game.Await([] { return FindNode("CarouselGameSelectionUIRoot") != nullptr; }, "the games are offered");
}

TEST(RiruRazadavLeaving, AChoiceBetweenTwoLevelsIsNotLost)
{
    HarbourTest game{{.Assets = Rules(R"("ChestProgression": 0)", OneTask), .SavedState = BothGames}};
    Win(game);
    game.Tap(Continue);
    // The choice must fall into the gap in which the old level has gone and the next has not
    // begun.
    game.Await([] { return !FindInScenes<Island>(Search::All); }, "the scene has gone");
    // The controller offers this event only as const. The cast lets the test raise it as if the
    // player had chosen a game.
    const_cast<Event<GameId>&>(game.Get<IGameSelectionController>().NextGameRequested()).Raise(GameId{"ExampleGame"});
    game.Advance(5);
    EXPECT_EQ(FindInScenes<GameContext>(Search::Active)->GetGameId(), GameId{"ExampleGame"});
    EXPECT_FALSE(game.HasReported(R"(tb_level_started {"level":"5"})"));
}
}
