#pragma once

#include <optional>

namespace Corvalenta::ZuzadAdide
{
class Cell;
class CellGrid;

// Two cells whose blocks belong in each other's place.
struct Swap
{
    Cell* From;
    Cell* To;
};

// What brings the player nearer to a closed track: takes a piece to the first gap, seen from the grid's entry. Nothing
// if there is no gap, or no piece that can be taken there.
std::optional<Swap> FindNextSwap(const CellGrid& grid);
}
