#pragma once

#include "Engine/Fields/FunctionRef.h"
#include "Engine/Math/Grid.h"
#include "Games/ZiviVevuzer/Scripts/Buildings/ZiviVevuzerBlock.h"
#include "Shared/Scripts/Town/TownHouse.h"

namespace Corvalenta::ZiviVevuzer
{
struct ZiviVevuzerBlockData;

// All blocks of the town, by cell. The y of a cell is its storey. A block's position is the middle of its cell. All
// lists are in the order in which the blocks were added.
class TownBlocks final : public Component, public Shared::ITown
{
public:
    // The height in the world at which villagers walk: half a unit below the middle of storey 0.
    static constexpr float FloorHeight = -0.5f;

    void Fields(FieldVisitor& visit) override;

    void Setup(ZiviVevuzerEngine& engine) { _engine = &engine; }
    // Restores the saved blocks, or takes over the scene's own if none were saved. The ground must know already which
    // spaces are locked.
    void Load(const std::vector<ZiviVevuzerBlockData>& saved);
    std::vector<ZiviVevuzerBlockData> Layout() const;
    void SaveAllBlockData() const;

    Vector3Int CellAt(Vector3 position) const { return _grid.WorldToCell(position); }
    Vector3 PositionOf(Vector3Int cell) const { return _grid.CellCenter(cell); }

    const std::vector<Ref<ZiviVevuzerBlock>>& All() const { return _blocks; }
    std::vector<ZiviVevuzerBlock*> Where(FunctionRef<bool(const ZiviVevuzerBlock&)> matches) const;
    std::vector<ZiviVevuzerBlock*> CopiesOf(const ZiviVevuzerBlock& kind) const;
    // `FirstCopyOf`, `GetBlock` and `GetHouseBlock` return null if there is no such block. Blocks on locked ground
    // exist, but are not active.
    ZiviVevuzerBlock* FirstCopyOf(const ZiviVevuzerBlock& kind) const;
    ZiviVevuzerBlock* GetBlock(Vector3Int cell, bool onlyActive = false) const;
    Shared::TownHouse* GetHouseBlock(Vector3Int cell) const override;
    bool IsCellFilled(Vector3Int cell) const override { return GetBlock(cell, /*onlyActive=*/true); }
    // The cell itself if it is free, or else the first free cell above it.
    Vector3Int GetFreeCellAbove(Vector3Int cell) const;

    // Adds a block, which moves from `startPosition` to its cell. With `useBuildTime` it is ready only after its build
    // time.
    ZiviVevuzerBlock& CreateNewBlock(const BlockTemplate& kind, Vector3 startPosition, Vector3Int endCoordinates,
                                     bool useBuildTime = false);
    // Takes the block out of the lists. The caller must destroy its node.
    void RemoveBlock(const ZiviVevuzerBlock& block);
    void AlignBlockToGrid(ZiviVevuzerBlock& block) const;

    // Updates the looks of all houses, which depend on their neighbours.
    void CheckHouseBlocks() const;
    // Must be called when the block of a cell is taken away: a house above it then gets supports.
    void CheckIfBlockAboveNeedSupport(Vector3Int cell) const;

    // For designing a scene. `RemoveBlockOnSameCoordinates` also destroys all blocks but the first in each cell.
    void AlignBlocksToGrid() const;
    void RemoveBlockOnSameCoordinates();

private:
    void AdoptSceneBlocks();
    void Restore(const std::vector<ZiviVevuzerBlockData>& saved);
    // The reason why a saved block can't be restored, or null if it can.
    const char* FindFault(const ZiviVevuzerBlockData& data, const BlockTemplate& kind) const;
    void RestoreEssentials();

    Grid _grid{.Alignment = GridAlignment::Center};

    ZiviVevuzerEngine* _engine = nullptr;
    std::vector<Ref<ZiviVevuzerBlock>> _blocks;
};
}
