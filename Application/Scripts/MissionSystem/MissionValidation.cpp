/*
 * Answers whether a mission may be offered, by one check on visited games and one loop that joins
 * the verdicts of a mission's validations.
 */
#include "Application/Scripts/MissionSystem/MissionValidation.h"

#include "Application/Scripts/MissionSystem/IMissionConfig.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"

#include <algorithm>

namespace Corvalenta::Application
{
REGISTER(HasPlayedThisGameValidation)

bool HasPlayedThisGameValidation::Validate(const std::optional<GameId>& missionGame,
                                           ISaveStateProvider& saveState) const
{
    const ApplicationSaveState* const state = saveState.GetCurrentStateAsOption();
    // A mission without a game fails here, and so does one checked while there is no current
    // state.
    return missionGame && state && std::ranges::count(state->GetVisitedGames(), *missionGame) > 0;
}

bool IsValidMission(const IMissionConfig& mission, const std::optional<GameId>& missionGame,
                    ISaveStateProvider& saveState)
{
    // An empty entry counts as passed, and a mission without validations is valid.
    return std::ranges::all_of(mission.ValidationConfigs(), [&](const auto& validation)
                               { return !validation || validation->Validate(missionGame, saveState); });
}
}
