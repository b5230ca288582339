#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"

#include <optional>
#include <vector>

namespace Corvalenta::Home
{
// A cell of the plot. X and Z run along the floor, Y is the height.
struct GridPosition
{
    int X = 0;
    int Y = 0;
    int Z = 0;

    void Fields(FieldVisitor& visit);
    bool operator==(const GridPosition&) const = default;
};

// A size in cells.
struct GridSize
{
    int X = 0;
    int Y = 0;
    int Z = 0;

    GridSize SwapXZ() const { return {Z, Y, X}; }
    bool operator==(const GridSize&) const = default;
};

struct GridBox
{
    GridPosition Position; // the cell with the lowest coordinates
    GridSize Size;

    // The cell after the last one, in all three directions.
    GridPosition Max() const { return {Position.X + Size.X, Position.Y + Size.Y, Position.Z + Size.Z}; }
    bool Contains(const GridBox& other) const;
    bool Overlaps(const GridBox& other) const;
    // In a fixed order: X changes slowest, Z fastest.
    std::vector<GridPosition> Cells() const;
    bool operator==(const GridBox&) const = default;
};

// The number of clockwise quarter turns, seen from above. The saved record holds these numbers.
enum class GridRotation
{
    North = 0,
    East = 1,
    South = 2,
    West = 3
};

enum class GridRotateDirection
{
    None = 0,
    Left = -1,
    Right = 1
};

enum class GridSectionState
{
    Hidden = 0, // not for sale yet
    Locked = 1, // for sale
    Unlocked = 2
};

// `index` is a number of quarter turns, and may be negative.
GridRotation ToGridRotation(int index);
GridRotation Rotate(GridRotation rotation, GridRotateDirection direction);
bool IsLatitudeAligned(GridRotation rotation);  // true for `East` and `West`
bool IsLongitudeAligned(GridRotation rotation); // true for `North` and `South`; nothing calls this
Vector3 ToEulerAngles(GridRotation rotation);
// The size of the area that an item covers after this rotation.
GridSize Footprint(GridSize size, GridRotation rotation);

std::optional<GridBox> ToBoundingGridBox(const std::vector<GridPosition>& positions);
// The walls that keep the player on open land. They are ten cells tall. Together with that land, they fill a
// rectangle that is one cell larger than it on each side. Empty if no cell is open.
std::vector<GridBox> BoundaryAround(const std::vector<GridPosition>& openCells);
}
