#pragma once

#include "Engine/Math/Vector.h"

namespace Corvalenta
{
enum class GridAlignment
{
    MinCorner, // the origin is the lowest corner of cell (0, 0, 0)
    Center,    // the origin is the middle of cell (0, 0, 0)
};

enum class GridAxes
{
    XYZ, // the cells' axes are the world's
    XZY, // the cells' y runs forward and their z up
};

// Rectangular cells that are never turned. Points are given in the space of `Origin`: the world's or a node's.
struct Grid
{
    Vector3 Origin{0};
    Vector3 CellSize{1}; // along the cells' axes; all above 0
    GridAlignment Alignment = GridAlignment::MinCorner;
    GridAxes Axes = GridAxes::XYZ;

    // A point less than a thousandth of a cell below a border counts as beyond it: sums that should
    // have reached the border often miss it by a rounding error.
    Vector3Int WorldToCell(Vector3 point) const;

    Vector3 CellMin(Vector3Int cell) const;
    Vector3 CellCenter(Vector3Int cell) const;

private:
    Vector3 CellPoint(Vector3Int cell, float share) const;
};
}
