/*
 * Keeps the blocks in a list and an index of their houses by cell. Only `CheckHouseBlocks`
 * rebuilds the index and the height, so all lookups answer as of its last call, and it has to
 * follow each creation or move of a block. A cell can be reserved before its block exists;
 * creating the block ends the reservation. The plots at the end lay out the ground that can be
 * built on.
 */
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeTown.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Tasks/Waits.h"

#include <algorithm>

namespace Corvalenta::RaraDuvavad
{
namespace
{
// A map needs ordered keys, and arrays bring an order: by x, then y, then z.
std::array<int, 3> KeyOf(Vector3Int cell)
{
    return {cell.x, cell.y, cell.z};
}
}

COMPONENT(BuilderModeTown, Component, _houseBlock, _surface)
COMPONENT(BuildingPlots, Component, _plot, _reach)

Shared::TownHouse* BuilderModeTown::GetHouseBlock(Vector3Int cell) const
{
    const auto house = _houses.find(KeyOf(cell));
    return house != _houses.end() ? house->second : nullptr;
}

void BuilderModeTown::CreateNewBlock(Vector3 start, Vector3Int cell)
{
    BuilderModeBlock& block = _houseBlock.Instantiate(_surface->GetNode(), {start});
    _blocks.emplace_back(block);
    // Does nothing for a loaded house, whose cell was never reserved. From here until the next
    // `CheckHouseBlocks`, the cell counts as free.
    std::erase(_reservedCells, cell);
    block.Move(cell);
    Shared::TownHouse& house = block.House();
    house.SetUp(*this);
    house.DressedAsNew.Subscribe(this, [this, &house] { HouseIsNew.Raise(house); });
}

void BuilderModeTown::CheckHouseBlocks()
{
    std::vector<Shared::TownHouse*> houses;
    _houses.clear();
    _height = 0;
    for (const auto& block : _blocks)
    {
        houses.push_back(&block->House());
        // If two blocks share a cell, the older one stays in the index. Both are still dressed.
        _houses.try_emplace(KeyOf(block->Coordinates()), houses.back());
        // Storeys are counted from 1, while cells start at 0: a block at y = 2 makes a height of
        // 3.
        _height = std::max(_height, block->Coordinates().y + 1);
    }
    // Needs the finished index, because each house looks up its neighbours in it.
    Shared::TownHouse::DressAll(houses);
    for (const auto& block : _blocks)
    {
        block->HideCoveredRoof();
    }
}

void BuilderModeTown::BuildNavmesh()
{
    _surface->Rebuild();
}

Task<> BuilderModeTown::BuildNavmeshWithDelay()
{
    co_await Delay(0.6);
    _surface->RequestRebuild();
}

// Searches upwards only. With houses at y = 0 and 1 and a reservation at 2, it returns 3. A free
// cell is returned as it is, even if nothing stands below it.
Vector3Int BuilderModeTown::GetFreeVerticalPosition(Vector3Int cell) const
{
    while (IsCellFilled(cell) || std::ranges::find(_reservedCells, cell) != _reservedCells.end())
    {
        ++cell.y;
    }
    return cell;
}

// Finds the lowest house above the lifted one in the same column, and gives it a support for each
// gap down to the ground. If the block at y = 1 leaves a tower of four, the house at 2 gets a
// support in cell 1 and none in cell 0, which is filled.
void BuilderModeTown::SupportHouseAbove(Vector3Int lifted) const
{
    Shared::TownHouse* lowest = nullptr;
    for (const auto& block : _blocks)
    {
        const Vector3Int cell = block->Coordinates();
        if (cell.x == lifted.x && cell.z == lifted.z && cell.y > lifted.y &&
            (!lowest || cell.y < lowest->Coordinates.y))
        {
            lowest = &block->House();
        }
    }
    for (Vector3Int cell = lifted; lowest && cell.y >= 0; --cell.y)
    {
        // The lifted block is still in the index, so its cell has to be named apart from the empty
        // ones.
        if (cell == lifted || !IsCellFilled(cell))
        {
            lowest->ActivateSupport(cell);
        }
    }
}

void BuilderModeTown::ShowRoofBelow(Vector3Int lifted) const
{
    if (const Shared::TownHouse* const below = GetHouseBlock(lifted - Vector3Int(0, 1, 0)))
    {
        below->Get<BuilderModeBlock>()->ShowRoof();
    }
}

std::vector<Shared::TownHouse*> BuilderModeTown::HousesWithDoors() const
{
    std::vector<Shared::TownHouse*> houses;
    for (const auto& block : _blocks)
    {
        if (block->House().GetDoor())
        {
            houses.push_back(&block->House());
        }
    }
    return houses;
}

Shared::TownHouse* BuilderModeTown::GetNearestDoorHouse(Vector3 position, float maxDistance) const
{
    Shared::TownHouse* nearest = nullptr;
    for (Shared::TownHouse* house : HousesWithDoors())
    {
        // The limit shrinks to the best distance so far: from 5, distances of 4, 6 and 3 bring it
        // to 4 and then 3. A house exactly at the limit does not count.
        if (const float distance = glm::distance(house->GetNode().Position(), position); distance < maxDistance)
        {
            maxDistance = distance;
            nearest = house;
        }
    }
    return nearest;
}

void BuildingPlots::OnCreated()
{
    // Runs to both edges inclusive, so a reach of 4 gives 9 by 9 plots.
    for (int x = -_reach; x <= _reach; ++x)
    {
        for (int z = -_reach; z <= _reach; ++z)
        {
            _plot.Instantiate(GetNode(), {Vector3(x, 0, z)});
        }
    }
}
}
