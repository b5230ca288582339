/*
 * Shows the shop and the popups that sell things directly, with data made up by each test and
 * without a shop controller behind them. It checks which parts they show, how they write amounts
 * and prices, and how they close. What they would ask of the shop goes to an object that only
 * counts the requests, so a test can demand that nothing was bought.
 */
#include "Application/Scripts/PremiumIAPBundle/BundleUpsellPopupUI.h"
#include "Application/Scripts/Shop/PremiumCurrencyUpsellPopupUI.h"
#include "Application/Scripts/Shop/ShopExtensionUI.h"
#include "Application/Scripts/Shop/ShopUIHandle.h"
#include "Application/Scripts/Shop/UpsellPopupUI.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsController.h"
#include "Application/Testing/ScreenTest.h"

namespace Corvalenta::Application
{
namespace
{
// One object answers for the shop, the popups and the bundle offer. Whatever the request, it
// raises the same count, and a purchase is reported as not made.
struct NoShop final : IPremiumCurrencyPackCallbacks, UpsellPopupUIHandle::ICallbacks, BundleOffer::ICallbacks
{
    void OnStartPurchasePremiumCurrency(int amount, Utils::BreadCrumb source) override { ++Calls; }
    void OnStartUpsellPurchase(Utils::BreadCrumb source) override { ++Calls; }
    void OnBundleUpsell(const IShopProductConfig& config, Utils::BreadCrumb source) override { ++Calls; }
    Task<bool> OnPurchase(const IShopProductConfig& product, Utils::BreadCrumb source, CancellationToken ct) override
    {
        ++Calls;
        co_return false;
    }

    int Calls = 0;
};

// A section of the shop that belongs to another feature.
struct HatsCatalog final : IShopExtensionProductCatalog
{
};

struct HatsSection final : ShopExtensionUI<HatsCatalog>
{
    // The catalogs are empty and alike, so the address is kept to tell which of them was applied.
    void ApplyProductCatalog(const HatsCatalog& catalog) override { Shown = &catalog; }

    const HatsCatalog* Shown = nullptr;
};

struct ShopScreens : testing::Test
{
    std::shared_ptr<ShopUIHandle> ShowShop()
    {
        // The only extension product is the default catalog, which belongs to no section, so the
        // sections that need one have nothing to show.
        return Screens.Show<ShopUIHandle>(ShopUIData{.PremiumCurrencyPacks = {},
                                                     .HasPurchasedDoublePremiumCurrency = ReadOnlyProperty<bool>{true},
                                                     .PremiumCurrencyAmount = ReadOnlyProperty<int>{1500},
                                                     .ExtensionProducts = {IShopExtensionProductCatalog::DEFAULT},
                                                     .TweenedIconsController = *Icons,
                                                     .PremiumCurrencyTargetKey = Target,
                                                     .PremiumCurrencySourceKey = Source,
                                                     .Callbacks = Shop});
    }
    // The state is checked before the key as well, since a screen that had never opened properly
    // or had closed by itself would prove nothing about the key.
    void ExpectBackKeyCloses(const std::shared_ptr<UIHandle>& screen)
    {
        EXPECT_EQ(screen->State(), UIState::Idle) << screen->AddressableKey();
        Screens.PressBack();
        EXPECT_EQ(screen->State(), UIState::Done) << screen->AddressableKey();
    }

    // Members are destroyed from the last to the first, so the callbacks and the keys outlive the
    // screens that were given them.
    NoShop Shop;
    TweenedIconsTargetKey Target{"gems"};
    TweenedIconsSourceKey Source{"gems"};
    ScreenTest Screens;
    // Needs the UI of `Screens`, and so must stay below it.
    Owned<TweenedIconsController> Icons = MakeOwned<TweenedIconsController>(Screens.UI);
};
}

TEST_F(ShopScreens, TheBackKeyClosesEachOfThem)
{
    const BundleOffer offer{.IsWindowOpen = ReadOnlyProperty<bool>{true}, .Callbacks = Shop};
    ExpectBackKeyCloses(ShowShop());
    ExpectBackKeyCloses(
        Screens.Show<PremiumCurrencyUpsellPopupUIHandle>(PremiumCurrencyUpsellPopupUIData{.Callbacks = Shop}));
    // An empty product is enough, because the popup is only opened and closed.
    ExpectBackKeyCloses(Screens.Show<UpsellPopupUIHandle>(ShopProductItem{}, "test", Shop));
    ExpectBackKeyCloses(Screens.Show<BundleUpsellPopupUIHandle>(/*hasPurchasedFirstPurchasePack=*/false, offer));
    ExpectBackKeyCloses(Screens.Show<NoAdsBundleUpsellPopupUIHandle>(offer));
    // Closing by the back key must never pass for a purchase or ask for one.
    EXPECT_EQ(Shop.Calls, 0);
}

TEST_F(ShopScreens, SectionsWithoutACatalogStayHidden)
{
    const auto shop = ShowShop();
    // The shop shortens its 1500 gems, whereas the popup for gems writes 5000 in full.
    EXPECT_EQ(Screens.TextOf("ShopUI/_premiumCurrencyDisplay"), "1.5K");
    EXPECT_TRUE(Screens.IsShown("ShopUI/OffersPage"));
    EXPECT_FALSE(Screens.IsShown("ShopUI/Bundles"));
    ExpectBackKeyCloses(shop);
}

TEST_F(ShopScreens, ASectionKeepsTheFirstCatalogOfItsOwnType)
{
    auto& section = Node::Create("Section").Add<HatsSection>();
    HatsCatalog first;
    HatsCatalog second;
    // The default catalog isn't a HatsCatalog, so the section ignores it and stays inactive.
    section.TryApplyProductCatalog(*IShopExtensionProductCatalog::DEFAULT);
    EXPECT_FALSE(section.GetNode().IsActive());
    section.TryApplyProductCatalog(first);
    section.TryApplyProductCatalog(second);
    // Once a section has its catalog, neither another of the same type nor one of a foreign type
    // replaces it or hides the section.
    section.TryApplyProductCatalog(*IShopExtensionProductCatalog::DEFAULT);
    EXPECT_TRUE(section.GetNode().IsActive());
    EXPECT_EQ(section.Shown, &first);
}

TEST_F(ShopScreens, ThePopupForGemsOffersTheDoublingAndShowsPricesAsTheyAre)
{
    // The packs fill Small, Medium and Large in this order. The doubling has not been bought, so
    // Large offers 2 * 2500 = 5000.
    Screens.Show<PremiumCurrencyUpsellPopupUIHandle>(PremiumCurrencyUpsellPopupUIData{
        .Packs = {{{.Price = "Free", .Amount = 500}, {.Price = "", .Amount = 1200}, {.Amount = 2500}}},
        .HasPurchasedDoublePremiumCurrency = false,
        .MissingAmount = 20,
        .Callbacks = Shop});
    Screens.SavePicture("GemPopupDoubled");
    EXPECT_TRUE(Screens.IsShown("GemUpsellPopupUI/Large/_bonus"));
    EXPECT_EQ(Screens.TextOf("GemUpsellPopupUI/Large/_offerAmountText"), "5000");
    // A price is shown word for word, and an empty one gives way to "Buy".
    EXPECT_EQ(Screens.TextOf("GemUpsellPopupUI/Small/_buyButton"), "Free");
    EXPECT_EQ(Screens.TextOf("GemUpsellPopupUI/Medium/_buyButton"), "Buy");
}

TEST_F(ShopScreens, TheUpsellPopupWithoutAProductSellsNothingAndStays)
{
    const auto popup = Screens.Show<UpsellPopupUIHandle>(ShopProductItem{}, "test", Shop);
    EXPECT_EQ(Screens.TextOf("UpsellPopupUI/_rewardPurchaseButton"), "Buy");
    // The button can be pressed without a product, but the press must neither reach the callbacks
    // nor close the popup.
    Screens.Tap("UpsellPopupUI/_rewardPurchaseButton");
    EXPECT_EQ(Shop.Calls, 0);
    EXPECT_EQ(popup->State(), UIState::Idle);
}
}
