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
// Which cells a level of hexagons has.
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

// Its other name.
using LevelDataB = LevelData;

namespace SaveSystem
{
// The layouts that the prototypes come with. Whoever makes levels elsewhere gives it another folder.
Files& Layouts();

// What a file holds. Empty, and logged, if there is none of that name.
std::optional<Json> ReadShipped(const ReadOnlyFiles& files, std::string_view name);
// From the files that a floor ("Games/DodorEvovuv") comes with. Empty, and logged, if there is none of that name; one
// that holds no level is a `JsonError`.
std::optional<LevelData> LoadLevel(std::string_view floor, std::string_view levelName);
// The same from the prototypes' layouts.
std::optional<LevelData> LoadLevel(std::string_view levelName);
// As the player left it.
std::optional<LevelData> LoadLevelProgress(std::string_view levelName);
// Write to where `LoadLevel` and `LoadLevelProgress` read by name alone.
void SaveLevel(const LevelData& level, std::string_view levelName);
void SaveLevelProgress(const LevelData& level, std::string_view levelName);
}
}
