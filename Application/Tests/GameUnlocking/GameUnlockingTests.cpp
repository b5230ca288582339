/*
 * Checks when games unlock, what it costs to open them sooner, and how rewards give them away. The
 * first tests work on trigger configurations alone, while the later ones start the whole
 * application through SelectionTest and compare its schedule, saved state and gems. A game's time
 * comes from its position in the order, so many cases change the order or the set of games and
 * watch the times move along. Tests that restart the application set the clock first, because the
 * age of the saved order decides whether a new one is taken. The reward tests share a fixture in
 * which two games are still locked.
 */
#include "Application/Scripts/DailyLoginRewards/IDailyLoginRewardsController.h"
#include "Application/Scripts/GameInitialization/GameManifest.h"
#include "Application/Scripts/GameInitialization/IGameInfoProvider.h"
#include "Application/Scripts/GameSelection/GameUnlockNotifications.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/GameUnlocking/GameUnlockOrderConfig.h"
#include "Application/Scripts/GameUnlocking/GameUnlockTriggersConfig.h"
#include "Application/Scripts/GameUnlocking/GameUnlockingCommands.h"
#include "Application/Scripts/GameUnlocking/GameUnlockingSaveState.h"
#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Application/Scripts/Rewards/IRewardConfig.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/Rewards/RewardHandler.h"
#include "Application/Tests/GameSelection/SelectionTest.h"
#include "Engine/Content/Assets.h"
#include "Utils/Values/BreadCrumb.h"

#include <set>

namespace Corvalenta::Application
{
namespace
{
// One line for each game: "home 30" if Home opens half an hour after the first start, and "home" if it is unlocked.
Lines Schedule(const SelectionTest& test)
{
    // A locked game without a time would appear with a wait of 0, because the first start stands
    // in for the missing time.
    Lines lines;
    for (const GameUnlockRequirement& unlock : test.Get<IGameUnlockingController>().GetUnlocks())
    {
        const auto wait = unlock.UnlockTime.value_or(SelectionTest::FirstStart) - SelectionTest::FirstStart;
        lines.push_back(unlock.Game.ToString() + (unlock.Unlocked ? "" : fmt::format(" {}", wait.TotalMinutes())));
    }
    return lines;
}

template <class T>
Asset<T> Load(SelectionTest& test, const char* key)
{
    const Asset<T> asset = Assets::Current().Load<T>(key);
    // Loading goes on while the test lets time pass, so the asset may be used only after this
    // wait.
    test.Await([&] { return asset.IsDone(); }, "it is loaded");
    return asset;
}

// Stands for a position that has no time of its own. It is negative so that it differs from a wait
// of 0, which the keys can produce.
constexpr double NoWait = -1;

std::vector<double> MinutesOfFirstFive(const GameUnlockTriggersConfig& config)
{
    std::vector<double> minutes;
    for (int position = 0; position < 5; ++position)
    {
        // Position 0 belongs to the starting game, which has no wait, so the lists expected below
        // begin with NoWait.
        minutes.push_back(config.TimeUntilUnlock(position).value_or(TimeSpan::FromMinutes(NoWait)).TotalMinutes());
    }
    return minutes;
}
}

TEST(GameUnlockTriggers, CountFromEachOtherOrFromTheFirstStart)
{
    const auto after = [](int minutes)
    { return GameUnlockTriggerWithTimeConfig{.Time = TimeSpan::FromMinutes(minutes), .IsRelative = true}; };
    const auto at = [](int minutes)
    { return GameUnlockTriggerWithTimeConfig{.Time = TimeSpan::FromMinutes(minutes), .IsRelative = false}; };
    // A relative trigger counts from the latest time so far, not from the one just before it. In
    // the second case the times 30 and 10 are followed by an offset of 5, which gives 30 + 5 = 35
    // and not 15. A missing trigger leaves its position without a time but keeps the sum: 60,
    // nothing, then 60 + 15 = 75.
    const struct
    {
        const char* Name;
        GameUnlockTriggersConfig Config; // a list of triggers, and the one for each game after that list
        std::vector<double> Minutes;
    } cases[] = {
        {"relative", {{after(10), after(20)}, after(30)}, {NoWait, 10, 30, 60, 90}},
        {"an earlier time does not turn the offset back", {{at(30), at(10), after(5)}, at(7)}, {NoWait, 30, 10, 35, 7}},
        {"without times", {{at(60), std::nullopt, after(15)}, std::nullopt}, {NoWait, 60, NoWait, 75, NoWait}},
    };
    for (const auto& c : cases)
    {
        EXPECT_EQ(MinutesOfFirstFive(c.Config), c.Minutes) << c.Name;
    }
}

// The pieces of a key are relative waits, and the last one repeats for the positions after it. "5-
// 10 -+30" gives 5, 5 + 10 = 15, 15 + 30 = 45, and then 45 + 30 = 75. In "5-2x--1" both "2x" and
// the empty piece add nothing, so the time stays at 5 until the final 1 makes it 6.
TEST(GameUnlockTriggers, AreReadFromMinutesBetweenHyphens)
{
    // A piece that is no number counts as 0.
    const std::pair<const char*, std::vector<double>> cases[] = {{"5- 10 -+30", {NoWait, 5, 15, 45, 75}},
                                                                 {"7", {NoWait, 7, 14, 21, 28}},
                                                                 {"5-2x--1", {NoWait, 5, 5, 5, 6}},
                                                                 {"default", {NoWait, 0, 0, 0, 0}}};
    for (const auto& [key, minutes] : cases)
    {
        EXPECT_EQ(MinutesOfFirstFive(*GameUnlockTriggersBuilder::TryBuildUnlockTriggersConfigFromKey(key)), minutes)
            << key;
    }
    // A blank key gives no configuration at all, unlike "default", which gives one whose waits are
    // all 0.
    EXPECT_FALSE(GameUnlockTriggersBuilder::TryBuildUnlockTriggersConfigFromKey(" \t"));
}

TEST(GameUnlocking, HasAPlaceATimeAndAPriceForEveryGameOfTheManifest)
{
    SelectionTest test({.Games = AllGames});
    std::set<std::string> ordered;
    // Both sides become sets, so this compares which games are listed and not their order. A game
    // added to only one of the two assets fails here.
    for (const GameId& game : Load<GameUnlockOrderConfig>(test, "Application/GameUnlockOrderConfig")->UnlockOrder)
    {
        ordered.insert(*game.Value() + "/Context");
    }
    const auto manifest = Load<ApplicationManifestConfig>(test, "Application/ApplicationManifestConfig");
    EXPECT_EQ(ordered, std::set(manifest->GameContexts().begin(), manifest->GameContexts().end()));

    // A price depends on the time that is left, and starting the application may have used some.
    // Both tables below count from the first start itself.
    test.SetMinutes(0);
    const auto& unlocking = test.Get<IGameUnlockingController>();
    // From the second day on, games open at the hour at which the player first came, so that their notifications wake
    // nobody.
    const int minutes[] = {0, 2, 3, 10, 20, 30, 45, 60, 90, 120, 180, 1440, 2880, 4320, 5760, 7200, 8640, 10080, 11520};
    // Half a gem for each minute, rounded up to a multiple of 5.
    const int gems[] = {0, 5, 5, 5, 10, 15, 25, 30, 45, 60, 90, 720, 1440, 2160, 2880, 3600, 4320, 5040, 5760};
    const Lines schedule = Schedule(test);
    ASSERT_EQ(schedule.size(), AllGames.size());
    // The starting game at index 0 is unlocked already, so its line in the schedule has no
    // minutes.
    for (std::size_t i = 1; i < AllGames.size(); ++i)
    {
        const GameId game(AllGames[i]);
        EXPECT_EQ(schedule[i], fmt::format("{} {}", game.ToString(), minutes[i]));
        EXPECT_EQ(unlocking.GenerateGameUnlockOffer(game).UnlockPrice, gems[i]) << AllGames[i];
    }
}

// Absent games are dropped before times are given out, so the games after them move up. The
// starting game always takes the first place and needs no time. With DedozIvozir in front,
// RaraDuvavad gets the 2 minutes of the second place and GrowthEater the 3 of the third.
TEST(GameUnlocking, BeginsWithTheStartingGameAndGivesAbsentGamesNoPlace)
{
    // In the case with odd codes, the first "ro" takes RovivOvoduze and the last one RoziRuriz,
    // while "xx" and the second "ho" take no place. The waits "1-2" then give 1, 1 + 2 = 3 and 3 +
    // 2 = 5. Sunny stands first among the games but opens last, since the order does not name it.
    const struct
    {
        const char* Name;
        SelectionOptions Options;
        Lines Schedule;
    } cases[] = {
        {"the player began with the third game",
         {.FirstGame = "DedozIvozir"},
         {"dedozivozir", "raraduvavad 2", "growtheater 3", "home 10"}},
        {"the player began with a game that is absent",
         {.FirstGame = "VarIvur"},
         {"raraduvavad", "growtheater 2", "dedozivozir 3", "home 10"}},
        {"a starting game that is not in the order replaces its first one",
         {.RemoteValues = R"({"game_unlock_order": "gr-ho"})"},
         {"raraduvavad", "home 2"}},
        {"codes in any case, unknown, repeated, and shared by two games",
         {.Games = {"RaraDuvavad", "RovivOvoduze", "RoziRuriz", "Home"},
          .RemoteValues = R"({"game_unlock_order": " RA-xx-ro -ho-ho-ro", "game_unlock_triggers": "1-2"})"},
         {"raraduvavad", "rovivovoduze 1", "home 3", "roziruriz 5"}},
        {"a new game that no list names",
         {.Games = {"Sunny", "RaraDuvavad", "Home"},
          .Assets = R"({ "key": "Sunny", "labels": ["Playable"], "scene": [] })"},
         {"raraduvavad", "home 2", "sunny 3"}},
        {"only one game", {.Games = {"RaraDuvavad"}}, {"raraduvavad"}},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        SelectionTest test(c.Options);
        EXPECT_EQ(Schedule(test), c.Schedule);
        // With a single game there is nothing to choose from. The starting game needs no
        // notification, hence one fewer than there are games.
        EXPECT_EQ(test.Get<IGameSelectionController>().IsGameSelectionAvailable(), c.Schedule.size() > 1);
        EXPECT_EQ(test.Get<GameUnlockNotifications>().CollectNotifications().size(), c.Schedule.size() - 1);
    }
}

// The order and the triggers are stored with the player when first read. After 24 hours a
// different order may replace the stored one, but the triggers stay as they were, so a player's
// waits do not change with the remote values.
TEST(GameUnlocking, KeepsItsKeysAndLooksAtTheOrderAgainAfterADay)
{
    SelectionTest test({.RemoteValues = R"({"game_unlock_order": "ra-ho", "game_unlock_triggers": "5000"})"});
    // Reads the state anew at each call, since the test restarts the application in between. Days
    // counts whole days, so a fetch at 25 hours shows as day 1.
    const auto keys = [&]
    {
        const GameUnlockingSaveState& record = *test.State().GameUnlockingSaveState;
        return fmt::format("{} {} on day {}", *record.GameUnlockOrderKey, *record.GameUnlockTriggersKey,
                           (record.LastSuccesfulFetch - SelectionTest::FirstStart).Days());
    };
    EXPECT_EQ(test.FirstMissing({R"(user property {"game_unlock_order":"ra-ho"})",
                                 R"(user property {"game_unlock_triggers":"5000"})"}),
              "");

    test.SetMinutes(23 * 60);
    test.StartAgain(R"({"game_unlock_order": "ra-gr", "game_unlock_triggers": "1"})");
    EXPECT_EQ(keys(), "ra-ho 5000 on day 0") << "the order was read less than 24 hours ago";

    test.SetMinutes(25 * 60);
    // An unchanged order does not renew the time of the fetch, which stays on day 0. That is why
    // the next start, at the same 25 hours, may still take another order.
    test.StartAgain(R"({"game_unlock_order": "ra-ho"})");
    EXPECT_EQ(keys(), "ra-ho 5000 on day 0") << "the order is still the same";
    test.StartAgain("{}");
    EXPECT_EQ(keys(), "default 5000 on day 1") << "only the order can change";
    EXPECT_TRUE(test.HasReported(R"(user property {"game_unlock_order":"default"})"));
    // The stored "5000" is one relative wait that repeats, so it applies to the longer default
    // order as 5000, 10000 and 15000 minutes.
    EXPECT_EQ(Schedule(test), (Lines{"raraduvavad", "growtheater 5000", "dedozivozir 10000", "home 15000"}));

    // With both keys already stored, neither command is accepted.
    EXPECT_FALSE(test.Modify(SetFixedGameUnlockTriggersSaveStateCommand{"1"}));
    EXPECT_FALSE(test.Modify(SetFixedGameUnlockOrderSaveStateCommand{}));
}

// An order in which no code fits leads to an error and the default order, while the stored wait
// remains. That wait is about 190,000 years, so adding it up must stop at the latest date. A sum
// that wrapped round into the past would open the games at once, which the last check would
// notice.
TEST(GameUnlocking, FallsBackOnTheDefaultOrderAndSaturatesAbsurdTimes)
{
    SelectionTest test({.RemoteValues = R"({"game_unlock_order": "ra", "game_unlock_triggers": "99999999999"})"});
    // The error is announced before the restart that logs it.
    test.ExpectError("Unable to get game unlocking config from key 'xx' via any method.");
    test.SetMinutes(25 * 60);
    test.StartAgain(R"({"game_unlock_order": "xx"})");
    const auto& unlocking = test.Get<IGameUnlockingController>();
    ASSERT_EQ(unlocking.GetUnlocks().size(), 4);
    EXPECT_EQ(unlocking.GetUnlocks().back().UnlockTime, DateTime::MaxValue);
    EXPECT_GT(unlocking.GenerateGameUnlockOffer(GameId("Home")).UnlockPrice, 2'000'000'000)
        << "the price does not overflow";
    EXPECT_EQ(*test.State().UnlockedGames, Lines{"raraduvavad"});
}

// While the game runs, due games open one after another, about a second apart, so that each is
// announced by itself. At a start, everything that came due in the meantime is unlocked together.
TEST(GameUnlocking, OpensDueGamesOneASecondAndAllOfThemAtAStart)
{
    SelectionTest test({.Games = AllGames});
    Lines heard;
    // The handler refers to the local list, and the subscription lasts until it is ended below,
    // before the application is restarted.
    Subscription hearing = test.Get<IGameUnlockingController>().NewAvailableGame().Subscribe(
        [&](const GameId& game) { heard.push_back(game.ToString()); });
    // With the clock standing still, Advance lets the check for due games run without moving the
    // time that SetMinutes has set.
    test.GetEngine().GetClock().SetTimeScale(0);

    test.SetMinutes(1.9);
    test.Advance(2);
    EXPECT_EQ(heard, Lines{});
    // At five minutes both GrowthEater (2) and DedozIvozir (3) are due, but the first second
    // brings only the earlier one.
    test.SetMinutes(5);
    test.Advance(1);
    EXPECT_EQ(heard, Lines{"growtheater"});
    test.Advance(3);
    EXPECT_EQ(heard, (Lines{"growtheater", "dedozivozir"}));

    // Games that are open have no notification any more, so the first one left is for Home, at ten
    // minutes.
    const Notification next = test.Get<GameUnlockNotifications>().CollectNotifications().front();
    EXPECT_EQ(next.Body, "Home has been unlocked and is ready to play. Try it now!");
    EXPECT_EQ(next.Source, "unlock-home");
    EXPECT_EQ(next.ScheduleDateTime, SelectionTest::FirstStart + TimeSpan::FromMinutes(10));

    hearing.End();
    test.SetMinutes(240);
    test.StartAgain("{}");
    // The times up to 240 minutes are 0, 2, 3, 10, 20, 30, 45, 60, 90, 120 and 180, which makes 11
    // games with the starting one.
    EXPECT_EQ(test.Saved().UnlockedGames->size(), 11) << "all that open within four hours";
}

// An offer carries the price from when it was made, but buying looks at the state of the game at
// that moment. A game that is owned or due is granted without payment, and an offer with a
// negative price is refused, since it would add gems.
TEST(GameUnlocking, SellsAGameOnlyWhileThereIsTimeToSave)
{
    SelectionTest test({.SavedState = R"("PremiumCurrency": 12)"});
    auto& unlocking = test.Get<IGameUnlockingController>();
    const auto buy = [&](const GameUnlockOffer& offer)
    { return test.Finish(unlocking.TryPurchaseGameUnlockOffer(offer, "test", {})); };

    const GameUnlockOffer home = unlocking.GenerateGameUnlockOffer(GameId("Home"));
    EXPECT_FALSE(buy({home.Game, -5}));
    EXPECT_TRUE(buy(home));
    EXPECT_TRUE(buy(home)) << "it is the player's already";
    EXPECT_EQ(test.State().PremiumCurrency, 7) << "Home has cost 5 gems, and only once";

    // This offer is kept past the game's time on purpose. It still says 5 gems when it is used at
    // 13 minutes, and yet the balance stays at 7.
    const GameUnlockOffer stale = unlocking.GenerateGameUnlockOffer(GameId("DedozIvozir"));
    EXPECT_EQ(stale.UnlockPrice, 5);
    test.SetMinutes(13);
    EXPECT_EQ(unlocking.GenerateGameUnlockOffer(stale.Game).UnlockPrice, 0) << "its time has come";
    EXPECT_TRUE(buy(stale));
    EXPECT_EQ(test.State().PremiumCurrency, 7);
    // The list keeps the order in which the games were got, not the order of the schedule.
    EXPECT_EQ(*test.State().UnlockedGames, (Lines{"raraduvavad", "home", "dedozivozir"}));
}

TEST(GameUnlocking, GivesAGameOnTheSecondDayOrGemsWhereItIsAbsent)
{
    // The second day's reward names RoziRuriz. The second round puts Home in its place, so the
    // calendar has to offer gems and a plain day button instead.
    for (const bool isThere : {true, false})
    {
        SCOPED_TRACE(isThere);
        // The player has got the first day's reward. He is far enough on the star pass for daily rewards, and is asked
        // nothing about notifications.
        SelectionTest test(
            {.Games = {"RaraDuvavad", isThere ? "RoziRuriz" : "Home"},
             .SavedState = R"("HasNotificationsBeenAsked": true, "DailyLoginRewardsSaveState": {"ClaimCount": 1},
                                             "MissionRoadSaveState": {"CompletedStepsCount": 7})"});
        test.Get<IDailyLoginRewardsController>().TryShowDailyRewardFlow({}).Forget();
        test.Advance(1.5);
        test.SavePicture(isThere ? "SecondDay" : "SecondDayWithoutTheGame");
        test.Tap(isThere ? "DailyLoginRewardsUI/_gameRewardButton" : "DailyLoginRewardsUI/Day2/_button");
        test.Advance(2);
        EXPECT_EQ(test.IsShown("GameUnlockRewardUI/PictureOfRoziRuriz"), isThere);
        EXPECT_EQ(test.State().UnlockedGames->size(), isThere ? 2 : 1);
        EXPECT_EQ(test.State().PremiumCurrency, isThere ? 0 : 10) << "the gems that the calendar gives instead";
    }
}

// Holds four rewards for the tests: one for whichever game comes next, one for a game already
// owned and without a fallback, one for a locked game, and one for a game that does not exist.
// With Home and RaraDuvavad open, GrowthEater and DedozIvozir are left to give.
class GameUnlockReward : public testing::Test, protected SelectionTest
{
protected:
    // The last game was unlocked out of its turn, and two are still locked.
    GameUnlockReward()
        : SelectionTest({.SavedState = R"("UnlockedGames": ["home", "raraduvavad"])", .Assets = R"(
        { "key": "Next", "GameUnlockRewardConfig": { "fallback": "Application/Rewards/Gems10" } },
        { "key": "Home", "GameUnlockRewardConfig": { "isSpecificGame": true, "gameId": "Home", "fallback": null } },
        { "key": "Runner", "GameUnlockRewardConfig": { "isSpecificGame": true, "gameId": "DedozIvozir", "fallback": "Application/Rewards/Gems10" } },
        { "key": "Absent", "GameUnlockRewardConfig": { "isSpecificGame": true, "gameId": "VarIvur", "fallback": "Application/Rewards/Gems10" } })"})
    {
    }

    const IRewardConfig& Reward(const char* key) { return *Load<IRewardConfig>(*this, key); }
    Owned<RewardHandler> LoadHandler(const char* key)
    {
        return Finish(Get<IRewardsController>().LoadRewardHandler(Reward(key), {}));
    }
    // `skipped` is how many games other rewards will unlock before this one.
    bool GivesGame(const char* key, int skipped)
    {
        const IRewardConfig& reward = Reward(key);
        // The controller answers with the very config it was given if that one yields a game, and
        // otherwise with another, so comparing addresses is enough.
        return &Get<IGameUnlockingController>().GetEffectiveUnlockFromConfig(reward, skipped) == &reward;
    }
};

TEST_F(GameUnlockReward, GivesTheFirstLockedGameAndAnnouncesIt)
{
    // Two games are locked. If one other reward comes first, a game is left for this one; after
    // two there is none. A reward for a particular game ignores that count, so "Runner" still
    // gives its game after two.
    EXPECT_TRUE(GivesGame("Next", 1));
    EXPECT_FALSE(GivesGame("Next", 2));
    EXPECT_TRUE(GivesGame("Runner", 2));
    EXPECT_FALSE(GivesGame("Absent", 0));

    Task<> claim = Get<IRewardsController>().ClaimReward(Reward("Next"), "test", {}, {});
    AwaitShown("GameUnlockRewardUI/PictureOfGrowthEater");
    Advance(1.5);
    EXPECT_EQ(TextOf("GameUnlockRewardUI/Message"), "GrowthEater");
    SavePicture("GameUnlockReward");
    // The claim lasts as long as its screen is open, so the tap has to come before Finish.
    Tap("GameUnlockRewardUI/_continueButton");
    Finish(std::move(claim));
    EXPECT_EQ(*Saved().UnlockedGames, (Lines{"home", "raraduvavad", "growtheater"}));
    EXPECT_EQ(State().PremiumCurrency, 0);
}

// The unlocked game and the commands passed along with the claim must reach the file together. If
// the game were saved alone, a restart could find the reward still unclaimed and give it a second
// time.
TEST_F(GameUnlockReward, IsNeverInTheFileWithoutTheMarkOfItsClaim)
{
    // Any value of the record could be the mark.
    struct MarkClaimed
    {
        void Execute(ApplicationSaveState& state) const { state.PriceOfCheapestExpansion = 1; }
    };
    Task<> claim = Get<IRewardsController>().ClaimReward(LoadHandler("Next"), "test", {MarkClaimed{}}, {});
    // The state changes at once, while the screen is still open. The file may lag behind, so the
    // next check accepts both or neither, but not one without the other.
    EXPECT_EQ(State().UnlockedGames->size(), 3);
    EXPECT_EQ(Saved().UnlockedGames->size() == 3, Saved().PriceOfCheapestExpansion.has_value());
    Tap("GameUnlockRewardUI/_continueButton");
    Finish(std::move(claim));
    EXPECT_EQ(Saved().UnlockedGames->size(), 3);
}

// The five handlers are loaded while both games are still locked, so a choice made at loading
// would promise the same game twice. Claimed in turn, "Runner" takes DedozIvozir and "Next" takes
// GrowthEater. The other three find nothing to give and add 10 gems each, up to 30.
TEST_F(GameUnlockReward, DecidesOnItsFallbackWhenItIsClaimed)
{
    std::vector<Owned<RewardHandler>> handlers;
    for (const char* key : {"Runner", "Next", "Next", "Runner", "Absent"})
    {
        handlers.push_back(LoadHandler(key));
    }
    std::vector<int> gems;
    for (const auto& handler : handlers)
    {
        handler->Claim("test");
        gems.push_back(State().PremiumCurrency);
    }
    EXPECT_EQ(gems, (std::vector{0, 0, 10, 20, 30})) << "two games were left for the first two rewards";
    EXPECT_EQ(*State().UnlockedGames, (Lines{"home", "raraduvavad", "dedozivozir", "growtheater"}));
}

// Home is already owned and its reward has no fallback. Nobody taps anything here, so the claim
// has to end by itself, leaving only a line in the log.
TEST_F(GameUnlockReward, ShowsNothingWithoutAGameOrAFallback)
{
    Finish(Get<IRewardsController>().ClaimReward(Reward("Home"), "test", {}, {}), 1);
    EXPECT_EQ(CountLogged("No valid game available to show unlock"), 1);
}
}
