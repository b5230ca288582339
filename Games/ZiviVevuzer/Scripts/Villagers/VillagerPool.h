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

// Makes as many villagers as the houses allow, and hands out those who are idle, the longest idle first.
class VillagerPool final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Lets the starting villagers out.
    void Setup(ZiviVevuzerEngine& engine);
    // Fills the town quickly, and from then on looks every few seconds whether there is room.
    Task<> CreateAvailableVillagers();

    int Count() const { return static_cast<int>(_villagers.size()); }
    int IdleCount() const { return static_cast<int>(_availableVillagers.size()); }
    // By the houses; more than `MaxVisibleVillagers` never live, whatever this says.
    int GetVillagerCapacity() const;
    bool CanCreateVillager() const;
    void CreateVillager(Vector3 startPos, Vector3 nextPos, bool lookAtNextPos, bool alwaysCreate);
    void CreateVillagerFromRandomBlock();
    // Out of the nearest door.
    void TryCreateVillagerFromPosition(Vector3 position);
    // Null where there is none.
    Shared::TownHouse* GetNearestDoorHouse(Vector3 position, float maxDistance) const;
    void RemoveVillager(ZiviVevuzerVillager& villager);

    // He is idle no longer. Null, and the player is told so, if nobody is.
    ZiviVevuzerVillager* GetAvailableVillager();
    void AddAvailableVillager(ZiviVevuzerVillager& villager);
    void UpdateVillagerUI() const;

    bool CanHarvest(const IdleBuildlerHarvestable& harvestable) const;
    // For one that was tapped: sends somebody, or says why not.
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
