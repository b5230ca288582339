/*
 * Declares the service that sends the shop's analytics events. It keeps no record of open screens
 * or earlier calls, so callers must pass the source again each time and pair the opening and
 * closing reports themselves.
 */
#pragma once

#include "Application/Scripts/Shop/IShopAnalyticsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAnalyticsController;

class ShopAnalyticsController final : public Service, public IShopAnalyticsController
{
public:
    explicit ShopAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendOpenShop(Source source) override;
    void SendCloseShop(bool hasPurchased, Source source) override;
    void SendOpenUpsellPremiumItem(int upsellTryCount, std::string item, Source source) override;
    void SendCloseUpsellPremiumItem(int upsellTryCount, std::optional<std::string> purchasedItem,
                                    Source source) override;
    /* Carries no item id: the try count and the source are all that link it to the opening report. */
    void SendStartPurchaseUpsellPremiumItem(int upsellTryCount, Source source) override;
    void SendStartPurchasePremiumCurrency(int amount, Source source) override;
    void SendStartPurchaseBoostTokens(int amount, Source source) override;
    void SendOpenNoAdsUpsell(std::string productId, Source source) override;
    void SendCloseNoAdsUpsell(std::optional<std::string> upsellPurchasedItem, Source source) override;

private:
    /* Kept as a reference, so the general analytics controller must outlive this service. */
    IAnalyticsController& _analytics;
};
}
