#pragma once

#include "Engine/Files/ShippedFiles.h"
#include "ZuzadAdide/Scripts/Levels/LevelData.h"
#include "ZuzadAdide/Scripts/Levels/PlayerData.h"

#include <optional>
#include <string>

// The files of the train puzzle. What cannot be read is logged and gives nothing.
namespace Corvalenta::ZuzadAdide::SaveSystem
{
inline Files LevelFiles()
{
    return ShippedFiles("ZuzadAdide");
}

std::optional<LevelData> LoadLevel(const std::string& levelName, const Files& files = LevelFiles());
// For those who make levels: writes the grid as the level of its name.
void SaveLevel(const CellGrid& grid, Files files = LevelFiles());

std::optional<PlayerData> LoadPlayerData();
void SavePlayerData(const GameManager& gm);
}
