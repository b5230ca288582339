/*
 * Loads and saves levels as JSON. Layouts are read from shipped files, either of a given floor or
 * of the folder that `SaveLevel` also writes to, while the progress in a level goes through the
 * general `Save` and `TryLoad`. A shipped file that is missing is logged and gives an empty
 * result, not an error.
 */
#include "Legacy/Scripts/Saves/LevelData.h"

#include "Engine/Core/Log.h"
#include "Engine/Engine.h"
#include "Engine/Files/Files.h"
#include "Engine/Files/ShippedFiles.h"
#include "Legacy/Scripts/Saves/SaveSystem.h"

namespace Corvalenta::Legacy
{
FIELDS(LevelData::CellData, coordinates)
FIELDS(LevelData, gridData)

namespace
{
struct LayoutFiles final : EngineSystem
{
    Files Folder = ShippedFiles("Legacy");
};

std::optional<LevelData> ReadLevel(const ReadOnlyFiles& files, std::string_view levelName)
{
    const auto json = SaveSystem::ReadShipped(files, levelName);
    return json ? std::optional(FromJson<LevelData>(*json, SaveSystem::FileName(levelName))) : std::nullopt;
}
}

Files& SaveSystem::Layouts()
{
    // The engine system owns the folder, which is why a reference to it can be returned.
    return Engine::Current().Get<LayoutFiles>().Folder;
}

std::optional<Json> SaveSystem::ReadShipped(const ReadOnlyFiles& files, std::string_view name)
{
    const std::string file = FileName(name);
    if (const auto text = files.Read(file))
    {
        return Json::Parse(*text, file);
    }
    LogInfo("No such file in {}", files.PathOf(file).native());
    return std::nullopt;
}

std::optional<LevelData> SaveSystem::LoadLevel(std::string_view floor, std::string_view levelName)
{
    // The files are a temporary that lasts until the call is over, which suffices because the
    // level is returned by value.
    return ReadLevel(ShippedFiles(floor), levelName);
}

std::optional<LevelData> SaveSystem::LoadLevel(std::string_view levelName)
{
    return ReadLevel(Layouts(), levelName);
}

void SaveSystem::SaveLevel(const LevelData& level, std::string_view levelName)
{
    Layouts().Write(FileName(levelName), ToJson(level, PlainJson).ToText());
}

void SaveSystem::SaveLevelProgress(const LevelData& level, std::string_view levelName)
{
    // Uses the plain level name as its key, which `LoadLevelProgress` has to match.
    Save(levelName, level);
}

std::optional<LevelData> SaveSystem::LoadLevelProgress(std::string_view levelName)
{
    return TryLoad<LevelData>(levelName);
}
}
