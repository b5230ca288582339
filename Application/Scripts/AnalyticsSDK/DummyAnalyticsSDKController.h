/*
 * Writes events and user properties to the log and answers the getters for remote values from a
 * map in memory. One object serves both interfaces. `SetupDefaults` fills the map, and until it is
 * called the getters return nothing, so callers use their own defaults.
 */
#pragma once

#include "Application/Scripts/Analytics/AnalyticsEvent.h"
#include "Application/Scripts/AnalyticsSDK/IAnalyticsSDKController.h"
#include "Application/Scripts/AnalyticsSDK/IRemoteConfigController.h"
#include "Engine/Core/Log.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
// For builds without the outside service: events are written to the log, and remote values are always the defaults. The
// program does not use this class, but an `AnalyticsSDKController` and a `RemoteConfigController`.
class DummyAnalyticsSDKController final : public Service, public IAnalyticsSDKController, public IRemoteConfigController
{
public:
    Task<> Setup(CancellationToken ct) override { return {}; }
    void SendEvent(const AnalyticsEvent& event) override { LogInfo("SendEvent: {}", event.ToString()); }
    void SetUserProperty(const AnalyticsUserProperty& property) override
    {
        LogInfo("SetUserProperty: {}", property.ToString());
    }

    Task<> SetupDefaults(RemoteConfigDefaults defaults, CancellationToken ct) override
    {
        // `merge` keeps entries that are already there: if an earlier call set a key to 1 and this
        // one brings 2, it stays 1.
        _keyValuePairs.merge(defaults);
        return {};
    }
    Task<RemoteConfigSetupStatus> SetupRemoteConfigs(RemoteConfigDefaults defaults, CancellationToken ct) override
    {
        // Reports success without fetching anything, so callers go on as they would after a real
        // fetch.
        co_return RemoteConfigSetupStatus{.Success = true};
    }
    std::vector<std::string> GetAllKeys() const override { return {}; }
    std::optional<std::string> GetStringValue(std::string_view key, bool) const override
    {
        return Find<std::string>(key);
    }
    std::optional<double> GetDoubleValue(std::string_view key, bool) const override { return Find<double>(key); }
    std::optional<bool> GetBooleanValue(std::string_view key, bool) const override { return Find<bool>(key); }

private:
    // `T` has to be one of the types in `RemoteConfigDefaults`, that is `bool`, `double` or
    // `std::string`; with another one `std::get` does not compile.
    template <class T>
    std::optional<T> Find(std::string_view key) const
    {
        // The map compares with plain `std::less<std::string>`, which cannot look up a
        // `string_view`, hence the copy.
        const auto entry = _keyValuePairs.find(std::string(key));
        return entry != _keyValuePairs.end() ? std::optional(std::get<T>(entry->second)) : std::nullopt;
    }

    RemoteConfigDefaults _keyValuePairs;
};
}
