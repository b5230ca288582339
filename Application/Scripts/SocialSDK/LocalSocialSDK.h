/*
 * Answers the calls of `ISocialSDK` on the spot: starting only sets a flag, and events and
 * purchases go to the log. The logging methods do not look at the flag, so the caller has to.
 */
#pragma once

#include "Application/Scripts/SocialSDK/ISocialSDK.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class ServiceLog;

// Stands in for the social network, and writes everything that it would be told into the `ServiceLog`.
class LocalSocialSDK final : public Service, public ISocialSDK
{
public:
    explicit LocalSocialSDK(ServiceLog& log) : _log(log) {}

    bool IsInitialized() const override { return _isInitialized; }
    // The flag is set during the call itself, even before the returned task is awaited.
    Task<> Initialize(CancellationToken ct) override
    {
        _isInitialized = true;
        return {};
    }
    void ActivateApp() override;
    void LogEvent(std::string name, std::optional<float> valueToSum,
                  std::map<std::string, std::string> parameters) override;
    void LogPurchase(float amount, std::string currency) override;
    // This link has neither an error nor a target, which `SocialSDKController` reports as "empty
    // url".
    Task<SocialAppLink> FetchDeferredAppLink(CancellationToken ct) override { co_return SocialAppLink{}; }

private:
    ServiceLog& _log;
    bool _isInitialized = false;
};
}
