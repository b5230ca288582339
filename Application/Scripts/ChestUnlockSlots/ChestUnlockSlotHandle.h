#pragma once

#include "Application/Scripts/ChestUnlockSlots/ChestUnlocksSaveState.h"
#include "Application/Scripts/ChestUnlockSlots/IChestUnlockSlotsController.h"

namespace Corvalenta::Application
{
// Holds a copy of a slot's saved data, not a reference to it: the world keeps showing the chest while its content is
// presented, although the saved slot is empty by then.
class ChestUnlockSlotHandle final : public IChestUnlockSlotHandle
{
public:
    std::optional<std::string> ConfigType() const override;
    std::optional<ChestId> Id() const override;
    std::optional<bool> HasBeenSeen() const override;

    const ReadOnlyProperty<bool>& HasChest() const override { return _hasChest; }
    const ReadOnlyProperty<std::optional<TimeSpan>>& Duration() const override { return _duration; }
    const ReadOnlyProperty<std::optional<UtcTime>>& EndTime() const override { return _endTime; }
    const ReadOnlyProperty<std::optional<int>>& PremiumCurrencyCost() const override { return _cost; }

    const std::optional<ChestUnlockDataSaveState>& Data() const { return _data; }
    void UpdateData(std::optional<ChestUnlockDataSaveState> data, std::optional<int> premiumCurrencyCost);
    void ResetData() { UpdateData(std::nullopt, std::nullopt); }
    void RefreshCost(int newCost) { _cost.Set(newCost); }

    // True from the player's request until the chest's content has been shown.
    bool IsBeingOpened = false;

private:
    std::optional<ChestUnlockDataSaveState> _data;
    Property<bool> _hasChest;
    Property<std::optional<TimeSpan>> _duration;
    Property<std::optional<UtcTime>> _endTime;
    Property<std::optional<int>> _cost;
};
}
