/*
 * Stores each record as one JSON file in the player's data folder, with a type description telling
 * how data and JSON map to each other. Records are addressed by name; FileName adds the ending and
 * ListNames strips it again. TryRead wraps Read and turns its exceptions into false, while Save
 * tells its outcome through the shared LastSave flag.
 */
#include "Legacy/Scripts/Saves/SaveSystem.h"

#include "Engine/Engine.h"
#include "Engine/Files/LastSave.h"
#include "Engine/Platform/IPlatform.h"

#include <fmt/format.h>

namespace Corvalenta::Legacy::SaveSystem
{
namespace
{
constexpr std::string_view Ending = ".json";
// What the `Manager` and the old home save. Nothing in the game saves levels (`SaveLevelProgress`).
constexpr std::string_view PlayerRecords[] = {"GameData", "HomeState"};

Files& PlayerFiles()
{
    return Engine::Current().GetFiles();
}
}

std::string FileName(std::string_view name)
{
    return std::string(name).append(Ending);
}

std::filesystem::path PersistentPath(std::string_view name)
{
    return PlayerFiles().PathOf(FileName(name));
}

bool Exists(std::string_view name)
{
    return PlayerFiles().Exists(FileName(name));
}

void OpenSaveFolder()
{
    Engine::Current().GetPlatform().OpenUrl("file://" + PlayerFiles().PathOf("").native());
}

void Save(std::string_view name, const FieldType& type, const void* data)
{
    bool& hasFailed = Engine::Current().Get<LastSave>().HasFailed;
    hasFailed = true; // and stays so if writing throws
    // Conversion and writing share this statement, so an exception from ToJson leaves the flag set
    // as well.
    PlayerFiles().Write(FileName(name), ToJson(type, data, PlainJson).ToText());
    hasFailed = false;
}

void Read(std::string_view name, const FieldType& type, void* data)
{
    const std::string file = FileName(name);
    const auto text = PlayerFiles().Read(file);
    if (!text)
    {
        throw FileError(fmt::format("Save file not found: {}", PersistentPath(name).native()));
    }
    FromJson(type, data, Json::Parse(*text, file), file);
}

bool TryRead(std::string_view name, const FieldType& type, void* data)
{
    // Checked first, so that a missing file does not reach the catch block, which is meant for
    // files that exist but cannot be read.
    if (!Exists(name))
    {
        LogInfo("No such file in {}", PersistentPath(name).native());
        return false;
    }
    try
    {
        Read(name, type, data);
        return true;
    }
    catch (const std::exception& error)
    {
        const std::string file = FileName(name);
        // The file is renamed while the arguments of this call are evaluated, so dropping the
        // message would also drop the renaming.
        LogError("{} is kept as {} and begun anew: {}", file, PlayerFiles().SetAside(file), error.what());
        return false;
    }
}

std::vector<std::string> ListNames(std::string_view folder)
{
    if (!std::filesystem::is_directory(PlayerFiles().PathOf(folder)))
    {
        throw FileError(fmt::format("There is no folder {}", PlayerFiles().PathOf(folder).native()));
    }
    std::vector<std::string> names;
    for (const std::string& file : PlayerFiles().List(folder))
    {
        if (file.ends_with(Ending))
        {
            // "Levels/1.json" has 13 characters, and 13 - 5 leaves "Levels/1". LoadAll hands these
            // names to Load unchanged, so they must still contain the folder.
            names.push_back(file.substr(0, file.size() - Ending.size()));
        }
    }
    return names;
}

void SetAllAside()
{
    for (const std::string_view name : PlayerRecords)
    {
        if (Exists(name))
        {
            PlayerFiles().SetAside(FileName(name));
        }
    }
}
}
