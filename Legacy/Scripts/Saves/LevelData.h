#pragma once

#include "Engine/Math/Vector.h"

#include <optional>
#include <string_view>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
class Files;
class Json;
class ReadOnlyFiles;
}

namespace Corvalenta::Legacy
{
// Which cells a level has.
struct LevelData
{
    struct CellData
    {
        Vector3Int coordinates{0};

        void Fields(FieldVisitor& visit);
        bool operator==(const CellData&) const = default;
    };

    std::vector<CellData> gridData;

    void Fields(FieldVisitor& visit);
};

// The same type under a second name, which nothing uses at present.
using LevelDataB = LevelData;

namespace SaveSystem
{
// The files with the prototypes' levels, of which there are none at present. Tests that write levels replace this by
// another folder.
Files& Layouts();

// The content of a file. If there is no file of that name, logs that and returns nothing.
std::optional<Json> ReadShipped(const ReadOnlyFiles& files, std::string_view name);
// Loads a level from the assets of a floor, such as "Games/DodorEvovuv". If there is no file of that name, logs that
// and returns nothing. Throws a `JsonError` if the file does not contain a level.
std::optional<LevelData> LoadLevel(std::string_view floor, std::string_view levelName);
// Loads a level of the prototypes. If there is no file of that name, logs that and returns nothing.
std::optional<LevelData> LoadLevel(std::string_view levelName);
// Loads a level as the player left it.
std::optional<LevelData> LoadLevelProgress(std::string_view levelName);
// `SaveLevel` writes the file that `LoadLevel(levelName)` reads, `SaveLevelProgress` the one for `LoadLevelProgress`.
void SaveLevel(const LevelData& level, std::string_view levelName);
void SaveLevelProgress(const LevelData& level, std::string_view levelName);
}
}
