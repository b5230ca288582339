#pragma once

#include "Engine/Tasks/Task.h"

#include <map>
#include <optional>
#include <string>

namespace Corvalenta::Application
{
// The link through which the player came to the store, as the social network reports it.
struct SocialAppLink
{
    std::string Error;
    std::string TargetUrl;
    std::string Url;
    bool IsCancelled = false;
    std::string RawResult;
    std::string Referrer;
};

// The library of the social network. Its tasks always end.
class ISocialSDK
{
public:
    virtual bool IsInitialized() const = 0;
    virtual Task<> Initialize(CancellationToken ct) = 0;
    virtual void ActivateApp() = 0;
    virtual void LogEvent(std::string name, std::optional<float> valueToSum,
                          std::map<std::string, std::string> parameters) = 0;
    virtual void LogPurchase(float amount, std::string currency) = 0;
    virtual Task<SocialAppLink> FetchDeferredAppLink(CancellationToken ct) = 0;

protected:
    ~ISocialSDK() = default;
};
}
