/*
 * Passes events and user properties on to `IAnalyticsSDK`, with their texts cut to
 * `AnalyticsLimits`. `Setup` has to succeed first: until it sets `_isAvailable`, both senders drop
 * what they get, and nothing is kept to be sent later. After that an event's name goes through
 * `Fit` and its parameters through `AddParameter`, which collects them in one JSON object, while a
 * property is sent as a pair of fitted texts.
 */
#include "Application/Scripts/AnalyticsSDK/AnalyticsSDKController.h"

#include "Application/Scripts/Analytics/AnalyticsEvent.h"
#include "Application/Scripts/AnalyticsSDK/AnalyticsLimits.h"
#include "Application/Scripts/AnalyticsSDK/IAnalyticsSDK.h"
#include "Application/Scripts/UserConsent/IUserConsentController.h"
#include "Engine/Core/Log.h"

namespace Corvalenta::Application
{
namespace
{
// Cuts `text` to `maximum` UTF-16 units if it is longer. `what` and `owner` name the text in the warning about that.
std::string Fit(std::string text, std::size_t maximum, std::string_view what, std::string_view owner = {})
{
    // `maximum` counts UTF-16 units but `size()` counts bytes, so the two sizes are compared with
    // each other and not with `maximum`. Thirty times "é" is 60 bytes but 30 units, and passes a
    // limit of 40 uncut.
    const std::string_view fitting = Utils::LimitText(text, maximum);
    if (fitting.size() == text.size())
    {
        return text;
    }
    LogWarning("The {} '{}'{} exceeds {} characters and is truncated to {} before sending.", what, text,
               owner.empty() ? "" : fmt::format(" for '{}'", owner), maximum, fitting);
    return std::string(fitting);
}

// The texts of the warnings name an earlier service. They mean whichever is used.
void WarnOfLoss(const std::string& what, std::string_view reason)
{
    LogWarning("FirebaseSDKController Unable to send: {}: {}", what, reason);
}

// Adds one entry to `result` for each value that the parameter has.
void AddParameter(const AnalyticsParameter& parameter, Json::Object& result)
{
    if (!parameter.Name)
    {
        // Only this parameter is left out, without a warning; the event is still sent with the
        // others.
        return;
    }
    const std::string name = Fit(*parameter.Name, AnalyticsLimits::ParameterName, "parameter name");
    if (parameter.StringValue)
    {
        // `name` is already cut here, so a warning about the value shows the name under which it
        // is sent.
        result.push_back({name, Fit(*parameter.StringValue, AnalyticsLimits::ParameterValue, "parameter value", name)});
    }
    if (parameter.LongValue)
    {
        result.push_back({name, *parameter.LongValue});
    }
    if (parameter.DoubleValue)
    {
        result.push_back({name, *parameter.DoubleValue});
    }
}
}

Task<> AnalyticsSDKController::Setup(CancellationToken ct)
{
    try
    {
        // Comes before the wait below, so that the player's choice already applies while the
        // service is being checked.
        _sdk.SetCollectionEnabled(_userConsent.HasConsentForAnalytics());
        const std::string missing = co_await _sdk.FindMissingDependency(ct);
        // A setup that was cancelled during the check must not go on to set `_isAvailable`, even
        // if the check gave a result.
        ct.ThrowIfCancelled();
        if (missing.empty())
        {
            _isAvailable = true;
            _sdk.SetReportsUncaughtExceptionsAsFatal(true);
        }
        else
        {
            LogError("Could not resolve all dependencies: {}", missing);
        }
    }
    // The game also works without analytics.
    catch (const std::exception&)
    {
        // The exception ends here, so whoever awaits `Setup` carries on. If the check itself
        // threw, `_isAvailable` is still false and the senders keep dropping.
        LogException(std::current_exception(), "setting up analytics");
    }
}

void AnalyticsSDKController::SendEvent(const AnalyticsEvent& event)
{
    if (!_isAvailable)
    {
        return WarnOfLoss(event.ToString(), "No valid Firebase app.");
    }
    if (!event.Name)
    {
        return WarnOfLoss(event.ToString(), "No event name defined.");
    }

    std::string name = Fit(*event.Name, AnalyticsLimits::EventName, "analytics event name");
    Json::Object parameters;
    for (const AnalyticsParameter& parameter : event.Parameters)
    {
        AddParameter(parameter, parameters);
    }
    _sdk.LogEvent(std::move(name), std::move(parameters));
}

void AnalyticsSDKController::SetUserProperty(const AnalyticsUserProperty& property)
{
    if (!_isAvailable)
    {
        return WarnOfLoss(property.ToString(), "No valid Firebase app.");
    }
    if (!property.Name)
    {
        return WarnOfLoss(property.ToString(), "No property name defined.");
    }

    std::string name = Fit(*property.Name, AnalyticsLimits::UserPropertyName, "user property name");
    // A property without a value is still sent, as "no-value". The warning takes its name from
    // `property`, because `name` is moved from in this same call and the order of the arguments is
    // not fixed.
    _sdk.SetUserProperty(std::move(name), Fit(property.Value.value_or("no-value"), AnalyticsLimits::UserPropertyValue,
                                              "user property value", *property.Name));
}
}
