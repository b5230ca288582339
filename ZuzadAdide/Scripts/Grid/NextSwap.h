#pragma once

#include <optional>

namespace Corvalenta::ZuzadAdide
{
class Cell;
class CellGrid;

// Two cells whose blocks should be swapped.
struct Swap
{
    Cell* From;
    Cell* To;
};

// Finds a swap that helps to close the track: it moves the right piece to the first gap after the grid's entry. Empty
// if there is no gap, or no such piece that can be moved.
std::optional<Swap> FindNextSwap(const CellGrid& grid);
}
