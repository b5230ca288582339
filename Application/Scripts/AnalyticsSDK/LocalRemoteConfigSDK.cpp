/*
 * Serves remote values from JSON files in the player's folder, by way of three maps. Fetch reads
 * the server file into _fetched, and Activate copies that into _active and writes it to a second
 * file, which the constructor reads at the next start. The getters look in _active first and then
 * in _defaults, so fetched values stay unseen until Activate.
 */
#include "Application/Scripts/AnalyticsSDK/LocalRemoteConfigSDK.h"

#include "Engine/Core/Log.h"
#include "Engine/Files/Files.h"
#include "Engine/Json/Json.h"

#include <utility>

namespace Corvalenta::Application
{
namespace
{
constexpr std::string_view ActiveFileName = "remote_config_active.json";

// A text goes without its JSON quotes, so "wc-h" is kept as wc-h, while the flag true becomes the
// text true.
std::string ToText(const Json& value)
{
    return value.IsText() ? value.AsText() : value.ToText();
}
}

LocalRemoteConfigSDK::LocalRemoteConfigSDK(Files& files) : _files(files)
{
    try
    {
        _active = Read(ActiveFileName);
    }
    catch (const std::exception& error)
    {
        LogWarning("{}", error.what());
    }
}

LocalRemoteConfigSDK::Values LocalRemoteConfigSDK::Read(std::string_view file) const
{
    // Without a folder, or without text from the file, an empty object is parsed, so that case
    // gives no values rather than an error.
    const Json json = Json::Parse(_files.HasFolder() ? _files.Read(file).value_or("{}") : "{}", file);
    if (!json.IsObject())
    {
        throw JsonError(fmt::format("{} holds no object with values.", file));
    }
    Values values;
    for (const auto& [key, value] : json.AsObject())
    {
        values[key] = ToText(value);
    }
    return values;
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
    // Cleared first, so that a failed read leaves none of the values of an earlier fetch.
    _fetched.clear();
    try
    {
        _fetched = Read(FileName);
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
    // _active takes the fetched values in any case. The file is written only if they differ from
    // the old ones and there is a folder.
    if (std::exchange(_active, _fetched) == _fetched || !_files.HasFolder())
    {
        return {};
    }
    Json kept{Json::Object{}};
    for (const auto& [key, value] : _active)
    {
        kept[key] = value;
    }
    try
    {
        _files.Write(ActiveFileName, kept.ToText());
    }
    catch (const FileError& error)
    {
        LogWarning("{}", error.what());
    }
    return {};
}

std::vector<std::string> LocalRemoteConfigSDK::Keys() const
{
    Values all = _active;
    // insert skips keys that are there already, so each key comes out once, in sorted order.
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
    // The text is parsed as JSON again, so the text 1.5 gives the number 1.5.
    return Json::Parse(GetText(key)).AsDouble();
}

bool LocalRemoteConfigSDK::GetFlag(std::string_view key) const
{
    return Json::Parse(GetText(key)).AsFlag();
}
}
