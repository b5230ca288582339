#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
class Node;
}

namespace Corvalenta::RovivOvoduze
{
class PileOfThings;
class WorkForceBehaviour;

struct ItemUnlockAndLevel
{
    std::string Name;
    int Level = 0;         // 0 while locked
    int SpentCurrency = 0; // towards the next level
    std::optional<int> NextCost;
    int MaximumLevel = 0;

    bool operator==(const ItemUnlockAndLevel&) const = default;
};

// Something that can be bought. Its own node stays active; only the three content nodes below it are switched on and
// off.
class UnlockeableItemBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    const std::string& UnlockName() const { return _unlockName; }
    // An item without locked content has no pad, and is unlocked for free once it is on offer. The restaurant has no
    // such item yet.
    bool HasNoLockedContent() const { return !_lockedContent; }
    const ReadOnlyProperty<bool>& IsUpgradeUnlocked() const { return _isUpgradeUnlocked; }
    const ReadOnlyProperty<ItemUnlockAndLevel>& UnlockData() const { return _unlockData; }

    // `isUnlockeable` tells whether the locked item is on offer, `isUpgradeable` whether its next level is.
    void SetUnlocked(bool isUnlockeable, bool isUpgradeable, ItemUnlockAndLevel data);

private:
    std::string _unlockName;
    Ref<Node> _unlockedContent;    // the item itself
    Ref<Node> _lockedContent;      // the pad that sells the item
    Ref<Node> _whileHiddenContent; // what lies there before the item is on offer, such as planks
    Property<bool> _isUpgradeUnlocked;
    Property<ItemUnlockAndLevel> _unlockData;
};

// Gives a station the speed and storage of its level. The first entry of both lists is for level 1.
class UpgradeableItemBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    void UpdateStatsOnLevel(int level);

    Ref<Node> _target;
    std::vector<int> _speedUpgradesInMilliseconds;
    Ref<PileOfThings> _storage;
    std::vector<int> _storageCapacitiesByLevel;
};

// Puts an employee behind a counter once the counter has reached a certain level. Until then, the upgrade pad shows the
// employee's icon.
class CounterEmployeeUpgradeBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    void Follow(const ItemUnlockAndLevel& data);

    int _levelRequirement = 2;
    Template<Node> _employee;
    Ref<Node> _employeeIcon;
    Ref<Node> _otherUpgradeIcon;
    Ref<WorkForceBehaviour> _workForceBehaviour;
};
}
