#pragma once

#include "Engine/Scene/Component.h"
#include "Legacy/Scripts/Prototypes/NavmeshRequest.h"
#include "Legacy/Scripts/SandBox/BlockArray.h"

#include <vector>

namespace Corvalenta::Legacy::SandBox
{
class Block;
class GridManager;

// Lets blocks fall, slide, sink and merge. Each pass moves a block at most once, except a liquid in which several
// blocks sink. `Simulate` runs passes until nothing moves any more. If `Simulate` is called again meanwhile, both
// series of passes run side by side.
class BlockSimulation final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    bool IsBusy() const { return _busy; }

    Task<> Simulate(double delay);
    // `RequestSimulation` and `RequestNavmeshRebuild` ignore calls that come too soon after another one.
    Task<> RequestSimulation();
    void RequestNavmeshRebuild();

    // Changes the block's cells at once. The visible movement takes as long as `movetime` passes.
    void MoveBlock(Block& block, Vector3Int coordinates, float movetime = 1);
    void SwithcWithBelow(Block& blockAbove, Block& blockBelow);
    // `MergeBlocks` turns sand and a liquid into one block of soil, and `CrushBlockBelow` lets the upper block take the
    // place of the lower one. Both, and `CheckGrowthWithDelay`, first wait until nothing moves any more.
    Task<> MergeBlocks(Ref<Block> blockAbove, Ref<Block> blockBelow);
    Task<> CrushBlockBelow(Ref<Block> blockAbove, Ref<Block> blockBelow);
    Task<> CheckGrowthWithDelay(Ref<Block> block);

    // ---- Nothing in the game calls these methods, nor `CrushBlockBelow` ----

    // The blocks of the last pass.
    const BlockArray& Array() const { return _blockArray; }
    void CascadeBlockAbove(const Block& block);
    std::vector<Block*> GetNeighboursAllDirections(const Block& block) const;
    Vector3Int GetEmptyNeighbourAllDirections(Vector3Int coordinates) const;
    Vector3Int GetEmptyNeighbourBelowOld(Vector3Int coordinates) const;

private:
    GridManager& World() const;
    void RunPass();
    void Settle(Block& block);
    Block* FindBlockUnder(const Block& block) const;
    void Flow(Block& block);
    void MoveBasedOnLastDirection(Block& block);
    // Removes the block from the grid at once, and lets it shrink to nothing during `passes` passes.
    void ShrinkAway(Block& block, float passes);

    float _cascadeSpeed = 0.2f;     // duration of a pass in seconds
    bool _findDropForWater = false; // whether water looks for a drop instead of flowing on in its last direction
    bool _simulateAroundPlayer = false;
    int _simulationRadius = 6;          // in cells
    float _delayBeforeNavMeshBuild = 4; // seconds
    float _delayAfterNavmeshBuild = 6;  // seconds

    BlockArray _blockArray;
    bool _busy = false;
    bool _simulated = false; // whether something has moved in this pass
    bool _requested = false;
    NavmeshRequest _navmeshRequest;
};
}
