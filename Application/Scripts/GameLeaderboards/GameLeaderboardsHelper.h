#pragma once

#include "Application/Scripts/GameLeaderboards/GameLeaderboardEntry.h"

#include <vector>

namespace Corvalenta::Application
{
struct GameLeaderboardsConfig;

namespace GameLeaderboardsHelper
{
// For a player below all opponents: as if many more lay in between.
int GetPlayerRankPastLowestRank(int lastOpponentScore, int lastOpponentRank, int currentPlayerScore,
                                const GameLeaderboardsConfig& config);

// The opponents who are shown, the best first, and after them the player; all with their ranks. The player stands above
// those with the same score.
std::vector<GameLeaderboardEntry> RankEntries(std::vector<GameLeaderboardEntry> opponents, GameLeaderboardEntry player,
                                              const GameLeaderboardsConfig& config);
}
}
