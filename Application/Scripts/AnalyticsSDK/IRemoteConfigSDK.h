#pragma once

#include "Application/Scripts/AnalyticsSDK/IRemoteConfigController.h"
#include "Engine/Time/TimeSpan.h"

#include <stdexcept>

namespace Corvalenta::Application
{
// Thrown when the service itself does not work, or has no value for a key. A fetch that merely failed is reported by
// its status.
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

// The outside service that provides remote values.
class IRemoteConfigSDK
{
public:
    virtual Task<> SetDefaults(RemoteConfigDefaults defaults, CancellationToken ct) = 0;
    // Asks the server for its values, unless the last ones that were fetched are younger than `cacheExpiration`.
    virtual Task<RemoteConfigFetch> Fetch(TimeSpan cacheExpiration, CancellationToken ct) = 0;
    // Puts the values into force that were fetched last.
    virtual Task<> Activate(CancellationToken ct) = 0;

    // The keys of the defaults and of the values in force.
    virtual std::vector<std::string> Keys() const = 0;
    // The getters throw if there is no such key, or if its value cannot be read as the wanted type. Every value can be
    // read as text: a number, for example, as "1.5".
    virtual std::string GetText(std::string_view key) const = 0;
    virtual double GetNumber(std::string_view key) const = 0;
    virtual bool GetFlag(std::string_view key) const = 0;

protected:
    ~IRemoteConfigSDK() = default;
};
}
