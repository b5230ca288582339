/*
 * Judges from the counted starts and the gained stars whether the current game is new to the
 * player.
 */
#include "Application/Scripts/SaveState/PlayedGames.h"

#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/Stats/StatsSaveState.h"

namespace Corvalenta::Application
{
bool HasPlayedCurrentGame(const ApplicationSaveState& state)
{
    const std::optional<GameId> game = state.GetCurrentGame();
    // One start without stars gives false; a second start or a single star gives true.
    return !game || state.StatsSaveState->GetGameStartedCount(*game) > 1 ||
           state.MissionRoadSaveState->TryGetStarsGainedByGameId(*game).value_or(0) > 0;
}
}
