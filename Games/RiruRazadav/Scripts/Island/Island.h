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

// The blocks and their grid, whose height 0 is land that stands half in the sea. Islands are small: a search goes
// through all blocks.
class Island final : public Component, public Shared::ITown
{
public:
    void Fields(FieldVisitor& visit) override;

    // Nothing is built below the land, or more than 40 cells from the middle.
    static bool IsWithinReach(Vector3Int cell);
    Vector3Int WorldToCell(Vector3 point) const { return _grid.WorldToCell(GetNode().ToLocalPoint(point)); }
    Vector3 CellCenter(Vector3Int cell) const { return GetNode().ToWorldPoint(_grid.CellCenter(cell)); }

    // Null where the cell is taken. Both want a `Refresh` afterwards.
    Block* CreateBlock(const Template<Block>& type, int typeIndex, Vector3Int cell);
    void RemoveBlock(Block& block);
    // Dresses all blocks by their neighbours, which brings the villagers of new storeys, and renews the ways.
    void Refresh(bool keepsFarmsFromBuildings);

    // In the order in which they were placed.
    std::span<const Ref<Block>> Blocks() const { return _blocks; }
    int BlockCount() const { return static_cast<int>(_blocks.size()); }
    Block* GetBlock(Vector3Int cell) const;
    // That cell, or the first free one above it.
    Vector3Int GetFreeVerticalPosition(Vector3Int cell) const;
    int BuildingAmount() const;
    int FarmAmount() const;
    // Of the first among the highest storeys; (0, 0, 0) without any.
    Vector3Int HighestCell() const;

    Shared::TownHouse* GetHouseBlock(Vector3Int cell) const override;
    bool IsCellFilled(Vector3Int cell) const override { return GetBlock(cell) != nullptr; }

    // After each refresh.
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
