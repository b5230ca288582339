/*
 * Lists the fields under which the mission record is saved, and turns the plain texts and indices
 * in it back into `MissionConfigId` values. `In` picks this record out of the whole save state for
 * editing.
 */
#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Engine/Fields/ValueKind.h"
#include "Utils/Options/Options.h"
#include "Utils/Values/SavedCount.h"

namespace Corvalenta::Application
{
namespace
{
std::optional<GameId> GameNamed(const std::optional<std::string>& text)
{
    // Missing and blank text both mean that the mission belongs to no game.
    return Utils::FilterNullOrWhiteSpace(text).transform([](const std::string& id) { return GameId{id}; });
}
}

FIELDS(MissionSystemSaveState::RolledMission, Item1, Item2)
FIELDS(MissionSystemSaveState, Unknown, CurrentMissionIndex, CurrentMissionGameId, CurrentOtherRolledMissions,
       As<Utils::SavedCount>(IntValue), FloatValue, TimeSpanValue, As<Utils::SavedCount>(RerollCountForToday),
       CurrentDay, HasClaimedCurrentMissionReward, HasShownClaimTutorial, HasCompletedAllPresetMissions,
       As<Utils::SavedCount>(CompletedMissionsCount))

MissionConfigId MissionSystemSaveState::CurrentMissionConfigId() const
{
    return {CurrentMissionIndex, GameNamed(CurrentMissionGameId)};
}

std::vector<MissionConfigId> MissionSystemSaveState::OtherRolledMissionIds() const
{
    std::vector<MissionConfigId> ids;
    for (const RolledMission& mission : *CurrentOtherRolledMissions)
    {
        // The saved pair has the game first, while `MissionConfigId` takes the index first.
        // `NoGame` must be tested before `GameNamed`, which would take that text for the id of a
        // game: the pair of `NoGame` and 3 becomes index 3 without a game.
        ids.push_back(
            {mission.Item2, mission.Item1 == MissionConfigId::NoGame ? std::nullopt : GameNamed(mission.Item1)});
    }
    return ids;
}

MissionSystemSaveState& MissionSystemSaveState::In(ApplicationSaveState& state)
{
    return state.MissionSystemSaveState.Edit();
}
}
