/*
 * Checks the three daily gifts in the shop through their buttons: a free one, and two that are
 * paid for by watching advertisements. The fixture opens the shop with a given record of claims,
 * and the tests press buttons and compare labels, balances and reported events. A claim spans
 * several frames and screens, so time has to pass between a press and the reading of its result.
 */
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/DailyShopRewards/DailyShopRewardsController.h"
#include "Application/Scripts/DailyShopRewards/DailyShopRewardsSaveState.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Application/Tests/Rewards/RewardsTest.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/UISystem.h"

namespace Corvalenta::Application
{
namespace
{
constexpr const char* Free = "ShopUI/DailyGifts/Free/Button";
constexpr const char* FirstAd = "ShopUI/DailyGifts/FirstAd/Button";
constexpr const char* SecondAd = "ShopUI/DailyGifts/SecondAd/Button";

// A player in the shop.
class GiftsTest : public RewardsTest
{
public:
    // The default assets fix the content of the generic chest at 75 coins, so that a gift with a
    // chest in it has a result that can be compared.
    explicit GiftsTest(std::string_view record = "",
                       std::string assets = GenericChestWith(R"({ "Rewards": ["Application/Rewards/Coins75"] })"))
        : RewardsTest(
              fmt::format(R"("HasNotificationsBeenAsked": true, "DailyShopRewardsSaveState": {{ {} }})", record),
              std::move(assets))
    {
        // The name given here comes back at the start of the reported source, as in
        // test.shop.daily_s_rewards. The task is not awaited, since the shop stays open during the
        // test; one second lets it appear.
        Get<IShopController>().ShowShop("test", {}).Forget();
        Advance(1);
    }

    DailyShopRewardsController& Daily() const { return Get<DailyShopRewardsController>(); }
    const DailyShopRewardsSaveState& Record() const { return *State().DailyShopRewardsSaveState; }
    // Dereferences what it finds, so the path must name a node that exists and has a Button. Click
    // on the result has an effect even while the button is not interactable, which a tap by a
    // player would not show.
    static Button& ButtonAt(const char* path) { return *UISystem::Find(path)->Get<Button>(); }
};
}

TEST(DailyShopRewards, TheFreeGiftIsClaimedOnce)
{
    GiftsTest test;
    test.SavePicture("gifts");
    EXPECT_EQ(test.TextOf("ShopUI/DailyGifts/Free/Amount"), "2") << "boost tokens";
    EXPECT_EQ(test.TextOf("ShopUI/DailyGifts/FirstAd/Amount"), "5") << "boost tokens";
    test.Tap(Free);
    test.Continue("BoostTokensRewardUI");
    test.Advance(3);
    EXPECT_EQ(test.TextOf(Free), "Claimed");
    EXPECT_FALSE(test.ButtonAt(Free).IsInteractable());
    EXPECT_FALSE(test.Daily().CanClaimFreeReward());
    EXPECT_TRUE(test.HasReported(
        R"(daily_shop_reward_reward_claimed {"id":"free","game_id":"examplegame","source":"test.shop.daily_s_rewards"})"));

    test.ButtonAt(Free).Click(); // as if a second press had been under way
    test.Advance(1);
    // Both presses are logged as a start, but the second brings no gift: the player still has 2
    // tokens and not 4.
    EXPECT_EQ(test.CountLogged("daily_shop_reward_start_claiming"), 2);
    EXPECT_EQ(test.Get<IBoostTokensController>().TokensCount().Get(), 2);
}

TEST(DailyShopRewards, TheBarMakesWayForAGift)
{
    constexpr const char* barsButton = "UniversalBottomMetaBar/_continueButton";
    constexpr const char* tab = "UniversalBottomMetaBar/_gamesButton";
    GiftsTest test;
    test.Get<IUniversalBottomMetaBarController>().ShowUI();
    test.Tap(Free);
    test.Advance(1);
    EXPECT_FALSE(test.IsShown(barsButton) || test.IsShown(tab));
    test.Continue("BoostTokensRewardUI");
    test.Advance(3);
    EXPECT_TRUE(test.IsShown(barsButton) && test.IsShown(tab));
}

// Only a claim with today's local date closes an offer. The one from 23:50 yesterday is open
// again, the one from 00:10 today is closed, and a date of tomorrow does not block.
TEST(DailyShopRewards, EveryOtherLocalDateOpensAnOfferAgain)
{
    // The three gifts were claimed yesterday, today and, before the clock was set back, tomorrow.
    GiftsTest test{
        R"("LastClaims": { "free": "2025-03-11T23:50:00+02:00", "firstAdPaidReward": "2025-03-12T00:10:00+02:00",
                                      "secondAdPaidReward": "2025-03-13T09:00:00+02:00" })"};
    test.SavePicture("gifts-claimed");
    EXPECT_TRUE(test.ButtonAt(Free).IsInteractable());
    EXPECT_FALSE(test.ButtonAt(FirstAd).IsInteractable());
    EXPECT_TRUE(test.IsShown("ShopUI/DailyGifts/FirstAd/Button/Label"));
    EXPECT_FALSE(test.IsShown("ShopUI/DailyGifts/FirstAd/Button/Price"));
    EXPECT_TRUE(test.ButtonAt(SecondAd).IsInteractable());
}

TEST(DailyShopRewards, AdvertisementsOfEarlierDaysCountAndOneThatIsLeftDoesNot)
{
    // One of three advertisements has been watched before. The first one here is closed early and
    // adds nothing, the next brings the count to 2, and the last pays out the gift and clears the
    // count.
    GiftsTest test{R"("WatchCounts": { "secondAdPaidReward": 1 })"};
    const auto watched = [&test]
    {
        return test.TextOf("ShopUI/_secondAdWatchesAmountText") + "/" + test.TextOf("ShopUI/_secondAdWatchesTotalText");
    };
    test.Tap(SecondAd);
    test.Tap("LocalAd/_closeButton");
    test.Advance(1);
    EXPECT_EQ(watched(), "1/3");

    test.Tap(SecondAd);
    test.ButtonAt(Free).Click();
    test.Advance(5);
    EXPECT_EQ(watched(), "2/3");
    EXPECT_TRUE(test.Daily().CanClaimFreeReward()) << "only one gift is claimed at a time";
    EXPECT_TRUE(test.HasReported(R"(daily_shop_reward_ad_watched {"id":"secondAdPaidReward","game_id":"examplegame",)"
                                 R"("source":"test.shop.daily_s_rewards.ad","count":2,"currency_cost":3})"));

    test.Tap(SecondAd);
    // The chest's coins and the gems have a screen each, and the coins must be dismissed before
    // the gems can be.
    test.Continue(test.Coins);
    test.Continue(test.Gems);
    test.Advance(3);
    EXPECT_EQ(test.TextOf(SecondAd), "Claimed");
    EXPECT_EQ(test.Saved().SoftCurrency, 75) << "what the chest of the gift holds";
    EXPECT_EQ(test.Saved().PremiumCurrency, 10) << "the gems of the gift";
    EXPECT_TRUE(test.Record().WatchCounts->empty());
    EXPECT_FALSE(test.ButtonAt(SecondAd).IsInteractable());
}

TEST(DailyShopRewards, WithoutAConfigurationTheShopHasNoGifts)
{
    // An asset with the configuration's key but no configuration in it replaces the usual one. The
    // shop must still open, only without the gifts.
    const GiftsTest test{"", R"({ "key": "Application/Shop/DailyShopRewardsConfig" })"};
    EXPECT_TRUE(test.IsShown("ShopUI/Content"));
    EXPECT_FALSE(test.IsShown("ShopUI/DailyGifts"));
}
}
