#pragma once

#include "Engine/Tasks/Task.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Application
{
class IShopProductConfig;

// What screens that sell gems need from the shop.
class IPremiumCurrencyPackCallbacks
{
public:
    // Only reports that a purchase begins. `OnPurchase` follows.
    virtual void OnStartPurchasePremiumCurrency(int amount, Utils::BreadCrumb source) = 0;
    // Buys the product. Returns when the reward has been shown. The result is false if nothing was given.
    virtual Task<bool> OnPurchase(const IShopProductConfig& product, Utils::BreadCrumb source,
                                  CancellationToken ct) = 0;

protected:
    ~IPremiumCurrencyPackCallbacks() = default;
};
}
