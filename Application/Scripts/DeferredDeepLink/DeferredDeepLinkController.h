/*
 * Declares the controller that searches for the installation's link and later hands out the saved
 * result. The result lives in the save state and not in this object, so it survives a restart.
 */
#pragma once

#include "Application/Scripts/DeferredDeepLink/DeferredDeepLink.h"
#include "Application/Scripts/DeferredDeepLink/IDeferredDeepLinkController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta
{
class IPlatform;
}

namespace Corvalenta::Application
{
class IApplicationAnalyticsController;
class IAttributionSDKController;
class ISaveStateController;
class ISocialSDKController;

class DeferredDeepLinkController final : public Service, public IDeferredDeepLinkController
{
public:
    DeferredDeepLinkController(ISaveStateController& saveState, IApplicationAnalyticsController& analytics,
                               ISocialSDKController& socialSDK, IAttributionSDKController& attributionSDK,
                               IPlatform& platform)
        : _saveState(saveState),
          _analytics(analytics),
          _socialSDK(socialSDK),
          _attributionSDK(attributionSDK),
          _platform(platform)
    {
    }

    // Has to finish before `GetFetchedDeepLink` can return a link on a first start. Later calls
    // return early, without asking a service or sending analytics.
    Task<> TryFetchDeferredDeepLink(TimeSpan timeOut, CancellationToken ct) override;
    // Empty both before the search has ended and after one that found nothing; the return value
    // does not tell these apart.
    std::optional<std::string> GetFetchedDeepLink() const override;

private:
    // Pairs an answer with its origin, so that analytics can name the service for a failure as
    // well as for a link.
    struct Evaluation
    {
        DeferredDeepLink Answer;
        // The name of the service that gave the answer, as analytics report it.
        std::string Source;
    };

    Task<Evaluation> Evaluate(TimeSpan timeOut, CancellationToken ct);
    // Always returns an answer: an error if the service fails, or if it takes longer than `timeOut`.
    template <class TService>
    Task<DeferredDeepLink> Ask(TService& service, TimeSpan timeOut, CancellationToken ct);

    ISaveStateController& _saveState;
    IApplicationAnalyticsController& _analytics;
    ISocialSDKController& _socialSDK;
    IAttributionSDKController& _attributionSDK;
    IPlatform& _platform;
};
}
