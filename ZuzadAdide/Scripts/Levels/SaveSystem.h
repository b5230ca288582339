#pragma once

#include "Engine/Files/ShippedFiles.h"
#include "ZuzadAdide/Scripts/Levels/LevelData.h"
#include "ZuzadAdide/Scripts/Levels/PlayerData.h"

#include <optional>
#include <string>

// The files of the train puzzle. If a file cannot be read, the load functions log an error and return nothing. The game
// itself only loads levels.
namespace Corvalenta::ZuzadAdide::SaveSystem
{
inline Files LevelFiles()
{
    return ShippedFiles("ZuzadAdide");
}

std::optional<LevelData> LoadLevel(const std::string& levelName, const Files& files = LevelFiles());
// For making levels: writes the grid to the file of its level name.
void SaveLevel(const CellGrid& grid, Files files = LevelFiles());

// Returns nothing, and logs no error, if no player has been saved yet.
std::optional<PlayerData> LoadPlayerData();
void SavePlayerData(const GameManager& gm);
}
