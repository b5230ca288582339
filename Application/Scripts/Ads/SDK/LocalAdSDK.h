#pragma once

#include "Application/Scripts/Ads/SDK/IAdSDK.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
// Stands in for the outside service: an advertisement is a panel that covers the game for a few seconds.
class LocalAdSDK final : public Service, public IAdSDK
{
public:
    void SetNetworkConsent(AdNetwork network, std::string key, std::string value) override {}
    void SetRequestConfiguration(AdRequestConfiguration configuration) override {}

    // No form is needed: the application has already asked the player for consent.
    Task<std::optional<AdFormError>> UpdateConsentInformation(bool isUnderAgeOfConsent, CancellationToken ct) override
    {
        co_return std::nullopt;
    }
    bool IsConsentFormAvailable() const override { return false; }
    AdConsentStatus ConsentStatus() const override { return AdConsentStatus::NotRequired; }
    Task<std::optional<AdFormError>> LoadConsentForm(CancellationToken ct) override { co_return std::nullopt; }
    Task<std::optional<AdFormError>> ShowConsentForm(CancellationToken ct) override { co_return std::nullopt; }

    Task<> Initialize(CancellationToken ct) override;
    Task<LoadedAd> Load(AdKind kind, std::string unitId, CancellationToken ct) override;

private:
    bool _isInitialized = false;
};
}
