#pragma once

#include <optional>
#include <vector>

namespace Corvalenta::ZuzadAdide
{
class Cell;

// Octile: 10 for a step to the side, 14 for a diagonal one.
int GetDistance(const Cell& a, const Cell& b);

// The way over cells whose blocks are not fixed, from the one after `start` to `target`. Of equal ways it is always the
// same one. If the target is out of reach: with `returnIfNotComplete` the way to the cell that comes nearest to it,
// which may be `start` itself, otherwise none.
std::optional<std::vector<Cell*>> FindPath(Cell& start, const Cell& target, bool returnIfNotComplete);
}
