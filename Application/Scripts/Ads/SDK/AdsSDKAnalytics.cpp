/*
 * Builds the analytics events that carry parameters and hands them to the analytics controller.
 * The header's inline methods put an event name together and pass it to one of the two `Send`
 * overloads, while `SendPaid` makes its whole event here because it has a value, a currency and a
 * precision to report.
 */
#include "Application/Scripts/Ads/SDK/AdsSDKAnalytics.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"

namespace Corvalenta::Application
{
using namespace AnalyticsParameters;

namespace
{
const char* NameOf(AdPaidPrecision precision)
{
    switch (precision)
    {
    case AdPaidPrecision::Estimated:
        return "Estimated";
    case AdPaidPrecision::PublisherProvided:
        return "PublisherProvided";
    case AdPaidPrecision::Precise:
        return "Precise";
    case AdPaidPrecision::Unknown:
        break;
    }
    // Also reached by a number outside the enumeration, so the caller gets a name in every case.
    return "Unknown";
}
}

void AdsSDKAnalytics::SendPaid(AdKind kind, const AdPaidValue& value)
{
    _analytics.SendEvent({Video(kind) + "paid",
                          {Metrics::PaidAdValue(value.MicroUnits), Dimensions::CurrencyCode(value.CurrencyCode),
                           Dimensions::Type(NameOf(value.Precision))}});
}

void AdsSDKAnalytics::Send(std::string event)
{
    _analytics.SendEvent({std::move(event)});
}

void AdsSDKAnalytics::Send(std::string event, std::string error)
{
    _analytics.SendEvent({std::move(event), {Dimensions::Error(std::move(error))}});
}
}
