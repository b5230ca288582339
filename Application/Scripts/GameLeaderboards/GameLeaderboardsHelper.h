#pragma once

#include "Application/Scripts/GameLeaderboards/GameLeaderboardEntry.h"

#include <vector>

namespace Corvalenta::Application
{
struct GameLeaderboardsConfig;

namespace GameLeaderboardsHelper
{
// The rank of a player who has fewer points than all opponents. It grows with the distance to the last opponent, as if
// there were more players in between.
int GetPlayerRankPastLowestRank(int lastOpponentScore, int lastOpponentRank, int currentPlayerScore,
                                const GameLeaderboardsConfig& config);

// Returns the entries to be shown, with their ranks: first the opponents, from the best down, and then the player. With
// equal scores, the player's rank is the better one.
std::vector<GameLeaderboardEntry> RankEntries(std::vector<GameLeaderboardEntry> opponents, GameLeaderboardEntry player,
                                              const GameLeaderboardsConfig& config);
}
}
