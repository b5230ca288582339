/*
 * Shows the offer of token packs and the screen of free tokens with callbacks that the tests
 * control. Seller and Giver hold a screen's call open until the test sets a result, so its state
 * can be read in between: Idle while it waits, Done once it has run to its end.
 */
#include "Application/Scripts/BoostTokens/BoostTokensConfig.h"
#include "Application/Scripts/BoostTokens/BoostTokensFreeTutorialTokensUI.h"
#include "Application/Scripts/BoostTokens/BoostTokensUpsellPopupUI.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsController.h"
#include "Application/Testing/ScreenTest.h"

namespace Corvalenta::Application
{
namespace
{
struct Seller final : BoostTokensUpsellPopupUIHandle::ICallbacks
{
    void OnStartPurchase(int amount, Utils::BreadCrumb source) override
    {
        Calls.push_back(fmt::format("start {} {}", amount, source.ToString()));
    }
    Task<> OnPurchase(const IShopProductConfig& product, Utils::BreadCrumb source, CancellationToken ct) override
    {
        // Recorded before the wait, so that a test sees the purchase while it is still being paid
        // for.
        Calls.push_back("buy " + source.ToString());
        co_await Paid.Wait();
    }

    // The tiny pack, which the offer leaves out, the small one without price and amount, the medium one without a
    // price, and the large one with both.
    BoostTokensPacks Packs() const { return {{{}, {&Product, {}, {}}, {&Product, {}, 25}, {&Product, "9.99", 60}}}; }

    // Packs() hands out pointers to this member, so its packs must not outlive the Seller.
    BoostTokensShopProductConfig Product;
    Completion<> Paid;
    std::vector<std::string> Calls;
};

struct Giver final : BoostTokensFreeTutorialTokensUIHandle::ICallbacks
{
    Task<> OnClaimFreeTokens(const TweenedIconsSourceKey& sourceKey, CancellationToken ct) override
    {
        co_await Landed.Wait();
    }

    Completion<> Landed;
};
}

TEST(BoostTokensScreens, TheOfferSellsOnePackAndThenCloses)
{
    // Declared before the screens and so destroyed after them, since the popup works with this
    // object and its product.
    Seller seller;
    ScreenTest screens;
    const auto offer = screens.Show<BoostTokensUpsellPopupUIHandle>(seller.Packs(), "jump", seller);
    EXPECT_EQ(screens.TextOf("Small/_amountText"), "");
    EXPECT_EQ(screens.TextOf("Medium/_amountText"), "25");
    EXPECT_EQ(screens.TextOf("Medium/_buyButton"), "Buy");
    EXPECT_EQ(screens.TextOf("Large/_buyButton"), "9.99");

    screens.Tap("Small/_buyButton"); // cannot be bought without an amount
    screens.Tap("Large/_buyButton");
    screens.Tap("Medium/_buyButton"); // too late: the large pack is being paid for
    // Two entries prove that the other taps did nothing. The start carries the amount and the
    // pack's letter, the purchase only the plain source.
    EXPECT_EQ(seller.Calls, (std::vector<std::string>{"start 60 jump.l", "buy jump"}))
        << "the l stands for the large pack";
    EXPECT_EQ(offer->State(), UIState::Idle);

    seller.Paid.SetResult();
    screens.Advance(1);
    EXPECT_EQ(offer->State(), UIState::Done);
}

TEST(BoostTokensScreens, TheFreeTokensPassTheBackKeyOnAndStayUntilTheyHaveLanded)
{
    Seller seller;
    Giver giver;
    const TweenedIconsSourceKey key{"gift"};
    ScreenTest screens;
    const auto icons = MakeOwned<TweenedIconsController>(screens.UI);
    const auto below = screens.Show<BoostTokensUpsellPopupUIHandle>(seller.Packs(), "jump", seller);
    const auto gift = screens.Show<BoostTokensFreeTutorialTokensUIHandle>(/*amount=*/3, *icons, key, giver);

    // The gift lies on top but does not take the key, so the offer below it closes.
    screens.PressBack();
    EXPECT_EQ(below->State(), UIState::Done);

    // The tap only starts the claim; the screen stays until Landed is set.
    screens.Tap("BoostTokensFreeTutorialTokensUI/_continueButton");
    EXPECT_EQ(gift->State(), UIState::Idle);
    giver.Landed.SetResult();
    screens.Advance(1);
    EXPECT_EQ(gift->State(), UIState::Done);
}
}
