/*
 * Names the fields of the stats for the field system, and gives access to the counts.
 */
#include "Application/Scripts/Stats/StatsSaveState.h"

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
FIELDS(StatsSaveState, Unknown, StartedGameCount, ChestsClaimedCount, ChestsOpenedCount)

int StatsSaveState::GetGameStartedCount(const GameId& gameId) const
{
    // An id without a value and a game never started both lead to end(), and so to 0. Using find
    // adds no entry.
    const auto count = gameId.Value() ? StartedGameCount->find(*gameId.Value()) : StartedGameCount->end();
    return count != StartedGameCount->end() ? count->second : 0;
}

StatsSaveState& StatsSaveState::In(ApplicationSaveState& state)
{
    return state.StatsSaveState.Edit();
}
}
