/*
 * Turns events of the game into the names and text parameters that the attribution service
 * receives. Every event goes through `IAttributionSDKController`, whose implementation drops it if
 * the player has not consented to analytics. Paid ads and purchases share `SendRevenue`, so their
 * amounts have the same form.
 */
#include "Application/Scripts/AttributionSDK/AttributionEventsController.h"

#include "Application/Scripts/AttributionSDK/IAttributionSDKController.h"

#include <fmt/format.h>

namespace Corvalenta::Application
{
// Names that begin with "af_" are events and parameters that the attribution service itself defines.

void AttributionEventsController::SendFunnelEvent(std::string eventName)
{
    // The name is sent exactly as the caller gives it.
    _sdk.SendEvent(std::move(eventName), {});
}

void AttributionEventsController::SendWatchRewardedAd(std::string placement)
{
    _sdk.SendEvent("watch_rewarded_ad", {{"placement", std::move(placement)}});
}

void AttributionEventsController::SendRewardedAdPaidEvent(float revenue, std::string currency)
{
    SendRevenue("rewarded_ad_paid", revenue, std::move(currency));
}

void AttributionEventsController::SendWatchInterstitialAd(std::string placement)
{
    _sdk.SendEvent("watch_interstitial_ad", {{"placement", std::move(placement)}});
}

void AttributionEventsController::SendInterstitialAdPaidEvent(float revenue, std::string currency)
{
    SendRevenue("interstitial_ad_paid", revenue, std::move(currency));
}

void AttributionEventsController::SendPurchaseSuccess(float revenue, std::string currency)
{
    SendRevenue("af_purchase", revenue, std::move(currency));
}

void AttributionEventsController::SendPremiumCurrencySpend(int amount)
{
    // Parameters are texts, so an amount of 50 is sent as "50".
    _sdk.SendEvent("af_spent_credits", {{"af_quantity", fmt::to_string(amount)}});
}

void AttributionEventsController::SendStartPurchaseFlow()
{
    _sdk.SendEvent("af_initiated_checkout", {});
}

void AttributionEventsController::SendOpenedShop()
{
    // Opening the shop counts as this event; no product or price goes with it.
    _sdk.SendEvent("af_add_to_cart", {});
}

void AttributionEventsController::SendRevenue(std::string eventName, float revenue, std::string currency)
{
    // Formats the float in its shortest exact form, so 0.99 is sent as "0.99" and without the
    // digits that a conversion to double would add.
    _sdk.SendEvent(std::move(eventName),
                   {{"af_revenue", fmt::to_string(revenue)}, {"af_currency", std::move(currency)}});
}
}
