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

// Steps out of a door, strolls about, and now and then goes home.
class BuilderModeVillager final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Done when he has gone into a house, or has found no floor. The town outlives him.
    Task<> Live(const BuilderModeTown& town, Vector3 doorstep, CancellationToken ct);

private:
    Task<> GoToDoor(Ref<Shared::TownHouse> home, CancellationToken ct);

    Ref<Shared::TownWalker> _walker;
    std::vector<Ref<Node>> _props; // hidden in the template
};

// Lets a villager move into each new house as long as there is room, and brings back those who have left.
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
