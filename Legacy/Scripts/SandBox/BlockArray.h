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

// The blocks that take part in one pass of the simulation, the lowest first, and the searches for room among them.
// Searches give `NoCell` where they find none.
class BlockArray
{
public:
    // Only cells nearer than `Radius` to `Center`, in x and in y.
    struct Square
    {
        Vector3Int Center{0};
        int Radius = 0;
    };

    BlockArray() = default;
    BlockArray(const std::vector<Ref<Block>>& blocks, std::optional<Square> square);

    const std::vector<Ref<Block>>& Blocks() const { return _blocks; }
    // Tells it that one of them has other cells now.
    void NoteMove(const Block& block);

    bool CoodinatesWithinSimulationSpace(Vector3Int coordinates) const;
    // The first one that covers the cell.
    Block* GetBlockFromArray(Vector3Int coordinates) const;
    Vector3Int GetEmptyDirectlyBelow(Vector3Int coordinates) const;
    // Any free one of the eight around the cell, or around the one below it. The first stays inside the square.
    Vector3Int EmptyNeighbour(Vector3Int coordinates, bool getBelow) const;
    Vector3Int GetEmptyNeighbour(Vector3Int coordinates, bool getBelow) const;
    // All free ones inside the square, shuffled. A block is told of each cell only once.
    std::vector<Vector3Int> GetEmptyNeighbours(Vector3Int coordinates, const std::vector<Vector3Int>& excludeList,
                                               Block* block) const;
    // The nearest free cell one level down to which it could flow at its own height.
    Vector3Int GetNearestDrop(Block& block) const;

private:
    void Index(std::size_t place);
    Vector3Int CheckListForDrops(std::vector<Vector3Int> coordsToCheck, Block& block, int loop) const;

    std::vector<Ref<Block>> _blocks;
    std::optional<Square> _square;
    // Places in the list, by each cell that their blocks have covered during the pass.
    std::unordered_multimap<std::uint32_t, std::size_t> _byCell;
};

// The eight at the same height, in any order.
std::vector<Vector3Int> ShuffledNeighbours(Vector3Int coordinates);
}
