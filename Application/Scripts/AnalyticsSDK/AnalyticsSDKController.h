#pragma once

#include "Application/Scripts/AnalyticsSDK/IAnalyticsSDKController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAnalyticsSDK;
class IUserConsentController;

// Fits events to what the outside service accepts. Without the service they are lost, with a warning each.
class AnalyticsSDKController final : public Service, public IAnalyticsSDKController
{
public:
    AnalyticsSDKController(IUserConsentController& userConsent, IAnalyticsSDK& sdk)
        : _userConsent(userConsent), _sdk(sdk)
    {
    }

    Task<> Setup(CancellationToken ct) override;
    // Whether the service can be used.
    bool IsAvailable() const { return _isAvailable; }

    void SendEvent(const AnalyticsEvent& event) override;
    void SetUserProperty(const AnalyticsUserProperty& property) override;

private:
    IUserConsentController& _userConsent;
    IAnalyticsSDK& _sdk;
    bool _isAvailable = false;
};
}
