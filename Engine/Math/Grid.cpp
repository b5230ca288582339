/*
 * Converts between points and cells, working in the cells' axes and swapping on the way in and
 * out.
 */
#include "Engine/Math/Grid.h"

#include "Engine/Math/Numbers.h"

namespace Corvalenta
{
namespace
{
// Turns cell axes into world axes, and the same way back.
Vector3 Swapped(Vector3 vector, GridAxes axes)
{
    return axes == GridAxes::XZY ? Vector3{vector.x, vector.z, vector.y} : vector;
}

float MinCornerShare(GridAlignment alignment)
{
    // A centered cell 0 reaches from -0.5 to 0.5 cells around the origin.
    return alignment == GridAlignment::Center ? -0.5f : 0;
}
}

Vector3Int Grid::WorldToCell(Vector3 point) const
{
    constexpr float Tolerance = 0.001f;
    // With centered cells of size 2, x = 1.2 gives 0.6 + 0.5 = 1.1 and so cell 1, which `CellMin`
    // puts at 1.
    const Vector3 cells = Swapped(point - Origin, Axes) / CellSize - MinCornerShare(Alignment) + Tolerance;
    return {FloorToInt(cells.x), FloorToInt(cells.y), FloorToInt(cells.z)};
}

Vector3 Grid::CellMin(Vector3Int cell) const
{
    return CellPoint(cell, 0);
}
Vector3 Grid::CellCenter(Vector3Int cell) const
{
    return CellPoint(cell, 0.5f);
}

Vector3 Grid::CellPoint(Vector3Int cell, float share) const
{
    return Origin + Swapped((Vector3{cell} + (MinCornerShare(Alignment) + share)) * CellSize, Axes);
}
}
