#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
FIELDS(MissionSystemSaveState::RolledMission, Item1, Item2)
FIELDS(MissionSystemSaveState, Unknown, CurrentMissionIndex, CurrentMissionGameId, CurrentOtherRolledMissions, IntValue,
       FloatValue, TimeSpanValue, RerollCountForToday, CurrentDay, HasClaimedCurrentMissionReward,
       HasShownClaimTutorial, HasCompletedAllPresetMissions, CompletedMissionsCount)

MissionSystemSaveState& MissionSystemSaveState::In(ApplicationSaveState& state)
{
    return state.MissionSystemSaveState.Edit();
}
}
