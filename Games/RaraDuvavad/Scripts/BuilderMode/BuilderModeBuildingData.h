#pragma once

#include "Engine/Math/Vector.h"

#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta::RaraDuvavad
{
enum class BuilderModeBuildingType
{
    None = 0,
    House = 1,
    Grass = 2
};

// A block of the town. It is shown as a house, whatever its type.
struct BuilderModeBuildingData
{
    Vector3Int Position{0};
    BuilderModeBuildingType Type = BuilderModeBuildingType::None;

    bool operator==(const BuilderModeBuildingData&) const = default;
};

// Base64 of 13 bytes for each: x, y and z as 32 bits with the lowest byte first, then the type.
std::string SerializeBuildings(std::span<const BuilderModeBuildingData> buildings);
// Of a damaged text what is whole and lies within reason, with one warning.
std::vector<BuilderModeBuildingData> ReadBuildings(std::string_view text);
}
