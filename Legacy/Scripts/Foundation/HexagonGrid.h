#pragma once

#include "Engine/Math/Vector.h"
#include "Legacy/Scripts/Foundation/CellDirections.h"

namespace Corvalenta::Legacy
{
// Hexagons with a corner ahead, in the rows that `CellDirection` describes. Cell (0, 0) lies at the origin.
struct HexagonGrid
{
    float Width = 1; // from side to side

    Vector3 CellCenter(Vector3Int cell) const;
    static Vector3Int Neighbour(Vector3Int cell, CellDirection direction);
};
}
