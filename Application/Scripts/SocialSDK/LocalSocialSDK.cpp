/*
 * Turns what the social network would be told into lines of the log, all under the heading "Social
 * network". An event becomes its name followed by a JSON object with its value and parameters.
 */
#include "Application/Scripts/SocialSDK/LocalSocialSDK.h"

#include "Application/Scripts/OutsideServices/ServiceLog.h"
#include "Engine/Json/Json.h"

#include <fmt/format.h>

namespace Corvalenta::Application
{
void LocalSocialSDK::ActivateApp()
{
    _log.Write("Social network", "the application was activated");
}

void LocalSocialSDK::LogEvent(std::string name, std::optional<float> valueToSum,
                              std::map<std::string, std::string> parameters)
{
    Json::Object json;
    // The test is for presence, so a value of 0 is still written.
    if (valueToSum)
    {
        json.push_back({"value", *valueToSum});
    }
    // `std::map` yields its keys in sorted order, so equal parameters give the same text whatever
    // order they were added in.
    for (const auto& [key, value] : parameters)
    {
        json.push_back({key, value});
    }
    _log.Write("Social network", name + " " + Json(std::move(json)).ToText());
}

void LocalSocialSDK::LogPurchase(float amount, std::string currency)
{
    _log.Write("Social network", fmt::format("purchase of {} {}", amount, currency));
}
}
