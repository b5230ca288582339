/*
 * Sells premium bundles in the shop and through popups that offer them outside it. The shop gets
 * its products from `GetProductCatalog`, while the popups start from the `ShowUpsellPopup...`
 * methods. The catalog and the offers report back through callback interfaces that this class
 * inherits privately. What the player has bought is published in properties that others can
 * observe but not set. Popups and purchases run as tasks, so the state that they share lives in
 * the members at the end of the class.
 */
#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/PremiumIAPBundle/BundleUpsellPopupUI.h"
#include "Application/Scripts/PremiumIAPBundle/IPremiumIAPBundleController.h"
#include "Application/Scripts/PremiumIAPBundle/PremiumBundleShopExtensionUI.h"
#include "Application/Scripts/PremiumIAPBundle/PremiumBundlesConfig.h"
#include "Application/Scripts/Shop/ShopProductHandler.h"
#include "Utils/Scope.h"

namespace Corvalenta::Application
{
class IInterstitialAdsController;
class IRewardsController;
class ISaveStateController;
class IShopAnalyticsController;
class ITimeController;
class IUIBlockerController;
class IUIController;

// The two callback interfaces are private bases, so only this class can pass itself to a catalog
// or an offer as their receiver. To everyone else it is a product handler, a shop extension and an
// `IPremiumIAPBundleController`.
class PremiumIAPBundleController final : public ShopProductHandler<IPremiumBundleShopProductConfig>,
                                         public IPremiumIAPBundleController,
                                         public IShopController::IExtension,
                                         private PremiumBundleShopProductCatalog::ICallbacks,
                                         private BundleOffer::ICallbacks
{
public:
    static constexpr int MAXIMUM_UPSELL_TRIES = 6;
    static constexpr int UPSELL_AFTER_STEPS = 6; // of the star road

    // Apart from `lifetime`, the arguments are kept as references or handed to the base class, so
    // the services must outlive the controller.
    PremiumIAPBundleController(IShopController& shop, IRewardsController& rewards, CancellationToken lifetime,
                               IAddressableResourcesProvider<IPremiumBundlesConfig>& config,
                               ISaveStateController& saveState, ITimeController& time, IUIBlockerController& uiBlocker,
                               IUIController& ui, IShopAnalyticsController& analytics,
                               IInterstitialAdsController& interstitialAds);

    void Initialize() override;
    void Dispose() override;

    const ReadOnlyProperty<bool>& FirstPurchaseDone() const override { return _firstPurchaseDone; }
    const ReadOnlyProperty<bool>& NoAdsPurchaseDone() const override { return _noAdsPurchased; }
    // A plain value as of the call, so a caller that waits has to ask again. The counterpart for
    // no-ads is a property and can be observed instead.
    bool HasProgressedEnoughToShowFirstPurchase() const override;
    const ReadOnlyProperty<bool>& HasProgressedEnoughToShowNoAdsPurchase() const override
    {
        return _hasProgressedEnoughToShowNoAdsPopup;
    }

    Task<> ShowUpsellPopupForNoAds(Utils::BreadCrumb source, CancellationToken ct) override;
    Task<> ShowUpsellPopupForPremiumBundle(Utils::BreadCrumb source, CancellationToken ct) override;
    Task<> TryShowUpsellPopupForPremiumBundle(Utils::BreadCrumb source, CancellationToken ct) override;

    // The catalog is shared with whoever holds it. Its callbacks lead back here, so it must not be
    // used after the controller is gone.
    Task<std::shared_ptr<IShopExtensionProductCatalog>> GetProductCatalog(Utils::BreadCrumb source,
                                                                          CancellationToken ct) override;
    void OnPurchaseSuccess(const IShopProductConfig& product) override;

private:
    // The caller owns the handler that the task delivers.
    Task<Owned<RewardHandler>> LoadRewardOf(const IPremiumBundleShopProductConfig& bundle,
                                            CancellationToken ct) override;
    void OnStartPurchase(const ShopProductItem& productItem, Utils::BreadCrumb source) override;
    void OnBundleUpsell(const IShopProductConfig& config, Utils::BreadCrumb source) override;

    // For analytics, `occasion` is "button" if the player asked for the popup, and "upsell" if it comes by itself.
    // `tryNumber` counts those that came by themselves, and is 0 for one that the player asked for.
    Task<> ShowBundlePopup(Utils::BreadCrumb source, int tryNumber, std::string occasion, CancellationToken ct);
    // Takes no try number, unlike `ShowBundlePopup`.
    Task<> ShowNoAdsPopup(Utils::BreadCrumb source, std::string occasion, CancellationToken ct);
    BundleOffer BeginOffer(const IShopProductConfig& bundle, const Utils::BreadCrumb& source);
    // `bundle` is passed by reference into a task, so it has to stay valid until that task has
    // ended. `source` is passed by value and has no such condition.
    Task<> PurchaseFromPopup(const IShopProductConfig& bundle, Utils::BreadCrumb source, CancellationToken ct);

    Task<> OnInterstitialAdWatched(CancellationToken ct);
    int InterstitialAdsWatched() const;
    // Gives a pointer because the configuration may be missing, which its binding explicitly
    // allows. Check it for null before use.
    Task<const IPremiumBundlesConfig*> LoadConfig(CancellationToken ct);
    void RefreshPurchases();

    IRewardsController& _rewards;
    CancellationToken _lifetime; // the application's
    IAddressableResourcesProvider<IPremiumBundlesConfig>& _config;
    ISaveStateController& _saveState;
    ITimeController& _time;
    IUIBlockerController& _uiBlocker;
    IUIController& _ui;
    IShopAnalyticsController& _analytics;
    IInterstitialAdsController& _interstitialAds;

    // The getters return references to these members, so observers must not outlive the
    // controller.
    Property<bool> _firstPurchaseDone{false};
    Property<bool> _noAdsPurchased{false};
    Property<bool> _showUpsell{false}; // whether the popup with an offer may stay open
    Property<bool> _hasProgressedEnoughToShowNoAdsPopup{false};
    // Kept as a member so that the registration ends with the controller at the latest.
    Utils::Scope _adWatchedRegistration;
    // True from a purchase in a popup until its rewards have been shown. What would appear by itself after an offer
    // waits for that.
    Property<bool> _isSellingFromPopup{false};
    std::optional<std::string> _upsellPurchasedItem; // being bought, or bought, in the latest popup
};
}
