/*
 * Lists the saved fields of the leaderboards and reads a game's score and decay by the string form
 * of its id. A game without a record reads as 0 for both, and reading doesn't create one.
 */
#include "Application/Scripts/GameLeaderboards/GameLeaderboardsSaveState.h"

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
FIELDS(GameLeaderboardsSaveState::LeaderboardSaveState, Unknown, Score, Decay)
FIELDS(GameLeaderboardsSaveState, Unknown, Leaderboards, LastActivityTime)

int GameLeaderboardsSaveState::GetScore(const GameId& gameId) const
{
    const auto leaderboard = Leaderboards->find(gameId.ToString());
    return leaderboard != Leaderboards->end() ? leaderboard->second.Score : 0;
}

int GameLeaderboardsSaveState::GetDecay(const GameId& gameId) const
{
    const auto leaderboard = Leaderboards->find(gameId.ToString());
    return leaderboard != Leaderboards->end() ? leaderboard->second.Decay : 0;
}

// Gives access for writing through `Edit`, so changes made to the result end up in `state`. The
// reference must not be kept longer than `state`.
GameLeaderboardsSaveState& GameLeaderboardsSaveState::In(ApplicationSaveState& state)
{
    return state.GameLeaderboardsSaveState.Edit();
}
}
