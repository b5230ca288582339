#pragma once

#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotHandle.h"
#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotsConfig.h"

#include <deque>

namespace Corvalenta::Application
{
class ISaveStateController;
class ITimeController;

// The row of slots: changes their record, and keeps their handles and prices in step with it.
class ChestSlots
{
public:
    ChestSlots(const ChestUnlockSlotsConfig& config, ISaveStateController& saveState, const ITimeController& time);

    const ChestUnlockSlotsConfig& Config() const { return _config; }
    std::deque<ChestUnlockSlotHandle>& Handles() { return _handles; }
    // Null for a handle from elsewhere.
    ChestUnlockSlotHandle* Find(const IChestUnlockSlotHandle& handle);
    // Null when all are taken.
    ChestUnlockSlotHandle* FirstEmpty();

    bool IsFree(const ChestUnlockDataSaveState& chest) const;
    // Empty until the timer runs, negative once it has run out.
    std::optional<TimeSpan> TimeLeft(const ChestUnlockDataSaveState& chest) const;
    void RefreshPrices();

    // `slot` is the first empty one.
    void Occupy(ChestUnlockSlotHandle& slot, const ChestId& chest, const std::string& configType);
    // Takes the chest out of the handle if the record has it no more.
    void EmptyIfFreed(ChestUnlockSlotHandle& slot) const;
    // If the slot's timer is running already, it starts again with the chest's whole duration.
    void StartTimer(ChestUnlockSlotHandle& slot);
    // Returns by how much. The price follows with the next refresh.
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
