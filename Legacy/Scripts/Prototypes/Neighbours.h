#pragma once

#include "Engine/Math/Vector.h"
#include "Legacy/Scripts/Foundation/CellDirections.h"
#include "Legacy/Scripts/Foundation/Utilities.h"

#include <vector>

namespace Corvalenta::Legacy
{
// Calls `find` for each of the six directions of a hexagon, and returns all results except null.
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

// Calls `find` for the eight cells around `middle` with the same z, and returns all results except null, in random
// order.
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
