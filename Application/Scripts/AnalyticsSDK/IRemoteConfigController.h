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

// How the fetch of the server's values ended. Exactly one of the four members is set.
struct RemoteConfigSetupStatus
{
    bool Success = false;
    std::optional<std::string> FailureReason;
    bool Pending = false;
    std::optional<std::string> Exception;

    bool operator==(const RemoteConfigSetupStatus&) const = default;
};

// Values that can be changed on a server without an update of the program. The getters return nothing if the key is
// unknown, the value cannot be read as the wanted type or the service is not available; the caller then uses a default
// of its own. With `suppressExceptions` a value that cannot be read is not logged.
class IRemoteConfigController
{
public:
    virtual Task<> SetupDefaults(RemoteConfigDefaults defaults, CancellationToken ct) = 0;
    // Fetches and activates the server's values. May never return if the service is not available, so callers need a
    // time limit.
    virtual Task<RemoteConfigSetupStatus> SetupRemoteConfigs(RemoteConfigDefaults defaults, CancellationToken ct) = 0;

    virtual std::vector<std::string> GetAllKeys() const = 0;
    virtual std::optional<std::string> GetStringValue(std::string_view key, bool suppressExceptions = false) const = 0;
    virtual std::optional<double> GetDoubleValue(std::string_view key, bool suppressExceptions = false) const = 0;
    virtual std::optional<bool> GetBooleanValue(std::string_view key, bool suppressExceptions = false) const = 0;

protected:
    ~IRemoteConfigController() = default;
};
}
