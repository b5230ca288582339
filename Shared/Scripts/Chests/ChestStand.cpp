/*
 * Places a slot's chest and passes later commands on to it. `_chestInstance` is the state that the
 * methods share: `Spawn` fills it, `DisappearChest` empties it, and the others do nothing while it
 * is empty.
 */
#include "Shared/Scripts/Chests/ChestStand.h"

#include <utility>

namespace Corvalenta::Shared
{
COMPONENT(ChestStand, Component, _chestPrefab, _chestContainer)

void ChestStand::Spawn(const Application::IChestUnlockSlotHandle& slot, Application::ITimeController& time,
                       bool isInstant)
{
    if (slot.HasChest())
    {
        _chestInstance = _chestPrefab.Instantiate(*_chestContainer);
        _chestInstance->Setup(isInstant, time);
    }
    // `PassOn` drops an end time that arrives while there is no chest, so the chest is created
    // before this subscription.
    _endTimes = slot.EndTime().Subscribe([this](const std::optional<UtcTime>& endTime) { PassOn(endTime); });
}

void ChestStand::PassOn(const std::optional<UtcTime>& endTime)
{
    if (endTime && _chestInstance)
    {
        _chestInstance->StartWaiting(*endTime);
    }
}

void ChestStand::OpenChest()
{
    if (_chestInstance)
    {
        _chestInstance->Open();
    }
}

void ChestStand::CancelOpenChest()
{
    if (_chestInstance)
    {
        _chestInstance->CancelOpen();
    }
}

void ChestStand::DisappearChest()
{
    // Emptying the field first cuts the chest off from later calls, while it still finishes its
    // own removal.
    if (const auto chest = std::exchange(_chestInstance, nullptr))
    {
        chest->DisappearAndDestroy();
    }
}
}
