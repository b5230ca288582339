/*
 * Brings the remote values into force and reads them afterwards. SetupRemoteConfigs hands the
 * defaults to the SDK, fetches, activates on success and turns the outcome into a status. The
 * getters all go through Read, which looks for the key among GetAllKeys before it calls the SDK.
 * _analytics.IsAvailable() guards the SDK: while it is false, setup waits, defaults are dropped
 * and there are no keys.
 */
#include "Application/Scripts/AnalyticsSDK/RemoteConfigController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/AnalyticsSDK/AnalyticsSDKController.h"
#include "Application/Scripts/AnalyticsSDK/IRemoteConfigSDK.h"
#include "Engine/Core/Log.h"
#include "Engine/Tasks/Waits.h"

#include <algorithm>

namespace Corvalenta::Application
{
using AnalyticsParameters::Dimensions::Error;

Task<> RemoteConfigController::SetupDefaults(RemoteConfigDefaults defaults, CancellationToken ct)
{
    if (!_analytics.IsAvailable())
    {
        co_return;
    }
    // Neither an error nor a cancellation leaves this block: both show up in the log only.
    try
    {
        co_await _sdk.SetDefaults(std::move(defaults), ct);
        // A cancellation that came while the SDK was busy is logged too, even if SetDefaults
        // itself ended normally.
        ct.ThrowIfCancelled();
    }
    catch (const std::exception& error)
    {
        LogError("Setting up remote config defaults failed: {}", error.what());
    }
    catch (const Cancelled&)
    {
        LogError("Setting up remote config defaults failed: cancelled");
    }
}

Task<RemoteConfigSetupStatus> RemoteConfigController::SetupRemoteConfigs(RemoteConfigDefaults defaults,
                                                                         CancellationToken ct)
{
    if (!_analytics.IsAvailable())
    {
        // The caller's time limit ends this wait, and is then reported.
        co_await Forever();
    }
    // RemoteConfigError is itself a std::exception, so its handler must come first. Otherwise its
    // own text would become the status instead of the fixed one.
    try
    {
        co_return co_await FetchAndActivate(std::move(defaults), ct);
    }
    catch (const RemoteConfigError& error)
    {
        LogWarning("{}", error.what());
        // The reports name an earlier service. They mean whichever is used.
        co_return RemoteConfigSetupStatus{.Exception = "Connecting to Firebase failed"};
    }
    catch (const std::exception& error)
    {
        LogException(std::current_exception(), "fetching remote values");
        co_return RemoteConfigSetupStatus{.Exception = error.what()};
    }
}

Task<RemoteConfigSetupStatus> RemoteConfigController::FetchAndActivate(RemoteConfigDefaults defaults,
                                                                       CancellationToken ct)
{
    // The defaults go first, so they are set even if the fetch then fails.
    co_await _sdk.SetDefaults(std::move(defaults), ct);
    const TimeSpan cacheExpiration = TimeSpan::FromHours(12);
    RemoteConfigFetch fetch = co_await _sdk.Fetch(cacheExpiration, ct);
    switch (fetch.Status)
    {
    // Only a successful fetch is activated. After the other statuses the values in force stay as
    // they were.
    case RemoteConfigFetchStatus::Success:
        co_await _sdk.Activate(ct);
        LogInfo("Remote config activation successful");
        co_return RemoteConfigSetupStatus{.Success = true};
    case RemoteConfigFetchStatus::Failure:
        LogError("Remote config activation failed: {}", fetch.FailureReason);
        co_return ReportFailure(std::move(fetch.FailureReason));
    case RemoteConfigFetchStatus::Pending:
        _analytics.SendEvent({"remote_config_setup_was_pending"});
        LogError("Fetch was still pending! FetchFailure: {}", fetch.FailureReason);
        co_return RemoteConfigSetupStatus{.Pending = true};
    }
    // Reached only with a number outside the enum, for example 3.
    LogError("Remote config activation failed: Unhandled Last Fetch Status: {}", static_cast<int>(fetch.Status));
    co_return ReportFailure("Unhandled Last Fetch Status");
}

RemoteConfigSetupStatus RemoteConfigController::ReportFailure(std::string reason)
{
    // The event needs the reason before it is moved into the status.
    _analytics.SendEvent({"remote_config_setup_failure", {Error(reason)}});
    return {.FailureReason = std::move(reason)};
}

std::vector<std::string> RemoteConfigController::GetAllKeys() const
{
    return _analytics.IsAvailable() ? _sdk.Keys() : std::vector<std::string>{};
}

// Calls the getter that is given as a member pointer. A missing key gives nullopt without a log
// entry, whatever `suppressExceptions` says, because it is looked up first. A value of the wrong
// type makes the getter throw: that gives nullopt too, and is logged unless suppressed.
template <class T>
std::optional<T> RemoteConfigController::Read(T (IRemoteConfigSDK::*read)(std::string_view) const, std::string_view key,
                                              bool suppressExceptions) const
{
    try
    {
        const std::vector<std::string> keys = GetAllKeys();
        return std::ranges::find(keys, key) != keys.end() ? std::optional((_sdk.*read)(key)) : std::nullopt;
    }
    catch (const std::exception&)
    {
        if (!suppressExceptions)
        {
            LogException(std::current_exception(), fmt::format("the remote value \"{}\"", key));
        }
        return std::nullopt;
    }
}

std::optional<std::string> RemoteConfigController::GetStringValue(std::string_view key, bool suppressExceptions) const
{
    return Read(&IRemoteConfigSDK::GetText, key, suppressExceptions);
}

std::optional<double> RemoteConfigController::GetDoubleValue(std::string_view key, bool suppressExceptions) const
{
    return Read(&IRemoteConfigSDK::GetNumber, key, suppressExceptions);
}

std::optional<bool> RemoteConfigController::GetBooleanValue(std::string_view key, bool suppressExceptions) const
{
    return Read(&IRemoteConfigSDK::GetFlag, key, suppressExceptions);
}
}
