/*
 * Keeps one handle for each saved slot and brings it up to date from the saved record. A change to
 * a chest first goes to the record as a command; the chest is then looked up again by its id and
 * copied into the handle, so the handle shows what was really stored. Prices are not saved: they
 * are worked out from the config and the time left, which is why `RefreshPrices` has to be called
 * again and again as time passes.
 */
#include "Application/Scripts/ChestUnlockSlots/ChestSlots.h"

#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotCommands.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Time/ITimeController.h"

#include <algorithm>

namespace Corvalenta::Application
{
ChestSlots::ChestSlots(const ChestUnlockSlotsConfig& config, ISaveStateController& saveState,
                       const ITimeController& time)
    : _config(config), _saveState(saveState), _time(time)
{
    for (const ChestUnlockSlotSaveState& slot : *_saveState.GetCurrentState().ChestUnlocks->ChestUnlockSlots)
    {
        // A deque does not move its elements when it grows at the end, so pointers to handles stay
        // valid.
        Show(_handles.emplace_back(), slot.Data);
    }
}

ChestUnlockSlotHandle* ChestSlots::Find(const IChestUnlockSlotHandle& handle)
{
    // Compares addresses, not chests, so a handle from elsewhere is not found even if it names the
    // same chest.
    const auto found = std::ranges::find_if(_handles, [&handle](const auto& own) { return &own == &handle; });
    return found != _handles.end() ? &*found : nullptr;
}

ChestUnlockSlotHandle* ChestSlots::FirstEmpty()
{
    const auto found = std::ranges::find_if(_handles, [](const auto& slot) { return !slot.Data(); });
    return found != _handles.end() ? &*found : nullptr;
}

// With the default limit of 300 seconds, a chest that takes 300 is free at once. One that takes
// 3600 is free when 300 or fewer are left, also after its timer has run out.
bool ChestSlots::IsFree(const ChestUnlockDataSaveState& chest) const
{
    const std::optional<TimeSpan> timeLeft = TimeLeft(chest);
    return chest.DurationInSeconds <= _config.FreeWhenLessThanSecondsLeft ||
           (timeLeft && timeLeft->TotalSeconds() <= _config.FreeWhenLessThanSecondsLeft);
}

std::optional<TimeSpan> ChestSlots::TimeLeft(const ChestUnlockDataSaveState& chest) const
{
    return chest.EndTimeUtc.transform([this](DateTime end) { return end.ToUtc() - _time.UtcNow(); });
}

// The free check comes first, so even a chest of an unknown type costs 0 once it is free.
int ChestSlots::PriceNow(const ChestUnlockDataSaveState& chest) const
{
    return IsFree(chest) ? 0 : _config.PriceOf(chest.Config);
}

void ChestSlots::RefreshPrices()
{
    for (ChestUnlockSlotHandle& slot : _handles)
    {
        if (slot.Data())
        {
            // A timer cannot have more time left than its whole duration, unless the device's clock was set back. It
            // starts again then, so that the player does not wait even longer.
            if (slot.Duration().Get() < TimeLeft(*slot.Data()))
            {
                // With a duration of 3600 seconds and 5000 left, the end moves to 3600 from now. A
                // timer that was not started has an empty time left, which never compares as
                // greater, so it is not started here.
                StartTimer(slot);
            }
            slot.RefreshCost(PriceNow(*slot.Data()));
        }
    }
}

void ChestSlots::Occupy(ChestUnlockSlotHandle& slot, const ChestId& chest, const std::string& configType)
{
    // The command picks the saved slot itself and is not told about `slot`.
    _saveState.ModifyState(
        OccupyFirstAvailableSlotSaveStateCommand{chest, configType, _config.UnlockTimeOf(configType)});
    Show(slot, Saved(chest));
}

void ChestSlots::EmptyIfFreed(ChestUnlockSlotHandle& slot) const
{
    if (slot.Id() && !Saved(*slot.Id()))
    {
        slot.ResetData();
    }
}

void ChestSlots::StartTimer(ChestUnlockSlotHandle& slot)
{
    // The slot must hold a chest, because its id and duration are read without a check.
    _saveState.ModifyState(StartTimeOnSlotSaveStateCommand{*slot.Id(), _time.UtcNow() + *slot.Duration().Get()});
    Show(slot, Saved(*slot.Id()));
}

TimeSpan ChestSlots::ShortenTimer(ChestUnlockSlotHandle& slot)
{
    const TimeSpan reduction = TimeSpan::FromSeconds(_config.SecondsReducedByAd);
    _saveState.ModifyState(ReduceDurationAfterAdWatched{*slot.Id(), reduction});
    // Passes the shown price back in, where `Show` would work out a new one.
    slot.UpdateData(Saved(*slot.Id()), slot.PremiumCurrencyCost().Get());
    return reduction;
}

void ChestSlots::MarkAsSeen(ChestUnlockSlotHandle& slot)
{
    _saveState.ModifyState(MarkSlotAsBeingSeenSaveStateCommand{*slot.Id()});
    Show(slot, Saved(*slot.Id()));
}

std::optional<ChestUnlockDataSaveState> ChestSlots::Saved(const ChestId& chest) const
{
    const auto& slots = *_saveState.GetCurrentState().ChestUnlocks->ChestUnlockSlots;
    const auto slot = std::ranges::find_if(slots, [&chest](const auto& one) { return one.Holds(chest); });
    return slot != slots.end() ? slot->Data : std::nullopt;
}

// An empty chest gives an empty price, so the two are cleared together.
void ChestSlots::Show(ChestUnlockSlotHandle& slot, const std::optional<ChestUnlockDataSaveState>& chest) const
{
    slot.UpdateData(chest, chest.transform([this](const auto& data) { return PriceNow(data); }));
}
}
