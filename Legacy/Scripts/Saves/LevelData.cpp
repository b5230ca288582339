#include "Legacy/Scripts/Saves/LevelData.h"

#include "Engine/Core/Log.h"
#include "Engine/Files/ShippedFiles.h"
#include "Legacy/Scripts/Saves/SaveSystem.h"

namespace Corvalenta::Legacy
{
FIELDS(LevelData::CellData, coordinates)
FIELDS(LevelData, gridData)

std::optional<Json> SaveSystem::ReadShipped(std::string_view floor, std::string_view name)
{
    const Files files = ShippedFiles(floor);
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
    const auto json = ReadShipped(floor, levelName);
    return json ? std::optional(FromJson<LevelData>(*json, FileName(levelName))) : std::nullopt;
}

void SaveSystem::SaveLevel(std::string_view floor, const LevelData& level, std::string_view levelName)
{
    ShippedFiles(floor).Write(FileName(levelName), ToJson(level, PlainJson).ToText());
}

void SaveSystem::SaveLevelProgress(const LevelData& level, std::string_view levelName)
{
    Save(levelName, level);
}

std::optional<LevelData> SaveSystem::LoadLevelProgress(std::string_view levelName)
{
    return TryLoad<LevelData>(levelName);
}
}
