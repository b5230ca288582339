/*
 * Keeps the list of blocks and answers questions about the island by searching it. Creating or
 * removing a block changes the list and plays an effect and a sound at once, but leaves looks,
 * farm permissions and navigation to Refresh, so that several changes can share one call.
 */
#include "Games/RiruRazadav/Scripts/Island/Island.h"

#include "Engine/Audio/AudioClip.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Games/RiruRazadav/Scripts/Island/Block.h"
#include "Games/RiruRazadav/Scripts/Village/Farm.h"

#include <algorithm>

namespace Corvalenta::RiruRazadav
{
namespace
{
constexpr int Reach = 40; // in cells, from the middle
}

COMPONENT(Island, Component, _navMesh, _createEffect, _audio, _landSound, _storeySound, _eraseSound)

bool Island::IsWithinReach(Vector3Int cell)
{
    // A cell is within reach if clamping leaves it as it is. Sideways that means -40 to 40, and
    // upwards 0 to 40, so (41, 0, 0) and (0, -1, 0) are refused.
    return glm::clamp(cell, Vector3Int(-Reach, 0, -Reach), Vector3Int(Reach)) == cell;
}

Block* Island::CreateBlock(const Template<Block>& type, int typeIndex, Vector3Int cell)
{
    // Keeps each cell down to one block, which GetBlock relies on when it returns the first match.
    if (GetBlock(cell))
    {
        return nullptr;
    }
    Block& block = type.Instantiate(GetNode(), Pose{CellCenter(cell)});
    // Must come before the sound is chosen, because IsLand and the pitch depend on the cell that
    // is stored here.
    block.Place(*this, cell, typeIndex);
    _blocks.emplace_back(block);
    block.Punch({0.2f, -0.2f, 0.2f}, 0.3);
    Splash(block, block.IsLand() ? _landSound : _storeySound);
    return &block;
}

void Island::RemoveBlock(Block& block)
{
    // Take the block off the list first, so that it no longer counts and its cell is free while it
    // shrinks.
    std::erase_if(_blocks, [&block](const Ref<Block>& other) { return other.Get() == &block; });
    block.RemoveBlock();
    Splash(block, _eraseSound);
}

// The pitch rises from 1 on land to 1.96 at height 8, and stays there for anything higher.
void Island::Splash(const Block& block, const Asset<AudioClip>& sound)
{
    _createEffect.Instantiate(GetNode(), Pose{block.GetNode().Position()});
    // Raise the pitch with the height, so that a growing tower plays a scale.
    _audio->Pitch = 1 + 0.12f * static_cast<float>(std::min(block.Coordinates().y, 8));
    // Play more quietly while another sound is playing. A saved island is restored within seconds, which would be too
    // loud.
    _audio->PlayOnce(sound, _audio->IsPlaying() ? 0.4f : 1);
}

void Island::Refresh(bool keepsFarmsFromBuildings)
{
    std::vector<Shared::TownHouse*> houses;
    for (const Ref<Block>& block : _blocks)
    {
        houses.push_back(&block->House());
    }
    // Dress the houses before the loop below, because IsOpenLand asks for the neighbour above as
    // of the last dressing.
    Shared::TownHouse::DressAll(houses);
    for (const Ref<Block>& block : _blocks)
    {
        if (keepsFarmsFromBuildings && block->IsOpenLand())
        {
            // Looks one level above the land, where the ground floors stand. At height 0,
            // neighbouring land would count as a building.
            block->SetCanFarm(!HasBlockAround(block->CellAbove()));
        }
    }
    _navMesh->RequestRebuild();
    // Raised last, so that listeners find the houses dressed and the farm permissions updated.
    Changed.Raise();
}

bool Island::HasBlockAround(Vector3Int cell) const
{
    return std::ranges::any_of(_blocks,
                               [cell](const Ref<Block>& block)
                               {
                                   const Vector3Int way = glm::abs(block->Coordinates() - cell);
                                   // True for the eight cells around at the same height, corners
                                   // included: (1, 0, 1) counts, (2, 0, 0) does not. The cell
                                   // itself gives 0 and is left out.
                                   return way.y == 0 && std::max(way.x, way.z) == 1;
                               });
}

Block* Island::GetBlock(Vector3Int cell) const
{
    const auto found = std::ranges::find(_blocks, cell, [](const Ref<Block>& block) { return block->Coordinates(); });
    return found == _blocks.end() ? nullptr : found->Get();
}

Shared::TownHouse* Island::GetHouseBlock(Vector3Int cell) const
{
    const Block* const block = GetBlock(cell);
    return block ? &block->House() : nullptr;
}

Vector3Int Island::GetFreeVerticalPosition(Vector3Int cell) const
{
    // Stops at the first gap, even if there are blocks above it: with blocks at heights 0, 1 and
    // 3, a search from 0 ends at 2.
    while (GetBlock(cell))
    {
        ++cell.y;
    }
    return cell;
}

int Island::BuildingAmount() const
{
    return static_cast<int>(std::ranges::count_if(_blocks, [](const Ref<Block>& block) { return !block->IsLand(); }));
}

int Island::FarmAmount() const
{
    return static_cast<int>(
        std::ranges::count_if(_blocks, [](const Ref<Block>& block) { return block->MyFarm.Get() != nullptr; }));
}

int Island::OpenLandAmount() const
{
    return static_cast<int>(
        std::ranges::count_if(_blocks, [](const Ref<Block>& block) { return block->IsOpenLand(); }));
}

Vector3Int Island::HighestCell() const
{
    Vector3Int highest{0};
    for (const Ref<Block>& block : _blocks)
    {
        // Strictly higher, so that the earliest of equally high storeys stays, and land never
        // replaces the starting value.
        if (block->Coordinates().y > highest.y)
        {
            highest = block->Coordinates();
        }
    }
    return highest;
}
}
