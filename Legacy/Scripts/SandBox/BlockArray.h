#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"

#include <cstdint>
#include <optional>
#include <unordered_map>
#include <vector>

namespace Corvalenta::Legacy::SandBox
{
class Block;

// The blocks that take part in one pass of the simulation, sorted by height, with searches for free cells among them.
// Searches return `NoCell` if they find none.
class BlockArray
{
public:
    // Limits the simulation to cells whose distance from `Center` is less than `Radius`, in x and in y.
    struct Square
    {
        Vector3Int Center{0};
        int Radius = 0;
    };

    BlockArray() = default;
    BlockArray(const std::vector<Ref<Block>>& blocks, std::optional<Square> square);

    const std::vector<Ref<Block>>& Blocks() const { return _blocks; }
    // Must be called when one of the blocks has moved to other cells.
    void NoteMove(const Block& block);

    bool CoodinatesWithinSimulationSpace(Vector3Int coordinates) const;
    // The first block that covers the cell, or null.
    Block* GetBlockFromArray(Vector3Int coordinates) const;
    // Nothing in the game calls this.
    Vector3Int GetEmptyDirectlyBelow(Vector3Int coordinates) const;
    // `EmptyNeighbour` and `GetEmptyNeighbour` return a random free cell among the eight around `coordinates`, or
    // around the cell below it. Only `EmptyNeighbour` is limited to the `Square`.
    Vector3Int EmptyNeighbour(Vector3Int coordinates, bool getBelow) const;
    Vector3Int GetEmptyNeighbour(Vector3Int coordinates, bool getBelow = false) const;
    // All free neighbours inside the `Square`, in random order. With a `block`, leaves out the cells that were checked
    // for that block before (`Block::CheckedCoordinates`).
    std::vector<Vector3Int> GetEmptyNeighbours(Vector3Int coordinates, const std::vector<Vector3Int>& excludeList = {},
                                               Block* block = nullptr) const;
    // For liquids: the nearest free cell one level below that the block can reach through free cells at its own height.
    Vector3Int GetNearestDrop(Block& block) const;

private:
    void Index(std::size_t place);
    // `loop` is how many rings of cells around the block have been checked before.
    Vector3Int CheckListForDrops(std::vector<Vector3Int> coordsToCheck, Block& block, int loop) const;

    std::vector<Ref<Block>> _blocks;
    std::optional<Square> _square;
    // Indices in `_blocks`, by each cell that the block has covered during this pass.
    std::unordered_multimap<std::uint32_t, std::size_t> _byCell;
};

// The eight neighbours at the same height, in random order.
std::vector<Vector3Int> ShuffledNeighbours(Vector3Int coordinates);
}
