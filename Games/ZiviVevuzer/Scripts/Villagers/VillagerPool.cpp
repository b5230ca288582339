/*
 * Creates villagers up to a limit and hands the idle ones out for work. Those waiting stand in a
 * queue: work takes from its front, new arrivals join at its back, and the screen is told after
 * each change. Villagers preferably come out of a house with a door, after a short delay, and the
 * limit is checked again when that delay is over. Setup has to run first, because it stores the
 * engine and the divisor on which the capacity depends.
 */
#include "Games/ZiviVevuzer/Scripts/Villagers/VillagerPool.h"

#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownBlocks.h"
#include "Games/ZiviVevuzer/Scripts/UI/ZiviVevuzerUIHandle.h"
#include "Games/ZiviVevuzer/Scripts/Villagers/IdleBuildlerHarvestable.h"
#include "Games/ZiviVevuzer/Scripts/Villagers/ZiviVevuzerVillager.h"
#include "Games/ZiviVevuzer/Scripts/ZiviVevuzerEngine.h"

#include <algorithm>
#include <fmt/format.h>

namespace Corvalenta::ZiviVevuzer
{
using Shared::TownHouse;

namespace
{
constexpr float AnyDistance = 1000; // more than the town is wide
// Arguments of `CreateVillager`.
constexpr bool LookAtNextPos = true;
constexpr bool AlwaysCreate = true;
}

COMPONENT(VillagerPool, Component, _villagerPrefabs)

void VillagerPool::Setup(ZiviVevuzerEngine& engine)
{
    _engine = &engine;
    // Must be set before the loop: each new villager updates the screen, which asks for the
    // capacity and divides by this number. Hence it also can't be zero.
    _blocksNeededPerVillager = AtLeastOne(engine.Settings().BlocksNeededPerVillager, "BlocksNeededPerVillager");
    for (int count = 0; count < engine.Settings().StartingVillagers; ++count)
    {
        // Starting villagers skip the limit, so they appear even if MaxVisibleVillagers is
        // smaller.
        CreateVillager(Vector3(0), -Axis::Forward, LookAtNextPos, AlwaysCreate);
    }
}

Task<> VillagerPool::CreateAvailableVillagers()
{
    // A villager at a door appears 0.5 seconds after the request, but requests come every 0.3
    // seconds. More may therefore be under way than there is room for, and CreateVillagerAtDoor
    // drops the surplus.
    while (CanCreateVillager())
    {
        co_await Delay(0.3);
        CreateVillagerFromRandomBlock();
    }
    // Never ends, so nothing should wait for this task. It fills places that open up later,
    // through new housing or removed villagers.
    while (true)
    {
        co_await Delay(GetRandom().IntInclusive(2, 7));
        CreateVillagerFromRandomBlock();
    }
}

int VillagerPool::GetVillagerCapacity() const
{
    const auto houses =
        std::ranges::count_if(_engine->Blocks().All(), [](const auto& block) { return block->Is(BlockType::Housing); });
    // The division drops the remainder: with 2 starting villagers and 3 houses needed for each
    // further one, 7 houses give 2 + 2 = 4.
    return _engine->Settings().StartingVillagers + static_cast<int>(houses) / _blocksNeededPerVillager;
}

bool VillagerPool::CanCreateVillager() const
{
    return Count() < std::min(_engine->Settings().MaxVisibleVillagers, GetVillagerCapacity());
}

void VillagerPool::CreateVillager(Vector3 startPos, Vector3 nextPos, bool lookAtNextPos, bool alwaysCreate)
{
    if (!alwaysCreate && !CanCreateVillager())
    {
        return;
    }
    ZiviVevuzerVillager& villager = GetRandom().Pick(_villagerPrefabs).Instantiate(GetNode(), {startPos});
    _villagers.emplace_back(villager);
    villager.Setup(*_engine);
    villager.StepOut(nextPos, lookAtNextPos);
    // Comes last, so that a villager can be given work only after it is set up.
    AddAvailableVillager(villager);
}

void VillagerPool::CreateVillagerFromRandomBlock()
{
    if (!CanCreateVillager())
    {
        return;
    }
    if (const std::vector<TownHouse*> houses = DoorHouses(); !houses.empty())
    {
        CreateVillagerAtDoor(GetRandom().Pick(houses)).Forget();
    }
    else if (const auto& blocks = _engine->Blocks().All(); !blocks.empty())
    {
        const Vector3 position = GetRandom().Pick(blocks)->GetNode().Position();
        // Without any door, the villager starts at floor height at a random block and steps out
        // from there.
        CreateVillager(WithY(position, TownBlocks::FloorHeight), position - Axis::Forward, LookAtNextPos,
                       !AlwaysCreate);
    }
}

void VillagerPool::TryCreateVillagerFromPosition(Vector3 position)
{
    // The limit is checked before the search, so a full town doesn't look through its houses.
    if (TownHouse* const house = CanCreateVillager() ? GetNearestDoorHouse(position, AnyDistance) : nullptr)
    {
        CreateVillagerAtDoor(house).Forget();
    }
}

Task<> VillagerPool::CreateVillagerAtDoor(Ref<TownHouse> house)
{
    co_await Delay(0.5);
    // Both are checked after the wait: the house may have been destroyed meanwhile, or another
    // villager may have taken the last place. Nothing waits between this check and the creation,
    // so AlwaysCreate can't exceed the limit.
    if (const TownHouse* const exit = house && CanCreateVillager() ? house->DoorHouse() : nullptr)
    {
        CreateVillager(exit->FloorPosition(), exit->GetDoorWalkPoint(), LookAtNextPos, AlwaysCreate);
        exit->OpenMyDoor();
        _engine->Play(_engine->Sounds().Birth, 0.5f);
    }
}

std::vector<TownHouse*> VillagerPool::DoorHouses() const
{
    std::vector<TownHouse*> houses;
    for (const Ref<ZiviVevuzerBlock>& block : _engine->Blocks().All())
    {
        if (block->House && block->House->GetDoor())
        {
            houses.push_back(block->House.Get());
        }
    }
    return houses;
}

TownHouse* VillagerPool::GetNearestDoorHouse(Vector3 position, float maxDistance) const
{
    const std::vector<TownHouse*> houses = DoorHouses();
    const auto distanceTo = [&](const TownHouse* house)
    { return glm::distance(position, house->GetNode().Position()); };
    const auto nearest = std::ranges::min_element(houses, {}, distanceTo);
    // Without houses the search returns the end, and the result is null. A house at exactly
    // maxDistance is too far.
    return nearest != houses.end() && distanceTo(*nearest) < maxDistance ? *nearest : nullptr;
}

void VillagerPool::RemoveVillager(ZiviVevuzerVillager& villager)
{
    std::erase(_villagers, &villager);
    // A villager at work is not in this list, and then nothing is erased. Both lists must forget
    // the villager before its node is destroyed.
    std::erase(_availableVillagers, &villager);
    Destroy(villager.GetNode());
    UpdateVillagerUI();
}

// Hands out the villager that has waited longest, who then no longer counts as idle. On null the
// player has already been told, so callers need no message of their own.
ZiviVevuzerVillager* VillagerPool::GetAvailableVillager()
{
    if (_availableVillagers.empty())
    {
        _engine->Refuse("No available villagers");
        return nullptr;
    }
    ZiviVevuzerVillager* const villager = _availableVillagers.front().Get();
    _availableVillagers.erase(_availableVillagers.begin());
    UpdateVillagerUI();
    return villager;
}

// Doesn't look for duplicates: a villager added twice could be given two jobs at once.
void VillagerPool::AddAvailableVillager(ZiviVevuzerVillager& villager)
{
    _availableVillagers.emplace_back(villager);
    UpdateVillagerUI();
}

void VillagerPool::UpdateVillagerUI() const
{
    _engine->UI().SendQuery(Queries::UpdateVillagerUI{IdleCount(), GetVillagerCapacity()});
}

bool VillagerPool::CanHarvest(const IdleBuildlerHarvestable& harvestable) const
{
    const BlockTemplate* const kind = harvestable.RequiredBlockToHarvest();
    return !kind || _engine->HasBuilding(**kind, harvestable.RequiredBlockLevelToHarvest(), 1);
}

void VillagerPool::CheckHarvestable(IdleBuildlerHarvestable& harvestable)
{
    _engine->LightFeedback();
    _engine->Play(_engine->Sounds().Tap);
    harvestable.Flinch();
    if (!CanHarvest(harvestable))
    {
        // Levels count from zero but are shown from one, so a required level of 0 reads "LV 1".
        // The required block can't be null here, since CanHarvest accepts a harvestable without
        // one.
        _engine->Refuse(fmt::format("Need LV {} {} to harvest this", harvestable.RequiredBlockLevelToHarvest() + 1,
                                    (*harvestable.RequiredBlockToHarvest())->BlockName()));
    }
    else if (auto* const villager = harvestable.Is(HarvestableType::Harvestable) ? GetAvailableVillager() : nullptr)
    {
        villager->HarvestResource(harvestable);
    }
}
}
