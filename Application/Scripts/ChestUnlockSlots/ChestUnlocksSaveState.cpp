#include "Application/Scripts/ChestUnlockSlots/ChestUnlocksSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"

#include <algorithm>

namespace Corvalenta::Application
{
FIELDS(ChestUnlockDataSaveState, Unknown, EndTimeUtc, DurationInSeconds, Config, Guid, HasSlotBeenSeen)
FIELDS(ChestUnlockSlotSaveState, Unknown, Data)
FIELDS(ChestUnlocksSaveState, Unknown, ChestUnlockSlots, TutorialChestsGiven)

ChestUnlocksSaveState& ChestUnlocksSaveState::In(ApplicationSaveState& state)
{
    auto& record = state.ChestUnlocks.Edit();
    auto& slots = record.ChestUnlockSlots.Edit();
    slots.resize(std::max(slots.size(), MinSlotCount));
    return record;
}
}
