#pragma once

#include "Engine/Tasks/Task.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Application
{
class IShopProductConfig;

// What a screen that sells gems asks of the shop.
class IPremiumCurrencyPackCallbacks
{
public:
    virtual void OnStartPurchasePremiumCurrency(int amount, Utils::BreadCrumb source) = 0;
    // Done when the reward has been shown.
    virtual Task<bool> OnPurchase(const IShopProductConfig& product, Utils::BreadCrumb source,
                                  CancellationToken ct) = 0;

protected:
    ~IPremiumCurrencyPackCallbacks() = default;
};
}
