#pragma once

#include <map>
#include <string>
#include <string_view>
#include <variant>

namespace Corvalenta
{
class Files;

// Whole numbers and texts by key, in a file of their own beside the saved games. `Save` writes changes to the disk, and
// the engine calls it at its own end. Without a data folder, changes are lost then. A number read as text gives its
// digits; a text read as a number gives the fallback.
class Preferences
{
public:
    explicit Preferences(Files& files);

    int GetInt(std::string_view key, int fallback = 0) const;
    std::string GetText(std::string_view key, std::string_view fallback = "") const;
    void SetInt(std::string_view key, int value) { Set(key, value); }
    void SetText(std::string_view key, std::string value) { Set(key, std::move(value)); }
    void Remove(std::string_view key);

    // Returns false if the disk refuses; the changes are then kept for the next `Save`. If the engine's own call at its
    // end fails, `LastSave` says so.
    bool Save();

private:
    using Value = std::variant<int, std::string>;

    void Load();
    void Set(std::string_view key, Value value);

    Files& _files;
    std::map<std::string, Value, std::less<>> _values;
    bool _hasChanges = false;
};
}
