#pragma once

#include "Application/Scripts/AttributionSDK/IAttributionSDK.h"
#include "Application/Scripts/AttributionSDK/IAttributionSDKController.h"
#include "Engine/Json/Json.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IUserConsentController;
struct ServiceSettings;

// Starts the attribution service if the player has consented to analytics, and keeps what it reports about the
// installation.
class AttributionSDKController final : public Service, public IAttributionSDKController, public IAttributionListener
{
public:
    AttributionSDKController(IUserConsentController& userConsent, IAttributionSDK& sdk, const ServiceSettings& settings)
        : _userConsent(userConsent), _sdk(sdk), _settings(settings)
    {
    }

    void Setup() override;
    // Waits until the service has answered, however long that takes. Without the player's consent it never answers.
    Task<DeferredDeepLink> GetDeferredDeepLink(CancellationToken ct) override;
    void SendEvent(std::string name, std::map<std::string, std::string> parameters) override;

private:
    void OnConversionDataSuccess(const std::string& text) override;
    void OnConversionDataFail(const std::string& error) override { _conversionDataError = error; }
    void OnDeepLinking(DeepLinkStatus status, const Json* data) override;
    DeferredDeepLink LinkOfConversionData() const;

    IUserConsentController& _userConsent;
    IAttributionSDK& _sdk;
    const ServiceSettings& _settings;

    std::optional<Json> _conversionData;
    std::optional<std::string> _conversionDataError;
    std::optional<Json> _deepLinkData;
    std::optional<std::string> _deepLinkError;
};
}
