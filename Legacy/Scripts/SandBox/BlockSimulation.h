#pragma once

#include "Engine/Scene/Component.h"
#include "Legacy/Scripts/Prototypes/NavmeshRequest.h"
#include "Legacy/Scripts/SandBox/BlockArray.h"

#include <vector>

namespace Corvalenta::Legacy::SandBox
{
class Block;
class GridManager;

// Lets blocks fall, slide, sink and merge, in passes that move each at most once, until one moves none. Passes that are
// started meanwhile run beside the others.
class BlockSimulation final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    bool IsBusy() const { return _busy; }
    // Of the last pass.
    const BlockArray& Array() const { return _blockArray; }

    Task<> Simulate(double delay);
    // These two drop requests that come too soon after another.
    Task<> RequestSimulation();
    void RequestNavmeshRebuild();

    // Its cells change at once; it is seen to follow within `movetime` passes.
    void MoveBlock(Block& block, Vector3Int coordinates, float movetime);
    void SwithcWithBelow(Block& blockAbove, Block& blockBelow);
    // These three wait until everything has settled.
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
    // Takes it off the grid at once, and out of sight within so many passes.
    void ShrinkAway(Block& block, float passes);

    float _cascadeSpeed = 0.2f; // seconds of a pass
    bool _findDropForWater = false;
    bool _simulateAroundPlayer = false;
    int _simulationRadius = 6;
    float _delayBeforeNavMeshBuild = 4;
    float _delayAfterNavmeshBuild = 6;

    BlockArray _blockArray;
    bool _busy = false;
    bool _simulated = false; // something has moved in this pass
    bool _requested = false;
    NavmeshRequest _navmeshRequest;
};
}
