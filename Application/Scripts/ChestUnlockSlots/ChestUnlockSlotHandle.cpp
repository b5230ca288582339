/*
 * Answers questions about a slot from its own copy of the chest, with an empty result if there is
 * none. An update replaces the copy and all the properties together.
 */
#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotHandle.h"

namespace Corvalenta::Application
{
std::optional<std::string> ChestUnlockSlotHandle::ConfigType() const
{
    return _data.transform([](const auto& chest) { return chest.Config; });
}

std::optional<ChestId> ChestUnlockSlotHandle::Id() const
{
    return _data.transform([](const auto& chest) { return ChestId::FromText(chest.Guid); });
}

std::optional<bool> ChestUnlockSlotHandle::HasBeenSeen() const
{
    return _data.transform([](const auto& chest) { return chest.HasSlotBeenSeen; });
}

void ChestUnlockSlotHandle::UpdateData(std::optional<ChestUnlockDataSaveState> data,
                                       std::optional<int> premiumCurrencyCost)
{
    // `data` has been moved from after this, so the properties must be worked out from `_data`.
    _data = std::move(data);
    _hasChest.Set(_data.has_value());
    _duration.Set(_data.transform([](const auto& chest) { return TimeSpan::FromSeconds(chest.DurationInSeconds); }));
    // Empty for an empty slot, but also for a chest whose timer was not started.
    _endTime.Set(_data ? _data->EndTimeUtc : std::nullopt);
    _cost.Set(premiumCurrencyCost);
}
}
