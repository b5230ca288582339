#pragma once

#include "Engine/Math/Vector.h"

#include <optional>
#include <span>

namespace Corvalenta::RiviRuzozu
{
// The place of a piece in its raft. One cell is one unit, and y runs along the world's z.
using Cell = Vector2Int;

// Hands out cells in the order in which a raft grows: the middle, then ring by ring, each from its sides to its
// corners.
class RaftLayout
{
public:
    explicit RaftLayout(int maxLayers = 1000) : _maxLayers(maxLayers) {}

    // Empty, with a warning, after the last ring.
    std::optional<Cell> Next();

    // Ring `layer` has the indexes 0 to 2 * layer - 1 in each of the directions 0 to 3.
    static Cell GetLayerPosition(int layer, int direction, int index);

private:
    int _maxLayers;
    int _layer = 0;
    int _step = 0;
};

// The first free cell that shares an edge with one of these.
Cell RecommendedCell(std::span<const Cell> taken);
// The yaw in which a piece faces its first neighbour among these; empty if it has none.
std::optional<float> YawTowardsNeighbour(Cell cell, std::span<const Cell> taken);
}
