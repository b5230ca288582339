/*
 * Makes two start-up requests side by side, for the remote configuration and for a deferred deep
 * link, and goes on when both have ended. The configuration request runs in a race against a
 * delay. Its outcome goes to analytics and is not returned, so the caller cannot tell a failed
 * setup from a successful one.
 */
#include "Application/Scripts/Startup/RemoteSetup.h"

#include "Application/Scripts/AnalyticsSDK/IRemoteConfigController.h"
#include "Application/Scripts/AnalyticsSDK/RemoteConfigKeys.h"
#include "Application/Scripts/ApplicationAnalytics/IApplicationAnalyticsController.h"
#include "Application/Scripts/DeferredDeepLink/IDeferredDeepLinkController.h"
#include "Application/Scripts/Startup/ApplicationConfigs.h"
#include "Engine/Platform/IPlatform.h"
#include "Engine/Tasks/Flows.h"

namespace Corvalenta::Application
{
namespace
{
RemoteConfigDefaults CreateRemoteConfigDefaults()
{
    // No feature reads the second value.
    return {{RemoteConfigKeys::GameHub, false}, {"rovivovoduze_use_early_meta", false}};
}
}

RemoteSetup::RemoteSetup(IRemoteConfigController& remoteConfig, IApplicationAnalyticsController& analytics,
                         IDeferredDeepLinkController& deferredDeepLink, IPlatform& platform)
    : _remoteConfig(remoteConfig), _analytics(analytics), _deferredDeepLink(deferredDeepLink), _platform(platform)
{
}

Task<> RemoteSetup::Run(const ApplicationConfigs& configs, CancellationToken ct)
{
    const auto& deepLinks = configs.DeepLinks();
    // The two requests overlap, so the wait is about as long as the slower one, not the sum. An
    // empty task takes the second place if the configs turn the deep link off.
    co_await WhenAll(SetupRemoteConfigsWithTimeout(configs.RemoteConfigSettings().SetupTimeout().TotalSeconds(), ct),
                     deepLinks.TryLoadingDeeplinkGame()
                         ? _deferredDeepLink.TryFetchDeferredDeepLink(deepLinks.DeferredDeeplinkTimeout(), ct)
                         : Task<>());
}

Task<> RemoteSetup::SetupRemoteConfigsWithTimeout(double seconds, CancellationToken ct)
{
    // The result is the position of the task that ended first: 0 for the setup, 1 for the delay.
    // Unscaled time keeps the limit the same whatever the time scale of the game is.
    const int winner = co_await Race([this](CancellationToken run) { return RemoteConfigSetup(std::move(run)); },
                                     Delay(seconds, TimeBase::Unscaled));
    if (winner == 1)
    {
        _analytics.SendRemoteConfigFailed("timeout", {});
    }
}

Task<> RemoteSetup::RemoteConfigSetup(CancellationToken ct)
{
    _analytics.SendRemoteConfigSetupStart();
    // Comes before the network check, so that the defaults are handed over on a start without a
    // connection too.
    co_await _remoteConfig.SetupDefaults(CreateRemoteConfigDefaults(), ct);
    if (!_platform.IsNetworkReachable())
    {
        // Being offline has an event of its own and is not reported as a failure. The early return
        // lets the setup win the race, so no timeout is sent on top.
        _analytics.SendRemoteConfigNoInternetConnection();
        co_return;
    }

    const RemoteConfigSetupStatus status = co_await _remoteConfig.SetupRemoteConfigs(CreateRemoteConfigDefaults(), ct);
    // The first condition that holds decides, so one result is sent for each status. A status with
    // both a failure reason and an exception is reported as "failure", with the reason alone.
    if (status.Success)
    {
        _analytics.SendRemoteConfigSetupSuccessful();
    }
    else if (status.Pending)
    {
        _analytics.SendRemoteConfigFailed("pending", {});
    }
    else if (status.FailureReason)
    {
        _analytics.SendRemoteConfigFailed("failure", status.FailureReason);
    }
    else if (status.Exception)
    {
        _analytics.SendRemoteConfigFailed("exception", status.Exception);
    }
    else
    {
        _analytics.SendRemoteConfigFailed("unknown", {});
    }
}
}
