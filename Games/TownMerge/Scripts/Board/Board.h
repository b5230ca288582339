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

// Null if none of those that still exist fits.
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

// All land tiles, items, crates, houses and characters of a scene, on a grid over the water. Tiles lie in layer 0, and
// items stand in layer 1. Several blocks may share a cell: whatever is looked up is the first in the order of creation.
class Board final : public EnginePart, public Shared::ITown
{
public:
    // Of the spots on the water that take a house.
    static constexpr int EmptySpaceLayer = 10;

    void Fields(FieldVisitor& visit) override;

    // The start: the scene's blocks, then whatever was saved, then their looks.
    void CollectAuthoredBlocks();
    void SetUpBlocks();

    // A copy is needed to walk them while anything happens.
    const std::vector<Ref<TownMergeBlock>>& Blocks() const { return _blocks; }
    // Those on their way into a merge, which are in no cell.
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

    // With `onlyActive` a first one that is hidden or sunken counts as none.
    TownMergeBlock* GetBlock(Vector3Int coordinates, bool onlyActive = false) const;
    // Of the unbroken column that begins in the cell. `lifted` is in the player's hand, and so not in its cell.
    TownMergeBlock* GetTopmostBlock(Vector3Int coordinatesToCheck, const TownMergeBlock* lifted = nullptr) const;
    Vector3Int GetFreeVerticalPosition(Vector3Int coordinatesToCheck, const TownMergeBlock* lifted = nullptr) const;
    // A raised tile with nothing on it.
    TownMergeBlock* GetNearestFreeGroundBlock(Vector3Int coordinates) const;
    // Whether nothing solid is below that cell.
    bool IsWater(Vector3Int coordinates) const;
    bool IsOnRaisedLand(const TownMergeBlock& block) const;
    int GetUnsunkenGroundAmouunt() const;
    // Hidden ones too.
    int HouseCount() const;
    const BlockTemplate* FindItemTemplate(const std::string& id) const;

    Shared::TownHouse* GetHouseBlock(Vector3Int cell) const override;
    bool IsCellFilled(Vector3Int cell) const override { return GetBlock(cell, true) != nullptr; }

    // As the template has it, without looks.
    TownMergeBlock& AddBlock(const BlockTemplate& block, Vector3 position, Vector3Int coordinates);
    // It flies into its cell, and is announced if it is the first of its kind and level.
    TownMergeBlock& CreateNewBlock(const BlockTemplate& block, Vector3 startPosition, Vector3Int endCoordinates,
                                   int level);
    void Place(TownMergeBlock& block, Vector3Int cell) const;
    // Takes it off the board and leaves it in the scene.
    void ForgetBlock(const TownMergeBlock& block);
    void RemoveBlock(TownMergeBlock& block);
    void TakeOff(TownMergeBlock& block);
    // For one that has taken off and has units left.
    void PutBack(TownMergeBlock& block);

    void UpdateBlockVisuals();
    // Lets all houses dress from their neighbours.
    void CheckHouseBlocks();
    // For whoever lays the land out: every tile shows the level that unlocks it.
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

// The template of that `ID`, or null.
const BlockTemplate* FindTemplate(const std::vector<BlockTemplate>& templates, const std::string& id);
}
