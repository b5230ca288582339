#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::Shared
{
class TownHouse;
class TownWalker;
}

namespace Corvalenta::RaraDuvavad
{
class BuilderModeTown;

// A villager. He steps out of a door, strolls about, and sometimes goes home.
class BuilderModeVillager final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Returns when the villager has gone into a house, or has no floor left to stand on. `town` must outlive him.
    Task<> Live(const BuilderModeTown& town, Vector3 doorstep, CancellationToken ct);

private:
    Task<> GoToDoor(Ref<Shared::TownHouse> home, CancellationToken ct);

    Ref<Shared::TownWalker> _walker;
    std::vector<Ref<Node>> _props; // things to wear or carry; all are hidden in the template
};

// Sends a villager out of each new house, up to the number that the town has room for, and brings back those who went
// home.
class VillagerPopulation final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    bool CanCreateVillager() const;
    Task<> CreateVillagerWithDelay(Ref<Shared::TownHouse> house);
    Task<> BringBackRemovedVillagers();

    Ref<BuilderModeTown> _town;
    std::vector<Template<BuilderModeVillager>> _villagerTemplates;
    int _maxVillagers = 6;
    int _blocksNeededPerVillager = 4;
    int _villagerCount = 0;
    int _removedVillagers = 0;
};
}
