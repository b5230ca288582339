#pragma once

#include <optional>
#include <vector>

namespace Corvalenta::ZuzadAdide
{
class Cell;

// The octile distance: 10 for a straight step, 14 for a diagonal one.
int GetDistance(const Cell& a, const Cell& b);

// Finds a way from `start` to `target` over cells whose blocks are not fixed. The result does not contain `start`, and
// is always the same for the same grid. If `target` cannot be reached, returns nothing, or, with `returnIfNotComplete`,
// the way to the reachable cell, other than `start`, that is nearest to it. That way is empty if there is no such cell.
std::optional<std::vector<Cell*>> FindPath(Cell& start, const Cell& target, bool returnIfNotComplete);
}
