#pragma once

#include "Engine/Math/Vector.h"

#include <optional>
#include <span>

namespace Corvalenta::RiviRuzozu
{
// The place of a piece within its raft. A cell is one unit wide; its y runs along the world's z.
using Cell = Vector2Int;

// Returns cells in the order in which a raft grows: the middle first, then ring by ring, each ring from the middles of
// its sides to its corners. A `RaftPreset` names pieces by their number in this order, which starts at 0. Therefore
// another order would rearrange the rafts of all levels.
class RaftLayout
{
public:
    explicit RaftLayout(int maxLayers = 1000) : _maxLayers(maxLayers) {}

    // The next cell. After the last ring there is none, and a warning is logged.
    std::optional<Cell> Next();

    // Ring `layer` has the indices 0 to 2 * layer - 1 in each of the directions 0 to 3: towards lower y, higher y,
    // lower x and higher x. Only the first ring's corners do not keep to these directions.
    static Cell GetLayerPosition(int layer, int direction, int index);

private:
    int _maxLayers;
    int _layer = 0;
    int _step = 0;
};

// The cell for the next piece: the first in the order of `RaftLayout` that is free and shares an edge with one that is
// taken.
Cell RecommendedCell(std::span<const Cell> taken);
// The yaw that turns a piece towards its first neighbour among the taken cells. Nothing if it has no neighbour.
std::optional<float> YawTowardsNeighbour(Cell cell, std::span<const Cell> taken);
}
