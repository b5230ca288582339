/*
 * Checks the gem balance from payment and gain to the reward screen and the offer made when gems
 * run short. Two amounts are compared throughout: the one in the save state, and the one that
 * counters show, which may be behind. GemsTest starts a shop test from a given saved balance and
 * uses a mark in the record as the goods, so a test can see whether a payment delivered. Purchases
 * run as tasks that wait for screens, so a test starts one, taps through its screens and then
 * finishes it.
 */
#include "Application/Scripts/PremiumCurrency/Cheats/PremiumCurrencyCheatsPageUI.h"
#include "Application/Scripts/PremiumCurrency/IShopConnectedPremiumCurrencyController.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardConfig.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardsUI.h"
#include "Application/Scripts/PremiumCurrency/RemovePremiumCurrencyCommand.h"
#include "Application/Scripts/Rewards/IRewardsController.h"
#include "Application/Scripts/SaveState/ApplicationSaveStateCommands.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Testing/ScreenTest.h"
#include "Application/Tests/Shop/ShopTest.h"

#include <climits>

namespace Corvalenta::Application
{
namespace
{
// Gives the bare bool a name at the call; with !UpdatesCounters only the saved amount grows.
constexpr bool UpdatesCounters = true;

using MarkDoublingUnused = PremiumCurrencyCheatsPageUI::MarkDoublePremiumCurrencyUnused;

struct GemsTest : ShopTest
{
    // The balance goes in as saved JSON, so it passes through loading like a player's file. That
    // is how the test with -40 reaches the handling of a negative amount.
    explicit GemsTest(int balance) : ShopTest({.SavedState = fmt::format(R"("PremiumCurrency": {})", balance)}) {}

    // What counters show, which may lag behind the saved amount.
    int Shown() const { return Gems().CurrentAmount(); }
    // What the gems pay for here: only a mark in the player's record.
    static std::vector<SaveStateCommand> Goods() { return {StoreLowestExpansionPriceCommand{7}}; }
    // Must be the same number as in Goods, or a delivery would go unnoticed.
    bool HasGoods() const { return State().PriceOfCheapestExpansion == 7; }
    // Without enough gems the task stays open while the offer of packs is on screen.
    Task<bool> SpendOrOffer(int price) const
    {
        return Get<IShopConnectedPremiumCurrencyController>().TrySpend(price, "test", Goods(), {});
    }
};
}

TEST(PremiumCurrency, APaymentDeliversAndIsReportedOrDoesNothingAtAll)
{
    // Tried against a balance of 30. A price of 0 is an ordinary payment with goods and a report,
    // while a negative price is refused with a logged warning; being one gem short is refused
    // without one.
    const struct
    {
        const char* Name;
        int Price;
        bool IsPaid;
        int Warnings;
    } cases[] = {{"one too few", 31, false, 0}, {"all", 30, true, 0}, {"free", 0, true, 0}, {"negative", -5, false, 1}};

    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        // A new application for each case, since balance, goods and log would otherwise carry
        // over.
        GemsTest test{30};
        const int left = c.IsPaid ? 30 - c.Price : 30;
        EXPECT_EQ(test.Gems().TrySpend(c.Price, "test", test.Goods()), c.IsPaid);
        EXPECT_EQ(test.Shown(), left);
        EXPECT_EQ(test.State().PremiumCurrency, left);
        EXPECT_EQ(test.HasGoods(), c.IsPaid);
        // Doubled braces are fmt's way to write single ones. For the price of 30 the text is
        // {"source":"test","count":30,"pc":0}.
        EXPECT_EQ(test.HasReported(fmt::format(R"(pc_spend {{"source":"test","count":{},"pc":{}}})", c.Price, left)),
                  c.IsPaid);
        EXPECT_EQ(test.CountLogged("af_spent_credits") > 0, c.IsPaid);
        EXPECT_EQ(test.CountLogged("Attempt to"), c.Warnings);
    }
}

TEST(PremiumCurrency, WhoHearsOfAPaymentComesBeforeItsReportAndTheCounter)
{
    GemsTest test{30};
    int timesHeard = 0;
    const Subscription listening = test.Get<ISaveStateController>().SubscribeToChanges<RemovePremiumCurrencyCommand>(
        [&]
        {
            // Without this count the checks below would pass unnoticed if the listener were not
            // called at all.
            ++timesHeard;
            EXPECT_TRUE(test.HasGoods());
            EXPECT_EQ(test.CountLogged("pc_spend"), 0);
            // The saved amount is being reduced by 10, but the counter must still show the old 30
            // at this point.
            EXPECT_EQ(test.Shown(), 30);
        });
    test.Gems().TrySpend(10, "test", test.Goods());
    EXPECT_EQ(timesHeard, 1);
}

TEST(PremiumCurrency, TheCounterLagsUntilItIsUpdatedAndStopsAtTheLargestNumber)
{
    GemsTest test{10};
    // The saved amount becomes 60 while the counter stays at 10. HasEnoughToSpend goes by the
    // counter, so 40 is still too much.
    test.Gems().AddPremiumCurrency(50, std::string(30, 'a') + std::string(100, 'b'), !UpdatesCounters);
    EXPECT_EQ(test.State().PremiumCurrency, 60);
    EXPECT_FALSE(test.Gems().HasEnoughToSpend(40));
    EXPECT_TRUE(test.HasReported(fmt::format(R"(pc_gain {{"source":"{}","count":50,"pc":60}})", std::string(100, 'b'))))
        << "the last 100 characters of the source";

    // Adding nothing logs a complaint and is reported all the same, and it brings the counter up
    // to the saved 60, so 40 can now be spent.
    test.Gems().AddPremiumCurrency(0, "test", UpdatesCounters);
    EXPECT_EQ(test.CountLogged("Attempt to add negative amount of soft currency in AddPremiumCurrencyCommand"), 1);
    EXPECT_TRUE(test.HasReported(R"(pc_gain {"source":"test","count":0,"pc":60})"));
    EXPECT_TRUE(test.Gems().HasEnoughToSpend(40));
    EXPECT_TRUE(test.Gems().HasGainedPremiumCurrency().Get());

    // 60 + INT_MAX does not fit into an int, so the sum has to stop at INT_MAX instead of wrapping
    // round to a negative balance.
    test.Gems().AddPremiumCurrency(INT_MAX, "test", UpdatesCounters);
    EXPECT_EQ(test.Shown(), INT_MAX);
}

TEST(PremiumCurrency, ADebtInTheFileIsDroppedAndACompensationShowsAtOnce)
{
    GemsTest test{-40};
    EXPECT_EQ(test.Shown(), 0);
    EXPECT_EQ(test.CountLogged("negative (-40)"), 1);
    // The compensation reaches the counter without a separate update, and it does not count as
    // gained gems.
    test.Modify(ConsolidateForSaveStateResetCommand{.BoostTokenAmount = 100, .PremiumCurrencyAmount = 100});
    EXPECT_EQ(test.Shown(), 100);
    EXPECT_FALSE(test.Gems().HasGainedPremiumCurrency().Get());
}

TEST(PremiumCurrency, OnlyOneBoughtPackIsDoubledAndOnlyWhileTheRecordSaysSo)
{
    GemsTest test{0};
    const IShopProductConfig& pack = test.Load("Application/Shop/TinyGems"); // 80 gems
    // Takes a payout that has already started, checks its reward screen, collects the gems and
    // only then finishes the task.
    const auto expectPayout = [&](auto task, int amount, bool isDoubled)
    {
        test.AwaitShown("PremiumCurrencyRewardsUI/_continueButton");
        test.Advance(1);
        EXPECT_EQ(test.TextOf("PremiumCurrencyRewardsUI/_amountText"), std::to_string(amount));
        EXPECT_EQ(test.IsShown("PremiumCurrencyRewardsUI/_bonusBanner"), isDoubled);
        test.SavePicture(isDoubled ? "GemRewardDoubled" : "GemReward");
        test.CollectGems();
        test.Finish(std::move(task));
    };
    const auto buy = [&] { return test.Shop().TryPurchaseProduct(pack, "test", {}); };
    constexpr bool isDoubled = true;
    expectPayout(buy(), 80, !isDoubled);

    // The mark waits for a bought pack: the gift of 5 leaves it alone, the next pack pays 2 * 80 =
    // 160 and uses it up, and the one after pays 80 again.
    test.Modify(MarkDoublingUnused{});
    const PremiumCurrencyRewardConfig gift{5};
    expectPayout(test.Get<IRewardsController>().ClaimReward(gift, "gift", {}, {}), 5, !isDoubled);
    expectPayout(buy(), 160, isDoubled);
    expectPayout(buy(), 80, !isDoubled);
    EXPECT_EQ(test.Shown(), 80 + 5 + 160 + 80);
    // 245 is the balance right after the doubled pack: 80 + 5 + 160.
    EXPECT_EQ(test.FirstMissing({R"(pc_gain {"source":"pc_tiny","count":160,"pc":245})",
                                 R"(reward_claimed {"type":"premium_currency","count":160})"}),
              "");

    test.Modify(MarkDoublingUnused{});
    test.RestartApplication();
    EXPECT_TRUE(test.State().IAPSaveState->HasPurchasedDoublePremiumCurrency)
        << "an unused doubling ends with the application";
}

TEST(PremiumCurrency, TheRewardScreenPlaysItsClipsAndGoesWithTheBackKeyWhileTheGameIsPaused)
{
    ScreenTest screens;
    // With the time scale at 0, anything on this screen that ran on game time would stand still.
    screens.Game.GetClock().SetTimeScale(0);
    const auto handle =
        screens.Show<PremiumCurrencyRewardsUIHandle>(PremiumCurrencyRewardConfig{80}, 160, /*isBonus=*/true);
    // The high frame rate is held while the screen is open and must be given back once it is done.
    EXPECT_EQ(screens.FrameRates.Held, std::vector{FrameRate::High});
    screens.PressBack();
    EXPECT_EQ(handle->State(), UIState::Done);
    EXPECT_TRUE(screens.FrameRates.Held.empty());
    EXPECT_EQ(screens.Sounds.Played,
              (std::vector<std::string>{"Sounds/Fanfare", "Application/Sounds/FirstPurchase", "Sounds/Sparkle"}));
}

TEST(PremiumCurrency, AShortageOffersPacksAndFailsWhateverIsBought)
{
    // 10 gems against a price of 30 leave 20 missing, the number in the popup's text.
    GemsTest test{10};
    Task<bool> spending = test.SpendOrOffer(30);
    test.AwaitShown("GemUpsellPopupUI/_closeButton");
    EXPECT_EQ(test.TextOf("GemUpsellPopupUI/_descriptionText"),
              "You are missing <size=150%><color=#B5F122>20</color><size=100%> Gems\r\nPurchase more?");
    EXPECT_FALSE(test.IsShown("GemUpsellPopupUI/_bonus"));
    test.Advance(1);
    test.Tap(Vector2(30, 1800)); // beside the panel
    EXPECT_FALSE(test.Finish(std::move(spending)));

    spending = test.SpendOrOffer(30);
    test.Tap("GemUpsellPopupUI/Medium/_buyButton");
    test.CollectGems();
    // Buying a pack does not complete the payment: the balance is the full 10 + 1200, nothing was
    // taken from it, and the goods are not delivered.
    EXPECT_FALSE(test.Finish(std::move(spending)));
    EXPECT_TRUE(test.HasReported(
        R"(shop_start_purchase_premium_currency {"source":"test.not_enough_currency.pc.m","count":1200})"));
    EXPECT_EQ(test.Shown(), 10 + 1200);
    EXPECT_FALSE(test.HasGoods());

    // The player has to ask again for what he wanted, and can pay now.
    spending = test.SpendOrOffer(30);
    // 1210 gems cover the price, so the task ends at once without a popup.
    EXPECT_TRUE(spending.IsDone());
    EXPECT_TRUE(test.Finish(std::move(spending)));
    EXPECT_TRUE(test.HasGoods());
}
}
