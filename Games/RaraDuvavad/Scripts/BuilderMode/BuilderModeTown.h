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
// The blocks of the town. Each fills a cell: a cube of one unit around the point with the cell's coordinates.
class BuilderModeTown final : public Component, public Shared::ITown
{
public:
    void Fields(FieldVisitor& visit) override;

    Shared::TownHouse* GetHouseBlock(Vector3Int cell) const override;
    bool IsCellFilled(Vector3Int cell) const override { return GetHouseBlock(cell) != nullptr; }

    // Sorted by the time of creation.
    const std::vector<Ref<BuilderModeBlock>>& Blocks() const { return _blocks; }
    int BlockCount() const { return static_cast<int>(_blocks.size()); }
    // The number of storeys of the tallest building.
    int Height() const { return _height; }

    // The block falls from `start` into its cell. It gets its looks from the next call of `CheckHouseBlocks`.
    void CreateNewBlock(Vector3 start, Vector3Int cell);
    void CheckHouseBlocks();
    void BuildNavmesh();
    // Waits for moving blocks to come to rest, so that they are not measured in the air.
    Task<> BuildNavmeshWithDelay();

    // Marks the cell as taken by a block that is still flying there, so that the next block goes on top of it.
    void Reserve(Vector3Int cell) { _reservedCells.push_back(cell); }
    // The lowest free cell at or above the given one.
    Vector3Int GetFreeVerticalPosition(Vector3Int cell) const;
    // While a block is lifted out of a tower, the house above it gets supports down to the ground, so that it does not
    // float.
    void SupportHouseAbove(Vector3Int lifted) const;
    void ShowRoofBelow(Vector3Int lifted) const;
    std::vector<Shared::TownHouse*> HousesWithDoors() const;
    // Null if no house with a door is that near.
    Shared::TownHouse* GetNearestDoorHouse(Vector3 position, float maxDistance) const;

    // Raised for a house that was loaded, built or moved, once it has its looks.
    Event<Ref<Shared::TownHouse>> HouseIsNew;

private:
    Template<BuilderModeBlock> _houseBlock;
    Ref<NavigationSurface> _surface; // the parent of all blocks
    std::vector<Ref<BuilderModeBlock>> _blocks;
    // The houses by their cells, as of the last `CheckHouseBlocks`. A map, because dressing a house looks up all its
    // neighbours.
    std::map<std::array<int, 3>, Shared::TownHouse*> _houses;
    int _height = 0;
    std::vector<Vector3Int> _reservedCells;
};

// The cells where buildings may stand: a square with one collider for each cell of the ground level.
class BuildingPlots final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    Template<Node> _plot;
    int _reach = 4; // number of cells from the middle one to the edge
};
}
