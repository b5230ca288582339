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

// Sells gems and other products. Other features can add products and whole sections of their own.
class IShopController
{
public:
    // Gives the rewards of one kind of product.
    class IProductHandler
    {
    public:
        virtual bool HandlesProduct(const IShopProductConfig& product) const = 0;
        // Returns the reward, ready to be claimed. If it cannot be given, the result is empty and the product is not
        // sold.
        virtual Task<Owned<RewardHandler>> Handle(const IShopProductConfig& product, CancellationToken ct) = 0;

    protected:
        ~IProductHandler() = default;
    };

    // A section of the shop that belongs to another feature.
    class IExtension
    {
    public:
        // Returns what the section offers during one visit to the shop.
        virtual Task<std::shared_ptr<IShopExtensionProductCatalog>> GetProductCatalog(Utils::BreadCrumb source,
                                                                                      CancellationToken ct) = 0;
        // Called after every purchase, even if the product belongs to another feature.
        virtual void OnPurchaseSuccess(const IShopProductConfig& product) = 0;

    protected:
        ~IExtension() = default;
    };

    // Offers gems to a player who wants to pay `price` but has only `currentAmount`.
    virtual Task<> ShowPremiumCurrencyPurchaseOptions(int price, int currentAmount, Utils::BreadCrumb source,
                                                      CancellationToken ct) = 0;
    virtual Task<> ShowShop(Utils::BreadCrumb source, CancellationToken ct) = 0;

    // Grants the product; no real payment is taken. Returns when the rewards have been shown. A purchase that has begun
    // is carried through even if `ct` is cancelled. Returns false if nothing was given. `source` has no effect.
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
