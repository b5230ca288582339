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

// One board of the chain that the train runs through: columns and rows of cells with blocks on them.
class CellGrid final : public Component
{
public:
    using Companions = WithCompanions<BlockDrag>;
    // It starts after the controller, which fills the first grid, and before the trains, which need its blocks.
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

    // Null for a grid outside of a run: nothing is shuffled, and nobody hears of swaps.
    GameManager* Manager() const { return _gm.Get(); }
    void Join(GameManager& manager, const std::string& levelName);
    bool IsStation() const { return _levelName == "Station"; }
    const std::string& LevelName() const { return _levelName; }

    // The train has left it. The player cannot change it any more.
    bool IsComplete() const { return _complete; }
    void Leave();

    // ---- Cells ----

    IntVector2 GridSize() const { return _gridSize; }
    void SetGridSize(IntVector2 size) { _gridSize = size; }
    bool ContainsCoordinates(IntVector2 coordinates) const;
    IntVector2 RandomCoordinates() const;
    // Cell (x, y) is number x + y * columns.
    std::span<const Ref<Cell>> Cells() const { return _cells; }
    // These give null where there is no cell.
    Cell* GetCell(IntVector2 coordinates) const;
    Cell* GetNeighbour(const Cell& cell, CellDirection side) const;
    Cell* CellFromWorldPoint(Vector3 point) const;
    // Above, to the right, below, to the left.
    std::vector<Cell*> GetCellNeighbours(const Cell& cell) const;
    // Those of them whose block is not fixed.
    std::vector<Cell*> GetNeighboursForPathfinder(const Cell& cell) const;

    // Where the train comes in, on the first row, and where it goes out, on the last. Null until there are such.
    Cell* StartCell() const { return _startCell.Get(); }
    void SetStartCell(Cell* cell);
    Cell* EndCell() const { return _endCell.Get(); }

    // ---- The track ----

    // Null where a train cannot go on from `block`.
    Block* NextBlock(const Block& block) const;
    // Whether the pieces after `start` lead to the exit. They turn the way in which a train will go.
    bool IsTrackClosed(const Block& start) const;

    // ---- Making ----

    const Category& BlockTypes() const { return _blockTypes; }
    const Category& FeatureBlocks() const { return _featureBlocks; }

    void ClearGrid();
    void CreateCells();
    void CreateGrid();
    // Anew, with a random block on every cell.
    void CreateBlocks();
    // Takes the place of the cell's block or feature. Nothing happens if that entry has no template.
    void CreateBlock(Cell& cell, const Category& category, int blockIndex);
    void PickAndCreateBlock(Cell& cell);
    int RandomBlockIndex(const Category& category) const;

    // False if there is no such level or it is damaged; then nothing has changed.
    bool LoadLevel(const std::string& levelName);
    bool CreateBlocksFromData(const LevelData& level);
    // The blocks as they lay when the grid was made, which is how the train needs them.
    const LevelData& Level() const { return _level; }
    void RememberLevel() { _level = LevelData(*this); }

    // ---- Moving blocks ----

    // Lets random pieces of the track change places with plain blocks. The same ones may move again and again.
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
    bool _randomize = false;
    std::string _levelName = "default";

    std::vector<Ref<Cell>> _cells;
    Ref<Cell> _startCell;
    Ref<Cell> _endCell;
    LevelData _level;
    Ref<GameManager> _gm;
    bool _complete = false;
};
}
