#pragma once

#include "Application/Scripts/SocialSDK/ISocialSDKController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IApplicationPauseController;
class ISocialSDK;
class IUserConsentController;

// Starts the network only for players who have consented. Nothing is sent before that, or after they have withdrawn
// their consent.
class SocialSDKController final : public Service, public ISocialSDKController
{
public:
    SocialSDKController(IUserConsentController& userConsent, ISocialSDK& sdk, IApplicationPauseController& pause)
        : _userConsent(userConsent), _sdk(sdk), _pause(pause)
    {
    }

    Task<> Init(CancellationToken ct) override;
    Task<DeferredDeepLink> GetDeferredDeepLink(CancellationToken ct) override;
    void SendEvent(std::string name, std::map<std::string, std::string> parameters) override;
    void SendPurchaseEvent(float value, std::string currency) override;
    void SendAdPaidEvent(float value, std::string currency) override;

private:
    bool MaySend() const;

    IUserConsentController& _userConsent;
    ISocialSDK& _sdk;
    IApplicationPauseController& _pause;
};
}
