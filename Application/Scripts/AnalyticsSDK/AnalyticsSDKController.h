#pragma once

#include "Application/Scripts/AnalyticsSDK/IAnalyticsSDKController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAnalyticsSDK;
class IUserConsentController;

// Cuts events to the lengths that the outside service accepts, and sends them. While the service cannot be used, each
// event is dropped with a warning.
class AnalyticsSDKController final : public Service, public IAnalyticsSDKController
{
public:
    AnalyticsSDKController(IUserConsentController& userConsent, IAnalyticsSDK& sdk)
        : _userConsent(userConsent), _sdk(sdk)
    {
    }

    Task<> Setup(CancellationToken ct) override;
    // True once `Setup` has found that the outside service can be used.
    bool IsAvailable() const { return _isAvailable; }

    void SendEvent(const AnalyticsEvent& event) override;
    void SetUserProperty(const AnalyticsUserProperty& property) override;

private:
    IUserConsentController& _userConsent;
    IAnalyticsSDK& _sdk;
    bool _isAvailable = false;
};
}
