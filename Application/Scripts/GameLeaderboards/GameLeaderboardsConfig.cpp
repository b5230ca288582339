/*
 * Works out the opponents' scores from the player's score, and lists the fields of the leaderboard
 * configurations. Each opponent's curve is used twice: its value at the player's score is the
 * opponent's score, and the positions of its keys decide whether the opponent is online.
 */
#include "Application/Scripts/GameLeaderboards/GameLeaderboardsConfig.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"

#include <algorithm>

namespace Corvalenta::Application
{
FIELDS(GameLeaderboardProgressionConfig, ProgressionCurve)
REGISTER(GameLeaderboardProgressionConfig)

FIELDS(GameLeaderboardConfig::LeaderboardPlayerProgressionConfig, PlayerName, AvatarId, CountryId, Progression)
FIELDS(GameLeaderboardConfig, Players)
REGISTER(GameLeaderboardConfig)

FIELDS(GameLeaderboardsConfig, MaxOfflineScoreDecay, OfflineScoreDecayPerMinute, OnlineBeforeScoreChange,
       OnlinePastScoreChange, MaxPlayerRank, RankPerScoreBelowLastRank)
REGISTER(GameLeaderboardsConfig)

std::vector<GameLeaderboardEntry> GameLeaderboardsConfig::GetScores(const GameLeaderboardConfig& game,
                                                                    int currentPlayerScore) const
{
    // Both limits are exclusive. With a score of 100 and the distances 50 and 10, keys at 51 and
    // 109 are near, but keys at 50 and 110 are not. The score is a double, so that adding a
    // distance to a very high score cannot overflow.
    const auto isNear = [&, score = static_cast<double>(currentPlayerScore)](const CurveKey& key)
    { return key.Time > score - OnlineBeforeScoreChange && key.Time < score + OnlinePastScoreChange; };

    std::vector<GameLeaderboardEntry> opponents;
    for (const GameLeaderboardConfig::LeaderboardPlayerProgressionConfig& player : game.Players)
    {
        const Curve& curve = player.Progression->ProgressionCurve;
        // Members that are not named here keep their defaults: rank 0, and not the player.
        opponents.push_back({.PlayerName = player.PlayerName,
                             .AvatarId = player.AvatarId,
                             .CountryId = player.CountryId,
                             .Score = RoundToInt(curve(static_cast<float>(currentPlayerScore))),
                             .IsOnline = std::ranges::any_of(curve.Keys(), isNear)});
    }
    return opponents;
}
}
