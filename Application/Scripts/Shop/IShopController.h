#pragma once

#include "Application/Scripts/Shop/IShopProductConfig.h"
#include "Engine/Tasks/Task.h"

#include <memory>

namespace Corvalenta::Utils
{
class BreadCrumb;
}

namespace Corvalenta::Application
{
class RewardHandler;

class IShopController
{
public:
    // Gives the rewards of some products.
    class IProductHandler
    {
    public:
        virtual bool HandlesProduct(const IShopProductConfig& product) const = 0;
        // Ready to be claimed. Empty if it cannot be given: the product is then not sold.
        virtual Task<Owned<RewardHandler>> Handle(const IShopProductConfig& product, CancellationToken ct) = 0;

    protected:
        ~IProductHandler() = default;
    };

    // A section of the shop that belongs to another feature.
    class IExtension
    {
    public:
        // For one visit to the shop.
        virtual Task<std::shared_ptr<IShopExtensionProductCatalog>> GetProductCatalog(Utils::BreadCrumb source,
                                                                                      CancellationToken ct) = 0;
        // After every purchase, whatever the product.
        virtual void OnPurchaseSuccess(const IShopProductConfig& product) = 0;

    protected:
        ~IExtension() = default;
    };

    // For a player who wants to pay `price` and has only `currentAmount`.
    virtual Task<> ShowPremiumCurrencyPurchaseOptions(int price, int currentAmount, Utils::BreadCrumb source,
                                                      CancellationToken ct) = 0;
    virtual Task<> ShowShop(Utils::BreadCrumb source, CancellationToken ct) = 0;

    // Choosing to buy grants the product. Done when its rewards have been shown, also where `ct` ends before: a
    // purchase that has begun is carried through. False where nothing was given.
    virtual Task<bool> TryPurchaseProduct(const IShopProductConfig& product, Utils::BreadCrumb source,
                                          CancellationToken ct) = 0;
    virtual ShopProductItem CreateShopProductItem(const IShopProductConfig& product, std::optional<int> amount = {},
                                                  std::optional<std::string> placeholderPrice = {}) const = 0;

    virtual void RegisterRewardHandler(IProductHandler& handler) = 0;
    virtual void UnregisterRewardHandler(IProductHandler& handler) = 0;
    virtual void RegisterExtension(IExtension& extension) = 0;
    virtual void UnregisterExtension(IExtension& extension) = 0;

protected:
    ~IShopController() = default;
};
}
