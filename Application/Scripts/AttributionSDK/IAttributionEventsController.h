#pragma once

#include <string>

namespace Corvalenta::Application
{
class IAttributionEventsController
{
public:
    virtual void SendFunnelEvent(std::string eventName) = 0;
    virtual void SendWatchRewardedAd(std::string placement) = 0;
    virtual void SendRewardedAdPaidEvent(float revenue, std::string currency) = 0;
    virtual void SendWatchInterstitialAd(std::string placement) = 0;
    virtual void SendInterstitialAdPaidEvent(float revenue, std::string currency) = 0;
    virtual void SendPurchaseSuccess(float revenue, std::string currency) = 0;
    virtual void SendPremiumCurrencySpend(int amount) = 0;
    virtual void SendStartPurchaseFlow() = 0;
    virtual void SendOpenedShop() = 0;

protected:
    ~IAttributionEventsController() = default;
};
}
