#pragma once

#include "Engine/Math/Vector.h"
#include "Legacy/Scripts/Foundation/CellDirections.h"

namespace Corvalenta::Legacy
{
// Positions in a grid of hexagons that have a corner at the front. `CellDirection` describes the rows. Cell (0, 0) is
// at the origin.
struct HexagonGrid
{
    float Width = 1; // distance between two opposite sides of a hexagon

    Vector3 CellCenter(Vector3Int cell) const;
    static Vector3Int Neighbour(Vector3Int cell, CellDirection direction);
};
}
