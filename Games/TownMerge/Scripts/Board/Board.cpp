/*
 * Keeps the list of blocks and answers what stands where. There is no index by cell: a lookup
 * walks `_blocks` and compares coordinates, so a block is on the board just as long as it is in
 * that list. At the start the authored blocks are collected, and `SetUpBlocks` later moves all
 * blocks to their cells and hides what lies on sunken tiles. When houses come, go or move after
 * that, `CheckHouseBlocks` has to run again to dress them.
 */
#include "Games/TownMerge/Scripts/Board/Board.h"

#include "Engine/Fields/Fields.h"
#include "Games/TownMerge/Scripts/Board/BoardLayout.h"
#include "Games/TownMerge/Scripts/Board/TownMergeBlockHouse.h"
#include "Games/TownMerge/Scripts/Rules/Progress.h"
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"

#include <algorithm>
#include <limits>

namespace Corvalenta::TownMerge
{
// The result points into `templates`, so it is valid only until that vector changes.
const BlockTemplate* FindTemplate(const std::vector<BlockTemplate>& templates, const std::string& id)
{
    const auto found = std::ranges::find_if(templates, [&id](const BlockTemplate& block) { return block->ID == id; });
    return found != templates.end() ? &*found : nullptr;
}

COMPONENT(Board, Component, _itemTemplates)

void Board::CollectAuthoredBlocks()
{
    // The layout has to build its tiles first, so that the search below finds them along with the
    // blocks placed by hand.
    if (const BoardLayout* const layout = GetNode().GetBelow<BoardLayout>(Search::All))
    {
        layout->Build();
    }
    for (TownMergeBlock* const block : GetNode().GetAllBelow<TownMergeBlock>(Search::All))
    {
        block->SetEngine(GetEngine());
        block->Coordinates = CellOf(block->GetNode().Position());
        _blocks.emplace_back(block);
    }
}

void Board::SetUpBlocks()
{
    for (const Ref<TownMergeBlock>& block : _blocks)
    {
        // Moves the node to the centre of its cell, as an authored block may stand slightly off
        // it.
        Place(*block, block->Coordinates);
        block->UpdateVisuals();
        if (block->StackCount > 0)
        {
            block->UpdateInfoBar();
        }
    }
    CheckHiddenBlocks();
    // Must be set before the call below, which would otherwise return at once and leave the town
    // undressed.
    _isSetUp = true;
    CheckHouseBlocks();
}

void Board::CheckHiddenBlocks()
{
    for (const Ref<TownMergeBlock>& tile : _blocks)
    {
        // Hides only the first block in the cell directly above a sunken tile, not a whole column.
        if (TownMergeBlock* const hidden = tile->Ground && tile->Sunken ? GetBlock(Above(tile->Coordinates)) : nullptr)
        {
            hidden->GetNode().SetActive(false);
        }
    }
}

TownMergeBlock* Board::GetBlock(Vector3Int coordinates, bool onlyActive) const
{
    TownMergeBlock* const block = Find(InCell(coordinates));
    return block && onlyActive && (!block->IsShown() || block->Sunken) ? nullptr : block;
}

TownMergeBlock* Board::GetTopmostBlock(Vector3Int coordinatesToCheck, const TownMergeBlock* lifted) const
{
    const Vector3Int free = GetFreeVerticalPosition(coordinatesToCheck, lifted);
    // If the start cell itself is free, there is no column. With blocks in layers 1 and 2 and a
    // start in layer 1, the free cell is in layer 3 and the block in layer 2 is returned.
    return free == coordinatesToCheck ? nullptr : GetBlock(Below(free));
}

Vector3Int Board::GetFreeVerticalPosition(Vector3Int coordinatesToCheck, const TownMergeBlock* lifted) const
{
    Vector3Int cell = coordinatesToCheck;
    // Stops at the first gap, so a block that floats higher up in the same column is not noticed.
    while (Find([&](const TownMergeBlock& block) { return block.Coordinates == cell && &block != lifted; }))
    {
        ++cell.y;
    }
    return cell;
}

TownMergeBlock* Board::GetNearestFreeGroundBlock(Vector3Int coordinates) const
{
    TownMergeBlock* nearest = nullptr;
    float shortest = std::numeric_limits<float>::max();
    for (const Ref<TownMergeBlock>& tile : _blocks)
    {
        if (!tile || !tile->Ground || tile->Sunken)
        {
            continue;
        }
        const float distance = glm::distance(Vector3(tile->Coordinates), Vector3(coordinates));
        // Hidden blocks occupy a tile as well. Between two tiles at the same distance the earlier
        // one in the list wins.
        if (distance < shortest && !GetBlock(Above(tile->Coordinates)))
        {
            nearest = tile.Get();
            shortest = distance;
        }
    }
    return nearest;
}

bool Board::IsWater(Vector3Int coordinates) const
{
    // The block below need not be a tile: a cell above another house is not water either.
    const TownMergeBlock* const below = GetBlock(Below(coordinates));
    return !below || below->Sunken;
}

bool Board::IsOnRaisedLand(const TownMergeBlock& block) const
{
    // Stricter than `!IsWater`: the block must stand directly on a tile, so the upper storey of a
    // tower does not count.
    const TownMergeBlock* const below = GetBlock(Below(block.Coordinates));
    return below && below->Ground && !below->Sunken;
}

int Board::GetUnsunkenGroundAmouunt() const
{
    return Count([](const TownMergeBlock& block) { return block.Ground && !block.Sunken; });
}

int Board::HouseCount() const
{
    return Count([](const TownMergeBlock& block) { return static_cast<bool>(block.House); });
}

const BlockTemplate* Board::FindItemTemplate(const std::string& id) const
{
    return FindTemplate(_itemTemplates, id);
}

Shared::TownHouse* Board::GetHouseBlock(Vector3Int cell) const
{
    // The house test is part of the search, so a house is found even if another block comes first
    // in the same cell.
    const TownMergeBlock* const found =
        Find([cell](const TownMergeBlock& block) { return block.Coordinates == cell && block.House; });
    return found ? &found->House->Dressing() : nullptr;
}

TownMergeBlock& Board::AddBlock(const BlockTemplate& block, Vector3 position, Vector3Int coordinates)
{
    TownMergeBlock& added = block.Instantiate(GetNode(), Pose{position});
    added.SetEngine(GetEngine());
    added.Coordinates = coordinates;
    _blocks.emplace_back(added);
    return added;
}

TownMergeBlock& Board::CreateNewBlock(const BlockTemplate& block, Vector3 startPosition, Vector3Int endCoordinates,
                                      int level)
{
    // The block owns its end cell from here on, so lookups find it there while its node is still
    // flying.
    TownMergeBlock& created = AddBlock(block, startPosition, endCoordinates);
    // The level has to be set before the visuals and the check for a new discovery, which both
    // follow.
    created.Level = level;
    created.UpdateVisuals();
    created.Flash();
    created.Move(PositionOf(endCoordinates));
    GetEngine().GetProgress().CheckIfNewDiscovery(created);
    return created;
}

void Board::Place(TownMergeBlock& block, Vector3Int cell) const
{
    block.Coordinates = cell;
    block.GetNode().SetPosition(PositionOf(cell));
}

void Board::ForgetBlock(const TownMergeBlock& block)
{
    // Compares addresses, so only this very block goes, and a block that is in neither list does
    // no harm.
    std::erase(_blocks, &block);
    std::erase(_flying, &block);
}

void Board::RemoveBlock(TownMergeBlock& block)
{
    // Leaves the lists before its node is destroyed, so no loop over the board meets a dying
    // block.
    ForgetBlock(block);
    Destroy(block.GetNode());
}

void Board::TakeOff(TownMergeBlock& block)
{
    // Clears `_flying` too, so a block taken off twice is still listed there only once.
    ForgetBlock(block);
    _flying.emplace_back(block);
}

void Board::UpdateBlockVisuals()
{
    for (const Ref<TownMergeBlock>& block : _blocks)
    {
        block->UpdateVisuals();
    }
}

void Board::CheckHouseBlocks()
{
    // While the board is being loaded each new house calls this. `SetUpBlocks` dresses the whole town once at the end.
    if (!_isSetUp)
    {
        return;
    }
    std::vector<Shared::TownHouse*> houses;
    for (const Ref<TownMergeBlock>& block : _blocks)
    {
        if (block->House)
        {
            houses.push_back(&block->House->Dressing());
            // `Place` changes only the block's coordinates, so the dressing gets its copy here,
            // before `DressAll` compares neighbours.
            houses.back()->Coordinates = block->Coordinates;
        }
    }
    Shared::TownHouse::DressAll(houses);
    // A second pass, so that every house has been dressed before the first roof is decided.
    for (const Shared::TownHouse* const house : houses)
    {
        house->Get<TownMergeBlockHouse>()->ShowRoofUnlessCovered();
    }
}

void Board::ShowUnlockLevelNumbers() const
{
    for (const Ref<TownMergeBlock>& block : _blocks)
    {
        block->ShowUnlockLevelNumber(true);
    }
}

void Board::HideUnlockLevelNumbers() const
{
    for (const Ref<TownMergeBlock>& block : _blocks)
    {
        block->ShowUnlockLevelNumber(false);
    }
}
}
