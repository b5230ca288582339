#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Math/Grid.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Shared/Scripts/Town/TownHouse.h"

#include <span>
#include <vector>

namespace Corvalenta
{
struct AudioClip;
class AudioSource;
class NavigationSurface;
}

namespace Corvalenta::RiruRazadav
{
class Block;

// All blocks of the island, on a grid. Height 0 is land, which stands half in the sea. Searches go through all blocks,
// because islands are small.
class Island final : public Component, public Shared::ITown
{
public:
    void Fields(FieldVisitor& visit) override;

    // Whether the cell may be built on: it is neither below the land nor too far from the middle.
    static bool IsWithinReach(Vector3Int cell);
    Vector3Int WorldToCell(Vector3 point) const { return _grid.WorldToCell(GetNode().ToLocalPoint(point)); }
    Vector3 CellCenter(Vector3Int cell) const { return GetNode().ToWorldPoint(_grid.CellCenter(cell)); }

    // `CreateBlock` returns null if the cell is taken. `Refresh` must be called after `CreateBlock` and after
    // `RemoveBlock`.
    Block* CreateBlock(const Template<Block>& type, int typeIndex, Vector3Int cell);
    void RemoveBlock(Block& block);
    // Updates the looks of all blocks, which depend on their neighbours, and the navigation surface. Also brings the
    // villagers of new storeys.
    void Refresh(bool keepsFarmsFromBuildings);

    // All blocks, in the order in which they were placed.
    std::span<const Ref<Block>> Blocks() const { return _blocks; }
    int BlockCount() const { return static_cast<int>(_blocks.size()); }
    Block* GetBlock(Vector3Int cell) const;
    // The cell itself if it is free, or else the first free cell above it.
    Vector3Int GetFreeVerticalPosition(Vector3Int cell) const;
    int BuildingAmount() const;
    int FarmAmount() const;
    int OpenLandAmount() const;
    // The cell of the highest storey, or of the first one if several are as high. (0, 0, 0) if there are no storeys.
    Vector3Int HighestCell() const;

    Shared::TownHouse* GetHouseBlock(Vector3Int cell) const override;
    bool IsCellFilled(Vector3Int cell) const override { return GetBlock(cell) != nullptr; }

    // Raised after each `Refresh`.
    Event<> Changed;

private:
    void Splash(const Block& block, const Asset<AudioClip>& sound);
    bool HasBlockAround(Vector3Int cell) const;

    Ref<NavigationSurface> _navMesh;
    Template<Node> _createEffect;
    Ref<AudioSource> _audio;
    Asset<AudioClip> _landSound;
    Asset<AudioClip> _storeySound;
    Asset<AudioClip> _eraseSound;

    Grid _grid{.Alignment = GridAlignment::Center};
    std::vector<Ref<Block>> _blocks;
};
}
