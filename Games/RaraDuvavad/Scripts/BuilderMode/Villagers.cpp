/*
 * Runs the villagers' lives as coroutines, one for each villager, from stepping out of a door to
 * being destroyed. The population starts one when the town reports a new house, and a second loop
 * replaces those who have left. Both paths go through the same delayed creation, which checks the
 * limit again. The counts of present and removed villagers link the two.
 */
#include "Games/RaraDuvavad/Scripts/BuilderMode/Villagers.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeTown.h"
#include "Shared/Scripts/Town/TownHouse.h"
#include "Shared/Scripts/Town/TownWalker.h"

#include <algorithm>

namespace Corvalenta::RaraDuvavad
{
COMPONENT(BuilderModeVillager, Component, _walker, _props)
COMPONENT(VillagerPopulation, Component, _town, _villagerTemplates, _maxVillagers, _blocksNeededPerVillager)

Task<> BuilderModeVillager::Live(const BuilderModeTown& town, Vector3 doorstep, CancellationToken ct)
{
    const bool hasProp = !_props.empty() && GetRandom().Unit() > 0.4f;
    if (hasProp)
    {
        GetRandom().Pick(_props)->SetActive(true);
    }
    co_await _walker->StepOut(doorstep, /*lookAtNextPos=*/true, ct);
    // The slower check is awaited only if the agent is not on the surface right after stepping
    // out. If that fails too, he ends here without the shrinking below, and the caller destroys
    // him.
    if (!_walker->Agent().IsOnSurface() && !co_await _walker->CheckIfOnNavmesh(ct))
    {
        co_return;
    }
    while (_walker->Agent().IsOnSurface())
    {
        // Only a draw above 0.9 sends him home. If no house with a door is in range then, he just
        // rests and draws again in the next round.
        const bool wantsHome = GetRandom().Unit() > 0.9f;
        if (!wantsHome)
        {
            co_await _walker->GoToRandomPoint(ct);
        }
        else if (Shared::TownHouse* const home = town.GetNearestDoorHouse(GetNode().Position(), _walker->Range()))
        {
            co_return co_await GoToDoor(*home, ct);
        }
        co_await _walker->Rest(ct);
    }
    // The villager's floor was built over or moved away. He leaves, because he would stand in a wall or in the air for
    // the rest of the visit.
    co_await ScaleTo(*this, 0, 0.3);
}

Task<> BuilderModeVillager::GoToDoor(Ref<Shared::TownHouse> home, CancellationToken ct)
{
    co_await _walker->Move(home->GetDoorWalkPoint(), Shared::TownWalker::ArrivalDistance, ct);
    // From here on tweens move the node, through the doorway and into the house, so the agent must
    // no longer steer it.
    _walker->Agent().SetEnabled(false);
    home->OpenMyDoor();
    co_await MoveTo(*this, home->GetDoorWalkPoint(), 0.2);
    co_await Delay(0.5);
    _walker->GetAnimator().SetFlag("Moving", true);
    _walker->Face(home->FloorPosition());
    // Not awaited, so he shrinks to 0.4 during the first second of the 1.5-second walk inside.
    ScaleTo(*this, 0.4f, 1);
    co_await MoveTo(*this, home->FloorPosition(), 1.5);
    co_await Delay(1);
}

void VillagerPopulation::OnCreated()
{
    _town->HouseIsNew.Subscribe(this, [this](const Ref<Shared::TownHouse>& house)
                                { CreateVillagerWithDelay(house).Forget(); });
    BringBackRemovedVillagers().Forget();
}

bool VillagerPopulation::CanCreateVillager() const
{
    // The test for a positive divisor must come before the division. With the default values, 11
    // blocks allow 11 / 4 = 2 villagers, and from 24 blocks on the maximum of 6 applies.
    return !_villagerTemplates.empty() && _blocksNeededPerVillager > 0 &&
           _villagerCount < std::min(_maxVillagers, _town->BlockCount() / _blocksNeededPerVillager);
}

Task<> VillagerPopulation::CreateVillagerWithDelay(Ref<Shared::TownHouse> house)
{
    co_await Delay(GetRandom().Float(0.55f, 4));
    // Checked after the delay because the house may be gone by then, or other villagers may have
    // taken the last place. No wait lies between this check and the increment below, so two
    // creations cannot claim the same place.
    const Shared::TownHouse* const doorHouse = house && CanCreateVillager() ? house->DoorHouse() : nullptr;
    if (!doorHouse)
    {
        co_return;
    }
    const Ref villager{GetRandom().Pick(_villagerTemplates).Instantiate(GetNode(), {doorHouse->FloorPosition()})};
    ++_villagerCount;
    doorHouse->OpenMyDoor();
    // Holds the villager's place in the count until his life ends. `doorHouse` is a plain pointer,
    // so it must not be used after this wait, during which the house may disappear.
    co_await villager->Live(*_town, doorHouse->GetDoorWalkPoint(), DestructionToken());
    Destroy(villager->GetNode());
    --_villagerCount;
    ++_removedVillagers;
}

Task<> VillagerPopulation::BringBackRemovedVillagers()
{
    while (true)
    {
        co_await Delay(GetRandom().IntInclusive(2, 7));
        // With nobody to replace or no room, the loop simply tries again after another 2 to 7
        // seconds.
        if (_removedVillagers == 0 || !CanCreateVillager())
        {
            continue;
        }
        if (const auto houses = _town->HousesWithDoors(); !houses.empty())
        {
            CreateVillagerWithDelay(GetRandom().Pick(houses)).Forget();
            --_removedVillagers;
        }
    }
}
}
