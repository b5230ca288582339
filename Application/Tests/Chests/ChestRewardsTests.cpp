/*
 * Tests how progress in permilles turns into chests, how the bar and the offered chests are shown
 * one after the other, and how the content of a chest is drawn. A RewardsTest gets a fragment of
 * the player's record and, where needed, assets that replace the shipped ones; the test then calls
 * the controllers and compares the record, the screen and the log. Showing progress returns a
 * task, which a test keeps while it lets time pass and presses buttons, and at last hands to
 * Finish. ListOfGames shares the Standstill state with the display, which has to wait while it is
 * on.
 */
#include "Application/Scripts/Chest/ChestConfig.h"
#include "Application/Scripts/Chest/ChestProgression.h"
#include "Application/Scripts/Chest/ChestSaveState.h"
#include "Application/Scripts/Chest/IChestController.h"
#include "Application/Scripts/ChestRewards/ChestContentRoller.h"
#include "Application/Scripts/ChestRewards/ChestProgressUI.h"
#include "Application/Scripts/ChestRewards/IChestRewardsController.h"
#include "Application/Scripts/Rewards/SoftCurrencyReward.h"
#include "Application/Scripts/Stats/StatsSaveState.h"
#include "Application/Testing/ScreenTest.h"
#include "Application/Tests/Rewards/RewardsTest.h"
#include "Engine/Audio/Audio.h"
#include "Engine/Random/Random.h"
#include "Engine/Time/Standstill.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>
#include <fstream>

namespace Corvalenta::Application
{
using Utils::Permille;

namespace
{
constexpr const char* Percentage = "ChestProgressUI/_levelRewardAmountText";
constexpr const char* SendHome = "ChestUnlockSlotUI/_sendHomeButton";
constexpr int WholeChest = 1000; // in permilles, like all progress

// The first two chests that a player opens have contents of their own. This player is past them.
constexpr const char* HasOpenedTwo = R"("StatsSaveState": { "ChestsOpenedCount": 2 })";

std::vector<ChestProgressionStep> Increase(RewardsTest& test, int permilles)
{
    // The game's id does not matter here: the first test saves progress under "games" and finds it
    // raised through "any".
    return test.Get<IChestRewardsController>().IncreaseChestProgression(GameId("any"), Permille{permilles});
}

// Brings the player nearer to the next chest and shows him how near, as games do.
Task<> GainProgress(RewardsTest& test, int permilles, float openingDelay = 0)
{
    // The increase is an argument, so the progress is gained at the call itself; the returned task
    // only shows it.
    return test.Get<IChestRewardsController>().ShowChestRewardProgress(Increase(test, permilles), openingDelay, "pet",
                                                                       {});
}

// Draws what the player's next chest holds.
std::string Roll(RewardsTest& test)
{
    return test.Finish(test.Get<ChestContentRoller>().RollChestContent({})).Key();
}

// Stands for the list of games. While it is open, the play below it stands still.
class ListOfGames
{
public:
    void Open() { _standstill.emplace(); }
    void Close() { _standstill.reset(); }

private:
    // Holds a value just while the list is open. Destroying it ends the standstill, so a list that
    // goes out of scope closes too.
    std::optional<Standstill> _standstill;
};

void ExpectPlayToGoOn()
{
    constexpr Vector2 middleOfScreen{540, 960};
    EXPECT_EQ(UISystem::Current().HitTest(middleOfScreen), nullptr) << "touches there belong to the game";
    EXPECT_FALSE(Standstill::IsOn());
}
}

TEST(ChestRewards, EveryThousandPermillesGainAChest)
{
    // From 800, a gain of 2500 first fills the missing 200, then two whole bars of 1000, and
    // leaves 300: four steps and three chests. A full bar starts again at 0, so 200 plus 800
    // leaves nothing. A loss is a single step downwards without a chest. The damaged 50000 is cut
    // to 999, so a gain of 1 brings one chest.
    const struct
    {
        const char* Name;
        int Saved;
        int Increase;
        const char* Steps; // the movements of the bar, each with the type of the chest that it gains
        int Left;
    } cases[] = {
        {"three chests at once", 800, 2500, "800-1000 tutorial, 0-1000 tutorial, 0-1000 default, 0-300 , ", 300},
        {"exactly one chest", 200, 800, "200-1000 tutorial, ", 0},
        {"nothing gained", 200, 0, "", 200},
        {"a loss", 500, -200, "500-300 , ", 300},
        {"a damaged record gives no fifty chests", 50000, 1, "999-1000 tutorial, ", 0},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        RewardsTest test{
            fmt::format(R"("ChestProgressions": [{{ "Id": "games", "ProgressPermilles": {} }}])", c.Saved)};
        std::string steps;
        int chests = 0;
        for (const ChestProgressionStep& step : Increase(test, c.Increase))
        {
            // All steps go into one string, so that a single comparison covers their number,
            // order, values and chest types. A step that gains no chest has a blank type, as in
            // "0-300 , ".
            steps += fmt::format("{}-{} {}, ", step.CurrentValue.Permilles, step.IncreasedValue.Permilles,
                                 step.Chest ? step.Chest->ConfigType : "");
            chests += step.Chest.has_value();
        }
        test.Advance(0.1);
        EXPECT_EQ(steps, c.Steps);
        EXPECT_EQ(test.Saved().ChestProgressions->at(0).ProgressPermilles, c.Left);
        EXPECT_EQ(std::ssize(*test.Saved().RewardChests), chests);
        EXPECT_EQ(test.CountLogged("claim_chest"), chests);
    }
}

TEST(ChestRewards, EachStepIsShownAndEachChestOfferedWhileTheGamesTimeStandsStill)
{
    RewardsTest test;
    // If any part of the display were timed by the game's scaled clock, it would never end at a
    // scale of 0, and the task could not be finished below.
    test.GetEngine().GetClock().SetTimeScale(0);
    Task<> shown = GainProgress(test, WholeChest + 350, 0.5f);
    test.Tap(SendHome);
    test.Finish(std::move(shown));
    // The 1350 permilles make two steps: 0 to 1000, reported as claimable and followed by the
    // offer of its chest, and 0 to 350, reported as mere progress.
    EXPECT_EQ(
        test.FirstMissing({R"(chest_claim_progress_show {"ratio":0.0,"progress":1000.0,"count":1,"type":"claimable"})",
                           R"(chest_gained_open {"source":"pet","pc":0,"currency_cost":30})",
                           R"(chest_claim_progress_show {"ratio":0.0,"progress":350.0,"count":1,"type":"progress"})"}),
        "");
}

TEST(ChestRewards, PlayGoesOnBelowTheProgressAndTheChestWhichWaitsForIt)
{
    RewardsTest test;
    Task<> shown = GainProgress(test, WholeChest);
    test.Advance(0.5);
    EXPECT_TRUE(test.IsShown(Percentage));
    ExpectPlayToGoOn();

    ListOfGames list;
    list.Open();
    // Two seconds pass without the chest, though it is there within one second once the list is
    // closed. So it is the standstill that holds it back, not the length of the bar.
    test.Advance(2);
    EXPECT_FALSE(test.IsShown(SendHome));
    list.Close();
    test.Advance(1);
    EXPECT_TRUE(test.IsShown(SendHome));
    ExpectPlayToGoOn();

    test.Tap(SendHome);
    test.Finish(std::move(shown));
}

TEST(ChestRewards, TheProgressAppearsWhenTheListOfGamesIsClosed)
{
    RewardsTest test;
    ListOfGames list;
    // The list is open before the progress is gained, so the bar has to wait with its very first
    // appearance.
    list.Open();
    Task<> shown = GainProgress(test, 400);
    test.Advance(0.5);
    EXPECT_FALSE(test.IsShown(Percentage));
    list.Close();
    test.Advance(0.5);
    EXPECT_TRUE(test.IsShown(Percentage));
    test.Finish(std::move(shown));
}

TEST(ChestRewards, AGameThatWaitsForTheProgressGoesOnWhenTheListOfGamesIsClosed)
{
    RewardsTest test;
    Task<> shown = GainProgress(test, 400);
    // Here the list opens right after the call. The task must stay unfinished meanwhile, or the
    // game that awaits it would go on below the list, and it must end once the list is closed, or
    // the game would wait forever.
    ListOfGames list;
    list.Open();
    test.Advance(4);
    EXPECT_FALSE(test.IsShown(Percentage));
    EXPECT_FALSE(shown.IsDone());
    list.Close();
    test.Finish(std::move(shown));
}

TEST(ChestRewards, AGameThatWaitsForTheLastChestGoesOnWhenTheListOfGamesIsClosed)
{
    RewardsTest test;
    Task<> shown = GainProgress(test, WholeChest);
    test.Tap(SendHome);
    // A whole bar brings exactly one chest, and that one has just been sent home. Nothing is left
    // to show, and still the task may not end before the list is closed.
    ListOfGames list;
    list.Open();
    test.Advance(4);
    EXPECT_FALSE(shown.IsDone());
    list.Close();
    test.Finish(std::move(shown));
}

TEST(ChestRewards, TheBarFillsInASecondAndRestsUnlessItIsFull)
{
    constexpr float openingDelay = 0.5f;
    // Both bars start at 800 and take a second to fill. The one that reaches 1000 hides at once,
    // while the one that ends at 900 first rests so that the player can read it.
    for (const int end : {WholeChest, 900})
    {
        ScreenTest screens;
        const auto handle = std::make_shared<ChestProgressUIHandle>(
            ChestProgressionStep{Permille{800}, Permille{end}, {}}, openingDelay);
        screens.Open(handle);
        screens.Advance(openingDelay);
        EXPECT_EQ(screens.TextOf(Percentage), "80%");

        screens.Advance(0.6);
        screens.SavePicture("progress");
        // With the 0.6 seconds above, 1.3 seconds have passed since the opening delay: the second
        // of filling is over, but the bar that ends at 900 is still resting.
        screens.Advance(0.7);
        EXPECT_EQ(screens.TextOf(Percentage), fmt::format("{}%", end / 10));
        EXPECT_EQ(handle->State(), end == WholeChest ? UIState::Hide : UIState::Idle);
        EXPECT_EQ(std::ranges::count(screens.Sounds.Played, "Sounds/Tick"), 20)
            << "one every 0.05 seconds, for a second";

        // After 2.4 seconds in all, the rest and the hiding are over for both bars.
        screens.Advance(1.1);
        EXPECT_EQ(handle->State(), UIState::Done);
    }
}

TEST(ChestRewards, TheEndOfTheBarIsHeardAfterItsTicks)
{
    constexpr const char* endOfBar = "Sounds/Pickup";
    RewardsTest test;
    test.Finish(GainProgress(test, 400));
    // The clip must be played exactly once, and also for a bar that stops at 400 and is not full.
    EXPECT_EQ(std::ranges::count(test.GetEngine().Get<Audio>().Plays(), endOfBar, &AudioPlay::Clip), 1);
}

TEST(ChestRewards, TheContentFollowsTheNumberOfChestsThatWereOpened)
{
    RewardsTest test{{},
                     R"([
        { "key": "First Tutorial Chest Config", "labels": ["Chest"], "ChestConfig": { "rewardPools": [{ "Rewards": ["Application/Rewards/Coins200"] }] } },
        { "key": "Second Tutorial Chest Config", "labels": ["Chest"], "ChestConfig": { "rewardPools": [{ "Rewards": ["Application/Rewards/Coins50"] }] } },)" +
                         GenericChestWith(R"({ "Rewards": ["Application/Rewards/Coins300"] })") + "]"};
    // The same player opens all four chests, so the number of opened chests grows with each turn:
    // 200 coins from the first configuration, 50 from the second, and 300 from the generic one for
    // the third and the fourth.
    for (const int coins : {200, 50, 300, 300})
    {
        const ChestId chest = test.Get<IChestController>().OpenHiddenChest().Id;
        const int before = test.State().SoftCurrency;
        // No balance is negative here, so the value -1 would show that the action never ran.
        int coinsAtAction = -1;
        // Calling an empty std::function throws, so the controller has to check each action before
        // it runs it.
        const std::function<void()> emptyAction; // is skipped
        auto opening = test.Get<IChestRewardsController>().OpenHiddenChest(
            chest, {}, {emptyAction, [&] { coinsAtAction = test.State().SoftCurrency; }});
        test.Continue(test.Coins);
        // The cast is to a reference and throws if the reward is not soft currency, so another
        // kind of reward cannot pass unnoticed.
        EXPECT_EQ(dynamic_cast<const ISoftCurrencyRewardConfig&>(*test.Finish(std::move(opening))).Amount(), coins);
        EXPECT_EQ(coinsAtAction, before) << "the caller's actions run before the player gets the content";
        EXPECT_EQ(test.State().SoftCurrency, before + coins);
    }
    EXPECT_EQ(test.FirstMissing({"hidden_chest_opened {}", R"(open_chest {"count":4})"}), "");
}

TEST(ChestRewards, APoolIsDrawnByItsWeightAmongThoseWithSomethingToGive)
{
    // The player has the cap and the chef already. So the second pool, by far the heaviest, counts only when he can get
    // the cat.
    const std::string chest = GenericChestWith(R"(
        { "Weight": 0, "Rewards": ["Application/Rewards/Coins500"] },
        { "Weight": 100, "Rewards": ["Application/Rewards/Hats/cap", "Application/Rewards/Pets/cat", "Application/Rewards/Avatars/chef"] },
        { "Weight": 3, "Rewards": ["Application/Rewards/Coins50"] },
        { "Weight": 1, "Rewards": ["Application/Rewards/Gems5"] })");
    // Without pets, the pools with weights 3 and 1 are left, 4 in total: 0.74 * 4 = 2.96 falls
    // into the coins and 0.76 * 4 = 3.04 into the gems. A draw of 0 must skip the first pool,
    // whose weight is 0. When the cat can be won, the total is 104, and 0.9 * 104 = 93.6 falls
    // into the heavy pool, where only the cat is new. Once the cat is owned, the total is 4 again,
    // and 3.6 gives the gems.
    const struct
    {
        const char* Pets;
        float Draw; // the random number from 0 to 1 that picks the pool
        const char* Reward;
    } cases[] = {
        {"{}", 0, "Coins50"},
        {"{}", 0.74f, "Coins50"},
        {"{}", 0.76f, "Gems5"},
        {R"({ "IsUnlocked": true })", 0.9f, "Pets/cat"},
        {R"({ "IsUnlocked": true, "UnlockedPets": ["cat"] })", 0.9f, "Gems5"},
    };
    for (const auto& c : cases)
    {
        RewardsTest test{fmt::format(
                             R"({}, "PetsSaveState": {}, "AvatarsSaveState": {{ "UnlockedAvatars": ["default", "chef"],
                                        "UnlockedAvatarExtensions": {{ "Hats": {{ "UnlockedExtensions": ["cap"] }} }} }})",
                             HasOpenedTwo, c.Pets),
                         chest};
        test.Get<Random>().QueueUnits({c.Draw});
        EXPECT_EQ(Roll(test), std::string("Application/Rewards/") + c.Reward);
    }
}

TEST(ChestRewards, APoolWithoutWeightIsNotDrawnEvenIfItIsTheOnlyOne)
{
    RewardsTest test{HasOpenedTwo, GenericChestWith(R"({ "Weight": 0, "Rewards": ["Application/Rewards/Coins500"] })")};
    EXPECT_EQ(Roll(test), "");
    EXPECT_EQ(test.CountLogged("No reward available from chest config"), 1);
}

// Otherwise a player who has everything else could never open another chest.
TEST(ChestRewards, EveryShippedChestMayHoldCoins)
{
    RewardsTest test;
    const std::vector<std::string> keys = Assets::Current().FindKeys("Chest");
    EXPECT_EQ(keys.size(), 6u) << "for the first, the second and all later chests, each with and without the hub";
    for (const std::string& key : keys)
    {
        // A pool counts only with a weight above 0, because one without weight is not drawn. Its
        // first reward alone decides whether it is a pool of coins.
        const auto holdsCoins = [](const ChestRewardPoolConfig& pool)
        { return pool.Weight > 0 && pool.Rewards.at(0).Key.starts_with("Application/Rewards/Coins"); };
        EXPECT_TRUE(std::ranges::any_of(test.Load<IChestConfig>(key).RewardPools(), holdsCoins)) << key;
    }
}

TEST(ChestRewards, TheHubHasChestsOfItsOwn)
{
    RewardsTest test{HasOpenedTwo, R"({ "key": "GameHub/Generic Chest Config", "labels": ["Chest"],
                                        "ChestConfig": { "rewardPools": [{ "Rewards": ["Application/Rewards/Coins500"] }] } })"};
    EXPECT_NE(Roll(test), "Application/Rewards/Coins500");
    // The stream is a temporary and closes at the end of this statement, so the file is complete
    // before the application restarts and reads it.
    std::ofstream(test.GetEngine().Options().DataFolder / "remote_config.json") << R"({ "game_hub": true })";
    test.RestartApplication();
    EXPECT_EQ(Roll(test), "Application/Rewards/Coins500");
}
}
