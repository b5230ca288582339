/*
 * Does the whole-number arithmetic of the plot: boxes of cells, quarter turns, and the walls
 * around open land. A box ends one cell before Max(), and the tests and sizes here depend on that.
 * BoundaryAround combines the parts: it grows the bounding box of the open cells by one on each
 * side, strikes out the open cells, and covers the rest with boxes that do not overlap.
 */
#include "Games/Home/Scripts/Grid/GridTypes.h"

#include <algorithm>
#include <cstddef>

namespace Corvalenta::Home
{
FIELDS(GridPosition, X, Y, Z)

namespace
{
constexpr int WallHeight = 10;

// The cells of a rectangle that are neither open land nor part of a wall yet.
class EmptyCells
{
public:
    explicit EmptyCells(const GridBox& area)
        : _area(area), _isEmpty(static_cast<std::size_t>(area.Size.X * area.Size.Z), true)
    {
    }

    bool Has(const GridBox& box) const
    {
        // The bounds test has to come first, because a cell outside the area has no flag of its
        // own. It also ends the growing loops of CreateGridBox at the edge.
        return _area.Contains(box) &&
               std::ranges::all_of(box.Cells(), [this](GridPosition cell) { return _isEmpty[IndexOf(cell)]; });
    }

    void Take(GridPosition cell) { _isEmpty[IndexOf(cell)] = false; }

private:
    std::size_t IndexOf(GridPosition cell) const
    {
        // With an area at X -1, Z -1 that is 4 cells deep, the cell at X 1, Z 2 gets (1 + 1) * 4 +
        // 2 + 1 = 11.
        return static_cast<std::size_t>((cell.X - _area.Position.X) * _area.Size.Z + cell.Z - _area.Position.Z);
    }

    GridBox _area;
    std::vector<bool> _isEmpty;
};

// Takes a box out of `empty`, starting at `corner`: first as wide as possible, then as deep as possible.
GridBox CreateGridBox(GridPosition corner, EmptyCells& empty)
{
    GridSize size{1, 1, 1};
    while (empty.Has({{corner.X + size.X, 0, corner.Z}, {1, 1, 1}}))
    {
        ++size.X;
    }
    // A whole row as wide as the box must be empty, or the box would cover open land or another
    // wall.
    while (empty.Has({{corner.X, 0, corner.Z + size.Z}, {size.X, 1, 1}}))
    {
        ++size.Z;
    }
    for (const GridPosition cell : GridBox{corner, size}.Cells())
    {
        empty.Take(cell);
    }
    return {corner, {size.X, WallHeight, size.Z}};
}
}

bool GridBox::Contains(const GridBox& other) const
{
    return other.Position.X >= Position.X && other.Position.Y >= Position.Y && other.Position.Z >= Position.Z &&
           other.Max().X <= Max().X && other.Max().Y <= Max().Y && other.Max().Z <= Max().Z;
}

bool GridBox::Overlaps(const GridBox& other) const
{
    // Boxes that merely touch do not overlap: for X from 0 to 2 and from 2 to 4, 2 < 2 is false.
    return std::max(Position.X, other.Position.X) < std::min(Max().X, other.Max().X) &&
           std::max(Position.Y, other.Position.Y) < std::min(Max().Y, other.Max().Y) &&
           std::max(Position.Z, other.Position.Z) < std::min(Max().Z, other.Max().Z);
}

std::vector<GridPosition> GridBox::Cells() const
{
    std::vector<GridPosition> cells;
    for (int x = 0; x < Size.X; ++x)
    {
        for (int y = 0; y < Size.Y; ++y)
        {
            for (int z = 0; z < Size.Z; ++z)
            {
                cells.push_back({Position.X + x, Position.Y + y, Position.Z + z});
            }
        }
    }
    return cells;
}

GridRotation ToGridRotation(int index)
{
    // The remainder of a negative number is negative or zero in C++, hence the added 4: -1 gives
    // -1, then 3, which is West.
    return static_cast<GridRotation>((index % 4 + 4) % 4);
}

GridRotation Rotate(GridRotation rotation, GridRotateDirection direction)
{
    return ToGridRotation(static_cast<int>(rotation) + static_cast<int>(direction));
}

bool IsLatitudeAligned(GridRotation rotation)
{
    return rotation == GridRotation::East || rotation == GridRotation::West;
}

bool IsLongitudeAligned(GridRotation rotation)
{
    return rotation == GridRotation::North || rotation == GridRotation::South;
}

Vector3 ToEulerAngles(GridRotation rotation)
{
    return {0, 90 * static_cast<int>(rotation), 0};
}

GridSize Footprint(GridSize size, GridRotation rotation)
{
    return IsLatitudeAligned(rotation) ? size.SwapXZ() : size;
}

std::optional<GridBox> ToBoundingGridBox(const std::vector<GridPosition>& positions)
{
    if (positions.empty())
    {
        return std::nullopt;
    }
    // Starts from a real cell, since starting from zero would stretch the box to the origin.
    GridPosition min = positions.front();
    GridPosition max = min;
    for (const GridPosition& cell : positions)
    {
        min = {std::min(min.X, cell.X), std::min(min.Y, cell.Y), std::min(min.Z, cell.Z)};
        max = {std::max(max.X, cell.X), std::max(max.Y, cell.Y), std::max(max.Z, cell.Z)};
    }
    // Both ends are included, so cells 2 to 4 give a size of 3.
    return GridBox{min, {max.X - min.X + 1, max.Y - min.Y + 1, max.Z - min.Z + 1}};
}

std::vector<GridBox> BoundaryAround(const std::vector<GridPosition>& openCells)
{
    const std::optional<GridBox> land = ToBoundingGridBox(openCells);
    if (!land)
    {
        return {};
    }
    const GridBox area{{land->Position.X - 1, 0, land->Position.Z - 1}, {land->Size.X + 2, 1, land->Size.Z + 2}};
    EmptyCells empty{area};
    for (const GridPosition cell : openCells)
    {
        empty.Take(cell);
    }

    std::vector<GridBox> walls;
    for (const GridPosition cell : area.Cells())
    {
        // Around a single open cell, the 8 remaining cells become four walls of 3, 2, 2 and 1
        // cells, in this order.
        if (empty.Has({cell, {1, 1, 1}}))
        {
            walls.push_back(CreateGridBox(cell, empty));
        }
    }
    return walls;
}
}
