/*
 * Declares the service behind the shop, which other features reach through IShopController.
 * Features plug in from two sides: product handlers turn a product into rewards, and extensions
 * add catalogs to the screen and hear of successful purchases. The shop UI and the upsell popup
 * talk back through two callback interfaces that the same object implements. Registration stores
 * bare pointers, so whoever registers must unregister before being destroyed.
 */
#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Application/Scripts/Shop/IPremiumCurrencyPackCallbacks.h"
#include "Application/Scripts/Shop/IShopController.h"
#include "Application/Scripts/Shop/UpsellPopupUI.h"
#include "Engine/Services/Service.h"

#include <vector>

namespace Corvalenta::Application
{
class IAttributionEventsController;
class IPremiumCurrencyController;
class IPremiumCurrencyShopProductConfig;
class ISaveStateController;
class IShopAnalyticsController;
class IShopConfig;
class ITimeController;
class ITweenedIconsController;
class IUIBlockerController;
class IUIController;

class ShopController final : public Service,
                             public IShopController,
                             public IInitializable,
                             public IPremiumCurrencyPackCallbacks,
                             public UpsellPopupUIHandle::ICallbacks
{
public:
    // Keeps references to all services, which must outlive the controller. Only the token is held
    // by value.
    ShopController(IAttributionEventsController& attribution, IUIController& ui, IUIBlockerController& uiBlocker,
                   ISaveStateController& saveState, IShopAnalyticsController& analytics,
                   IAddressableResourcesProvider<IShopConfig>& config, IPremiumCurrencyController& wallet,
                   ITweenedIconsController& tweenedIcons, CancellationToken lifetime, ITimeController& time);

    // Loads the flag from the save state, so that the popup for missing gems is right even if the
    // shop has not been opened yet.
    void Initialize() override { UpdateHasPurchasedDoublePremiumCurrency(); }

    Task<> ShowPremiumCurrencyPurchaseOptions(int price, int currentAmount, Utils::BreadCrumb source,
                                              CancellationToken ct) override;
    Task<> ShowShop(Utils::BreadCrumb source, CancellationToken ct) override;
    // Returns false if the product could not be granted. Throws if ct is cancelled by the time the
    // purchase has ended, which does not undo the purchase.
    Task<bool> TryPurchaseProduct(const IShopProductConfig& product, Utils::BreadCrumb source,
                                  CancellationToken ct) override;
    ShopProductItem CreateShopProductItem(const IShopProductConfig& product, std::optional<int> amount,
                                          std::optional<std::string> placeholderPrice) const override;

    // Does not check for duplicates. A handler registered twice would be asked twice for each
    // product it accepts, and would need to be unregistered twice.
    void RegisterRewardHandler(IProductHandler& handler) override { _handlers.push_back(&handler); }
    void UnregisterRewardHandler(IProductHandler& handler) override;
    // The order of registration is the order in which extensions hear of a purchase, but not the
    // order of their catalogs on the screen.
    void RegisterExtension(IExtension& extension) override { _extensions.push_back(&extension); }
    void UnregisterExtension(IExtension& extension) override;

    void OnStartPurchasePremiumCurrency(int amount, Utils::BreadCrumb source) override;
    void OnStartUpsellPurchase(Utils::BreadCrumb source) override;
    // This one override serves both callback interfaces, since both declare the same signature.
    Task<bool> OnPurchase(const IShopProductConfig& product, Utils::BreadCrumb source, CancellationToken ct) override;

private:
    using Catalogs = std::vector<std::shared_ptr<IShopExtensionProductCatalog>>;
    using RewardHandlers = std::vector<Owned<RewardHandler>>;

    // Asks all extensions at the same time. Returns their catalogs in the order in which they arrive.
    Task<Catalogs> CollectCatalogs(Utils::BreadCrumb source, CancellationToken ct);
    Task<> ShowShopScreen(const IShopConfig& config, Catalogs catalogs, Utils::BreadCrumb source, CancellationToken ct);
    ShopProductItem ItemOf(const IPremiumCurrencyShopProductConfig& pack) const;

    // Expects a token that lives longer than the UI. TryPurchaseProduct passes _lifetime.
    Task<bool> PurchaseFlow(const IShopProductConfig& product, CancellationToken ct);
    // Returns the rewards of the product. Empty if any of its handlers has nothing to give.
    Task<RewardHandlers> LoadRewardHandlers(const IShopProductConfig& product, CancellationToken ct);
    // Expects rewards that LoadRewardHandlers has checked: it dereferences them without a test of
    // its own.
    void Grant(const IShopProductConfig& product, const RewardHandlers& rewards);
    // The save state is the source of this flag. Call it after anything that may have changed that
    // state.
    void UpdateHasPurchasedDoublePremiumCurrency();

    IAttributionEventsController& _attribution;
    IUIController& _ui;
    IUIBlockerController& _uiBlocker;
    ISaveStateController& _saveState;
    IShopAnalyticsController& _analytics;
    IAddressableResourcesProvider<IShopConfig>& _config;
    IPremiumCurrencyController& _wallet;
    ITweenedIconsController& _tweenedIcons;
    CancellationToken _lifetime; // the application's, so that a purchase goes on when the shop closes
    ITimeController& _time;

    Property<bool> _hasPurchasedDoublePremiumCurrency{false}; // while false, the next pack of gems is doubled
    bool _hasPurchasedAnything = false;                       // since the shop was last opened
    // Not owned. LoadRewardHandlers asks each of them whether it handles the product.
    std::vector<IProductHandler*> _handlers;
    // Not owned. Used when the shop opens and again when a purchase is granted.
    std::vector<IExtension*> _extensions;
};
}
