/*
 * Stands as a gate between the features that report and the analytics SDK. It stores nothing: what
 * is sent without consent is lost and not made up for later.
 */
#pragma once

#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAnalyticsSDKController;
class IUserConsentController;

class AnalyticsController final : public Service, public IAnalyticsController
{
public:
    AnalyticsController(IUserConsentController& userConsent, IAnalyticsSDKController& analyticsSDK)
        : _userConsent(userConsent), _analyticsSDK(analyticsSDK)
    {
    }

    void SendEvent(const AnalyticsEvent& event) override;
    void SetUserProperty(const AnalyticsUserProperty& property) override;

private:
    /* Both are held by reference, so they must outlive this controller. */
    IUserConsentController& _userConsent;
    IAnalyticsSDKController& _analyticsSDK;
};
}
