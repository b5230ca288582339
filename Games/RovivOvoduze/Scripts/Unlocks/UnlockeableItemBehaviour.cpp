/*
 * Turns an item's saved level into what the player sees and what the station can do. `SetUnlocked`
 * switches the content nodes and then publishes the item's data. The two upgrade behaviours
 * subscribe to that data on the same node, so they need an `UnlockeableItemBehaviour` next to
 * them. One adjusts speed and storage, the other swaps icons and brings in the employee.
 */
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlockeableItemBehaviour.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Node.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/RovivOvoduze/Scripts/Counters/Counters.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"
#include "Games/RovivOvoduze/Scripts/Restaurant/TickTimer.h"
#include "Games/RovivOvoduze/Scripts/Unlocks/UnlockConfigs.h"

namespace Corvalenta::RovivOvoduze
{
COMPONENT(UnlockeableItemBehaviour, Component, _unlockName, Optional(_unlockedContent), Optional(_lockedContent),
          Optional(_whileHiddenContent))

void UnlockeableItemBehaviour::SetUnlocked(bool isUnlockeable, bool isUpgradeable, ItemUnlockAndLevel data)
{
    const auto show = [](const Ref<Node>& content, bool isShown)
    {
        if (content)
        {
            content->SetActive(isShown);
        }
    };
    const bool isUnlocked = data.Level > 0;
    show(_unlockedContent, isUnlocked);
    show(_lockedContent, isUnlockeable);
    // The planks or the like are shown only at level 0 without an offer. An offer replaces them
    // with the pad, and level 1 replaces the pad with the item, provided the caller no longer
    // passes `isUnlockeable`.
    show(_whileHiddenContent, !isUnlocked && !isUnlockeable);
    _isUpgradeUnlocked.Set(isUpgradeable);
    // Set last, so that whoever reacts to the data already finds the nodes and the upgrade flag up
    // to date. `data` is moved from here and must not be read afterwards.
    _unlockData.Set(std::move(data));
}

COMPONENT(UpgradeableItemBehaviour, Component, _target, _speedUpgradesInMilliseconds, _storage,
          _storageCapacitiesByLevel)

void UpgradeableItemBehaviour::OnCreated()
{
    Get<UnlockeableItemBehaviour>()->UnlockData().Subscribe(this, [this](const ItemUnlockAndLevel& data)
                                                            { UpdateStatsOnLevel(data.Level); });
}

void UpgradeableItemBehaviour::UpdateStatsOnLevel(int level)
{
    // Level 1 reads index 0. A locked item asks for index -1, which `EntryAt` clamps to 0, so it
    // gets the values of level 1. An empty list makes `EntryAt` throw.
    _storage->SetCapacity(EntryAt(_storageCapacitiesByLevel, level - 1));
    if (auto* const station = _target->Get<ISpeedAdjustable>())
    {
        station->UpdateSpeedByUpgrade(TimeSpan::FromMilliseconds(EntryAt(_speedUpgradesInMilliseconds, level - 1)));
    }
    else
    {
        LogError("UpgradeableItemBehaviour missing ISpeedAdjustable object");
    }
}

COMPONENT(CounterEmployeeUpgradeBehaviour, Component, _levelRequirement, _employee, _employeeIcon, _otherUpgradeIcon,
          _workForceBehaviour)

void CounterEmployeeUpgradeBehaviour::OnCreated()
{
    Get<UnlockeableItemBehaviour>()->UnlockData().Subscribe(this, &CounterEmployeeUpgradeBehaviour::Follow);
}

void CounterEmployeeUpgradeBehaviour::Follow(const ItemUnlockAndLevel& data)
{
    const bool isHired = data.Level >= _levelRequirement;
    _employeeIcon->SetActive(!isHired);
    _otherUpgradeIcon->SetActive(isHired);
    // The data also changes when money is paid in, not just when the level rises, so this can run
    // many times at the same level. The check keeps a second employee from being spawned.
    if (isHired && !_workForceBehaviour->HasEmployee())
    {
        _workForceBehaviour->SpawnEmployee(_employee);
    }
}
}
