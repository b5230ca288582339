/*
 * Simulates the blocks of the grid in timed passes. Simulate repeats RunPass until a pass has
 * moved nothing; RunPass takes a fresh BlockArray, and Settle picks one rule for a block: fall,
 * merge, sink, slide or flow. Moves go through MoveBlock, which sets _simulated and so asks for
 * another pass. _busy stays true until a series of passes has ended, and the tasks that replace
 * blocks or check growth wait for that before they touch the grid.
 */
#include "Legacy/Scripts/SandBox/BlockSimulation.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Legacy/Scripts/Player/PlayerController.h"
#include "Legacy/Scripts/Prototypes/Neighbours.h"
#include "Legacy/Scripts/SandBox/Block.h"
#include "Legacy/Scripts/SandBox/GridManager.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::Legacy::SandBox
{
COMPONENT(BlockSimulation, Component, _cascadeSpeed, _findDropForWater, _simulateAroundPlayer, _simulationRadius,
          _delayBeforeNavMeshBuild, _delayAfterNavmeshBuild)

namespace
{
// A block can be sand and soil at once. Such a block does not merge with a liquid but sinks into
// it, as Settle treats it as soil.
bool IsPureSand(const Block& block)
{
    return block.Sand && !block.Soil;
}
}

GridManager& BlockSimulation::World() const
{
    return *Get<GridManager>();
}

// ---- Passes ----

Task<> BlockSimulation::Simulate(double delay)
{
    co_await Delay(delay);
    // At least one pass runs, and the last one finds nothing to move. A lone block at height 2
    // falls in the first and second pass, and the third ends the series: 0.6 seconds at the
    // default speed.
    do
    {
        RunPass();
        co_await Delay(_cascadeSpeed);
    } while (_simulated);
    _busy = false;
    RequestNavmeshRebuild();
}

Task<> BlockSimulation::RequestSimulation()
{
    // The first call sets the flag and waits. Calls during those 0.01 seconds return at once, so a
    // burst of changes starts one series.
    if (!std::exchange(_requested, true))
    {
        co_await Delay(0.01);
        Simulate(0).Forget();
        _requested = false;
    }
}

void BlockSimulation::RequestNavmeshRebuild()
{
    _navmeshRequest.Make(*this, World().Surface(), _delayBeforeNavMeshBuild, _delayAfterNavmeshBuild);
}

void BlockSimulation::RunPass()
{
    _busy = true;
    _simulated = false;
    std::optional<BlockArray::Square> square;
    // Without a player the square stays empty, and the simulation is not limited.
    if (const PlayerController* player = PlayerController::Instance(); player && _simulateAroundPlayer)
    {
        square = {World().CellAt(player->GetNode().Position()), _simulationRadius};
    }
    // Built anew for each pass, because blocks may be added, removed or moved while Simulate
    // waits.
    _blockArray = BlockArray(World().Blocks(), square);
    // All marks are cleared before the first block settles. SwithcWithBelow marks a second block
    // as well, and clearing in the loop below could undo that.
    for (const Ref<Block>& block : _blockArray.Blocks())
    {
        block->Moved = false;
    }
    for (const Ref<Block>& block : _blockArray.Blocks())
    {
        // Height 0 is the floor, so blocks there are not settled.
        if (!block->Immovable && !block->Moved && block->Coordinates().z > 0)
        {
            Settle(*block);
        }
        // AwaitsGrowth limits a soil block to one waiting check, however many passes run before
        // the series ends.
        if (block->Soil && !block->AwaitsGrowth)
        {
            CheckGrowthWithDelay(block).Forget();
        }
    }
}

void BlockSimulation::Settle(Block& block)
{
    const Vector3Int cell = block.Coordinates();
    Block* under = FindBlockUnder(block);
    // The first rule that fits wins, so their order matters: pure sand on a liquid merges and does
    // not get as far as sliding.
    if (!under)
    {
        MoveBlock(block, cell - CellUp);
    }
    else if ((block.Liquid && IsPureSand(*under)) || (IsPureSand(block) && under->Liquid))
    {
        // A block takes part in one merge at a time. If either is already claimed, this one stays
        // where it is.
        if (!block.SetForRemoval && !under->SetForRemoval)
        {
            MergeBlocks(block, under).Forget();
        }
    }
    else if ((block.Solid || block.Soil) && under->Liquid)
    {
        SwithcWithBelow(block, *under);
    }
    else if (block.Sand || block.Liquid)
    {
        // The cell straight below is taken, so the eight around it are tried. If none is free, a
        // liquid spreads sideways when it rests on another liquid, and otherwise stays.
        if (const Vector3Int coordinatesBelow = _blockArray.EmptyNeighbour(cell, /*getBelow=*/true);
            coordinatesBelow != NoCell)
        {
            MoveBlock(block, coordinatesBelow);
        }
        else if (const Block* below = _blockArray.GetBlockFromArray(cell - CellUp);
                 block.Liquid && below && below->Liquid)
        {
            Flow(block);
        }
    }
}

Block* BlockSimulation::FindBlockUnder(const Block& block) const
{
    // The whole footprint is tested, one layer deep. A block of 2 by 1 cells at height 5 checks
    // two cells at height 4, and one occupied cell is enough to hold it up.
    for (const Vector3Int& cell : GetBlockSubCoordinates(block.Coordinates() - CellUp, {block.Size.x, block.Size.y, 1}))
    {
        Block* found = nullptr;
        // Cells outside the square are looked up in the whole grid. The array is limited to the
        // square, so blocks at its edge could seem to have nothing under them.
        if (!_blockArray.CoodinatesWithinSimulationSpace(cell))
        {
            LogInfo("Not within simulation space");
            found = World().GetBlock(cell);
        }
        else
        {
            found = World().ChecksWithRaycast() ? World().GetBlockByRay(cell) : _blockArray.GetBlockFromArray(cell);
        }
        if (found && found != &block)
        {
            return found;
        }
    }
    return nullptr;
}

void BlockSimulation::Flow(Block& block)
{
    if (!_findDropForWater)
    {
        MoveBasedOnLastDirection(block);
    }
    else if (const Vector3Int drop = _blockArray.GetNearestDrop(block); drop != NoCell)
    {
        // The duration grows with the distance, which keeps the speed at one cell per pass. A drop
        // 3 cells along x and 1 down is about 3.16 cells away, so it takes about 3.16 passes.
        MoveBlock(block, drop, glm::length(Vector3(drop - block.Coordinates())));
    }
}

void BlockSimulation::MoveBasedOnLastDirection(Block& block)
{
    // LastMove points backwards, so subtracting it goes on in the same direction. After a move
    // from x 4 to x 5 it is -1, and the target is x 6. After a straight fall it is zero: the
    // target is then the block's own cell, which counts as occupied, and a random neighbour is
    // used.
    Vector3Int target = block.Coordinates() - block.LastMove;
    if (_blockArray.GetBlockFromArray(target))
    {
        target = _blockArray.GetEmptyNeighbour(block.Coordinates());
    }
    if (target != NoCell)
    {
        MoveBlock(block, target);
    }
}

// ---- Moves ----
// The last arguments of `MoveBlock` and `ShrinkAway` are numbers of passes.

void BlockSimulation::MoveBlock(Block& block, Vector3Int coordinates, float movetime)
{
    _simulated = true;
    block.Moved = true;
    // Must be computed while the block still has its old cell. The height is dropped, so that a
    // liquid which came down diagonally flows on level.
    block.LastMove = (block.Coordinates() - coordinates) * Vector3Int(1, 1, 0);
    block.SetCoordinates(coordinates);
    // Needs the new coordinates, so that searches later in this pass find the block there.
    _blockArray.NoteMove(block);
    if (!block.IsDead())
    {
        block.Moves().AddAndPlay(
            MoveTo(block, World().PositionOf(block, coordinates), _cascadeSpeed * movetime).Eased(Ease::Linear));
    }
}

void BlockSimulation::SwithcWithBelow(Block& blockAbove, Block& blockBelow)
{
    Sequence(blockBelow)
        .Append(ScaleTo(blockBelow, 0.8f, _cascadeSpeed))
        .Append(ScaleTo(blockBelow, 1, 6 * _cascadeSpeed));
    // Both blocks now count as moved and are not settled again in this pass, though another block
    // may still sink into the same liquid.
    MoveBlock(blockAbove, blockAbove.Coordinates() - CellUp, 2);
    MoveBlock(blockBelow, blockBelow.Coordinates() + CellUp, 3);
}

void BlockSimulation::CascadeBlockAbove(const Block& block)
{
    if (Block* above = World().GetBlock(block.Coordinates() + CellUp))
    {
        MoveBlock(*above, above->Coordinates() - CellUp);
    }
}

void BlockSimulation::ShrinkAway(Block& block, float passes)
{
    // Leaves the grid first, which frees its cells at once. The block itself lasts until the
    // shrinking ends, and MergeBlocks still reads its coordinates.
    World().Unregister(block);
    block.SetColliding(false);
    ScaleTo(block, 0, passes * _cascadeSpeed).OnDone([&block] { Destroy(block.GetNode()); });
}

Task<> BlockSimulation::MergeBlocks(Ref<Block> blockAbove, Ref<Block> blockBelow)
{
    // Claimed before the wait, since later passes of the series would otherwise start another
    // merge for the same pair.
    blockAbove->SetForRemoval = true;
    blockBelow->SetForRemoval = true;
    co_await WaitUntil([this] { return !_busy; });

    const auto isGone = [](const Ref<Block>& block) { return !block || block->IsDead(); };
    // Either block may have been erased during the wait. A survivor is released so that it can
    // merge with something else.
    if (isGone(blockAbove) || isGone(blockBelow))
    {
        for (const Ref<Block>& block : {blockAbove, blockBelow})
        {
            if (block)
            {
                block->SetForRemoval = false;
            }
        }
        co_return;
    }
    ShrinkAway(*blockBelow, 6);
    ShrinkAway(*blockAbove, 10);
    const auto& pallette = World().Pallette();
    const auto index = static_cast<std::size_t>(GetArrayIndexByName(pallette, "Block Soil"));
    // Both blocks have left the grid by now, so they do not stand in the way of the soil.
    const Vector3Int place = World().GetFreeVerticalPosition(blockBelow->Coordinates(), *pallette[index]);
    Block& soil = World().AddBlock(pallette[index], place);
    ScaleTo(soil, 1, 4 * _cascadeSpeed).From(0);
    // The upper block is no longer in the grid. This lets it sink into the new soil while it
    // shrinks.
    MoveBlock(*blockAbove, blockAbove->Coordinates() - CellUp, 4);
    World().CheckGrowth(soil);
}

Task<> BlockSimulation::CrushBlockBelow(Ref<Block> blockAbove, Ref<Block> blockBelow)
{
    co_await WaitUntil([this] { return !_busy; });
    if (blockAbove && blockBelow)
    {
        ShrinkAway(*blockBelow, 6);
        MoveBlock(*blockAbove, blockAbove->Coordinates() - CellUp, 4);
        // Blocks that rested on the upper one have lost their support and need a new series.
        Simulate(0).Forget();
    }
}

Task<> BlockSimulation::CheckGrowthWithDelay(Ref<Block> block)
{
    block->AwaitsGrowth = true;
    co_await WaitUntil([this] { return !_busy; });
    // Tested again, because the block may have been destroyed during the wait.
    if (block)
    {
        block->AwaitsGrowth = false;
        World().CheckGrowth(*block);
    }
}

// ---- Neighbours among all blocks ----

std::vector<Block*> BlockSimulation::GetNeighboursAllDirections(const Block& block) const
{
    return ShuffledCellsAround(block.Coordinates(), [this](Vector3Int cell) { return World().GetBlock(cell); });
}

Vector3Int BlockSimulation::GetEmptyNeighbourAllDirections(Vector3Int coordinates) const
{
    const std::vector<Vector3Int> cells = ShuffledNeighbours(coordinates);
    // The cells come in random order, so the first free one is a random choice. It is looked up in
    // the whole grid, not in the array of the last pass.
    const auto free = std::ranges::find_if(cells, [this](Vector3Int cell) { return !World().GetBlock(cell); });
    return free != cells.end() ? *free : NoCell;
}

Vector3Int BlockSimulation::GetEmptyNeighbourBelowOld(Vector3Int coordinates) const
{
    // Straight down is preferred if the grid has no block there. Otherwise the cells around it are
    // searched in the array of the last pass.
    return World().GetBlock(coordinates - CellUp) ? _blockArray.GetEmptyNeighbour(coordinates, /*getBelow=*/true)
                                                  : coordinates - CellUp;
}
}
