/*
 * Changes the saved scores and the opponents' leads. One command handles points gained in a single
 * game, the other the time that has passed for all saved games.
 */
#include "Application/Scripts/GameLeaderboards/GameLeaderboardsCommands.h"

#include "Application/Scripts/GameLeaderboards/GameLeaderboardsSaveState.h"
#include "Engine/Math/Numbers.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>

namespace Corvalenta::Application
{
void IncreasePlayerScoreSaveStateCommand::Execute(GameLeaderboardsSaveState& record) const
{
    auto& leaderboard = record.Leaderboards.Edit()[Game.ToString()];
    leaderboard.Score = Utils::AddSaturated(leaderboard.Score, Score);
    // The subtraction is done in double, so it cannot overflow. A decay of 30 and a score of 50
    // leave 0, not -20.
    leaderboard.Decay = std::max(0, ToInt(static_cast<double>(leaderboard.Decay) - Score));
}

void UpdateOfflineLeaderboardDecaySaveStateCommand::Execute(GameLeaderboardsSaveState& record) const
{
    if (record.LastActivityTime && record.Leaderboards.Exists())
    {
        // At 10 points per minute, 12 minutes give a gain of 120.
        const int gain = ToInt((UtcNow - *record.LastActivityTime).TotalMinutes() * ScoreDecayPerMinute);
        for (auto& [game, leaderboard] : record.Leaderboards.Edit())
        {
            leaderboard.Decay = std::min(Utils::AddSaturated(leaderboard.Decay, gain), MaxOfflineScoreDecay);
        }
    }
    // The first run has no earlier time to measure from, so it only sets this one.
    record.LastActivityTime = UtcNow;
}
}
