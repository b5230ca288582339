#pragma once

#include "Engine/Math/Vector.h"
#include "Legacy/Scripts/Foundation/CellDirections.h"
#include "Legacy/Scripts/Foundation/Utilities.h"

#include <vector>

namespace Corvalenta::Legacy
{
// What `find` gives for each direction of a hexagon in turn, null left out.
template <class Find>
auto CellsInSixDirections(Find find)
{
    std::vector<decltype(find(CellDirection::Right))> cells;
    for (int direction = 0; direction < CellDirections::Count; ++direction)
    {
        cells.push_back(find(static_cast<CellDirection>(direction)));
    }
    std::erase(cells, nullptr);
    return cells;
}

// What `find` gives for the eight places around a square, at its z, null left out and in any order.
template <class Find>
auto ShuffledCellsAround(Vector3Int middle, Find find)
{
    std::vector<decltype(find(middle))> cells;
    for (int x = -1; x <= 1; ++x)
    {
        for (int y = -1; y <= 1; ++y)
        {
            cells.push_back(x != 0 || y != 0 ? find(middle + Vector3Int(x, y, 0)) : nullptr);
        }
    }
    std::erase(cells, nullptr);
    Utilities::Shuffle(cells);
    return cells;
}
}
