/*
 * Keeps the list of blocks that stand in the town and ties each to a grid cell. Load fills the
 * list, either from the blocks placed in the scene or from the saved layout; afterwards
 * CreateNewBlock and RemoveBlock change it. Lookups by cell or kind search _blocks and not the
 * scene, so a block counts as standing only while it is listed there. Layout turns the list back
 * into saved data, which SaveAllBlockData hands to the save state.
 */
#include "Games/ZiviVevuzer/Scripts/Town/TownBlocks.h"

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Scene.h"
#include "Games/ZiviVevuzer/Scripts/SaveState/ZiviVevuzerSaveState.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownGround.h"
#include "Games/ZiviVevuzer/Scripts/Town/ZiviVevuzerGroundSpace.h"
#include "Games/ZiviVevuzer/Scripts/UI/ZiviVevuzerUIHandle.h"
#include "Games/ZiviVevuzer/Scripts/ZiviVevuzerEngine.h"

#include <algorithm>
#include <limits>

namespace Corvalenta::ZiviVevuzer
{
namespace
{
// The highest storey at which a saved block is accepted, far above what a player can build. A house gets a support for
// every empty storey below it, so a damaged file could ask for endless ones.
constexpr int HighestStorey = 200;

std::vector<ZiviVevuzerBlock*> SceneBlocks()
{
    return FindAllInScenes<ZiviVevuzerBlock>(Search::All);
}
}

COMPONENT(TownBlocks, Component, _grid)

void TownBlocks::Load(const std::vector<ZiviVevuzerBlockData>& saved)
{
    // An empty layout means that there is nothing to restore, so the blocks placed in the scene
    // become the town.
    if (saved.empty())
    {
        AdoptSceneBlocks();
    }
    else
    {
        Restore(saved);
        RestoreEssentials();
    }
    // Adopted blocks get their level's model only here, as Setup doesn't choose one.
    for (const Ref<ZiviVevuzerBlock>& block : _blocks)
    {
        block->SetLevelVisual(_engine->GetBuildingLevel(*block));
    }
}

void TownBlocks::AdoptSceneBlocks()
{
    for (ZiviVevuzerBlock* block : SceneBlocks())
    {
        AlignBlockToGrid(*block);
        block->Setup(*_engine);
        _blocks.emplace_back(block);
    }
}

void TownBlocks::Restore(const std::vector<ZiviVevuzerBlockData>& saved)
{
    // The scene's own blocks make way for the saved ones. They were never added to _blocks, so
    // they don't make a cell count as taken below.
    for (const ZiviVevuzerBlock* block : SceneBlocks())
    {
        Destroy(block->GetNode());
    }
    for (const ZiviVevuzerBlockData& data : saved)
    {
        const Vector3Int cell = data.Coordinates;
        const BlockTemplate kind = _engine->Settings().FindPrefab(data.Name);
        if (const char* const fault = FindFault(data, kind))
        {
            LogWarning("The saved block '{}' at ({}, {}, {}) is skipped: {}.", data.Name, cell.x, cell.y, cell.z,
                       fault);
            // A faulty entry costs only itself; the rest of the town is still restored.
            continue;
        }
        // The angle and size are not part of the saved data, so they are drawn anew on each load.
        CreateNewBlock(kind, PositionOf(cell), cell).SetRandomRotPos();
    }
}

// Returns the reason for skipping an entry, or null if it can be restored. The kind is checked
// before the essential prefabs are searched for it.
const char* TownBlocks::FindFault(const ZiviVevuzerBlockData& data, const BlockTemplate& kind) const
{
    const Vector3Int cell = data.Coordinates;
    const ZiviVevuzerGroundSpace* const space = _engine->Ground().SpaceBelow(cell);
    if (!kind)
    {
        return "its kind is unknown";
    }
    if (!space || cell.y < 0 || cell.y > HighestStorey)
    {
        return "it is not on the ground";
    }
    // An essential building on locked ground is rejected here, so that RestoreEssentials can put a
    // new one in its place.
    if (space->Locked() && std::ranges::count(_engine->Settings().EssentialPrefabs, kind) > 0)
    {
        return "it would be hidden";
    }
    // Entries are restored in order, so the first of two that claim the same cell wins.
    return GetBlock(cell) ? "its cell is taken" : nullptr;
}

void TownBlocks::RestoreEssentials()
{
    for (const BlockTemplate& kind : _engine->Settings().EssentialPrefabs)
    {
        if (!FirstCopyOf(*kind))
        {
            LogWarning("The saved town has no {}. It gets a new one.", kind->BlockName());
            // The infinite radius accepts empty ground at any distance from the origin. If there
            // is none, the building goes on top of the column at the origin: with blocks at
            // heights 0 and 1, it gets height 2.
            const auto* const space =
                _engine->Ground().GetNearestEmptyGroundSpace(Vector3(0), std::numeric_limits<float>::infinity());
            const Vector3Int cell = space ? space->Coordinates : GetFreeCellAbove(Vector3Int(0));
            CreateNewBlock(kind, PositionOf(cell), cell);
        }
    }
}

std::vector<ZiviVevuzerBlockData> TownBlocks::Layout() const
{
    std::vector<ZiviVevuzerBlockData> layout;
    for (const Ref<ZiviVevuzerBlock>& block : _blocks)
    {
        if (!block->IsUsedUp)
        {
            layout.push_back({block->Coordinates, block->BlockName()});
        }
    }
    return layout;
}

void TownBlocks::SaveAllBlockData() const
{
    _engine->SaveState().ModifyState(StoreBlockDataCommand{Layout()});
}

std::vector<ZiviVevuzerBlock*> TownBlocks::Where(FunctionRef<bool(const ZiviVevuzerBlock&)> matches) const
{
    std::vector<ZiviVevuzerBlock*> found;
    for (const Ref<ZiviVevuzerBlock>& block : _blocks)
    {
        if (matches(*block))
        {
            found.push_back(block.Get());
        }
    }
    return found;
}

std::vector<ZiviVevuzerBlock*> TownBlocks::CopiesOf(const ZiviVevuzerBlock& kind) const
{
    // Compares names because kind may be a template, which is never itself in the list.
    return Where([&](const ZiviVevuzerBlock& block) { return block.BlockName() == kind.BlockName(); });
}

ZiviVevuzerBlock* TownBlocks::FirstCopyOf(const ZiviVevuzerBlock& kind) const
{
    const std::vector<ZiviVevuzerBlock*> copies = CopiesOf(kind);
    return copies.empty() ? nullptr : copies.front();
}

ZiviVevuzerBlock* TownBlocks::GetBlock(Vector3Int cell, bool onlyActive) const
{
    // Only the first block found in the cell is considered. If it is inactive and onlyActive is
    // set, the result is null, without a search for another.
    const auto block = std::ranges::find_if(_blocks, [&](const auto& other) { return other->Coordinates == cell; });
    return block != _blocks.end() && (!onlyActive || (*block)->GetNode().IsSelfActive()) ? block->Get() : nullptr;
}

Shared::TownHouse* TownBlocks::GetHouseBlock(Vector3Int cell) const
{
    const ZiviVevuzerBlock* const block = GetBlock(cell);
    return block ? block->House.Get() : nullptr;
}

Vector3Int TownBlocks::GetFreeCellAbove(Vector3Int cell) const
{
    // Returns the given cell itself if it is free, and otherwise the first gap above it, which may
    // lie below higher blocks.
    while (GetBlock(cell))
    {
        ++cell.y;
    }
    return cell;
}

ZiviVevuzerBlock& TownBlocks::CreateNewBlock(const BlockTemplate& kind, Vector3 startPosition,
                                             Vector3Int endCoordinates, bool useBuildTime)
{
    ZiviVevuzerBlock& block = kind.Instantiate(GetNode(), {startPosition});
    // The cell and the list entry are set before the engine is called, so its checks can already
    // find the new block. Setup comes before SetLevelVisual because a generator's production is
    // set up there, and its storage cap is updated afterwards. Unlike RemoveBlock, this doesn't
    // call SaveAllBlockData itself.
    block.Coordinates = endCoordinates;
    _blocks.emplace_back(block);
    block.Move(PositionOf(endCoordinates));
    block.Setup(*_engine, useBuildTime);
    block.SetLevelVisual(_engine->GetBuildingLevel(block));
    _engine->CheckTownHouseUpgradeStatus();
    return block;
}

void TownBlocks::RemoveBlock(const ZiviVevuzerBlock& block)
{
    // Comes first, so that the marks, the costs and the saved layout are worked out without the
    // block. It only leaves the list here; its node is not destroyed.
    std::erase(_blocks, &block);
    _engine->Ground().UpdateMarks();
    // A kind costs less again when one of its copies is gone.
    _engine->UI().SendQuery(Queries::UpdateBuildingCosts{});
    SaveAllBlockData();
}

void TownBlocks::AlignBlockToGrid(ZiviVevuzerBlock& block) const
{
    // Derives the cell from where the node stands, then moves the node to that cell's exact
    // position.
    block.Coordinates = CellAt(block.GetNode().Position());
    block.GetNode().SetPosition(PositionOf(block.Coordinates));
    block.SetRandomRotPos();
}

void TownBlocks::CheckHouseBlocks() const
{
    std::vector<Shared::TownHouse*> houses;
    for (const Ref<ZiviVevuzerBlock>& block : _blocks)
    {
        if (block->House)
        {
            // A house holds its own copy of the coordinates, which must be current before DressAll
            // looks at the houses together.
            block->House->Coordinates = block->Coordinates;
            houses.push_back(block->House.Get());
        }
    }
    Shared::TownHouse::DressAll(houses);
}

void TownBlocks::CheckIfBlockAboveNeedSupport(Vector3Int cell) const
{
    const std::vector<ZiviVevuzerBlock*> above = Where(
        [&](const ZiviVevuzerBlock& block)
        { return block.Coordinates.x == cell.x && block.Coordinates.z == cell.z && block.Coordinates.y > cell.y; });
    const auto lowest = std::ranges::min_element(above, {}, [](const auto* block) { return block->Coordinates.y; });
    // The test for end() must come first, as there may be no block above to look at.
    if (lowest == above.end() || !(*lowest)->House)
    {
        return;
    }
    // Walks from the vacated cell down to the ground and fills the gaps. If the block at height 2
    // is taken away, with one at height 1 and none at 0, the house above gets supports at 2 and 0.
    for (Vector3Int below = cell; below.y >= 0; --below.y)
    {
        // The block that is being taken away still counts as standing in `cell`.
        if (below == cell || !GetBlock(below))
        {
            (*lowest)->House->ActivateSupport(below);
        }
    }
}

void TownBlocks::AlignBlocksToGrid() const
{
    for (ZiviVevuzerBlock* block : SceneBlocks())
    {
        AlignBlockToGrid(*block);
    }
}

void TownBlocks::RemoveBlockOnSameCoordinates()
{
    AlignBlocksToGrid();
    // The list is rebuilt from empty, so GetBlock sees only the blocks kept so far. The first
    // block found in a cell stays, and later ones there are destroyed.
    _blocks.clear();
    for (ZiviVevuzerBlock* block : SceneBlocks())
    {
        if (GetBlock(block->Coordinates))
        {
            Destroy(block->GetNode());
        }
        else
        {
            _blocks.emplace_back(block);
        }
    }
}
}
