/*
 * Runs the application from prepared save data and checks when the popups of the two bundles come,
 * what a purchase changes and which reports are logged. A typical test starts an offer as a Task,
 * lets time pass, taps in the popup and then finishes the Task, which also brings up a
 * cancellation as an exception. Automatic offers and popups opened by a button treat the try
 * counter in ShopSaveState differently, so it is read once the popup has gone. Breaks go through
 * the interstitial controller, whose first advertisement leads to the popup that sells an end to
 * them.
 */
#include "Application/Scripts/InterstitialAds/IInterstitialAdsController.h"
#include "Application/Scripts/PremiumIAPBundle/IPremiumIAPBundleController.h"
#include "Application/Scripts/PremiumIAPBundle/PremiumBundlesConfig.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Application/Tests/Shop/ShopTest.h"
#include "Engine/UI/Dropdown.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>
#include <fstream>

namespace Corvalenta::Application
{
namespace
{
// One completed road is enough without any steps. The text is a bare member with no braces around
// it, so that AfterOffers can put another member behind it.
constexpr const char* FarEnough = R"("MissionRoadSaveState": { "CompletedRoadsCount": 1 })";
constexpr const char* CloseButton = "BundleUpsellPopupUI/_closeButton";
constexpr const char* CloseNoAds = "NoAdsBundleUpsellPopupUI/_closeButton";

// Interstitials come in every break until the player has bought an end to them.
constexpr const char* InterruptedInEveryBreak = R"({ "key": "Application/Interstitials/InterstitialAdsConfig",
    "InterstitialAdsConfig": { "Rules": [ { "type": "ForbidInterstitialAdsByPurchaseRule" } ] } })";

// The record of a player who has come far enough for automatic offers, and has had `tries` of them.
std::string AfterOffers(int tries)
{
    // Doubled braces come out of fmt as single ones: 6 tries give "ShopSaveState": {
    // "UpsellTries": 6 } after the road record.
    return fmt::format(R"({}, "ShopSaveState": {{ "UpsellTries": {} }})", FarEnough, tries);
}

struct BundlesTest : ShopTest
{
    using ShopTest::ShopTest;

    IPremiumIAPBundleController& Bundles() const { return Get<IPremiumIAPBundleController>(); }
    // The saved number of automatic offers of the first-purchase bundle.
    int Tries() const { return State().ShopSaveState->UpsellTries; }

    // Has to come before a break is asked for, because an advertisement that has not arrived
    // cannot be shown in it.
    void LetAdvertisementLoad() { Advance(3); }

    // Asks for the automatic offer and closes it, if it comes.
    bool IsOffered()
    {
        // An offer that is refused at once is already done, and the && then skips the wait.
        // Otherwise the popup gets a limit of 1 to bring up its close button.
        Task<> offer = Bundles().TryShowUpsellPopupForPremiumBundle("game", {});
        const bool isShown = !offer.IsDone() && AdvanceUntil([&] { return IsShown(CloseButton); }, 1);
        if (isShown)
        {
            Tap(CloseButton);
        }
        // Finished even if no popup came, so that callers read Tries() only after the offer has
        // done all its work.
        Finish(std::move(offer));
        return isShown;
    }

    // Takes over the running offer and ends it by a purchase. Both rewards have to be collected,
    // gems before tokens, since the offer stays open until the last of them is closed.
    void BuyFrom(const std::string& popup, Task<> offer)
    {
        Tap(popup + "/_purchaseButton");
        CollectGems();
        CollectTokens();
        Finish(std::move(offer));
    }
};
}

TEST(PremiumBundles, AreOfferedUnaskedToThoseWhoHaveComeFarAndSixTimesAtMost)
{
    // The cases sit on both sides of each limit: 5 steps are too few and 6 are enough, one road
    // replaces the steps, and a player with 5 tries still gets a sixth offer while one with 6 gets
    // none.
    const struct
    {
        int Steps;
        int Roads;
        int Tries;
        bool IsOffered;
    } cases[] = {{5, 0, 0, false}, {6, 0, 0, true}, {0, 1, 5, true}, {0, 1, 6, false}};

    for (const auto& c : cases)
    {
        const std::string saved = fmt::format(
            R"("MissionRoadSaveState": {{ "CompletedStepsCount": {}, "CompletedRoadsCount": {} }}, "ShopSaveState": {{ "UpsellTries": {} }})",
            c.Steps, c.Roads, c.Tries);
        SCOPED_TRACE(saved);
        BundlesTest test{{.SavedState = saved}};
        EXPECT_EQ(test.IsOffered(), c.IsOffered);
        // The bool counts as 0 or 1: an offer after 5 tries leaves 6, and a refusal at 6 leaves 6.
        EXPECT_EQ(test.Tries(), c.Tries + c.IsOffered);
    }
}

TEST(PremiumBundles, TheNextOfferComes35MinutesAfterTheLastOneClosed)
{
    BundlesTest test{{.SavedState = FarEnough}};
    Clock& clock = test.GetEngine().GetClock();
    EXPECT_TRUE(test.IsOffered());
    // The report of the closing counts one try more than that of the opening.
    EXPECT_EQ(test.FirstMissing({R"(shop_upsell_open {"id":"bundle_starter","source":"game.upsell_open","count":1})",
                                 R"(shop_upsell_close {"count":2,"source":"game.upsell_close","result":"discard"})"}),
              "");

    // Both later times are set from this one, so whatever time passes inside IsOffered does not
    // add to the wait.
    const DateTime closed = clock.UtcNow();
    // This is 2099 seconds, one less than the full wait.
    clock.SetUtcNow(closed + TimeSpan::FromSeconds(35 * 60 - 1));
    EXPECT_FALSE(test.IsOffered());
    // The full 35 minutes already count as enough. The refused attempt just before must not have
    // started the wait anew, or this offer would fail.
    clock.SetUtcNow(closed + TimeSpan::FromMinutes(35));
    EXPECT_TRUE(test.IsOffered());
}

TEST(PremiumBundles, AnOfferThatEndsWithItsGameIsNeitherReportedAsClosedNorCounted)
{
    BundlesTest test{{.SavedState = FarEnough}};
    CancellationSource game;
    Task<> offer = test.Bundles().TryShowUpsellPopupForPremiumBundle("game", game.Token());
    // Gives the popup time to open, so that the cancellation meets an offer that is under way.
    test.Advance(1);
    game.Cancel();
    EXPECT_THROW(test.Finish(std::move(offer)), Cancelled);
    EXPECT_EQ(test.CountLogged("shop_upsell_close"), 0);
    // The try is added when the popup closes, not when it opens, so a cancelled offer leaves the
    // counter alone.
    EXPECT_EQ(test.Tries(), 0);
    EXPECT_TRUE(test.IsInputFree());
}

TEST(PremiumBundles, TheFirstPurchaseBundleIsSoldOnceAndASaleThroughItsButtonResetsTheTries)
{
    // With 6 tries the automatic offer would no longer come, but the popup behind the button does
    // not depend on that limit.
    BundlesTest test{{.SavedState = AfterOffers(6)}};
    Task<> offer = test.Bundles().ShowUpsellPopupForPremiumBundle("game", {});
    EXPECT_FALSE(test.IsInputFree()) << "another touch would open it twice";
    test.Advance(1);
    test.SavePicture("BundlePopup");
    // The amounts are those of "Application/Shop/StarterBundleReward".
    EXPECT_EQ(test.TextOf("BundleUpsellPopupUI/Gems"), "300");
    EXPECT_EQ(test.TextOf("BundleUpsellPopupUI/Tokens"), "20");
    EXPECT_EQ(test.TextOf("BundleUpsellPopupUI/_purchaseButton"), "Buy");
    test.BuyFrom("BundleUpsellPopupUI", std::move(offer));
    // The reports of the button count from 0, although 6 tries were saved.
    EXPECT_EQ(
        test.FirstMissing({R"(shop_upsell_open {"id":"bundle_starter","source":"game.button_open","count":0})",
                           R"(shop_upsell_close {"count":1,"source":"game.button_close","result":"bundle_starter"})"}),
        "");
    EXPECT_EQ(test.Tries(), 0);
    EXPECT_TRUE(test.Bundles().FirstPurchaseDone().Get());
    EXPECT_FALSE(test.Bundles().NoAdsPurchaseDone().Get());

    // The counter is back at 0 here, so it is not the limit of six that holds this offer back.
    EXPECT_FALSE(test.IsOffered());
    // The popup that the game's button opens only thanks the player now.
    offer = test.Bundles().ShowUpsellPopupForPremiumBundle("game", {});
    test.Advance(1);
    test.SavePicture("BundlePopupBought");
    EXPECT_FALSE(test.IsShown("BundleUpsellPopupUI/_purchaseButton"));
    EXPECT_TRUE(test.IsShown("BundleUpsellPopupUI/_thanks"));
    test.Tap(CloseButton);
    test.Finish(std::move(offer));

    // The shop stays open until the end, so its task is let go. Waiting for the other bundle first
    // matters: before the shop is up, the check for the missing one would pass for the wrong
    // reason.
    test.Shop().ShowShop("test", {}).Forget();
    test.AwaitShown("ShopUI/_noAdsBundlePurchaseParent");
    EXPECT_FALSE(test.IsShown("ShopUI/_firstPurchaseParent"));
}

TEST(PremiumBundles, OneThatIsBoughtInTheShopIsNotSoldAgainByAPopupBelowIt)
{
    BundlesTest test;
    test.Get<IUniversalBottomMetaBarController>().ShowUI();
    Task<> offer = test.Bundles().ShowUpsellPopupForPremiumBundle("game", {});
    test.AwaitShown(CloseButton);
    // The bundle's popup stays open below the shop, and its offer is still running during the
    // purchase there.
    test.Tap("UniversalBottomMetaBar/_shopButton");
    test.Tap("ShopUI/_firstPurchaseParent/_purchaseButton");
    test.CollectGems();
    test.CollectTokens();
    test.Tap("ShopUI/_closeButton");
    test.Advance(1);
    EXPECT_FALSE(test.IsShown("BundleUpsellPopupUI/_purchaseButton"));
    EXPECT_TRUE(test.IsInputFree());
    // No tap on the close button is needed: the popup learns of the purchase and its offer ends by
    // itself.
    test.Finish(std::move(offer));
}

TEST(PremiumBundles, APurchaseFromTheAutomaticOfferStillCountsAsATry)
{
    BundlesTest test{{.SavedState = AfterOffers(2)}};
    Task<> offer = test.Bundles().TryShowUpsellPopupForPremiumBundle("game", {});
    test.Tap("BundleUpsellPopupUI/_purchaseButton");
    test.CollectGems();
    EXPECT_FALSE(offer.IsDone()) << "the next popup would lie below the other reward";
    test.CollectTokens();
    test.Finish(std::move(offer));
    test.Advance(0.5);
    // The 2 saved tries become 3, whereas a sale through the button sets them to 0.
    EXPECT_EQ(test.Tries(), 3);
}

TEST(PremiumBundles, OnlyTheFirstInterruptionIsFollowedByTheOfferToEndThem)
{
    BundlesTest test{{.Assets = InterruptedInEveryBreak}};
    // The result tells whether the break showed an advertisement: true for the first two, false
    // once the bundle is bought.
    const auto takeBreak = [&]
    {
        test.LetAdvertisementLoad();
        return test.Get<IInterstitialAdsController>().TryShowAdIfRulesAllow({});
    };
    EXPECT_FALSE(test.Bundles().HasProgressedEnoughToShowNoAdsPurchase().Get());
    Task<bool> first = takeBreak();
    test.AwaitShown(CloseNoAds);
    test.Advance(1);
    test.SavePicture("NoAdsPopup");
    test.Tap(CloseNoAds);
    EXPECT_TRUE(test.Finish(std::move(first)));
    EXPECT_TRUE(test.Bundles().HasProgressedEnoughToShowNoAdsPurchase().Get());

    // This break ends without a tap. If the popup came again, the task would wait for an answer as
    // the first one did.
    EXPECT_TRUE(test.Finish(takeBreak()));

    test.BuyFrom("NoAdsBundleUpsellPopupUI", test.Bundles().ShowUpsellPopupForNoAds("game", {}));
    EXPECT_TRUE(test.Bundles().NoAdsPurchaseDone().Get());
    EXPECT_FALSE(test.Finish(takeBreak()));
    // The first part of the source names where the popup came from: "ad" after a break, "game" for
    // the argument passed above. The result is "discard" for a closed popup and the bundle's id
    // for a sale.
    EXPECT_EQ(
        test.FirstMissing({R"(shop_no_ads_upsell_open {"id":"bundle_no_ads","source":"ad.upsell_open"})",
                           R"(shop_no_ads_upsell_close {"source":"ad.upsell_close","result":"discard"})",
                           R"(shop_no_ads_upsell_close {"source":"game.button_close","result":"bundle_no_ads"})"}),
        "");
}

TEST(PremiumBundles, AGameThatIsLeftDoesNotWaitForTheAnswerToTheOfferToEndInterruptions)
{
    BundlesTest test{{.Assets = InterruptedInEveryBreak}};
    test.LetAdvertisementLoad();
    CancellationSource game;
    const Task<bool> pause = test.Get<IInterstitialAdsController>().TryShowAdIfRulesAllow(game.Token());
    test.AwaitShown(CloseNoAds);
    // As long as the game goes on, the break is not over until the popup is answered.
    EXPECT_FALSE(pause.IsDone());
    game.Cancel();
    test.Advance(0.1);
    // Cancelling ends the wait and leaves the popup on the screen, where it can still be closed
    // with a tap.
    EXPECT_TRUE(pause.IsDone());
    test.Tap(CloseNoAds);
    test.Advance(1);
    EXPECT_TRUE(test.Bundles().HasProgressedEnoughToShowNoAdsPurchase().Get());
}

TEST(PremiumBundles, NobodyIsOfferedAnEndToAdvertisementsThatAreSwitchedOff)
{
    BundlesTest test;
    const std::filesystem::path folder = test.GetEngine().Options().DataFolder;
    // The active settings go first, so that the restart has only the new ones to take up. Removing
    // a file that does not exist is no error.
    std::filesystem::remove(folder / "remote_config_active.json");
    // The stream is a temporary, so the file is written out and closed at the end of this
    // statement, before the restart reads it.
    std::ofstream(folder / "remote_config.json") << R"({ "a_interstitials_disabled": true })";
    test.RestartApplication();
    test.Shop().ShowShop("test", {}).Forget();
    test.AwaitShown("ShopUI/_firstPurchaseParent");
    EXPECT_FALSE(test.IsShown("ShopUI/_noAdsBundlePurchaseParent"));
    EXPECT_FALSE(test.IsShown("ShopUI/_noAds2BundlePurchaseParent"));
}

TEST(PremiumBundles, WithoutAConfigurationNothingIsOfferedButTheTryIsUsedUp)
{
    // The asset has the key of the configuration but holds none, so the lookup finds nothing.
    BundlesTest test{{.SavedState = FarEnough, .Assets = R"({ "key": "Application/Shop/PremiumBundlesConfig" })"}};
    EXPECT_FALSE(test.IsOffered());
    EXPECT_EQ(test.Tries(), 1);
    EXPECT_EQ(test.CountLogged("Config for Premium bundles was not found"), 1);
    // This is the common beginning of the reports for opening and closing, so neither may appear.
    EXPECT_EQ(test.CountLogged("shop_upsell"), 0);
    EXPECT_TRUE(test.IsInputFree());

    test.Shop().ShowShop("test", {}).Forget();
    test.AwaitShown("ShopUI/OffersPage");
    EXPECT_FALSE(test.IsShown("ShopUI/Bundles"));
}

TEST(PremiumBundles, ADeveloperCanHaveThemOfferedAgain)
{
    BundlesTest test{{.SavedState = AfterOffers(5), .Engine = {.HasDeveloperTools = true}}};
    // The sixth offer is made first, so that there is a count and a time of the last try for the
    // reset to clear.
    EXPECT_TRUE(test.IsOffered());
    test.PressKey(Key::Q); // opens the developers' menu
    test.AwaitShown("Cheats/_cheatPagesDropdown");
    test.Advance(0.5);
    auto& pages = *UISystem::Find("Cheats/_cheatPagesDropdown")->Get<Dropdown>();
    // Set takes an index, which is the distance of "Shop" from the beginning of the options.
    pages.Set(static_cast<int>(std::ranges::find(pages.Options(), "Shop") - pages.Options().begin()));
    test.Tap("Cheats/_resetUpsellButton");
    EXPECT_EQ(test.Tries(), 0);
    EXPECT_EQ(test.State().ShopSaveState->LastUpsellTry, DateTime::MinValue);
}

TEST(PremiumBundles, ShowTheFirstAmountOfEachKind)
{
    BundlesTest test{{.Assets = R"([
        { "key": "Test/Bundle", "PremiumBundleShopProductConfig": { "rewardConfig": "Test/Reward" } },
        { "key": "Test/Reward", "CompositeRewardConfig": { "rewardConfigs": [
          "Application/Shop/Bundles/NoAds", "Application/Shop/Bundles/Gems300", "Application/Shop/Bundles/Gems200" ] } } ])"}};
    // The first reward of the list carries no gems, so the amount comes from the first one that
    // does. A kind that is missing from the list counts as 0.
    const auto& bundle = test.Load<IPremiumBundleShopProductConfig>("Test/Bundle");
    EXPECT_EQ(bundle.PremiumCurrencyAmount(), 300) << "the other 200 gems are not counted";
    EXPECT_EQ(bundle.BoostTokenAmount(), 0);
}
}
