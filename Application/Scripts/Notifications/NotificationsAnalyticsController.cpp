/*
 * Builds the analytics events about notifications and passes them on to `IAnalyticsController`.
 * Each carries its source as a parameter; the answer of the platform adds a result.
 */
#include "Application/Scripts/Notifications/NotificationsAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/AnalyticsSDK/AnalyticsLimits.h"

namespace Corvalenta::Application
{
using namespace AnalyticsParameters;

void NotificationsAnalyticsController::SendNotificationStartup(std::string source)
{
    // Sent at full length, unlike the breadcrumbs below, which go through
    // `TruncateParameterValue`.
    _analytics.SendEvent({"notification_startup", {Dimensions::Source(std::move(source))}});
}

void NotificationsAnalyticsController::SendNotificationPermissionSDKResult(const Utils::BreadCrumb& source,
                                                                           std::optional<bool> result)
{
    // Three outcomes share one parameter: no value gives "dismissed", true gives "granted" and
    // false gives "denied". Emptiness is tested first, because reading an empty optional is
    // undefined.
    _analytics.SendEvent(
        {"notification_result",
         {Dimensions::Source(TruncateParameterValue(source)), Dimensions::Result(!result   ? "dismissed"
                                                                                 : *result ? "granted"
                                                                                           : "denied")}});
}

void NotificationsAnalyticsController::Send(const char* event, const Utils::BreadCrumb& source)
{
    _analytics.SendEvent({event, {Dimensions::Source(TruncateParameterValue(source))}});
}
}
