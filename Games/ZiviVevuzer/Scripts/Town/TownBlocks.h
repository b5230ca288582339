#pragma once

#include "Engine/Fields/FunctionRef.h"
#include "Engine/Math/Grid.h"
#include "Games/ZiviVevuzer/Scripts/Buildings/ZiviVevuzerBlock.h"
#include "Shared/Scripts/Town/TownHouse.h"

namespace Corvalenta::ZiviVevuzer
{
struct ZiviVevuzerBlockData;

// What stands on which cell. A cell's y is its storey, and blocks are centred on their cells, so that the floor lies
// half a unit below storey 0. All lists are in the order in which the blocks came.
class TownBlocks final : public Component, public Shared::ITown
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(ZiviVevuzerEngine& engine) { _engine = &engine; }
    // Without any saved block the town is what the scene holds. The ground knows by now what is locked.
    void Load(const std::vector<ZiviVevuzerBlockData>& saved);
    std::vector<ZiviVevuzerBlockData> Layout() const;
    void SaveAllBlockData() const;

    Vector3Int CellAt(Vector3 position) const { return _grid.WorldToCell(position); }
    Vector3 PositionOf(Vector3Int cell) const { return _grid.CellCenter(cell); }

    const std::vector<Ref<ZiviVevuzerBlock>>& All() const { return _blocks; }
    std::vector<ZiviVevuzerBlock*> Where(FunctionRef<bool(const ZiviVevuzerBlock&)> matches) const;
    std::vector<ZiviVevuzerBlock*> CopiesOf(const ZiviVevuzerBlock& kind) const;
    // These are null where there is none. Blocks on locked ground are not active.
    ZiviVevuzerBlock* FirstCopyOf(const ZiviVevuzerBlock& kind) const;
    ZiviVevuzerBlock* GetBlock(Vector3Int cell, bool onlyActive = false) const;
    Shared::TownHouse* GetHouseBlock(Vector3Int cell) const override;
    bool IsCellFilled(Vector3Int cell) const override { return GetBlock(cell, true); }
    // The cell itself, or the first free one above it.
    Vector3Int GetFreeCellAbove(Vector3Int cell) const;

    // It moves from `startPosition` to its cell.
    ZiviVevuzerBlock& CreateNewBlock(const BlockTemplate& kind, Vector3 startPosition, Vector3Int endCoordinates,
                                     bool useBuildTime);
    // Its node is the caller's to destroy.
    void RemoveBlock(const ZiviVevuzerBlock& block);
    void AlignBlockToGrid(ZiviVevuzerBlock& block) const;

    // Lets all houses dress themselves from their neighbours.
    void CheckHouseBlocks() const;
    // For a cell whose block is being taken away.
    void CheckIfBlockAboveNeedSupport(Vector3Int cell) const;

    // For laying out a scene. The second also destroys all but the first block of each cell.
    void AlignBlocksToGrid() const;
    void RemoveBlockOnSameCoordinates();

private:
    void AdoptSceneBlocks();
    void Restore(const std::vector<ZiviVevuzerBlockData>& saved);
    // Why a saved block cannot come back; null if it can.
    const char* FindFault(const ZiviVevuzerBlockData& data, const BlockTemplate& kind) const;
    void RestoreEssentials();

    Grid _grid{.Alignment = GridAlignment::Center};

    ZiviVevuzerEngine* _engine = nullptr;
    std::vector<Ref<ZiviVevuzerBlock>> _blocks;
};
}
