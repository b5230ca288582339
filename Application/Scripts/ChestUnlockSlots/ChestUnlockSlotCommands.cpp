/*
 * Edits the saved slots, one small command at a time. Commands for a chest that is already stored
 * find its slot by id, and return false without changing anything if there is none. Filling a slot
 * takes the first one without data, and freeing it removes the data but keeps the slot.
 */
#include "Application/Scripts/ChestUnlockSlots/ChestUnlockSlotCommands.h"

#include "Engine/Core/Log.h"
#include "Engine/Math/Numbers.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
constexpr const char* NotLocated = "Was not able to locate slot with guid of:";

// The callers use the slot's `Data` unchecked, so they rely on `Holds` to match filled slots only.
// The pointer leads into the record itself, so writes through it change the record.
ChestUnlockSlotSaveState* FindSlotOrWarn(ChestUnlocksSaveState& record, const ChestId& chest, const char* warning)
{
    auto& slots = record.ChestUnlockSlots.Edit();
    const auto slot = std::ranges::find_if(slots, [&chest](const auto& one) { return one.Holds(chest); });
    if (slot == slots.end())
    {
        LogWarning("{}{}", warning, chest.ToString());
        return nullptr;
    }
    return &*slot;
}
}

void IncreaseTutorialChestsGiven::Execute(ChestUnlocksSaveState& record) const
{
    record.TutorialChestsGiven = Utils::AddSaturated(record.TutorialChestsGiven, 1);
}

bool OccupyFirstAvailableSlotSaveStateCommand::Execute(ChestUnlocksSaveState& record) const
{
    auto& slots = record.ChestUnlockSlots.Edit();
    const auto slot = std::ranges::find_if(slots, [](const auto& one) { return !one.Data; });
    // Checked before anything is written, so a refused chest leaves the slots as they were.
    if (slot == slots.end() || !Chest.Guid.IsValid())
    {
        LogWarning("Was not able to succesfully save chest to chest unlock slot");
        return false;
    }
    // Starts from fresh data and sets no end time here: the timer is started by a separate
    // command.
    ChestUnlockDataSaveState& data = slot->Data.emplace();
    data.DurationInSeconds = ToInt(Duration.TotalSeconds());
    data.Config = ConfigType;
    data.Guid = Chest.ToString();
    return true;
}

bool StartTimeOnSlotSaveStateCommand::Execute(ChestUnlocksSaveState& record) const
{
    auto* const slot = FindSlotOrWarn(record, Chest, NotLocated);
    if (slot)
    {
        // Replaces an earlier end time too, which is how a running timer is started again.
        slot->Data->EndTimeUtc = EndTime;
    }
    return slot != nullptr;
}

bool ReduceDurationAfterAdWatched::Execute(ChestUnlocksSaveState& record) const
{
    auto* const slot = FindSlotOrWarn(record, Chest, NotLocated);
    if (!slot)
    {
        return false;
    }
    // Without an end time there is nothing to move forward. Otherwise an end at 12:00 and a
    // reduction of 1800 seconds give 11:30, which may already have passed.
    if (!slot->Data->EndTimeUtc)
    {
        LogWarning("Cannot reduce duration of {} as it has not started yet", Chest.ToString());
        return false;
    }
    *slot->Data->EndTimeUtc -= Reduction;
    return true;
}

bool MarkSlotAsBeingSeenSaveStateCommand::Execute(ChestUnlocksSaveState& record) const
{
    auto* const slot = FindSlotOrWarn(record, Chest, "Was not able to mark slot as being seen:");
    if (slot)
    {
        slot->Data->HasSlotBeenSeen = true;
    }
    return slot != nullptr;
}

bool FreeSlotSaveStateCommand::Execute(ChestUnlocksSaveState& record) const
{
    auto* const slot = FindSlotOrWarn(record, Chest, NotLocated);
    if (slot)
    {
        slot->Data.reset();
    }
    return slot != nullptr;
}
}
