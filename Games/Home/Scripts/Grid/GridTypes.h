#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"

#include <optional>
#include <vector>

namespace Corvalenta::Home
{
// A cell of the plot. X and Z run across the floor.
struct GridPosition
{
    int X = 0;
    int Y = 0;
    int Z = 0;

    void Fields(FieldVisitor& visit);
    bool operator==(const GridPosition&) const = default;
};

// In cells.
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
    GridPosition Position; // its lowest cell
    GridSize Size;

    // One past its last cell.
    GridPosition Max() const { return {Position.X + Size.X, Position.Y + Size.Y, Position.Z + Size.Z}; }
    bool Contains(const GridBox& other) const;
    bool Overlaps(const GridBox& other) const;
    // X changes slowest, Z fastest.
    std::vector<GridPosition> Cells() const;
    bool operator==(const GridBox&) const = default;
};

// Clockwise, seen from above. Saved as these numbers.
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
    Hidden = 0,
    Locked = 1,
    Unlocked = 2
};

// Any number of quarter turns.
GridRotation ToGridRotation(int index);
GridRotation Rotate(GridRotation rotation, GridRotateDirection direction);
bool IsLatitudeAligned(GridRotation rotation);
bool IsLongitudeAligned(GridRotation rotation);
Vector3 ToEulerAngles(GridRotation rotation);
// The cells that an item of this size covers when it is turned so.
GridSize Footprint(GridSize size, GridRotation rotation);

std::optional<GridBox> ToBoundingGridBox(const std::vector<GridPosition>& positions);
// Walls, ten cells tall, on all other cells up to one beyond the open ones. None where nothing is open.
std::vector<GridBox> BoundaryAround(const std::vector<GridPosition>& openCells);
}
