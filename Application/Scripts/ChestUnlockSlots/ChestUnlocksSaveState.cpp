/*
 * Lists the saved fields of the chest slots, finds out whether a slot holds a given chest, and
 * opens the record for changes.
 */
#include "Application/Scripts/ChestUnlockSlots/ChestUnlocksSaveState.h"

#include "Application/Scripts/Chest/RewardChest.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"

#include <algorithm>

namespace Corvalenta::Application
{
FIELDS(ChestUnlockDataSaveState, Unknown, EndTimeUtc, DurationInSeconds, Config, Guid, HasSlotBeenSeen)
FIELDS(ChestUnlockSlotSaveState, Unknown, Data)
FIELDS(ChestUnlocksSaveState, Unknown, ChestUnlockSlots, TutorialChestsGiven)

bool ChestUnlockSlotSaveState::Holds(const ChestId& chest) const
{
    // An empty slot matches nothing, and neither does a chest without a valid Guid.
    return Data && chest.Guid.IsValid() && Data->Guid == chest.ToString();
}

ChestUnlocksSaveState& ChestUnlocksSaveState::In(ApplicationSaveState& state)
{
    auto& record = state.ChestUnlocks.Edit();
    auto& slots = record.ChestUnlockSlots.Edit();
    // Only ever grows the list: 1 saved slot becomes 3, while 5 stay 5 and keep their chests.
    slots.resize(std::max(slots.size(), MinSlotCount));
    return record;
}
}
