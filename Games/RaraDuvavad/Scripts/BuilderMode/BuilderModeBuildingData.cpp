#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeBuildingData.h"

#include "Engine/Core/Log.h"
#include "Utils/Values/Base64.h"

#include <cstdint>

namespace Corvalenta::RaraDuvavad
{
namespace
{
constexpr int PositionSize = 12;
constexpr int RecordSize = PositionSize + 1;
constexpr int FarthestCell = 1000;
// Towers may be as high as the town has houses, and this much higher, since houses can be moved from below to the top.
// A house gets a support for every empty storey below it, so a damaged record could ask for endless ones.
constexpr int MostEmptyStoreys = 1000;

BuilderModeBuildingData ReadRecord(std::span<const std::uint8_t> bytes)
{
    glm::uvec3 position{0};
    for (int index = 0; index < PositionSize; ++index)
    {
        position[index / 4] |= std::uint32_t{bytes[index]} << index % 4 * 8;
    }
    return {Vector3Int(position), static_cast<BuilderModeBuildingType>(bytes[PositionSize])};
}

bool IsWithinReason(Vector3Int cell, int townSize)
{
    return cell == glm::clamp(cell, Vector3Int(-FarthestCell, 0, -FarthestCell),
                              Vector3Int(FarthestCell, townSize + MostEmptyStoreys, FarthestCell));
}
}

std::string SerializeBuildings(std::span<const BuilderModeBuildingData> buildings)
{
    std::vector<std::uint8_t> bytes;
    for (const BuilderModeBuildingData& building : buildings)
    {
        for (int index = 0; index < PositionSize; ++index)
        {
            bytes.push_back(
                static_cast<std::uint8_t>(static_cast<std::uint32_t>(building.Position[index / 4]) >> index % 4 * 8));
        }
        bytes.push_back(static_cast<std::uint8_t>(building.Type));
    }
    return Utils::ToBase64(bytes);
}

std::vector<BuilderModeBuildingData> ReadBuildings(std::string_view text)
{
    // Base64 comes in groups of four characters. A text that was cut off is read up to its last whole group.
    const auto bytes =
        Utils::FromBase64(text).or_else([&] { return Utils::FromBase64(text.substr(0, text.size() / 4 * 4)); });
    const int townSize = bytes ? static_cast<int>(bytes->size()) / RecordSize : 0;
    std::vector<BuilderModeBuildingData> buildings;
    for (std::size_t offset = 0; bytes && offset + RecordSize <= bytes->size(); offset += RecordSize)
    {
        if (const auto building = ReadRecord(std::span(*bytes).subspan(offset));
            IsWithinReason(building.Position, townSize))
        {
            buildings.push_back(building);
        }
    }
    if (SerializeBuildings(buildings) != text)
    {
        LogWarning("The saved town is damaged; {} of its buildings are kept", buildings.size());
    }
    return buildings;
}
}
