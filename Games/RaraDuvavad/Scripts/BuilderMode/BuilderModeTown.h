#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeBlock.h"
#include "Shared/Scripts/Town/TownHouse.h"

#include <array>
#include <map>
#include <vector>

namespace Corvalenta
{
class NavigationSurface;
}

namespace Corvalenta::RaraDuvavad
{
// The blocks of the town. A cell is a cube of one unit around the point with its coordinates.
class BuilderModeTown final : public Component, public Shared::ITown
{
public:
    void Fields(FieldVisitor& visit) override;

    Shared::TownHouse* GetHouseBlock(Vector3Int cell) const override;
    bool IsCellFilled(Vector3Int cell) const override { return GetHouseBlock(cell) != nullptr; }

    // In the order of their creation.
    const std::vector<Ref<BuilderModeBlock>>& Blocks() const { return _blocks; }
    int BlockCount() const { return static_cast<int>(_blocks.size()); }
    // In storeys.
    int Height() const { return _height; }

    // It falls from `start` into its cell, and is dressed by the next `CheckHouseBlocks`.
    void CreateNewBlock(Vector3 start, Vector3Int cell);
    void CheckHouseBlocks();
    void BuildNavmesh();
    // When what was moved has come to rest.
    Task<> BuildNavmeshWithDelay();

    // For a block that is still in flight, so that the next one goes on top of it.
    void Reserve(Vector3Int cell) { _reservedCells.push_back(cell); }
    // The cell itself, or the first free one above it.
    Vector3Int GetFreeVerticalPosition(Vector3Int cell) const;
    // The lowest house above a block that is being lifted gets supports in its place, and in the empty cells below.
    void SupportHouseAbove(Vector3Int lifted) const;
    void ShowRoofBelow(Vector3Int lifted) const;
    std::vector<Shared::TownHouse*> HousesWithDoors() const;
    // Null if none is nearer than that.
    Shared::TownHouse* GetNearestDoorHouse(Vector3 position, float maxDistance) const;

    // Loaded, built or dropped, and dressed.
    Event<Ref<Shared::TownHouse>> HouseIsNew;

private:
    Template<BuilderModeBlock> _houseBlock;
    Ref<NavigationSurface> _surface; // the parent of all blocks
    std::vector<Ref<BuilderModeBlock>> _blocks;
    // By their cells, as of the last `CheckHouseBlocks`: each house asks for all its neighbours then.
    std::map<std::array<int, 3>, Shared::TownHouse*> _houses;
    int _height = 0;
    std::vector<Vector3Int> _reservedCells;
};

// Covers a square with one collider for each cell of the lowest level: where blocks may be put.
class BuildingPlots final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    Template<Node> _plot;
    int _reach = 4; // in cells, from the middle one
};
}
