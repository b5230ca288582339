/*
 * Translates the shop's reports into named analytics events with parameters and sends them on at
 * once. Two helpers keep the events uniform: one writes the source, the other the outcome of an
 * upsell. The Count metric means different things: the number of the try in upsell events, but the
 * size of the pack when a purchase of gems or boost tokens starts.
 */
#include "Application/Scripts/Shop/ShopAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/AnalyticsSDK/AnalyticsLimits.h"

namespace Corvalenta::Application
{
using namespace AnalyticsParameters;

namespace
{
// Writes a placeholder for an empty source, so that the parameter is present in every event that
// uses it.
AnalyticsParameter From(const IShopAnalyticsController::Source& source)
{
    // A breadcrumb can grow as screens append to it, as the gem popup does with a pack's letter,
    // so it is shortened for analytics.
    return Dimensions::Source(source ? TruncateParameterValue(*source) : "<not-set>");
}

// Gives the id of the bought item, or "discard" if the offer was closed without a purchase.
AnalyticsParameter Outcome(const std::optional<std::string>& purchasedItem)
{
    return Dimensions::Result(purchasedItem.value_or("discard"));
}
}

void ShopAnalyticsController::SendOpenShop(Source source)
{
    _analytics.SendEvent({"shop_open", {From(source)}});
}

void ShopAnalyticsController::SendCloseShop(bool hasPurchased, Source source)
{
    // Tells only whether something was bought during the visit, not what, unlike the events that
    // close an upsell.
    _analytics.SendEvent(
        {"shop_close", {Dimensions::Result(hasPurchased ? "did purchase" : "no purchase"), From(source)}});
}

void ShopAnalyticsController::SendOpenUpsellPremiumItem(int upsellTryCount, std::string item, Source source)
{
    _analytics.SendEvent(
        {"shop_upsell_open", {Dimensions::Id(std::move(item)), From(source), Metrics::Count(upsellTryCount)}});
}

void ShopAnalyticsController::SendCloseUpsellPremiumItem(int upsellTryCount, std::optional<std::string> purchasedItem,
                                                         Source source)
{
    _analytics.SendEvent({"shop_upsell_close", {Metrics::Count(upsellTryCount), From(source), Outcome(purchasedItem)}});
}

void ShopAnalyticsController::SendStartPurchaseUpsellPremiumItem(int upsellTryCount, Source source)
{
    _analytics.SendEvent({"shop_upsell_start_purchase", {From(source), Metrics::Count(upsellTryCount)}});
}

void ShopAnalyticsController::SendStartPurchasePremiumCurrency(int amount, Source source)
{
    // For a pack of 500 gems, Count is 500.
    _analytics.SendEvent({"shop_start_purchase_premium_currency", {From(source), Metrics::Count(amount)}});
}

void ShopAnalyticsController::SendStartPurchaseBoostTokens(int amount, Source source)
{
    _analytics.SendEvent({"shop_start_purchase_boost_tokens", {From(source), Metrics::Count(amount)}});
}

void ShopAnalyticsController::SendOpenNoAdsUpsell(std::string productId, Source source)
{
    _analytics.SendEvent({"shop_no_ads_upsell_open", {Dimensions::Id(std::move(productId)), From(source)}});
}

void ShopAnalyticsController::SendCloseNoAdsUpsell(std::optional<std::string> upsellPurchasedItem, Source source)
{
    _analytics.SendEvent({"shop_no_ads_upsell_close", {From(source), Outcome(upsellPurchasedItem)}});
}
}
