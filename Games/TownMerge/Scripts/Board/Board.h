#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Math/Grid.h"
#include "Games/TownMerge/Scripts/Board/TownMergeBlock.h"
#include "Games/TownMerge/Scripts/Scene/EnginePart.h"
#include "Shared/Scripts/Town/TownHouse.h"

#include <string>
#include <vector>

namespace Corvalenta::TownMerge
{
using BlockTemplate = Template<TownMergeBlock>;

inline Vector3Int Above(Vector3Int cell)
{
    return cell + Vector3Int(0, 1, 0);
}

inline Vector3Int Below(Vector3Int cell)
{
    return cell - Vector3Int(0, 1, 0);
}

inline auto InCell(Vector3Int cell)
{
    return [cell](const TownMergeBlock& block) { return block.Coordinates == cell; };
}

// The first block that still exists and fits the predicate, or null.
template <class Predicate>
TownMergeBlock* FirstOf(const std::vector<Ref<TownMergeBlock>>& blocks, Predicate fits)
{
    for (const Ref<TownMergeBlock>& block : blocks)
    {
        if (block && fits(*block))
        {
            return block.Get();
        }
    }
    return nullptr;
}

// All land tiles, items, crates, houses and characters of a scene, on a grid of cells {x, layer, z} over the water.
// Tiles lie in layer 0, and items stand in layer 1. Several blocks may share a cell: whatever is looked up is the first
// in the order of creation.
class Board final : public EnginePart, public Shared::ITown
{
public:
    // The physics layer of the colliders that mark where on the water a house may stand.
    static constexpr int EmptySpaceLayer = 10;

    void Fields(FieldVisitor& visit) override;

    // `CollectAuthoredBlocks` and `SetUpBlocks` are called once each while the engine starts. In between, `BoardSaver`
    // loads the saved blocks.
    void CollectAuthoredBlocks();
    void SetUpBlocks();

    // Copy the list before a loop whose body may add or remove blocks.
    const std::vector<Ref<TownMergeBlock>>& Blocks() const { return _blocks; }
    // Blocks that are on their way into a merge and will not come back. They are in no cell, and missing from
    // `Blocks()`.
    const std::vector<Ref<TownMergeBlock>>& FlyingBlocks() const { return _flying; }
    Vector3Int CellOf(Vector3 position) const { return _grid.WorldToCell(position); }
    Vector3 PositionOf(Vector3Int cell) const { return _grid.CellCenter(cell); }

    template <class Predicate>
    TownMergeBlock* Find(Predicate fits) const
    {
        return FirstOf(_blocks, fits);
    }
    template <class Predicate>
    int Count(Predicate fits) const
    {
        int count = 0;
        for (const Ref<TownMergeBlock>& block : _blocks)
        {
            count += block && fits(*block) ? 1 : 0;
        }
        return count;
    }

    // The first block in the cell, or null. With `onlyActive` also null if that block is hidden or still sunken.
    TownMergeBlock* GetBlock(Vector3Int coordinates, bool onlyActive = false) const;
    // `GetTopmostBlock` returns the highest block of the unbroken column that begins in the cell, or null;
    // `GetFreeVerticalPosition` returns the free cell on top of it. Both skip `lifted`, the block in the player's hand,
    // which keeps its coordinates until it is dropped.
    TownMergeBlock* GetTopmostBlock(Vector3Int coordinatesToCheck, const TownMergeBlock* lifted = nullptr) const;
    Vector3Int GetFreeVerticalPosition(Vector3Int coordinatesToCheck, const TownMergeBlock* lifted = nullptr) const;
    // The nearest raised tile with nothing on it, or null.
    TownMergeBlock* GetNearestFreeGroundBlock(Vector3Int coordinates) const;
    // Whether the cell has no block below it, or only a sunken tile.
    bool IsWater(Vector3Int coordinates) const;
    bool IsOnRaisedLand(const TownMergeBlock& block) const;
    int GetUnsunkenGroundAmouunt() const;
    // Also counts houses that are hidden on sunken land.
    int HouseCount() const;
    const BlockTemplate* FindItemTemplate(const std::string& id) const;

    Shared::TownHouse* GetHouseBlock(Vector3Int cell) const override;
    bool IsCellFilled(Vector3Int cell) const override { return GetBlock(cell, /*onlyActive=*/true) != nullptr; }

    // Adds a copy of the template without updating its visuals.
    TownMergeBlock& AddBlock(const BlockTemplate& block, Vector3 position, Vector3Int coordinates);
    // Adds a block that flies from `startPosition` into its cell. The first item of its kind and level is announced as
    // new.
    TownMergeBlock& CreateNewBlock(const BlockTemplate& block, Vector3 startPosition, Vector3Int endCoordinates,
                                   int level = 0);
    void Place(TownMergeBlock& block, Vector3Int cell) const;
    // Takes the block off the board; its node stays in the scene.
    void ForgetBlock(const TownMergeBlock& block);
    void RemoveBlock(TownMergeBlock& block);
    // Moves the block from its cell to `FlyingBlocks()`.
    void TakeOff(TownMergeBlock& block);

    void UpdateBlockVisuals();
    // Updates the windows, roofs and stilts of all houses, which depend on their neighbours.
    void CheckHouseBlocks();
    // A help for level design: every tile shows the player's level that unlocks it. Nothing in the game calls this.
    void ShowUnlockLevelNumbers() const;
    void HideUnlockLevelNumbers() const;

private:
    void CheckHiddenBlocks();

    Grid _grid{.Alignment = GridAlignment::Center};
    std::vector<BlockTemplate> _itemTemplates;
    std::vector<Ref<TownMergeBlock>> _blocks;
    std::vector<Ref<TownMergeBlock>> _flying;
    bool _isSetUp = false;
};

// The template whose block has this `ID`, or null.
const BlockTemplate* FindTemplate(const std::vector<BlockTemplate>& templates, const std::string& id);
}
