/*
 * Passes events and player properties on to the analytics SDK while the player consents to
 * analytics, and drops them silently otherwise.
 */
#include "Application/Scripts/Analytics/AnalyticsController.h"

#include "Application/Scripts/AnalyticsSDK/IAnalyticsSDKController.h"
#include "Application/Scripts/UserConsent/IUserConsentController.h"

namespace Corvalenta::Application
{
void AnalyticsController::SendEvent(const AnalyticsEvent& event)
{
    // Asked on each call, so a changed answer counts from the next event on.
    if (_userConsent.HasConsentForAnalytics())
    {
        _analyticsSDK.SendEvent(event);
    }
}

void AnalyticsController::SetUserProperty(const AnalyticsUserProperty& property)
{
    if (_userConsent.HasConsentForAnalytics())
    {
        _analyticsSDK.SetUserProperty(property);
    }
}
}
