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

// One block of the saved town. It is shown as a house, whatever its type.
struct BuilderModeBuildingData
{
    Vector3Int Position{0};
    BuilderModeBuildingType Type = BuilderModeBuildingType::None;

    bool operator==(const BuilderModeBuildingData&) const = default;
};

// Writes 13 bytes for each building, in base64: x, y and z as 32-bit numbers with the lowest byte first, then the type.
std::string SerializeBuildings(std::span<const BuilderModeBuildingData> buildings);
// Reads what `SerializeBuildings` wrote. From a damaged text it keeps the buildings that are whole and in a sensible
// place, and logs one warning.
std::vector<BuilderModeBuildingData> ReadBuildings(std::string_view text);
}
