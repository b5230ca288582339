#pragma once

#include "Engine/Math/Bounds.h"
#include "Engine/Navigation/NavigationShape.h"

#include <cstdint>
#include <map>
#include <span>
#include <utility>

namespace Corvalenta
{
// Divides a surface into square tiles, so that after a change only the affected tiles are built again. Tiles and cells
// have fixed places in the world: a floor always gives the same cells, whatever else stands on it.
class NavigationGrid
{
public:
    static constexpr int TileCells = 48; // along a side
    static constexpr int MostTiles = 2048;

    using Tile = std::pair<int, int>; // along x and z

    // Everything that a tile is built from.
    struct Content
    {
        std::vector<const NavigationShape*> Shapes;
        std::uint64_t Fingerprint = 0; // a hash of the shapes, which tells whether the tile must be built again
    };

    NavigationGrid() = default;
    // Makes the grid for a surface within these bounds.
    NavigationGrid(const NavigationSettings& settings, const Bounds& bounds);

    // The settings with the cell size that is really used, which is larger than asked for on a very large surface.
    const NavigationSettings& Settings() const { return _settings; }
    float TileSize() const { return _settings.CellSize * TileCells; }
    Vector3 CornerOf(Tile tile) const;

    // The distance that the floor keeps from walls, in cells.
    int RadiusCells() const;
    // The width of the border around a tile, in cells. Shapes in the border still change the tile's floor. It is wider
    // than the radius, because its own edge counts as a ledge.
    int BorderCells() const { return RadiusCells() + 3; }

    // Assigns shapes to the tiles that they touch. Tiles without any shape are left out.
    std::map<Tile, Content> Distribute(std::span<const NavigationShape> shapes) const;

    bool operator==(const NavigationGrid&) const = default;

private:
    // The first and the last tile that shapes within these bounds can change.
    std::pair<Tile, Tile> TilesOf(const Bounds& bounds) const;

    NavigationSettings _settings;
};
}
