#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::Shared
{
class TownHouse;
}

namespace Corvalenta::ZiviVevuzer
{
class IdleBuildlerHarvestable;
class ZiviVevuzerEngine;
class ZiviVevuzerVillager;

// Creates as many villagers as the houses allow, and hands out idle ones for work. Whoever has been idle longest comes
// first.
class VillagerPool final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Creates the villagers that every town starts with.
    void Setup(ZiviVevuzerEngine& engine);
    // Fills the town with villagers quickly, and then checks every few seconds whether there is room for another.
    Task<> CreateAvailableVillagers();

    int Count() const { return static_cast<int>(_villagers.size()); }
    int IdleCount() const { return static_cast<int>(_availableVillagers.size()); }
    // The number of villagers that the houses allow. There are never more than `MaxVisibleVillagers`, even if this is
    // higher.
    int GetVillagerCapacity() const;
    bool CanCreateVillager() const;
    // Creates an idle villager, who steps from `startPos` to `nextPos`. Does nothing if the town has no room, unless
    // `alwaysCreate` is set.
    void CreateVillager(Vector3 startPos, Vector3 nextPos, bool lookAtNextPos, bool alwaysCreate);
    void CreateVillagerFromRandomBlock();
    // If the town has room, lets a villager out of the door nearest to the position.
    void TryCreateVillagerFromPosition(Vector3 position);
    // Null if there is no house with a door within the distance.
    Shared::TownHouse* GetNearestDoorHouse(Vector3 position, float maxDistance) const;
    void RemoveVillager(ZiviVevuzerVillager& villager);

    // Takes a villager out of the list of idle ones. If there is none, tells the player and returns null.
    ZiviVevuzerVillager* GetAvailableVillager();
    void AddAvailableVillager(ZiviVevuzerVillager& villager);
    void UpdateVillagerUI() const;

    bool CanHarvest(const IdleBuildlerHarvestable& harvestable) const;
    // Called when the player has tapped something: sends a villager to harvest it, or tells the player why that isn't
    // possible.
    void CheckHarvestable(IdleBuildlerHarvestable& harvestable);

private:
    std::vector<Shared::TownHouse*> DoorHouses() const;
    Task<> CreateVillagerAtDoor(Ref<Shared::TownHouse> house);

    std::vector<Template<ZiviVevuzerVillager>> _villagerPrefabs;

    ZiviVevuzerEngine* _engine = nullptr;
    int _blocksNeededPerVillager = 1;
    std::vector<Ref<ZiviVevuzerVillager>> _villagers;
    std::vector<Ref<ZiviVevuzerVillager>> _availableVillagers;
};
}
