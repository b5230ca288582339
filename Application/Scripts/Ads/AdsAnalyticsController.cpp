/*
 * Turns the steps of an advertisement's life into named analytics events, built from the kind and
 * the step. The start of a view also goes to the attribution service, through a separate call for
 * each kind; its completion and failure go to analytics only.
 */
#include "Application/Scripts/Ads/AdsAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/AttributionSDK/IAttributionEventsController.h"

#include <fmt/format.h>

namespace Corvalenta::Application
{
namespace
{
// These words become part of event names, so changing one renames the events.
const char* NameOf(AdKind kind)
{
    return kind == AdKind::Rewarded ? "rewarded" : "interstitial";
}
}

void AdsAnalyticsController::SendInitStart()
{
    _analytics.SendEvent({"ads_init_start"});
}

void AdsAnalyticsController::SendInitSuccess()
{
    _analytics.SendEvent({"ads_init_success"});
}

void AdsAnalyticsController::SendLoad(AdKind kind)
{
    _analytics.SendEvent({fmt::format("ads_{}_load", NameOf(kind))});
}

void AdsAnalyticsController::SendLoadSuccess(AdKind kind)
{
    _analytics.SendEvent({fmt::format("ads_{}_load_success", NameOf(kind))});
}

void AdsAnalyticsController::SendViewStart(AdKind kind, const std::string& placement)
{
    SendView(kind, "start", placement);
    if (kind == AdKind::Rewarded)
    {
        _attribution.SendWatchRewardedAd(placement);
    }
    else
    {
        _attribution.SendWatchInterstitialAd(placement);
    }
}

void AdsAnalyticsController::SendView(AdKind kind, const char* event, const std::string& placement)
{
    // A completed rewarded view sends "ads_rewarded_view_complete", with the placement as its
    // source.
    _analytics.SendEvent(
        {fmt::format("ads_{}_view_{}", NameOf(kind), event), {AnalyticsParameters::Dimensions::Source(placement)}});
}
}
