/*
 * Keeps at most one loaded advertisement of each kind between the SDK and the application.
 * `PreloadNext` fills a slot, `HasPreloaded` looks at it and `ShowPreloaded` empties it, so each
 * show needs a load before it. What a show earns is reported to analytics, the social SDK and
 * attribution alike.
 */
#pragma once

#include "Application/Scripts/Ads/SDK/IAdsSDKController.h"
#include "Engine/Services/Service.h"

#include <array>

namespace Corvalenta::Application
{
class AdsSDKAnalytics;
class IAttributionEventsController;
class ISocialSDKController;
class IUserConsentController;
struct ServiceSettings;

class AdsSDKController final : public Service, public IAdsSDKController
{
public:
    AdsSDKController(IUserConsentController& userConsent, AdsSDKAnalytics& analytics, ISocialSDKController& social,
                     IAttributionEventsController& attribution, IAdSDK& sdk, const ServiceSettings& settings)
        : _userConsent(userConsent),
          _analytics(analytics),
          _social(social),
          _attribution(attribution),
          _sdk(sdk),
          _settings(settings)
    {
    }

    Task<bool> Initialize(CancellationToken ct) override;
    Task<> PreloadNext(AdKind kind, CancellationToken ct) override;
    Task<AdResult> ShowPreloaded(AdKind kind, CancellationToken ct) override;
    bool HasPreloaded(AdKind kind) const override;

private:
    void PassConsentOn();
    Task<bool> CheckUserConsent(CancellationToken ct);
    Task<> Load(AdKind kind);
    Task<AdResult> Show(AdKind kind, std::shared_ptr<IAd> ad, CancellationToken ct);
    void ReportRevenue(AdKind kind, const AdPaidValue& value);
    void ClearCurrent(AdKind kind);
    // Returns the slot itself, so callers can test, fill or empty it. `Rewarded` is 0 and
    // `Interstitial` is 1; another kind would need a larger array.
    std::shared_ptr<IAd>& Current(AdKind kind) { return _current[static_cast<std::size_t>(kind)]; }

    // The services and the settings are held by reference and must outlive this controller.
    IUserConsentController& _userConsent;
    AdsSDKAnalytics& _analytics;
    ISocialSDKController& _social;
    IAttributionEventsController& _attribution;
    IAdSDK& _sdk;
    const ServiceSettings& _settings;

    std::array<std::shared_ptr<IAd>, 2> _current; // indexed by `AdKind`
};
}
