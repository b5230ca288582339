/*
 * Checks how coins are added, reserved, spent and refused, in a shell that starts from a saved
 * balance. The saved amount and the one that counters show are compared separately, because they
 * differ while a reserve is open or an addition has not been shown yet. The goods let a test tell
 * whether the commands that go with a payment were carried out with it.
 */
#include "Application/Scripts/SaveState/ApplicationSaveStateCommands.h"
#include "Application/Scripts/SoftCurrency/ISoftCurrencyController.h"
#include "Application/Scripts/SoftCurrency/SoftCurrencyCommands.h"
#include "Application/Testing/ShellTest.h"

#include <climits>

namespace Corvalenta::Application
{
namespace
{
constexpr bool UpdatesCounters = true;

struct CoinsTest : ShellTest
{
    // The balance goes in as one field of the saved state: 100 becomes "SoftCurrency": 100.
    explicit CoinsTest(int balance, EngineOptions engine = {})
        : ShellTest({.SavedState = fmt::format(R"("SoftCurrency": {})", balance), .Engine = engine})
    {
    }

    ISoftCurrencyController& Coins() const { return Get<ISoftCurrencyController>(); }
    // What counters show, which may lag behind the saved amount.
    int Shown() const { return Coins().CurrentAmount(); }
    // What the coins pay for here: only a mark in the player's record.
    static std::vector<SaveStateCommand> Goods() { return {StoreLowestExpansionPriceCommand{7}}; }
    // The 7 has to match the one in Goods, or bought goods would never be recognised.
    bool HasGoods() const { return State().PriceOfCheapestExpansion == 7; }
};
}

TEST(SoftCurrency, AnAdditionIsSavedAtOnceAndShownWhenAsked)
{
    CoinsTest test{0};
    EXPECT_FALSE(test.Coins().HasGainedSoftCurrency());
    test.Coins().AddSoftCurrency(50, !UpdatesCounters);
    EXPECT_EQ(test.State().SoftCurrency, 50);
    EXPECT_EQ(test.Shown(), 0);
    EXPECT_TRUE(test.Coins().HasGainedSoftCurrency());

    // Zero is refused like a negative amount, and the goods with it. The counters still move from
    // 0 to the 50 saved before.
    test.Coins().AddSoftCurrency(0, test.Goods());
    EXPECT_EQ(test.CountLogged("Attempt to add negative amount of soft currency"), 1);
    EXPECT_FALSE(test.HasGoods());
    EXPECT_EQ(test.Shown(), 50) << "the refused addition has updated the counters";

    // 50 and INT_MAX together do not fit into an int. The balance stops at INT_MAX, and the goods
    // are still handed over.
    test.Coins().AddSoftCurrency(INT_MAX, test.Goods());
    EXPECT_TRUE(test.HasGoods());
    EXPECT_EQ(test.Shown(), INT_MAX);
}

TEST(SoftCurrency, CompletingTakesAllThatWasPreparedOrNothing)
{
    // Reserves add up and lower what is shown: 30 and 30 of 100 show 40. A sum above the balance
    // shows as negative, 150 as -50, and completing then gives it all back. With nothing reserved
    // the answer is true, but no goods are handed over. INT_MAX twice and 2 make 2 to the power of
    // 32, which would wrap to 0 in 32 bits and pass for an empty reserve.
    const struct
    {
        const char* Name;
        std::vector<int> Prepared; // of 100 coins
        int ShownMeanwhile;
        bool Answer;
        int Balance;
        bool HasGoods;
    } cases[] = {
        {"in two steps", {30, 30}, 40, true, 40, true},
        {"everything", {100}, 0, true, 0, true},
        {"too much", {150}, -50, false, 100, false},
        {"nothing", {}, 100, true, 100, false},
        {"a negative amount is ignored", {30, -20}, 70, true, 70, true},
        {"beyond all numbers", {INT_MAX, INT_MAX, 2}, INT_MIN, false, 100, false},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        CoinsTest test{100};
        for (const int amount : c.Prepared)
        {
            test.Coins().PrepareSpending(amount);
        }
        EXPECT_EQ(test.Shown(), c.ShownMeanwhile);
        EXPECT_EQ(test.Coins().CompleteSpending(test.Goods()), c.Answer);
        EXPECT_EQ(test.Shown(), c.Balance);
        EXPECT_EQ(test.State().SoftCurrency, c.Balance);
        EXPECT_EQ(test.HasGoods(), c.HasGoods);
    }
}

TEST(SoftCurrency, AReserveThatIsDiscardedOrLeftOpenTakesNothing)
{
    CoinsTest test{100};
    test.Coins().PrepareSpending(30);
    test.Coins().DiscardPreparedSpending();
    EXPECT_EQ(test.Shown(), 100);

    test.Coins().PrepareSpending(30);
    // The reserve stays open across the addition but is not saved: after the restart its 30 coins
    // are back, and the added 5 are kept.
    test.Coins().AddSoftCurrency(5, UpdatesCounters);
    EXPECT_EQ(test.Shown(), 100 - 30 + 5);
    test.RestartApplication();
    EXPECT_EQ(test.Shown(), 100 + 5);
}

TEST(SoftCurrency, NoCommandMakesDebts)
{
    CoinsTest test{-5};
    EXPECT_EQ(test.Shown(), 0);
    // The saved debt was read as 0, so one coin is already too much, and zero coins are no
    // payment. Both commands report failure and leave the goods out.
    EXPECT_FALSE(test.Modify(RemoveSoftCurrencyCommand{1, test.Goods()}));
    EXPECT_FALSE(test.Modify(RemoveSoftCurrencyCommand{0, test.Goods()}));
    EXPECT_EQ(test.CountLogged("Attempt to remove non positive amount"), 2);
    EXPECT_EQ(test.State().SoftCurrency, 0);
    EXPECT_FALSE(test.HasGoods());
}

TEST(SoftCurrency, TheKeyOneGivesAThousandCoinsOnlyToDevelopers)
{
    for (const bool isDeveloper : {false, true})
    {
        CoinsTest test{0, {.HasDeveloperTools = isDeveloper}};
        test.PressKey(Key::Digit1);
        EXPECT_EQ(test.Shown(), isDeveloper ? 1000 : 0);
    }
}
}
