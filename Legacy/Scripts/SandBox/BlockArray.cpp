/*
 * Answers which block covers a cell, and where a block finds a free neighbour or a drop. Lookups
 * go through an index from a cell's key to a place in `_blocks`. Entries are added when the array
 * is built and after each noted move, but old ones stay, so a hit counts only if the block really
 * occupies the cell. The search for a drop widens ring by ring and records visited cells in the
 * block itself.
 */
#include "Legacy/Scripts/SandBox/BlockArray.h"

#include "Engine/Core/Log.h"
#include "Engine/Services/ContainerArguments.h"
#include "Legacy/Scripts/Foundation/Utilities.h"
#include "Legacy/Scripts/SandBox/Block.h"
#include "Utils/Options/Contains.h"

#include <algorithm>
#include <cstdint>

namespace Corvalenta::Legacy::SandBox
{
namespace
{
// A liquid looks for a drop in rings of free cells around it, each one cell farther away than the last. These limits
// keep the search short.
constexpr std::size_t LargestRing = 50; // cells
constexpr int MostRings = 8;

// A hash: cells that are far apart may have the same key.
std::uint32_t KeyOf(Vector3Int cell)
{
    // Keeps the lowest 10 bits of each coordinate, so x = 0 and x = 1024 share a key, and -1
    // becomes 1023. `GetBlockFromArray` sorts out such collisions with `Occupies`.
    const glm::uvec3 bits = glm::uvec3(cell) & 0x3FFu;
    return bits.x << 20 | bits.y << 10 | bits.z;
}

std::vector<Vector3Int> NeighboursOf(Vector3Int cell)
{
    // The square of 3 x 3 cells in the same layer, without its center, leaves eight neighbours,
    // diagonal ones included.
    std::vector<Vector3Int> neighbours = GetBlockSubCoordinates(cell - Vector3Int(1, 1, 0), {3, 3, 1});
    std::erase(neighbours, cell);
    return neighbours;
}
}

std::vector<Vector3Int> ShuffledNeighbours(Vector3Int coordinates)
{
    std::vector<Vector3Int> neighbours = NeighboursOf(coordinates);
    Utilities::Shuffle(neighbours);
    return neighbours;
}

BlockArray::BlockArray(const std::vector<Ref<Block>>& blocks, std::optional<Square> square) : _square(square)
{
    const auto isInside = [this](Vector3Int cell) { return CoodinatesWithinSimulationSpace(cell); };
    // One cell inside the square is enough, so a block across the border is kept whole. Empty
    // references are dropped.
    std::ranges::copy_if(blocks, std::back_inserter(_blocks), [&](const Ref<Block>& block)
                         { return block && std::ranges::any_of(block->SubCoordinates(), isInside); });
    // Lower blocks come first, and blocks of equal height keep their order. This must happen
    // before indexing, because the index stores places in the sorted list.
    std::ranges::stable_sort(_blocks, {}, [](const Ref<Block>& block) { return block->Coordinates().z; });
    for (std::size_t place = 0; place < _blocks.size(); ++place)
    {
        Index(place);
    }
}

void BlockArray::Index(std::size_t place)
{
    for (const Vector3Int& cell : _blocks[place]->SubCoordinates())
    {
        _byCell.emplace(KeyOf(cell), place);
    }
}

void BlockArray::NoteMove(const Block& block)
{
    // The block must have its new coordinates already, since its present cells are indexed. A
    // block that is not in this array is ignored.
    if (const auto found = std::ranges::find(_blocks, &block, &Ref<Block>::Get); found != _blocks.end())
    {
        Index(static_cast<std::size_t>(found - _blocks.begin()));
    }
}

bool BlockArray::CoodinatesWithinSimulationSpace(Vector3Int coordinates) const
{
    // The border itself is outside: with center 10 and radius 3, x may be 8 to 12. Without a
    // square, every cell is inside.
    return !_square || (std::abs(coordinates.x - _square->Center.x) < _square->Radius &&
                        std::abs(coordinates.y - _square->Center.y) < _square->Radius);
}

Block* BlockArray::GetBlockFromArray(Vector3Int coordinates) const
{
    // The size stands for "none found". If several blocks occupy the cell, the one with the lowest
    // place wins, whatever order the index returns them in.
    std::size_t first = _blocks.size();
    for (auto [entry, end] = _byCell.equal_range(KeyOf(coordinates)); entry != end; ++entry)
    {
        const Ref<Block>& block = _blocks[entry->second];
        if (block && block->Occupies(coordinates))
        {
            first = std::min(first, entry->second);
        }
    }
    return first < _blocks.size() ? _blocks[first].Get() : nullptr;
}

Vector3Int BlockArray::GetEmptyDirectlyBelow(Vector3Int coordinates) const
{
    return GetBlockFromArray(coordinates - CellUp) ? NoCell : coordinates - CellUp;
}

Vector3Int BlockArray::EmptyNeighbour(Vector3Int coordinates, bool getBelow) const
{
    const auto free = GetEmptyNeighbours(getBelow ? coordinates - CellUp : coordinates);
    return free.empty() ? NoCell : free.front();
}

// Unlike `EmptyNeighbour`, this also accepts cells outside the simulation square, and it stops at
// the first free one.
Vector3Int BlockArray::GetEmptyNeighbour(Vector3Int coordinates, bool getBelow) const
{
    for (const Vector3Int& cell : ShuffledNeighbours(getBelow ? coordinates - CellUp : coordinates))
    {
        if (!GetBlockFromArray(cell))
        {
            return cell;
        }
    }
    return NoCell;
}

std::vector<Vector3Int> BlockArray::GetEmptyNeighbours(Vector3Int coordinates,
                                                       const std::vector<Vector3Int>& excludeList, Block* block) const
{
    std::vector<Vector3Int> free;
    for (const Vector3Int& cell : NeighboursOf(coordinates))
    {
        if (!CoodinatesWithinSimulationSpace(cell) || Utils::Contains(excludeList, cell) ||
            (block && Utils::Contains(block->CheckedCoordinates, cell)))
        {
            continue;
        }
        if (block)
        {
            // Occupied cells are noted too, so that later rings do not look them up again.
            block->CheckedCoordinates.push_back(cell);
        }
        if (!GetBlockFromArray(cell))
        {
            free.push_back(cell);
        }
    }
    // The neighbours come in a fixed order. Without shuffling, callers that take the first one
    // would favor the same direction.
    Utilities::Shuffle(free);
    return free;
}

Vector3Int BlockArray::GetNearestDrop(Block& block) const
{
    block.CheckedCoordinates.clear();
    return CheckListForDrops(GetEmptyNeighbours(block.Coordinates()), block, 0);
}

Vector3Int BlockArray::CheckListForDrops(std::vector<Vector3Int> coordsToCheck, Block& block, int loop) const
{
    if (coordsToCheck.empty())
    {
        return NoCell;
    }
    // A ring of exactly 50 cells is still searched. A larger one ends the search and is kept in
    // the block, where `showCoordinatesToCHeck` can mark it.
    if (coordsToCheck.size() > LargestRing)
    {
        LogInfo("{} Has too many to check {}", block.Name(), coordsToCheck.size());
        block.CoordinatesToBeChecked = std::move(coordsToCheck);
        return NoCell;
    }
    if (loop >= MostRings)
    {
        LogInfo("Too many loops{}", coordsToCheck.size());
        return NoCell;
    }
    std::vector<Vector3Int> nextRing;
    for (const Vector3Int& cell : coordsToCheck)
    {
        // The cells of a ring are free, so a free cell below one of them is a drop. Nearer rings
        // are searched first, and the first hit ends the search.
        if (!GetBlockFromArray(cell - CellUp))
        {
            return cell - CellUp;
        }
        std::ranges::copy(GetEmptyNeighbours(cell, {}, &block), std::back_inserter(nextRing));
    }
    // The count starts at 0, so at most 8 rings are searched before the limit ends the recursion.
    return CheckListForDrops(std::move(nextRing), block, loop + 1);
}
}
