#include "Application/Scripts/AnalyticsSDK/LocalRemoteConfigSDK.h"

#include "Engine/Core/Log.h"
#include "Engine/Files/Files.h"
#include "Engine/Json/Json.h"

namespace Corvalenta::Application
{
namespace
{
std::string ToText(const Json& value)
{
    return value.IsText() ? value.AsText() : value.ToText();
}
}

Task<> LocalRemoteConfigSDK::SetDefaults(RemoteConfigDefaults defaults, CancellationToken ct)
{
    _defaults.clear();
    for (const auto& [key, value] : defaults)
    {
        _defaults[key] = std::visit([](const auto& v) { return ToText(Json(v)); }, value);
    }
    return {};
}

Task<RemoteConfigFetch> LocalRemoteConfigSDK::Fetch(TimeSpan cacheExpiration, CancellationToken ct)
{
    _fetched.clear();
    try
    {
        const std::string text = _files.HasFolder() ? _files.Read(FileName).value_or("{}") : "{}";
        for (const auto& [key, value] : Json::Parse(text, FileName).AsObject())
        {
            _fetched[key] = ToText(value);
        }
        co_return RemoteConfigFetch{};
    }
    catch (const std::exception& error)
    {
        LogWarning("{}", error.what());
        co_return RemoteConfigFetch{RemoteConfigFetchStatus::Failure, "Invalid"};
    }
}

Task<> LocalRemoteConfigSDK::Activate(CancellationToken ct)
{
    _active = _fetched;
    return {};
}

std::vector<std::string> LocalRemoteConfigSDK::Keys() const
{
    Values all = _active;
    all.insert(_defaults.begin(), _defaults.end());
    std::vector<std::string> keys;
    for (const auto& [key, value] : all)
    {
        keys.push_back(key);
    }
    return keys;
}

std::string LocalRemoteConfigSDK::GetText(std::string_view key) const
{
    for (const Values* values : {&_active, &_defaults})
    {
        if (const auto value = values->find(key); value != values->end())
        {
            return value->second;
        }
    }
    throw RemoteConfigError(fmt::format("There is no remote value \"{}\".", key));
}

double LocalRemoteConfigSDK::GetNumber(std::string_view key) const
{
    return Json::Parse(GetText(key)).AsDouble();
}

bool LocalRemoteConfigSDK::GetFlag(std::string_view key) const
{
    return Json::Parse(GetText(key)).AsFlag();
}
}
