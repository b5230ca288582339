/*
 * Loads the file into a map once, at construction; later reads and changes touch only that map,
 * and a change sets a flag. `Save` writes the whole map back if the flag is set, and clears it
 * only after the write succeeded.
 */
#include "Engine/Files/Preferences.h"

#include "Engine/Core/Log.h"
#include "Engine/Files/Files.h"

#include <nlohmann/json.hpp>

namespace Corvalenta
{
namespace
{
constexpr std::string_view FileName = "preferences.json";

nlohmann::json ReadObject(const Files& files)
{
    const std::string text = files.Read(FileName).value_or("{}");
    nlohmann::json object = nlohmann::json::parse(text, nullptr, /*allow_exceptions=*/false);
    // Text that does not parse gives a discarded value, which is no object either, so broken JSON
    // and an array both end here. A missing file became "{}" above and passes.
    if (!object.is_object())
    {
        throw FileError("no JSON object");
    }
    return object;
}
}

Preferences::Preferences(Files& files) : _files(files)
{
    // `PathOf` throws without a folder, and `SetAside` in the handler would then throw again, out
    // of the constructor.
    if (!_files.HasFolder())
    {
        return;
    }
    try
    {
        Load();
    }
    catch (const FileError& error)
    {
        LogError("{} is kept as {} and begun anew: {}", FileName, _files.SetAside(FileName), error.what());
    }
}

void Preferences::Load()
{
    for (const auto& [key, value] : ReadObject(_files).items())
    {
        if (value.is_string())
        {
            // Not through `Set`, since loaded values are no changes to save.
            _values.emplace(key, value.get<std::string>());
        }
        else if (value.is_number_integer() && value == value.get<int>())
        {
            // 3000000000 does not get here: as an int it wraps to -1294967296, which differs from
            // the value.
            _values.emplace(key, value.get<int>());
        }
        else
        {
            LogWarning("{}: {} is neither a whole number nor a text", FileName, key);
        }
    }
}

int Preferences::GetInt(std::string_view key, int fallback) const
{
    const auto entry = _values.find(key);
    const int* number = entry == _values.end() ? nullptr : std::get_if<int>(&entry->second);
    return number ? *number : fallback;
}

std::string Preferences::GetText(std::string_view key, std::string_view fallback) const
{
    const auto entry = _values.find(key);
    if (entry == _values.end())
    {
        return std::string(fallback);
    }
    const int* number = std::get_if<int>(&entry->second);
    return number ? std::to_string(*number) : std::get<std::string>(entry->second);
}

void Preferences::Set(std::string_view key, Value value)
{
    _values.insert_or_assign(std::string(key), std::move(value));
    _hasChanges = true;
}

void Preferences::Remove(std::string_view key)
{
    if (const auto entry = _values.find(key); entry != _values.end())
    {
        _values.erase(entry);
        _hasChanges = true;
    }
}

bool Preferences::Save()
{
    if (!_hasChanges || !_files.HasFolder())
    {
        return true;
    }
    nlohmann::json object = nlohmann::json::object();
    for (const auto& [key, value] : _values)
    {
        std::visit([&](const auto& content) { object[key] = content; }, value);
    }
    try
    {
        constexpr int onOneLine = -1;
        // Without `replace`, a text that is not valid UTF-8 would make `dump` throw an exception
        // that the handler below does not catch.
        _files.Write(FileName,
                     object.dump(onOneLine, ' ', /*ensure_ascii=*/false, nlohmann::json::error_handler_t::replace));
        _hasChanges = false;
    }
    catch (const FileError&)
    {
        // The changes are kept, and the return value tells the caller.
    }
    return !_hasChanges;
}
}
