/*
 * Lays a fixed grid of square tiles over the world and finds out which shapes matter to which
 * tile. The constructor settles the cell size first, since corners, borders and tile numbers all
 * follow from it. `Distribute` then lists each shape under the tiles it can change and mixes its
 * hash into theirs, so that comparing two fingerprints shows whether a tile has changed.
 */
#include "Engine/Navigation/NavigationGrid.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"

#include <algorithm>
#include <cmath>
#include <string_view>

namespace Corvalenta
{
FIELDS(NavigationSettings, Radius, Height, Step, Slope, CellSize, CellHeight, SmallestIsland)

namespace
{
// Keeps a cell size of 0 or less out of the divisions.
constexpr float SmallestCell = 0.01f;
constexpr float Rounding = 0.01f; // cells: 0.3 / 0.15 are two, not three

// Tiles meet off the world's axes, along which so many walls and ways run.
constexpr int ShiftCells = -23;

// The factor is the prime of a well-known hash function.
std::uint64_t Joined(std::uint64_t fingerprint, std::uint64_t more)
{
    return (fingerprint ^ more) * 0x100000001B3 + 1;
}

// Hashes the raw bytes, so the element type must have no padding.
template <class T>
std::uint64_t FingerprintOf(const std::vector<T>& values)
{
    return std::hash<std::string_view>()({reinterpret_cast<const char*>(values.data()), values.size() * sizeof(T)});
}

std::uint64_t FingerprintOf(const NavigationShape& shape)
{
    const int kind = (shape.IsSolid ? 2 : 0) + (shape.IsWalkable ? 1 : 0);
    return Joined(Joined(Joined(0, FingerprintOf(shape.Points)), FingerprintOf(shape.Triangles)), kind);
}
}

NavigationGrid::NavigationGrid(const NavigationSettings& settings, const Bounds& bounds) : _settings(settings)
{
    const auto tileCount = [&]
    {
        const auto [first, last] = TilesOf(bounds);
        // Counts in floating point, because the product could overflow an integer on a huge floor.
        return (1.0 + last.first - first.first) * (1.0 + last.second - first.second);
    };
    // A floor of many thousand units must not take the machine's memory: its cells grow instead.
    _settings.CellSize = std::max(_settings.CellSize, SmallestCell);
    // Each pass measures again with the grown cells. On a large floor it leaves about 1 / 1.25²,
    // or 64%, of the tiles.
    while (tileCount() > MostTiles)
    {
        _settings.CellSize *= 1.25f;
    }
}

Vector3 NavigationGrid::CornerOf(Tile tile) const
{
    // With cells of 0.5, tile 0 reaches from -23 * 0.5 = -11.5 to 25 * 0.5 = 12.5.
    return (Vector3(tile.first, 0, tile.second) * static_cast<float>(TileCells) + Vector3(ShiftCells, 0, ShiftCells)) *
           _settings.CellSize;
}

int NavigationGrid::RadiusCells() const
{
    constexpr int most = 120; // the library counts half cells in a byte, and fails beyond 127
    return std::clamp(CeilToInt(_settings.Radius / _settings.CellSize - Rounding), 0, most);
}

std::pair<NavigationGrid::Tile, NavigationGrid::Tile> NavigationGrid::TilesOf(const Bounds& bounds) const
{
    const auto tileAt = [this](Vector3 point)
    {
        const Vector3 tiles = (point - CornerOf({0, 0})) / TileSize();
        return Tile(FloorToInt(tiles.x), FloorToInt(tiles.z));
    };
    const float border = static_cast<float>(BorderCells()) * _settings.CellSize;
    // Widened by the border: a wall just outside a tile still keeps that tile's floor at a
    // distance.
    return {tileAt(bounds.Min() - border), tileAt(bounds.Max() + border)};
}

std::map<NavigationGrid::Tile, NavigationGrid::Content>
NavigationGrid::Distribute(std::span<const NavigationShape> shapes) const
{
    std::map<Tile, Content> tiles;
    for (const NavigationShape& shape : shapes)
    {
        // Skipped before any tile is touched, so each listed tile has at least one shape, as the
        // builder needs.
        if (shape.Triangles.empty())
        {
            continue;
        }
        const std::uint64_t fingerprint = FingerprintOf(shape);
        const auto [first, last] = TilesOf(Bounds::Of(shape.Points));
        for (int x = first.first; x <= last.first; ++x)
        {
            for (int z = first.second; z <= last.second; ++z)
            {
                Content& content = tiles[{x, z}];
                // Points into the caller's shapes, which must outlive the result.
                content.Shapes.push_back(&shape);
                // The order counts: the same shapes in another order give another fingerprint, and
                // the tile is built again.
                content.Fingerprint = Joined(content.Fingerprint, fingerprint);
            }
        }
    }
    return tiles;
}
}
