#include "Application/Scripts/DailyLoginRewards/DailyLoginRewardsSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
FIELDS(DailyLoginRewardsSaveState, Unknown, LastClaimLocalTime, ClaimCount)

DailyLoginRewardsSaveState& DailyLoginRewardsSaveState::In(ApplicationSaveState& state)
{
    return state.DailyLoginRewardsSaveState.Edit();
}
}
