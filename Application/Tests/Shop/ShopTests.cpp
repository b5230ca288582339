/*
 * Sends purchases and visits through the real shop of a running application, and judges them by
 * the saved state, the screens and the log. Sellers registered by the tests add rewards and
 * catalogs, and write each step into one shared list, so the order of a whole purchase can be
 * compared at once. Many tests start a task, press buttons while it waits for the player, and only
 * then finish it; finishing it first would leave it waiting for a touch that never comes.
 */
#include "Application/Tests/Shop/ShopTest.h"

#include "Application/Scripts/BoostTokens/BoostTokensSaveState.h"
#include "Application/Scripts/InterstitialAds/InterstitialAdsSaveState.h"
#include "Application/Scripts/PremiumCurrency/Cheats/PremiumCurrencyCheatsPageUI.h"
#include "Application/Scripts/Rewards/IRewardHandlerWithPremiumEffect.h"
#include "Application/Scripts/Rewards/RewardHandler.h"
#include "Application/Scripts/Shop/IShopAnalyticsController.h"
#include "Application/Scripts/Shop/ShopController.h"
#include "Application/Scripts/Shop/ShopProducts.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/UI/UISystem.h"

namespace Corvalenta::Application
{
namespace
{
using Steps = std::vector<std::string>;

// Has an id and no reward of its own, for the sale of a product that gives nothing.
struct PlainProduct final : IShopProductConfig
{
    const std::string& ProductId() const override { return Id; }
    std::string Id = "plain";
};

// A reward that notes what is done with it.
class NotedReward final : public RewardHandler, public IRewardHandlerWithPremiumEffect
{
public:
    NotedReward(std::string name, Steps& steps) : _name(std::move(name)), _steps(steps) {}
    void SetPremiumEffect(bool isPremium) override { _steps.push_back(_name + " premium"); }

private:
    void ClaimReward(const std::string& source) override { _steps.push_back(_name + " claimed from " + source); }
    Task<> ShowReward(CancellationToken ct) override
    {
        // The wait parts showing from claiming, so a reward that was shown before all were claimed
        // would upset the order of the steps.
        co_await Delay(1);
        _steps.push_back(_name + " shown");
    }

    std::string _name;
    // Belongs to the test, which declares it before the application, since rewards may still write
    // here after the caller of the purchase has given up.
    Steps& _steps;
};

// Adds a reward to every product, and a catalog to every visit.
class Seller final : public IShopController::IProductHandler, public IShopController::IExtension
{
public:
    // Registers itself in both roles, and the destructor takes both back. It must therefore be
    // declared after the ShopTest whose shop it uses.
    Seller(IShopController& shop, std::string name, Steps& steps) : _shop(shop), _name(std::move(name)), _steps(steps)
    {
        _shop.RegisterRewardHandler(*this);
        _shop.RegisterExtension(*this);
    }
    ~Seller()
    {
        _shop.UnregisterRewardHandler(*this);
        _shop.UnregisterExtension(*this);
    }

    bool HandlesProduct(const IShopProductConfig& product) const override { return true; }
    Task<Owned<RewardHandler>> Handle(const IShopProductConfig& product, CancellationToken ct) override
    {
        // Read when the product is handled, so a test can set the delay after the seller has been
        // registered.
        co_await Delay(SecondsToLoad);
        if (IsBroken)
        {
            // The exception travels through the task of the purchase and comes out where the test
            // finishes it.
            throw std::runtime_error("broken");
        }
        Owned<RewardHandler> reward = MakeOwned<NotedReward>(_name, _steps);
        co_await reward->Load(ct);
        // An empty result says that there is no reward to give. The shop then refuses the whole
        // sale.
        co_return HasReward ? std::move(reward) : Owned<RewardHandler>();
    }
    Task<std::shared_ptr<IShopExtensionProductCatalog>> GetProductCatalog(Utils::BreadCrumb source,
                                                                          CancellationToken ct) override
    {
        co_await Delay(SecondsToLoad);
        // Noted after the delay, so the step proves that the shop has waited for the answer and
        // not just asked.
        _steps.push_back(_name + " asked from " + source.ToString());
        // The default catalog fills no section; only the waiting and the source matter to the
        // tests.
        co_return IShopExtensionProductCatalog::DEFAULT;
    }
    void OnPurchaseSuccess(const IShopProductConfig& product) override { _steps.push_back(_name + " told"); }

    double SecondsToLoad = 0;
    bool HasReward = true;
    bool IsBroken = false;

private:
    IShopController& _shop;
    std::string _name;
    Steps& _steps;
};

// Two products that end advertisements, and a chest with the gems of the tiny pack. The odd pack counts as a pack of
// gems, but contains none.
constexpr const char* OtherProducts = R"([
    { "key": "Test/NoAds", "NonConsumableRewardShopProductConfig": { "productId": "once", "rewardConfig": "Application/Shop/Bundles/NoAds" } },
    { "key": "Test/OddPack", "PremiumCurrencyShopProductConfig": { "productId": "odd", "rewardConfig": "Application/Shop/Bundles/NoAds" } },
    { "key": "Test/Chest", "ChestShopProductConfig": { "productId": "chest", "chestConfig": "Test/ChestConfig" } },
    { "key": "Test/ChestConfig", "ChestConfig": { "rewardPools": [ { "Rewards": ["Application/Shop/TinyGemsReward"] } ] } } ])";
}

// Two sellers add a reward each to the same product. Though slow takes half a second longer to
// load, the steps follow the order of registration, and each stage is finished for both before the
// next begins.
TEST(Shop, APurchaseClaimsEverythingBeforeItShowsAnythingAndOutlivesItsCaller)
{
    Steps steps;
    ShopTest test{{.Assets = OtherProducts}};
    Seller slow{test.Shop(), "slow", steps};
    const Seller quick{test.Shop(), "quick", steps};
    slow.SecondsToLoad = 0.5;

    CancellationSource caller;
    Task<bool> purchase = test.Shop().TryPurchaseProduct(test.Load("Test/NoAds"), "test", caller.Token());
    // Slow is still loading, so nothing has been claimed yet; even so, the purchase that has begun
    // is carried through.
    caller.Cancel();
    test.Advance(2);
    EXPECT_FALSE(purchase.IsDone());
    EXPECT_EQ(test.Get<IUIBlockerController>().CurrentBlockType().Get(), UIBlockType::Overlay);

    // The caller learns of his cancelling only at the end, when everything has been claimed and
    // shown.
    EXPECT_THROW(test.Finish(std::move(purchase)), Cancelled);
    EXPECT_EQ(steps, (Steps{"slow claimed from once", "quick claimed from once", "slow told", "quick told",
                            "slow premium", "quick premium", "slow shown", "quick shown"}));
    EXPECT_TRUE(test.State().InterstitialAds->AreInterstitialsAdsForbiddenByPurchase);
    EXPECT_EQ(test.PurchaseCount(), 1);
    EXPECT_TRUE(test.IsInputFree());
}

TEST(Shop, AProductIsNotSoldUnlessAllItsRewardsCanBeGiven)
{
    Steps steps;
    ShopTest test;
    const IShopProductConfig& bundle = test.Load("Application/Shop/StarterBundle");
    Seller seller{test.Shop(), "seller", steps};
    // The bundle has rewards of its own that could be given, so a single missing one is enough to
    // refuse the sale.
    seller.HasReward = false;
    EXPECT_FALSE(test.Finish(test.Shop().TryPurchaseProduct(bundle, "test", {})));
    seller.IsBroken = true;
    // A handler that fails is not taken for a refusal: the error reaches the caller, and still
    // nothing is given or counted.
    EXPECT_THROW(test.Finish(test.Shop().TryPurchaseProduct(bundle, "test", {})), std::runtime_error);

    EXPECT_EQ(steps, Steps{});
    // The record of purchases has not even been created, which is stricter than a count of 0.
    EXPECT_FALSE(test.State().IAPSaveState.Exists());
    EXPECT_EQ(test.State().PremiumCurrency, 0);
    EXPECT_EQ(test.State().InterstitialAds->LastIAPUtc, DateTime{});
    EXPECT_TRUE(test.IsInputFree());
}

TEST(Shop, EveryKindOfProductIsGrantedAndCounted)
{
    ShopTest test{{.Assets = OtherProducts}};
    const PlainProduct plain; // has no reward, but puts off advertisements
    EXPECT_TRUE(test.Finish(test.Shop().TryPurchaseProduct(plain, "test", {})));
    EXPECT_NE(test.State().InterstitialAds->LastIAPUtc, DateTime{});

    const auto& oddPack = test.Load<IPremiumCurrencyShopProductConfig>("Test/OddPack");
    EXPECT_EQ(oddPack.Amount(), 0) << "it holds no gems";
    EXPECT_TRUE(test.Finish(test.Shop().TryPurchaseProduct(oddPack, "test", {})));
    EXPECT_TRUE(test.State().InterstitialAds->AreInterstitialsAdsForbiddenByPurchase);

    // The chest shows its gems and waits for Continue, so the task is kept and finished only after
    // they are collected.
    Task<bool> chest = test.Shop().TryPurchaseProduct(test.Load("Test/Chest"), "test", {});
    test.CollectGems();
    EXPECT_TRUE(test.Finish(std::move(chest)));
    EXPECT_EQ(test.State().PremiumCurrency, 80) << "what the chest held";
    // The plain product, the odd pack and the chest each count, though only the chest gave gems.
    EXPECT_EQ(test.PurchaseCount(), 3);
}

// Reads the saved file after every frame of a purchase. The gems, the tokens, the mark of the
// bundle and the count of purchases must all be there or all be missing, because the program can
// end between any two frames.
TEST(Shop, TheFileNeverHoldsHalfOfAPurchase)
{
    constexpr int gemsOfBundle = 300;
    constexpr int tokensOfBundle = 20;
    ShopTest test;
    int framesSaved = 0;
    test.OnFrame = [&]
    {
        const ApplicationSaveState saved = test.Saved();
        const bool isCounted = saved.IAPSaveState->MoneyPurchasesCount == 1;
        // Adds 1 for each frame in which the file already holds the purchase.
        framesSaved += isCounted;
        // Both sides are false before the save and true after it. With 300 gems in the file but no
        // purchase counted, they would differ and the test would fail.
        EXPECT_EQ(saved.PremiumCurrency == gemsOfBundle, isCounted);
        EXPECT_EQ(saved.BoostTokens->TokenCount == tokensOfBundle, isCounted);
        EXPECT_EQ(saved.IAPSaveState->HasPurchasedFirstPurchaseBundle, isCounted);
    };
    test.Shop().TryPurchaseProduct(test.Load("Application/Shop/StarterBundle"), "test", {}).Forget();
    test.Advance(0.5);
    // The function refers to `framesSaved`, which is destroyed before `test`, so it must not stay
    // behind.
    test.OnFrame = nullptr;
    // Without this the test would pass even if nothing was ever saved, as the comparisons also
    // hold when both sides are false.
    EXPECT_GT(framesSaved, 0);

    // The program ends while the first reward is still being shown.
    test.RestartApplication();
    EXPECT_EQ(test.Gems().CurrentAmount().Get(), gemsOfBundle);
}

TEST(Shop, AVisitWaitsForAllSectionsAndReportsWhetherAnythingWasBought)
{
    Steps steps;
    ShopTest test;
    {
        // The seller lives only in this block, so the later visits neither wait for it nor add to
        // the steps.
        Seller slow{test.Shop(), "slow", steps};
        slow.SecondsToLoad = 1;
        Task<> visit = test.Shop().ShowShop("test", {});
        // Its catalog needs a whole second, so at 0.9 the shop is still hidden and the input
        // blocked.
        test.Advance(0.9);
        EXPECT_FALSE(test.IsShown("ShopUI/_closeButton"));
        EXPECT_FALSE(test.IsInputFree());
        test.Tap("ShopUI/_closeButton");
        test.Finish(std::move(visit));
    }
    // The shop adds its own part to the source it was opened from: "test" becomes "test.shop".
    EXPECT_EQ(steps, Steps{"slow asked from test.shop"});
    EXPECT_EQ(test.CountLogged("Attribution: af_add_to_cart"), 1) << "reported whenever the shop opens";
    EXPECT_NE(test.State().ShopSaveState->LastShopOpenTime, DateTime{});

    Task<> visit = test.Shop().ShowShop("test", {});
    test.Tap("ShopUI/GemsTab");
    test.Tap("ShopUI/GemsPage/Huge/_buyButton");
    test.CollectGems();
    test.Tap("ShopUI/_closeButton");
    test.Finish(std::move(visit));
    // Both results are expected, since the first visit was closed without buying and the second
    // after buying the huge pack.
    EXPECT_EQ(test.FirstMissing({R"(shop_open {"source":"test.shop"})",
                                 R"(shop_close {"result":"no purchase","source":"test.shop"})",
                                 R"(shop_start_purchase_premium_currency {"source":"test.shop.h","count":6500})",
                                 R"(shop_close {"result":"did purchase","source":"test.shop"})"}),
              "");

    CancellationSource game;
    visit = test.Shop().ShowShop("ended", game.Token());
    test.Advance(1);
    game.Cancel();
    EXPECT_THROW(test.Finish(std::move(visit)), Cancelled);
    // Still the two from before: a visit that is cancelled reports no closing, but it does free
    // the input.
    EXPECT_EQ(test.CountLogged("shop_close"), 2);
    EXPECT_TRUE(test.IsInputFree());
}

TEST(Shop, ATabShowsItsPageFromTheTopAndTheShopStaysOpenForItsOwnTabOfTheBar)
{
    ShopTest test;
    const Task<> visit = test.Shop().ShowShop("test", {});
    test.Advance(1);
    const ScrollView& view = *UISystem::Find("ShopUI/_scrollView")->Get<ScrollView>();
    // Checks that one tab is selected and the other two are not, by their pages and their lit
    // buttons, and that the view stands at the top of the page.
    const auto expectOnly = [&](std::string_view selected)
    {
        for (const std::string_view tab : {"Offers", "Gems", "Tokens"})
        {
            EXPECT_EQ(test.IsShown(fmt::format("ShopUI/{}Page", tab).c_str()), tab == selected) << tab;
            EXPECT_EQ(test.IsShown(fmt::format("ShopUI/{}Tab/_on", tab).c_str()), tab == selected) << tab;
        }
        const float pageHeight = UISystem::Find(fmt::format("ShopUI/{}Page", selected))->Size().y;
        EXPECT_GT(pageHeight, 900) << "the page has its sections";
        constexpr float roomBelowPage = 1000;
        // The content is as long as the selected page and the room below it, so a page of 1500
        // would need 2500. It must be measured again with every change of tab.
        EXPECT_FLOAT_EQ(view.Content().Size().y, pageHeight + roomBelowPage);
        // The position runs from 1 at the top down towards 0.
        EXPECT_NEAR(view.Position()->y, 1, 0.001);
    };
    expectOnly("Offers");

    // The finger moves up by 500, which carries the page up and the position down.
    test.Drag(Vector2(540, 700), Vector2(540, 1200));
    EXPECT_LT(view.Position()->y, 0.9);
    // This drag goes on far into the empty room below the page. A second later the page must have
    // come back until its lower edge is within 50 of that of the shelves.
    test.Drag(Vector2(540, 600), Vector2(540, 1500));
    test.Advance(1);
    EXPECT_NEAR(UISystem::Find("ShopUI/OffersPage")->ScreenRect().Min.y,
                UISystem::Find("ShopUI/Shelves")->ScreenRect().Min.y, 50)
        << "the last line stays at the counter";

    test.Tap("ShopUI/TokensTab");
    test.Advance(0.5);
    // Offers was left scrolled to its end, so this also shows that a newly chosen tab starts from
    // the top.
    expectOnly("Tokens");

    test.Get<IUIController>().SendQuery(CloseTabUIs{BottomMetaBarState::Store}); // the shop's own tab
    test.Advance(1);
    // The bar asks screens to make way for the Store tab, which is the shop itself, so the visit
    // goes on.
    EXPECT_FALSE(visit.IsDone());
    test.Get<IUIController>().SendQuery(CloseTabUIs{}); // as by the Continue button
    test.Advance(1);
    EXPECT_TRUE(visit.IsDone());
}

// Follows the offer from its display on the largest pack to its end, which the purchase of the
// smallest brings about.
TEST(Shop, TheDoublingIsOfferedOnEveryPackUntilOneIsBought)
{
    ShopTest test;
    // Done before the shop opens, so the packs are offered doubled from the start.
    test.Modify(PremiumCurrencyCheatsPageUI::MarkDoublePremiumCurrencyUnused{});
    test.Shop().ShowShop("test", {}).Forget();
    test.Tap("ShopUI/GemsTab");
    test.Advance(0.5);
    test.SavePicture("ShopDoubled");
    EXPECT_TRUE(test.IsShown("ShopUI/_premiumCurrencyInfoBox"));
    // The offer is twice the normal amount: 2 * 14000 = 28000.
    EXPECT_EQ(test.TextOf("ShopUI/GemsPage/Gigantic/_offerAmountText"), "28000");
    EXPECT_EQ(test.TextOf("ShopUI/GemsPage/Gigantic/_normalAmountText"), "14000");
    EXPECT_EQ(test.TextOf("ShopUI/GemsPage/Gigantic/_buyButton"), "Buy");

    test.Tap("ShopUI/GemsPage/Tiny/_buyButton");
    test.CollectGems();
    // The shop has stayed open, so these marks must vanish from it without a new visit.
    for (const char* const part :
         {"ShopUI/_premiumCurrencyInfoBox", "ShopUI/GemsPage/_offer", "ShopUI/GemsPage/_bonus"})
    {
        EXPECT_FALSE(test.IsShown(part)) << part;
    }
}

TEST(Shop, APurchaseEndsProperlyAfterTheShopWasClosedBelowIt)
{
    ShopTest test;
    Task<> visit = test.Shop().ShowShop("test", {});
    test.Tap("ShopUI/GemsTab");
    test.Tap("ShopUI/GemsPage/Small/_buyButton");
    test.Advance(1);
    // Choosing another tab closes the shop while the purchase made in it is still going on.
    test.Get<IUIController>().SendQuery(CloseTabUIs{BottomMetaBarState::Games});
    // The visit ends first and the gems are collected after it, so the purchase can't depend on
    // the screen it came from.
    test.Finish(std::move(visit));
    test.CollectGems();
    EXPECT_EQ(test.Gems().CurrentAmount().Get(), 500) << "the gems of the small pack";
    EXPECT_TRUE(test.IsInputFree());
}

// In the first case the asset exists but has no ShopConfig in it; in the second the config is
// there, but one of its products is null. Only the second is logged as an error.
TEST(Shop, WithoutAWholeConfigurationNothingOpensAndNothingStaysBlocked)
{
    const struct
    {
        const char* Assets;
        const char* Line;
        bool IsError;
    } cases[] = {
        {R"({ "key": "Application/ShopConfig" })", "No resources found", false},
        {R"({ "key": "Application/ShopConfig", "ShopConfig": { "tinyPremiumCurrencyProduct": null,
              "smallPremiumCurrencyProduct": "Application/Shop/SmallGems", "mediumPremiumCurrencyProduct": "Application/Shop/SmallGems",
              "largePremiumCurrencyProduct": "Application/Shop/SmallGems", "hugePremiumCurrencyProduct": "Application/Shop/SmallGems",
              "giganticPremiumCurrencyProduct": "Application/Shop/SmallGems" } })",
         "must not be null", true},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Line);
        ShopTest test{{.Assets = c.Assets}};
        if (c.IsError)
        {
            // Must be announced before the shop is asked to open, because the error is logged
            // during that call.
            test.ExpectError(c.Line);
        }
        test.Finish(test.Shop().ShowShop("test", {}), 0.5);
        EXPECT_EQ(test.CountLogged(c.Line), 1);
        // The opening is reported although no screen appears, and so no closing follows it.
        EXPECT_EQ(test.CountLogged("shop_open"), 1);
        EXPECT_EQ(test.CountLogged("shop_close"), 0);
        // The player is 20 gems short here, which asks for the other way to the packs; it must
        // come to an end without a config too.
        test.Finish(test.Shop().ShowPremiumCurrencyPurchaseOptions(/*price=*/30, /*currentAmount=*/10, "test", {}),
                    0.5);
        EXPECT_TRUE(test.IsInputFree());
    }
}

TEST(Shop, TheUpsellPopupSellsItsRewardAndCloses)
{
    // The saved state starts with two tries, and the report below must carry this number on.
    ShopTest test{{.SavedState = R"("ShopSaveState": { "UpsellTries": 2 })", .Assets = OtherProducts}};
    const ShopProductItem item = test.Shop().CreateShopProductItem(test.Load("Test/NoAds"), {}, "Free today");
    // The real controller receives the callbacks of the popup, so the button leads to a true
    // purchase and not just to a count.
    Task<> popup = test.Get<IUIController>().ShowUI(
        std::make_shared<UpsellPopupUIHandle>(item, "test", test.Get<ShopController>()), {});
    test.Advance(1);
    test.SavePicture("UpsellPopup");
    EXPECT_EQ(test.TextOf("UpsellPopupUI/_rewardPurchaseButton"), "Free today");
    test.Tap("UpsellPopupUI/_rewardPurchaseButton");
    // Nobody closes the popup: it ends by itself once its reward has been sold.
    test.Finish(std::move(popup));
    EXPECT_TRUE(test.HasReported(R"(shop_upsell_start_purchase {"source":"test","count":2})"));
    EXPECT_EQ(test.PurchaseCount(), 1);
}

// A missing source is written out as "<not-set>", so the field is present in the report in either
// case.
TEST(Shop, AReportWithoutASourceSaysSo)
{
    ShopTest test;
    test.Get<IShopAnalyticsController>().SendStartPurchaseBoostTokens(5, std::nullopt);
    EXPECT_TRUE(test.HasReported(R"(shop_start_purchase_boost_tokens {"source":"<not-set>","count":5})"));
}
}
