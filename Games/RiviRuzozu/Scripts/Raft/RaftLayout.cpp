/*
 * Decides where the pieces of a raft go. `RaftLayout` walks outwards in rings, `RecommendedCell`
 * takes the first free cell of that walk beside a taken one, and `YawTowardsNeighbour` serves as
 * the test for such a neighbour as well as giving the rotation.
 */
#include "Games/RiviRuzozu/Scripts/Raft/RaftLayout.h"

#include "Engine/Core/Log.h"

#include <algorithm>
#include <array>
#include <stdexcept>

namespace Corvalenta::RiviRuzozu
{
std::optional<Cell> RaftLayout::Next()
{
    if (_layer == 0)
    {
        _layer = 1;
        return Cell{0, 0};
    }
    if (_layer > _maxLayers)
    {
        LogWarning("Max layers reached. No more layout positions will be returned.");
        return std::nullopt;
    }

    // The steps go through the four directions, then on to the next index. Ring 2 has 16 steps, so
    // its indices run from 0 to 3.
    const Cell cell = GetLayerPosition(_layer, _step % 4, _step / 4);
    if (++_step == 8 * _layer)
    {
        ++_layer;
        _step = 0;
    }
    return cell;
}

Cell RaftLayout::GetLayerPosition(int layer, int direction, int index)
{
    if (direction < 0 || direction > 3)
    {
        throw std::out_of_range("direction");
    }
    // Only the first ring's corners come in turning order. The rafts of the levels rely on it.
    if (layer == 1 && index == 1)
    {
        return std::array{Cell{-1, -1}, Cell{1, -1}, Cell{1, 1}, Cell{-1, 1}}[direction];
    }
    // Alternates around the middle of the side: indices 0 to 3 give 0, -1, 1, -2. Each side thus
    // ends in one corner.
    const int offset = index % 2 == 0 ? index / 2 : -(index / 2) - 1;
    return std::array{Cell{offset, -layer}, Cell{-offset, layer}, Cell{-layer, -offset},
                      Cell{layer, offset}}[direction];
}

Cell RecommendedCell(std::span<const Cell> taken)
{
    if (taken.empty())
    {
        return {0, 0};
    }
    RaftLayout layout;
    while (const std::optional<Cell> cell = layout.Next())
    {
        // A yaw of 0 counts as well, since the optional is tested and not its value.
        if (std::ranges::find(taken, *cell) == taken.end() && YawTowardsNeighbour(*cell, taken))
        {
            return *cell;
        }
    }
    return {0, 0};
}

std::optional<float> YawTowardsNeighbour(Cell cell, std::span<const Cell> taken)
{
    const std::pair<Cell, float> sides[] = {{{-1, 0}, -90}, {{1, 0}, 90}, {{0, -1}, 180}, {{0, 1}, 0}};
    // The order of `taken` decides which neighbour comes first, not the order of `sides`.
    for (const Cell& other : taken)
    {
        for (const auto& [side, yaw] : sides)
        {
            if (other == cell + side)
            {
                return yaw;
            }
        }
    }
    return std::nullopt;
}
}
