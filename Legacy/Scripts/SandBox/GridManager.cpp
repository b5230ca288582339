/*
 * Holds the list of blocks and translates between cells and world positions, where a cell's z is
 * the height. Blocks enter through `AddBlock` or `Register` and must leave the list through
 * `Unregister` before their node is destroyed, since lookups and the search for free places go by
 * that list. Single-cell lookups can use colliders instead, depending on `_checkWithRaycast`.
 * `BlockLayout` fills the grid from character maps, and `OnStart` then prepares all listed blocks,
 * the building sites and the navigation surface.
 */
#include "Legacy/Scripts/SandBox/GridManager.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/Simulation.h"
#include "Engine/Scene/Scene.h"
#include "Legacy/Scripts/Foundation/Layers.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Prototypes/Rows.h"
#include "Legacy/Scripts/SandBox/BlockEditor.h"
#include "Legacy/Scripts/SandBox/BlockSimulation.h"
#include "Legacy/Scripts/SandBox/Construction.h"
#include "Legacy/Scripts/Saves/SaveSystem.h"
#include "Utils/Scene/Nodes.h"

#include <algorithm>

namespace Corvalenta::Legacy::SandBox
{
COMPONENT(GridManager, Component, _cellSize, _gridOffset, _pallette, _blocks, _makeStonesInmovableAtStart,
          _checkWithRaycast, Optional(_surface))
COMPONENT(BlockLayout, Component, Optional(_grid), _legend, _layers, _constructionID)

void GridManager::OnStart()
{
    constexpr float atOnce = 0.001f;
    for (const Ref<Block>& block : _blocks)
    {
        // Only ever adds the mark: a block that is already immovable stays so even if the setting
        // is off.
        block->Immovable = block->Immovable || (block->Solid && _makeStonesInmovableAtStart);
        CheckGrowth(*block, atOnce);
    }
    InitializeContructions();
    Simulation().Simulate(0).Forget();
    if (Manager* manager = Manager::Instance())
    {
        manager->HideManagerCanvas();
    }
    if (_surface)
    {
        _surface->Rebuild();
    }
}

BlockSimulation& GridManager::Simulation() const
{
    return *Get<BlockSimulation>();
}

BlockEditor& GridManager::Editor() const
{
    return *Get<BlockEditor>();
}

Template<Block> GridManager::GetBlockByName(std::string_view name) const
{
    const auto found = std::ranges::find(Pallette(), name, [](const auto& block) { return block->Name(); });
    return found != Pallette().end() ? *found : Template<Block>();
}

// ---- Coming and going ----

void GridManager::Unregister(const Block& block)
{
    // Also drops references whose blocks have been destroyed, so the list does not collect empty
    // entries.
    std::erase_if(_blocks, [&](const Ref<Block>& listed) { return !listed || listed == &block; });
}

Block* GridManager::CreateBlock(const Template<Block>& block, Vector3Int coordinates, bool findFreeVerticalPosition,
                                bool ignoreBusy)
{
    // Callers must expect null even for a free cell, because a busy simulation refuses new blocks
    // first.
    if (Simulation().IsBusy() && !ignoreBusy)
    {
        return nullptr;
    }
    if (findFreeVerticalPosition)
    {
        return &AddBlock(block, GetFreeVerticalPosition(coordinates, *block));
    }
    // Tests just the given cell, whereas the branch above tests each cell that the block would
    // fill.
    return GetBlock(coordinates) ? nullptr : &AddBlock(block, coordinates);
}

Block& GridManager::AddBlock(const Template<Block>& block, Vector3Int coordinates)
{
    // The template's size is enough to work out the position before the block exists. Coordinates
    // are set before registering, so lookups never meet the block with old ones. No simulation is
    // requested here.
    Block& added = block.Instantiate(GetNode(), {PositionOf(*block, coordinates)});
    added.SetCoordinates(coordinates);
    Register(added);
    return added;
}

void GridManager::DeleteBlock(Block* block)
{
    if (block)
    {
        // Leaves the list first, so that the simulation requested below finds the cells free and
        // can let blocks above fall.
        Unregister(*block);
        Destroy(block->GetNode());
        Simulation().RequestSimulation().Forget();
    }
}

void GridManager::ClearBlock(Vector3Int coordinates)
{
    if (Block* block = GetTopmostBlock(coordinates))
    {
        // Unlike `DeleteBlock`, requests no simulation, so the caller has to.
        Unregister(*block);
        Destroy(block->GetNode());
    }
}

void GridManager::ClearGrid()
{
    _blocks.clear();
    // Destroys all children of the node, including any that are not blocks.
    Utils::DestroyChildren(GetNode());
}

void GridManager::SetUpBlockCoordinates(Block& block) const
{
    // Without taking off the offset, a block two cells wide would be measured at the border
    // between its cells, where the result could be either of them. The offset leads back to the
    // middle of the first cell.
    block.SetCoordinates(CellAt(block.GetNode().Position() - ItemOffset(&block)));
    block.GetNode().SetPosition(PositionOf(block, block.Coordinates()));
}

// ---- Lookups ----

Block* GridManager::GetBlock(Vector3Int coordinates) const
{
    return _checkWithRaycast ? GetBlockWithMatchingCoodinatesByRay(coordinates) : FindListed(coordinates);
}

Block* GridManager::FindListed(Vector3Int coordinates) const
{
    // `Occupies` makes every cell of a large block count. If blocks overlap, the one listed first
    // wins.
    const auto found =
        std::ranges::find_if(_blocks, [=](const Ref<Block>& block) { return block && block->Occupies(coordinates); });
    return found != _blocks.end() ? found->Get() : nullptr;
}

Ray GridManager::RayOnto(Vector3Int coordinates) const
{
    return {CoodinatesToWorldPosition(coordinates) + Axis::Up * _cellSize.y, -Axis::Up};
}

Block* GridManager::GetBlockByRay(Vector3Int coordinates) const
{
    constexpr float justIntoCell = 0.6f; // the ray begins half a unit above the cell
    // With cells of height 1, the ray starts 1 above the cell's middle and ends 0.4 above it. The
    // cell's top lies at 0.5, so only a surface close to that top is hit.
    const auto hit = Physics::Current().Raycast(RayOnto(coordinates), justIntoCell, {MaskOf(GroundLayer)});
    return hit ? hit->GetNode().Get<Block>() : nullptr;
}

Block* GridManager::GetBlockWithMatchingCoodinatesByRay(Vector3Int coordinates) const
{
    const auto hit = Physics::Current().Raycast(RayOnto(coordinates), Physics::Endless, {MaskOf(GroundLayer)});
    if (!hit)
    {
        return nullptr;
    }
    Block* block = hit->GetNode().Get<Block>();
    if (!block)
    {
        LogInfo("No match on coodinates: {}", hit->GetNode().Name());
        return nullptr;
    }
    LogInfo("Got block {} {}, looking for {}", block->Name(), CellText(block->Coordinates()), CellText(coordinates));
    // The endless ray may have passed through an empty cell and hit a block further down, so the
    // coordinates have to be compared.
    return block->Coordinates() == coordinates ? block : nullptr;
}

Block* GridManager::GetTopmostBlock(Vector3Int coordinates) const
{
    Block* topmost = nullptr;
    // Climbs one level at a time until a cell is empty. If the first cell is empty, the result is
    // null.
    for (; Block* block = GetBlock(coordinates); coordinates += CellUp)
    {
        topmost = block;
    }
    return topmost;
}

Vector3Int GridManager::GetFreeVerticalPosition(Vector3Int coordinates, const Block& blockToCheck, int pass) const
{
    // Starting at level 2 with `pass` 0, tries levels 2 to 32 and then returns 33. A higher `pass`
    // shortens the climb. Searches the list even if `GetBlock` uses rays, so colliders have no
    // influence on the result.
    for (; pass < HighestClimb; ++pass, coordinates += CellUp)
    {
        if (std::ranges::none_of(GetBlockSubCoordinates(coordinates, blockToCheck.Size),
                                 [this](Vector3Int cell) { return FindListed(cell) != nullptr; }))
        {
            return coordinates;
        }
    }
    LogInfo("Overload!");
    return coordinates;
}

// ---- Places ----

Vector3 GridManager::PositionOf(const Block& block, Vector3Int coordinates) const
{
    return CoodinatesToWorldPosition(coordinates) + _gridOffset + ItemOffset(&block);
}

Vector3 GridManager::ItemOffset(const Block* item) const
{
    // A size of (3, 1, 2) with cells of 1 gives (1, 0, 0.5). Swapping the last two parts turns the
    // grid's height into the world's y: (1, 0.5, 0).
    const Vector3 offset = item ? _cellSize * Vector3(item->Size - 1) * 0.5f : Vector3(0);
    return {offset.x, offset.z, offset.y};
}

// ---- The whole ----

void GridManager::CheckGrowth(Block& block, float speed, bool instant) const
{
    if (block.Soil)
    {
        // Skips the block's own levels: for a block two levels high at level 0, this looks at
        // level 2. Only the column of its first cell counts.
        const Block* above = GetBlock(block.Coordinates() + CellUp * block.Size.z);
        above && above->BlockGrassGrowth ? block.RemoveGreen(instant) : block.GrowGreen(speed);
    }
}

void GridManager::InitializeContructions(bool onlyInitialize)
{
    for (Construction* construction : FindAllInScenes<Construction>(Search::Active))
    {
        if (!onlyInitialize || !construction->IsInitialized())
        {
            construction->Initialize(*this);
        }
    }
}

int GridManager::CheckIfBlocksInSameCoordinates() const
{
    int pairs = 0;
    for (const Ref<Block>& first : _blocks)
    {
        for (const Ref<Block>& second : _blocks)
        {
            // Pairs are tested in both directions, so two single-cell blocks in one cell count
            // twice. A large block that covers a small one away from its own first cell counts
            // once.
            if (first && second && first != second && first->Occupies(second->Coordinates()))
            {
                LogInfo("Blocks in same coordinates: {} & {} in {}", first->Name(), second->Name(),
                        CellText(first->Coordinates()));
                ++pairs;
            }
        }
    }
    LogInfo("{} blocks in same coordinates", pairs);
    return pairs;
}

void GridManager::CreateLevelFromData(std::string_view levelName, bool progress)
{
    // The data is loaded before anything is cleared, so a failed load leaves the present blocks
    // alone.
    if (auto data = progress ? SaveSystem::LoadLevelProgress(levelName) : SaveSystem::LoadLevel(levelName))
    {
        _savedData = std::move(data);
        ClearGrid();
    }
    else
    {
        _loadedLevel = false;
    }
}

void BlockLayout::OnCreated()
{
    const Vector3Int origin = _grid->CellAt(GetNode().Position());
    for (int z = 0; z < std::ssize(_layers); ++z)
    {
        ForEachInRows(
            _layers[static_cast<std::size_t>(z)],
            [&](char sign, Vector2Int cell)
            {
                // `at` throws if the legend lacks the character. `AddBlock` does not look for a
                // free place, so overlapping layouts put blocks into the same cells. With the
                // origin at (10, 10, 0), cell (2, 1) of layer 3 becomes (12, 11, 3).
                _grid->AddBlock(_legend.at(std::string(1, sign)), origin + Vector3Int(cell, z)).ConstructionID =
                    _constructionID;
            });
    }
}
}
