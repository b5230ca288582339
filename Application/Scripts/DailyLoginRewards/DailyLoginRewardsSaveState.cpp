/*
 * Names the fields of the daily login record for reading and writing, and finds that record, ready
 * to edit, inside the application's whole state.
 */
#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Engine/Fields/ValueKind.h"
#include "Engine/Json/Records.h"
#include "Utils/Values/SavedCount.h"

namespace Corvalenta::Application
{
FIELDS(DailyLoginRewardsSaveState, Unknown, LastClaimLocalTime, As<Utils::SavedCount>(ClaimCount))

DailyLoginRewardsSaveState& DailyLoginRewardsSaveState::In(ApplicationSaveState& state)
{
    return state.DailyLoginRewardsSaveState.Edit();
}
}
