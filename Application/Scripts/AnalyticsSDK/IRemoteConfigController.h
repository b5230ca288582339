#pragma once

#include "Engine/Tasks/Task.h"

#include <map>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Corvalenta::Application
{
using RemoteConfigDefaults = std::map<std::string, std::variant<bool, double, std::string>>;

// One of the four is set.
struct RemoteConfigSetupStatus
{
    bool Success = false;
    std::optional<std::string> FailureReason;
    bool Pending = false;
    std::optional<std::string> Exception;

    bool operator==(const RemoteConfigSetupStatus&) const = default;
};

// Values that a server may change without an update. Where there is none that can be used, the reader decides.
class IRemoteConfigController
{
public:
    virtual Task<> SetupDefaults(RemoteConfigDefaults defaults, CancellationToken ct) = 0;
    // Fetches and activates the server's values.
    virtual Task<RemoteConfigSetupStatus> SetupRemoteConfigs(RemoteConfigDefaults defaults, CancellationToken ct) = 0;

    virtual std::vector<std::string> GetAllKeys() const = 0;
    virtual std::optional<std::string> GetStringValue(std::string_view key, bool suppressExceptions = false) const = 0;
    virtual std::optional<double> GetDoubleValue(std::string_view key, bool suppressExceptions = false) const = 0;
    virtual std::optional<bool> GetBooleanValue(std::string_view key, bool suppressExceptions = false) const = 0;

protected:
    ~IRemoteConfigController() = default;
};
}
