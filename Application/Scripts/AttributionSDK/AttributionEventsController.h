/*
 * Declares the service that reports ads, purchases, spending and steps of a funnel for
 * attribution. It holds no state of its own and sends each event at once.
 */
#pragma once

#include "Application/Scripts/AttributionSDK/IAttributionEventsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAttributionSDKController;

class AttributionEventsController final : public Service, public IAttributionEventsController
{
public:
    explicit AttributionEventsController(IAttributionSDKController& sdk) : _sdk(sdk) {}

    void SendFunnelEvent(std::string eventName) override;
    void SendWatchRewardedAd(std::string placement) override;
    void SendRewardedAdPaidEvent(float revenue, std::string currency) override;
    void SendWatchInterstitialAd(std::string placement) override;
    void SendInterstitialAdPaidEvent(float revenue, std::string currency) override;
    void SendPurchaseSuccess(float revenue, std::string currency) override;
    void SendPremiumCurrencySpend(int amount) override;
    void SendStartPurchaseFlow() override;
    void SendOpenedShop() override;

private:
    /* Used by the three events that carry money, so that amount and currency always have the same
       parameter names. */
    void SendRevenue(std::string eventName, float revenue, std::string currency);

    /* Not owned; it must outlive this service. */
    IAttributionSDKController& _sdk;
};
}
