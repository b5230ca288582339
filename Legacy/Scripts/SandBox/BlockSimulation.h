#pragma once

#include "Engine/Scene/Component.h"
#include "Legacy/Scripts/Prototypes/NavmeshRequest.h"
#include "Legacy/Scripts/SandBox/BlockArray.h"

#include <vector>

namespace Corvalenta::Legacy::SandBox
{
class Block;
class GridManager;

// Lets blocks fall, slide, sink and merge. Each pass moves a block at most once, and `Simulate` runs passes until
// nothing moves any more. If `Simulate` is called again meanwhile, both series of passes run side by side.
class BlockSimulation final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    bool IsBusy() const { return _busy; }
    // The blocks of the last pass.
    const BlockArray& Array() const { return _blockArray; }

    Task<> Simulate(double delay);
    // `RequestSimulation` and `RequestNavmeshRebuild` ignore calls that come too soon after another one.
    Task<> RequestSimulation();
    void RequestNavmeshRebuild();

    // Changes the block's cells at once. The visible movement takes as long as `movetime` passes.
    void MoveBlock(Block& block, Vector3Int coordinates, float movetime);
    void SwithcWithBelow(Block& blockAbove, Block& blockBelow);
    // `MergeBlocks`, `CrushBlockBelow` and `CheckGrowthWithDelay` wait until nothing moves any more.
    Task<> MergeBlocks(Ref<Block> blockAbove, Ref<Block> blockBelow);
    Task<> CrushBlockBelow(Ref<Block> blockAbove, Ref<Block> blockBelow);
    Task<> CheckGrowthWithDelay(Ref<Block> block);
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

    float _cascadeSpeed = 0.2f; // duration of a pass in seconds
    bool _findDropForWater = false;
    bool _simulateAroundPlayer = false;
    int _simulationRadius = 6;
    float _delayBeforeNavMeshBuild = 4;
    float _delayAfterNavmeshBuild = 6;

    BlockArray _blockArray;
    bool _busy = false;
    bool _simulated = false; // whether something has moved in this pass
    bool _requested = false;
    NavmeshRequest _navmeshRequest;
};
}
