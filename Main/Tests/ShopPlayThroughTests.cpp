/*
 * Plays one long visit to the shop by touch, then restarts the program and checks that all he has
 * bought is still there. The steps build on each other: each balance expected is the one the step
 * before has left, so a purchase that is added or moved changes the numbers after it. Rewards go
 * through `Take`, which follows the counter from the popup until the icons have landed.
 */
#include "Application/Scripts/AvatarExtensions/IAvatarExtensionsController.h"
#include "Application/Scripts/AvatarFaces/IAvatarFacesController.h"
#include "Application/Scripts/PremiumIAPBundle/IPremiumIAPBundleController.h"
#include "Application/Testing/ShellTest.h"

namespace Corvalenta::Main
{
using namespace Application;

namespace
{
constexpr const char* GemCounter = "ShopUI/_premiumCurrencyDisplay";
constexpr const char* TokenCounter = "ShopUI/_boostTokensDisplay";
constexpr const char* TakeGems = "PremiumCurrencyRewardsUI/_continueButton";
constexpr const char* TakeTokens = "BoostTokensRewardUI/_continueButton";
constexpr const char* BuyFace = "ShopUI/_facePack/_buyButton";
constexpr const char* FlyingIcons = "TweenedIconsUIRoot/_renderer";

// A player who comes to the shop from a game, and does everything by touch.
class Customer : public ShellTest
{
public:
    Customer() : ShellTest({.Games = {}, .RealGame = "ZazerOrivuv"}) {}

    void OpenShop()
    {
        Tap("UniversalMetaUI/_premiumCurrencyButton");
        AwaitShown("ShopUI/OffersPage");
        Advance(1);
    }

    void Visit(const std::string& tab)
    {
        Tap("ShopUI/" + tab + "Tab");
        Advance(0.5);
        EXPECT_TRUE(IsShown(("ShopUI/" + tab + "Page").c_str()));
        SavePicture("Shop" + tab);
    }

    void ScrollToAndTap(const Spot& button)
    {
        // Drags at most five times, then taps in any case. The pause after each drag lets the list
        // come to rest before the button is looked for again.
        for (int i = 0; i < 5 && !button.Look().Obstacle.empty(); ++i)
        {
            Drag(Vector2(540, 500), Vector2(540, 800), 1);
            Advance(1.5);
        }
        SavePicture("ShopScrolled");
        Tap(button);
    }

    // The counter must keep the old amount while the popup is open and while the icons fly, and
    // show the new one once they have landed. Both amounts are texts as displayed, such as "1.1K".
    void Take(const char* button, const char* counter, const std::string& before, const std::string& after)
    {
        AwaitShown(button);
        Advance(1);
        SavePicture("Reward" + after);
        EXPECT_EQ(TextOf(counter), before);
        Tap(button);
        Await([&] { return IsShown(FlyingIcons); }, "the icons fly");
        // Must end within the flight, or the old amount is no longer there to be seen.
        Advance(0.7);
        SavePicture("Flight" + after);
        EXPECT_EQ(TextOf(counter), before);
        Await([&] { return !IsShown(FlyingIcons); }, "the icons have landed");
        EXPECT_EQ(TextOf(counter), after);
    }

    // Either bundle is enough, so a false answer means that both have gone.
    bool IsOfferedNoAds() const
    {
        return IsShown("ShopUI/_noAdsBundlePurchaseParent") || IsShown("ShopUI/_noAds2BundlePurchaseParent");
    }
};
}

TEST(ShopPlayThrough, WhatIsBoughtAndPaidIsStillThereAfterARestart)
{
    Customer player;
    player.OpenShop();
    player.Visit("Looks");
    // He has too few gems yet, so this tap brings the offer of a pack instead of the face.
    player.Tap(BuyFace);
    player.Advance(1);
    player.SavePicture("GemPopup");
    player.Tap("GemUpsellPopupUI/Small/_buyButton");
    player.Tap(TakeGems);
    player.Advance(3);
    EXPECT_EQ(player.TextOf(GemCounter), "500") << "the tap that brought the offer buys no face";
    player.Tap(BuyFace); // for 60 gems
    player.Tap("ChestRewardsUI/_continueButton");

    player.Visit("Tokens");
    player.Visit("Gems");
    player.Tap("ShopUI/GemsPage/Small/_buyButton");
    // 500 less 60 for the face leaves 440, and the small pack adds 500.
    player.Take(TakeGems, GemCounter, "440", "940");

    player.Visit("Offers");
    EXPECT_TRUE(player.IsOfferedNoAds());
    player.ScrollToAndTap("ShopUI/_noAdsBundlePurchaseParent/_purchaseButton");
    // The bundle brings 200 gems: 940 becomes 1140, which the counter shortens. The exact sum is
    // checked after the restart.
    player.Take(TakeGems, GemCounter, "940", "1.1K");
    player.Take(TakeTokens, TokenCounter, "0", "10");
    EXPECT_FALSE(player.IsOfferedNoAds());
    player.Tap("UniversalBottomMetaBar/_continueButton");
    // The restart waits until the shop is gone, so it does not fall into its closing.
    player.Await([&] { return !player.IsShown(GemCounter); }, "the shop has closed");

    player.RestartApplication();
    // A paying player is asked for his opinion.
    player.Tap("AppRatingFlow/_noButton");
    player.Tap("AppRatingFlow/_closeButton");
    player.OpenShop();
    EXPECT_EQ(player.State().PremiumCurrency, 1140);
    EXPECT_EQ(player.TextOf(TokenCounter), "10");
    EXPECT_FALSE(player.IsOfferedNoAds());
    EXPECT_TRUE(player.IsShown("ShopUI/_firstPurchaseParent")) << "this bundle he has not bought";
    EXPECT_TRUE(player.Get<IPremiumIAPBundleController>().NoAdsPurchaseDone().Get());
    // One face, although the button was tapped twice: the first tap has bought nothing.
    EXPECT_EQ(player.Get<IAvatarFacesController>().Faces()->Items().Count().Get(), 1);
}
}
