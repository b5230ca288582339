#pragma once

#include "Engine/Math/Bounds.h"
#include "Engine/Navigation/NavigationShape.h"

#include <cstdint>
#include <map>
#include <span>
#include <utility>

namespace Corvalenta
{
// How a surface is cut into square tiles, so that a change costs only the tiles that it touches. Tiles and cells lie
// fixed in the world: the same floor gives the same cells whatever else stands on it.
class NavigationGrid
{
public:
    static constexpr int TileCells = 48; // along a side
    static constexpr int MostTiles = 2048;

    using Tile = std::pair<int, int>; // along x and z

    // What a tile is built from.
    struct Content
    {
        std::vector<const NavigationShape*> Shapes;
        std::uint64_t Fingerprint = 0; // changes with them
    };

    NavigationGrid() = default;
    // For a surface within these bounds.
    NavigationGrid(const NavigationSettings& settings, const Bounds& bounds);

    // With the size that the cells really have.
    const NavigationSettings& Settings() const { return _settings; }
    float TileSize() const { return _settings.CellSize * TileCells; }
    Vector3 CornerOf(Tile tile) const;

    // By which the floor keeps away from walls.
    int RadiusCells() const;
    // Around a tile: what stands there still shapes its floor.
    int BorderCells() const { return RadiusCells() + 3; }

    // Tiles without a shape are left out.
    std::map<Tile, Content> Distribute(std::span<const NavigationShape> shapes) const;

    bool operator==(const NavigationGrid&) const = default;

private:
    // The first and the last one that these bounds matter to.
    std::pair<Tile, Tile> TilesOf(const Bounds& bounds) const;

    NavigationSettings _settings;
};
}
