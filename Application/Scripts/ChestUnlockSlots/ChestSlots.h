#pragma once

#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotHandle.h"
#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotsConfig.h"

#include <deque>

namespace Corvalenta::Application
{
class ISaveStateController;
class ITimeController;

// The slots in which chests wait. Changes their saved record, and updates the handles and prices to match it.
class ChestSlots
{
public:
    ChestSlots(const ChestUnlockSlotsConfig& config, ISaveStateController& saveState, const ITimeController& time);

    const ChestUnlockSlotsConfig& Config() const { return _config; }
    std::deque<ChestUnlockSlotHandle>& Handles() { return _handles; }
    // Null if `handle` is not one of `Handles()`.
    ChestUnlockSlotHandle* Find(const IChestUnlockSlotHandle& handle);
    // Null if every slot holds a chest.
    ChestUnlockSlotHandle* FirstEmpty();

    bool IsFree(const ChestUnlockDataSaveState& chest) const;
    // Empty if the chest's timer has not been started. Negative if it has run out.
    std::optional<TimeSpan> TimeLeft(const ChestUnlockDataSaveState& chest) const;
    void RefreshPrices();

    // Puts a chest into `slot`, which must be the first empty one.
    void Occupy(ChestUnlockSlotHandle& slot, const ChestId& chest, const std::string& configType);
    // Empties the handle if its chest is no longer in the saved record.
    void EmptyIfFreed(ChestUnlockSlotHandle& slot) const;
    // If the slot's timer is running already, it starts again with the chest's whole duration.
    void StartTimer(ChestUnlockSlotHandle& slot);
    // Shortens the timer because the player has watched an advertisement, and returns by how much. The price is updated
    // by the next `RefreshPrices`.
    TimeSpan ShortenTimer(ChestUnlockSlotHandle& slot);
    void MarkAsSeen(ChestUnlockSlotHandle& slot);

private:
    int PriceNow(const ChestUnlockDataSaveState& chest) const;
    std::optional<ChestUnlockDataSaveState> Saved(const ChestId& chest) const;
    void Show(ChestUnlockSlotHandle& slot, const std::optional<ChestUnlockDataSaveState>& chest) const;

    const ChestUnlockSlotsConfig& _config;
    ISaveStateController& _saveState;
    const ITimeController& _time;
    std::deque<ChestUnlockSlotHandle> _handles;
};
}
