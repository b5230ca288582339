#include "Application/Scripts/AnalyticsSDK/Cheats/RemoteConfigOverrides.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Files/Preferences.h"
#include "Engine/Json/Records.h"

namespace Corvalenta::Application
{
namespace
{
constexpr std::string_view Key = "Corvalenta.Application.FirebaseSDK.Cheats.Overrides";

struct Overrides
{
    std::map<std::string, std::string> StringEntries;
    std::map<std::string, double> DoubleEntries;
    std::map<std::string, bool> BoolEntries;

    void Fields(FieldVisitor& visit);
};
FIELDS(Overrides, StringEntries, DoubleEntries, BoolEntries)
}

RemoteConfigDefaults RemoteConfigOverrides::All() const
{
    RemoteConfigDefaults values;
    try
    {
        const auto saved = FromJson<Overrides>(Json::Parse(_preferences.GetText(Key, "{}")));
        values.insert(saved.StringEntries.begin(), saved.StringEntries.end());
        values.insert(saved.DoubleEntries.begin(), saved.DoubleEntries.end());
        values.insert(saved.BoolEntries.begin(), saved.BoolEntries.end());
    }
    // The next change replaces what cannot be read.
    catch (const JsonError&)
    {
    }
    return values;
}

void RemoteConfigOverrides::SetValue(const std::string& key, const RemoteConfigValue& value)
{
    RemoteConfigDefaults values = All();
    values.insert_or_assign(key, value);
    Save(values);
}

void RemoteConfigOverrides::RemoveValue(const std::string& key)
{
    RemoteConfigDefaults values = All();
    values.erase(key);
    Save(values);
}

void RemoteConfigOverrides::Save(const RemoteConfigDefaults& values)
{
    Overrides saved;
    for (const auto& [key, value] : values)
    {
        if (const auto* const text = std::get_if<std::string>(&value))
        {
            saved.StringEntries[key] = *text;
        }
        else if (const auto* const number = std::get_if<double>(&value))
        {
            saved.DoubleEntries[key] = *number;
        }
        else
        {
            saved.BoolEntries[key] = std::get<bool>(value);
        }
    }
    _preferences.SetText(Key, ToJson(saved, PlainJson).ToText());
    _preferences.Save();
}
}
