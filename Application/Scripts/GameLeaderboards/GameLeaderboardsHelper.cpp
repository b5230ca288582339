/*
 * Turns opponents and a player into the ranked list to be shown. `RankEntries` sorts the
 * opponents, ranks everyone in one pass, and then either estimates the rank of a player who is
 * last or cuts the list.
 */
#include "Application/Scripts/GameLeaderboards/GameLeaderboardsHelper.h"

#include "Application/Scripts/GameLeaderboards/GameLeaderboardsConfig.h"
#include "Engine/Math/Numbers.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>
#include <functional>

namespace Corvalenta::Application::GameLeaderboardsHelper
{
namespace
{
// How many opponents are shown to a player who is ahead of at least one of them. A player who is last sees all of them.
constexpr std::size_t ShownOpponents = 9;
}

int GetPlayerRankPastLowestRank(int lastOpponentScore, int lastOpponentRank, int currentPlayerScore,
                                const GameLeaderboardsConfig& config)
{
    // The subtraction is done in double because the difference of two ints can overflow an int.
    const auto gap = static_cast<float>(static_cast<double>(lastOpponentScore) - currentPlayerScore);
    const int between = RoundToInt(config.RankPerScoreBelowLastRank * gap);
    // With a last opponent of rank 20, a gap of 100 points and 0.5 ranks per point, this is 21 +
    // 50 = 71, unless `MaxPlayerRank` is lower. The saturated sum keeps a huge gap from wrapping
    // around.
    return std::min(config.MaxPlayerRank, Utils::AddSaturated(lastOpponentRank + 1, between));
}

std::vector<GameLeaderboardEntry> RankEntries(std::vector<GameLeaderboardEntry> opponents, GameLeaderboardEntry player,
                                              const GameLeaderboardsConfig& config)
{
    std::ranges::stable_sort(opponents, std::greater<>(), &GameLeaderboardEntry::Score);
    player.Rank = 1;
    int place = 0;
    for (GameLeaderboardEntry& opponent : opponents)
    {
        const bool isAhead = opponent.Score > player.Score;
        // Opponents who aren't ahead move down one place to make room for the player. With
        // opponents at 50, 30 and 10 and a player at 30, they get ranks 1, 3 and 4, and the player
        // gets 2.
        opponent.Rank = ++place + (isAhead ? 0 : 1);
        player.Rank += isAhead ? 1 : 0;
    }
    // A tie with the last opponent doesn't count as being last. Without opponents, the player
    // keeps rank 1.
    if (!opponents.empty() && player.Score < opponents.back().Score)
    {
        player.Rank = GetPlayerRankPastLowestRank(opponents.back().Score, opponents.back().Rank, player.Score, config);
    }
    else
    {
        // The ranks were counted before the cut, so a player behind 14 opponents is still 15th,
        // listed after the best nine.
        opponents.resize(std::min(opponents.size(), ShownOpponents));
    }
    opponents.push_back(std::move(player));
    return opponents;
}
}
