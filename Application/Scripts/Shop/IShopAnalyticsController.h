/*
 * Declares the reports that the shop and its upsell screens send to analytics: opening, closing
 * and the start of a purchase. Each report carries the place the player came from, which may be
 * empty.
 */
#pragma once

#include "Utils/Values/BreadCrumb.h"

#include <optional>

namespace Corvalenta::Application
{
class IShopAnalyticsController
{
public:
    using Source = std::optional<Utils::BreadCrumb>;

    virtual void SendOpenShop(Source source) = 0;
    virtual void SendCloseShop(bool hasPurchased, Source source) = 0;
    virtual void SendOpenUpsellPremiumItem(int upsellTryCount, std::string item, Source source) = 0;
    /* An empty `purchasedItem` means that the player closed the offer without buying. */
    virtual void SendCloseUpsellPremiumItem(int upsellTryCount, std::optional<std::string> purchasedItem,
                                            Source source) = 0;
    virtual void SendStartPurchaseUpsellPremiumItem(int upsellTryCount, Source source) = 0;
    /* `amount` is the size of the chosen pack, not a price. */
    virtual void SendStartPurchasePremiumCurrency(int amount, Source source) = 0;
    virtual void SendStartPurchaseBoostTokens(int amount, Source source) = 0;
    virtual void SendOpenNoAdsUpsell(std::string productId, Source source) = 0;
    virtual void SendCloseNoAdsUpsell(std::optional<std::string> upsellPurchasedItem, Source source) = 0;

protected:
    ~IShopAnalyticsController() = default;
};
}
