#pragma once

#include "Engine/Content/Template.h"
#include "ZuzadAdide/Scripts/Grid/BlockDrag.h"
#include "ZuzadAdide/Scripts/Grid/CellDirections.h"
#include "ZuzadAdide/Scripts/Levels/LevelData.h"

#include <span>
#include <string>
#include <vector>

namespace Corvalenta::ZuzadAdide
{
class GameManager;
struct Land;

// One of the boards through which the train drives: columns and rows of cells with blocks on them. The node is in the
// middle.
class CellGrid final : public Component
{
public:
    using Companions = WithCompanions<BlockDrag>;
    // Starts after `GameManager`, which fills the first grid, and before the trains, which need the blocks.
    static constexpr int UpdateOrder = 1;

    // A kind of block and its weight in random choices.
    struct Spawnable
    {
        Template<Block> block;
        float spawnChange = 0;

        void Fields(FieldVisitor& visit);
    };
    using Category = std::vector<Spawnable>;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    // The run to which this grid belongs. Null for a grid without a run, whose blocks are not shuffled.
    GameManager* Manager() const { return _gm.Get(); }
    void Join(GameManager& manager, const std::string& levelName);
    bool IsStation() const { return _levelName == "Station"; }
    const std::string& LevelName() const { return _levelName; }

    // True once the train has left the grid. The player can no longer change it then.
    bool IsComplete() const { return _complete; }
    void Leave();

    // The plain blocks, obstacles and track that are created from now on look like this land.
    void Settle(const Land& land);
    const std::string& LandName() const { return _landName; }

    // ---- Cells ----

    IntVector2 GridSize() const { return _gridSize; }
    void SetGridSize(IntVector2 size) { _gridSize = size; }
    bool ContainsCoordinates(IntVector2 coordinates) const;
    IntVector2 RandomCoordinates() const; // nothing in the game calls this
    // Cell (x, y) is number x + y * columns.
    std::span<const Ref<Cell>> Cells() const { return _cells; }
    // The next three methods return null if there is no such cell.
    Cell* GetCell(IntVector2 coordinates) const;
    Cell* GetNeighbour(const Cell& cell, CellDirection side) const;
    Cell* CellFromWorldPoint(Vector3 point) const;
    // The existing neighbours, in the order up, right, down, left.
    std::vector<Cell*> GetCellNeighbours(const Cell& cell) const;
    // The neighbours that have a block which is not fixed.
    std::vector<Cell*> GetNeighboursForPathfinder(const Cell& cell) const;

    // The cells where the train enters, in the first row, and leaves, in the last row. Null until they have been
    // chosen.
    Cell* StartCell() const { return _startCell.Get(); }
    void SetStartCell(Cell* cell);
    Cell* EndCell() const { return _endCell.Get(); }

    // ---- The track ----

    // The next block on a train's way after `block`. Null if the track ends there.
    Block* NextBlock(const Block& block) const;
    // Whether the track after `start` leads to the grid's exit; false if `start` is the exit itself. Swaps the entry
    // and exit of blocks on the way, so that they match the train's direction.
    bool IsTrackClosed(const Block& start) const;

    // ---- Making ----

    // Places in `BlockTypes()`.
    static constexpr int PlainBlock = 7;
    static constexpr int Obstacle = 8;

    const Category& BlockTypes() const { return _blockTypes; }
    const Category& FeatureBlocks() const { return _featureBlocks; }

    void ClearGrid();
    void CreateCells();
    // Clears the grid and creates its cells, without blocks.
    void CreateGrid();
    // Creates all cells again, each with a random block.
    void CreateBlocks();
    // Replaces the cell's block, or its feature if `category` is `FeatureBlocks()`. Does nothing if the entry has no
    // template.
    void CreateBlock(Cell& cell, const Category& category, int blockIndex);
    void PickAndCreateBlock(Cell& cell);
    int RandomBlockIndex(const Category& category) const;

    // Returns false and changes nothing if the level does not exist or is damaged.
    bool LoadLevel(const std::string& levelName);
    bool CreateBlocksFromData(const LevelData& level);
    // The original places of the blocks, before any were swapped. With these the track is closed.
    const LevelData& Level() const { return _level; }
    void RememberLevel() { _level = LevelData(*this); }

    // ---- Moving blocks ----

    // Swaps random pieces of the track with plain blocks, but not in the first two rows. The same block may be chosen
    // several times.
    void DisplaceTrackPieces(int displaceAmount);
    void SwapBlocks(Cell& a, Cell& b);
    void FlyBlockTo(Block& block, const Cell& cell);
    bool IsDragged(const Block& block) const { return Get<BlockDrag>()->Dragged() == &block; }

private:
    void SetupBlock(Cell& cell, Block& block, const Category& category);
    void AssignBlockToCell(Block& block, Cell& cell);
    Task<> TweenBlockPosition(Ref<Block> block, Vector3 end);
    void CheckAllBlockColors();

    IntVector2 _gridSize{20, 20};
    Category _blockTypes;
    Category _featureBlocks;
    Template<Cell> _cellTemplate;
    Template<Node> _landingEffect;
    bool _randomize = false; // true: fills the grid with random blocks when it starts; no asset does so
    std::string _levelName = "default";
    std::string _landName;

    std::vector<Ref<Cell>> _cells;
    Ref<Cell> _startCell;
    Ref<Cell> _endCell;
    LevelData _level;
    Ref<GameManager> _gm;
    bool _complete = false;
};
}
