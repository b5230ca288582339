#include "Legacy/Scripts/Saves/LevelData.h"

#include "Engine/Core/Log.h"
#include "Engine/Files/ShippedFiles.h"
#include "Legacy/Scripts/Saves/SaveSystem.h"

namespace Corvalenta::Legacy
{
FIELDS(LevelData::CellData, coordinates)
FIELDS(LevelData, gridData)

std::optional<LevelData> SaveSystem::LoadLevel(std::string_view floor, std::string_view levelName)
{
    const Files files = ShippedFiles(floor);
    const std::string file = FileName(levelName);
    if (const auto text = files.Read(file))
    {
        return FromJson<LevelData>(Json::Parse(*text, file), file);
    }
    LogInfo("No such file in {}", files.PathOf(file).native());
    return std::nullopt;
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
