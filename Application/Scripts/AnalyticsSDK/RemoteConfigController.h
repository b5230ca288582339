/*
 * Declares the service that sets up remote values through IRemoteConfigSDK and hands them out as
 * optionals. It keeps references to both services, so they must outlive it. No value is stored
 * here: each read asks the SDK anew, so values that are activated later show up at the next read.
 */
#pragma once

#include "Application/Scripts/AnalyticsSDK/IRemoteConfigController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class AnalyticsSDKController;
class IRemoteConfigSDK;

// Reads remote values from the outside service. While the analytics service is not available there are none.
class RemoteConfigController final : public Service, public IRemoteConfigController
{
public:
    RemoteConfigController(AnalyticsSDKController& analytics, IRemoteConfigSDK& sdk) : _analytics(analytics), _sdk(sdk)
    {
    }

    Task<> SetupDefaults(RemoteConfigDefaults defaults, CancellationToken ct) override;
    // Does not return while analytics is unavailable, so the caller needs a time limit of its own.
    Task<RemoteConfigSetupStatus> SetupRemoteConfigs(RemoteConfigDefaults defaults, CancellationToken ct) override;

    std::vector<std::string> GetAllKeys() const override;
    std::optional<std::string> GetStringValue(std::string_view key, bool suppressExceptions) const override;
    std::optional<double> GetDoubleValue(std::string_view key, bool suppressExceptions) const override;
    std::optional<bool> GetBooleanValue(std::string_view key, bool suppressExceptions) const override;

private:
    Task<RemoteConfigSetupStatus> FetchAndActivate(RemoteConfigDefaults defaults, CancellationToken ct);
    RemoteConfigSetupStatus ReportFailure(std::string reason);
    // Defined in the .cpp, since only the three getters there use it.
    template <class T>
    std::optional<T> Read(T (IRemoteConfigSDK::*read)(std::string_view) const, std::string_view key,
                          bool suppressExceptions) const;

    AnalyticsSDKController& _analytics;
    IRemoteConfigSDK& _sdk;
};
}
