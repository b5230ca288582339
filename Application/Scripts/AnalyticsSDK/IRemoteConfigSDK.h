#pragma once

#include "Application/Scripts/AnalyticsSDK/IRemoteConfigController.h"
#include "Engine/Time/TimeSpan.h"

#include <stdexcept>

namespace Corvalenta::Application
{
// The service itself failed, as opposed to the fetch it was asked for.
class RemoteConfigError final : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

enum class RemoteConfigFetchStatus
{
    Success = 0,
    Failure = 1,
    Pending = 2
};

struct RemoteConfigFetch
{
    RemoteConfigFetchStatus Status = RemoteConfigFetchStatus::Success;
    std::string FailureReason = {};
};

// The outside service that hands out values. It answers every call.
class IRemoteConfigSDK
{
public:
    virtual Task<> SetDefaults(RemoteConfigDefaults defaults, CancellationToken ct) = 0;
    // Asks the server, unless the values of the last time are younger than that.
    virtual Task<RemoteConfigFetch> Fetch(TimeSpan cacheExpiration, CancellationToken ct) = 0;
    // From now on the values that were fetched last count.
    virtual Task<> Activate(CancellationToken ct) = 0;

    // Of the defaults and of the values that count.
    virtual std::vector<std::string> Keys() const = 0;
    // Each throws where the value cannot be read like that.
    virtual std::string GetText(std::string_view key) const = 0;
    virtual double GetNumber(std::string_view key) const = 0;
    virtual bool GetFlag(std::string_view key) const = 0;

protected:
    ~IRemoteConfigSDK() = default;
};
}
