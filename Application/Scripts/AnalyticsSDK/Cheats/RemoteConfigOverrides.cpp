/*
 * Keeps the developers' values as one JSON text in the preferences, with a separate map for each
 * type. Nothing is cached: each method reads the whole text, and the two that change something
 * write it back whole. Objects that share the same `Preferences` therefore see each other's
 * changes.
 */
#include "Application/Scripts/AnalyticsSDK/Cheats/RemoteConfigOverrides.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Files/Preferences.h"
#include "Engine/Json/Records.h"

#include <map>

namespace Corvalenta::Application
{
namespace
{
// Values already saved on a device are found under this text only; after a change to it they would
// no longer be read.
constexpr std::string_view Key = "Corvalenta.Application.FirebaseSDK.Cheats.Overrides";

// The same key may be in several maps, which is how it can have a text, a number and a flag at
// once.
struct Overrides
{
    std::map<std::string, std::string> StringEntries;
    std::map<std::string, double> DoubleEntries;
    std::map<std::string, bool> BoolEntries;

    void Fields(FieldVisitor& visit);
};
FIELDS(Overrides, StringEntries, DoubleEntries, BoolEntries)

// If the saved text cannot be read there are no overrides, and the next change replaces that text.
Overrides Read(const Preferences& preferences)
{
    try
    {
        // On a device where nothing was saved, "{}" stands in and gives three empty maps.
        return FromJson<Overrides>(Json::Parse(preferences.GetText(Key, "{}")));
    }
    catch (const JsonError&)
    {
        return {};
    }
}

void Write(Preferences& preferences, const Overrides& overrides)
{
    preferences.SetText(Key, ToJson(overrides, PlainJson).ToText());
    preferences.Save();
}

template <class T>
std::optional<T> Find(const std::map<std::string, T>& entries, const std::string& key)
{
    const auto entry = entries.find(key);
    return entry != entries.end() ? std::optional(entry->second) : std::nullopt;
}

template <class T>
void Replace(std::map<std::string, T>& entries, const std::string& key, const std::optional<T>& value)
{
    // No value means no change, not removal. Saving the number 2 for a key that has the text "a"
    // leaves it with both.
    if (value)
    {
        entries.insert_or_assign(key, *value);
    }
}
}

std::set<std::string> RemoteConfigOverrides::GetAllKeys() const
{
    // A set, because a key that is in two maps must be returned once.
    std::set<std::string> keys;
    const auto add = [&keys](const auto& entries)
    {
        for (const auto& [key, value] : entries)
        {
            keys.insert(key);
        }
    };
    const Overrides saved = Read(_preferences);
    add(saved.StringEntries);
    add(saved.DoubleEntries);
    add(saved.BoolEntries);
    return keys;
}

RemoteConfigValues RemoteConfigOverrides::GetValues(const std::string& key) const
{
    const Overrides saved = Read(_preferences);
    return {Find(saved.StringEntries, key), Find(saved.DoubleEntries, key), Find(saved.BoolEntries, key)};
}

void RemoteConfigOverrides::SetValues(const std::string& key, const RemoteConfigValues& values)
{
    Overrides saved = Read(_preferences);
    Replace(saved.StringEntries, key, values.Text);
    Replace(saved.DoubleEntries, key, values.Number);
    Replace(saved.BoolEntries, key, values.Flag);
    Write(_preferences, saved);
}

void RemoteConfigOverrides::RemoveValues(const std::string& key)
{
    Overrides saved = Read(_preferences);
    // The type is not known here, so all maps are tried; erasing a key that a map lacks does
    // nothing.
    saved.StringEntries.erase(key);
    saved.DoubleEntries.erase(key);
    saved.BoolEntries.erase(key);
    Write(_preferences, saved);
}
}
