#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta
{
class IPlatform;
}

namespace Corvalenta::Application
{
class ApplicationConfigs;
class IApplicationAnalyticsController;
class IDeferredDeepLinkController;
class IRemoteConfigController;

// Fetches from servers what start-up needs. Each request has a time limit, so that a slow server cannot hold up the
// start.
class RemoteSetup final : public Service
{
public:
    RemoteSetup(IRemoteConfigController& remoteConfig, IApplicationAnalyticsController& analytics,
                IDeferredDeepLinkController& deferredDeepLink, IPlatform& platform);

    Task<> Run(const ApplicationConfigs& configs, CancellationToken ct);

private:
    Task<> SetupRemoteConfigsWithTimeout(double seconds, CancellationToken ct);
    Task<> RemoteConfigSetup(CancellationToken ct);

    IRemoteConfigController& _remoteConfig;
    IApplicationAnalyticsController& _analytics;
    IDeferredDeepLinkController& _deferredDeepLink;
    IPlatform& _platform;
};
}
