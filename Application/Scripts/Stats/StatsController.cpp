/*
 * Counts an event in two steps: a command changes the save state, and then the same counter is
 * read back. The order matters, because the returned number has to include the event.
 */
#include "Application/Scripts/Stats/StatsController.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Stats/StatsCommands.h"

namespace Corvalenta::Application
{
int StatsController::IncreaseEnteredGameCount(const GameId& gameId)
{
    _saveState.ModifyState(IncreaseEnteredGameCountStatsCommand{gameId});
    return Stats().GetGameStartedCount(gameId);
}

int StatsController::IncreaseClaimedChestsCount()
{
    _saveState.ModifyState(IncreaseClaimedChestsStatsCommand{});
    return Stats().ChestsClaimedCount;
}

int StatsController::IncreaseOpenedChestsCount()
{
    _saveState.ModifyState(IncreaseOpenedChestsStatsCommand{});
    return Stats().ChestsOpenedCount;
}

// Looked up on each call and not kept, so that it follows whatever state is current after a
// change.
const StatsSaveState& StatsController::Stats() const
{
    return *_saveState.GetCurrentState().StatsSaveState;
}
}
