#pragma once

#include <string>

namespace Corvalenta::Application
{
// Reports to the attribution service what players do. `revenue` is in units of `currency`, such as dollars.
class IAttributionEventsController
{
public:
    virtual void SendFunnelEvent(std::string eventName) = 0;
    virtual void SendWatchRewardedAd(std::string placement) = 0;
    virtual void SendRewardedAdPaidEvent(float revenue, std::string currency) = 0;
    virtual void SendWatchInterstitialAd(std::string placement) = 0;
    virtual void SendInterstitialAdPaidEvent(float revenue, std::string currency) = 0;
    virtual void SendPremiumCurrencySpend(int amount) = 0;
    virtual void SendOpenedShop() = 0;

    // Nothing calls these two, because no payment is taken.
    virtual void SendStartPurchaseFlow() = 0;
    virtual void SendPurchaseSuccess(float revenue, std::string currency) = 0;

protected:
    ~IAttributionEventsController() = default;
};
}
