/*
 * Keeps the list of villagers, passes the hat on when its wearer goes, and hands out land for
 * farming. The hat goes to the front of `_characters`, so the order of that list matters.
 * `GetClosestFarmableBlock` picks and reserves a goal, while `RequestFarm` plants on the block
 * under a given position, whether it is reserved or not. Both use `IsFarmland` and
 * `Block::MyFarm`, so they agree on what free land is.
 */
#include "Games/RiruRazadav/Scripts/Village/Village.h"

#include "Engine/Fields/Fields.h"
#include "Games/RiruRazadav/Scripts/Island/Block.h"
#include "Games/RiruRazadav/Scripts/Island/Island.h"
#include "Games/RiruRazadav/Scripts/Scene/RiruRazadavEngine.h"
#include "Games/RiruRazadav/Scripts/Village/Farm.h"
#include "Games/RiruRazadav/Scripts/Village/RiruRazadavCharacter.h"

#include <algorithm>
#include <ranges>

namespace Corvalenta::RiruRazadav
{
namespace
{
// The nearest block that fits, or null. If several are equally near, the first one.
Block* Closest(const Island& island, auto fits, auto distance)
{
    auto candidates = island.Blocks() | std::views::filter(fits);
    const auto closest = std::ranges::min_element(candidates, {}, distance);
    return closest == candidates.end() ? nullptr : closest->Get();
}
}

COMPONENT(Village, Component, _engine, _island, _characterTemplate, _farmTemplate)

const RiruRazadavGameSettings& Village::Settings() const
{
    return _engine->GetGameSettings();
}

RiruRazadavCharacter& Village::CreateCharacter(Vector3 pos, Vector3 nextPos, bool lookAtNextPos)
{
    RiruRazadavCharacter& character = _characterTemplate.Instantiate(GetNode(), Pose{pos});
    _characters.emplace_back(character);
    // With others there already, the front of the list has not changed, and the hat stays where it
    // is.
    if (_characters.size() == 1)
    {
        SetHatToVillager();
    }
    character.Setup(*this);
    character.StepOut(nextPos, lookAtNextPos);
    PopulationChanged.Raise();
    return character;
}

void Village::RemoveCharacter(RiruRazadavCharacter& character)
{
    // Ask this before anything is taken apart. The hat hangs below his node, so it first moves
    // back to the village and has no part in what happens to him.
    const bool wearsHat = _hat && _hat->IsBelow(character.GetNode());
    if (wearsHat)
    {
        _hat->SetActive(false);
        _hat->SetParent(&GetNode(), /*keepsWorldPose=*/false);
    }
    std::erase_if(_characters, [&character](const auto& other) { return other.Get() == &character; });
    character.RemoveCharacter();
    PopulationChanged.Raise();
    // Only now is the next oldest at the front. Before the erasure, the one who leaves could get
    // the hat back. With nobody left, it stays inactive until `CreateCharacter` adds a first
    // villager.
    if (wearsHat)
    {
        SetHatToVillager();
    }
}

void Village::SetHat(const Template<Node>& hat)
{
    _hat = hat.Instantiate(GetNode());
    _hat->SetActive(false);
    SetHatToVillager();
}

void Village::SetHatToVillager()
{
    // The hat and the first villager may come in either order. Whichever comes second finds both
    // here.
    if (!_hat || _characters.empty())
    {
        return;
    }
    if (Node* const slot = _characters.front()->GetNode().FindBelow("Prop Slot"))
    {
        _hat->SetParent(slot, /*keepsWorldPose=*/false);
        _hat->SetLocalPose({});
        _hat->SetLocalScale(1);
        _hat->SetActive(true);
    }
}

bool Village::IsFarmland(const Block& block) const
{
    return block.IsOpenLand() && (block.CanFarm() || !Settings().NoFarmsNextToBuildings);
}

Farm* Village::RequestFarm(Vector3 position)
{
    // Look a little below his feet. They are on the border between two cells, and `WorldToCell` would return the upper
    // one.
    Block* const block = _island->GetBlock(_island->WorldToCell(position - Axis::Up * 0.25f));
    if (_engine->IsLevelComplete() || !block || !IsFarmland(*block))
    {
        return nullptr;
    }
    if (block->MyFarm)
    {
        return block->MyFarm->CanJoinHarvest() ? block->MyFarm.Get() : nullptr;
    }
    Farm& farm = _farmTemplate.Instantiate(block->GetNode());
    block->MyFarm = farm;
    farm.Setup(*block, *this);
    FarmAmountChanged.Raise();
    // `MyFarm` now keeps this block from being offered. The others that were reserved are on offer
    // again.
    _reservedFarmingBlocks.clear();
    return &farm;
}

Block* Village::GetClosestFarmableBlock(Vector3 start)
{
    // Two calls in a row from the same place give two different blocks, because the first is
    // reserved by then.
    Block* const closest = Closest(
        *_island, [this](const Ref<Block>& block)
        { return IsFarmland(*block) && !block->MyFarm && std::ranges::count(_reservedFarmingBlocks, block) == 0; },
        // Measure only the distance in x and y. Ignoring z makes villagers also cross the island.
        [start](const Ref<Block>& block) { return glm::length(Vector2(block->GetNode().Position() - start)); });
    if (closest)
    {
        _reservedFarmingBlocks.emplace_back(*closest);
    }
    return closest;
}

Block* Village::GetClosestWalkableBlock(Vector3 start) const
{
    return Closest(
        *_island, [](const Ref<Block>& block) { return block->IsOpenLand(); },
        [start](const Ref<Block>& block) { return glm::distance(block->Top(), start); });
}
}
