#pragma once

#include "Application/Scripts/GameLeaderboards/GameLeaderboardEntry.h"
#include "Engine/Content/Asset.h"
#include "Engine/Math/Curve.h"

#include <vector>

namespace Corvalenta::Application
{
// An opponent's score by that of the player. Near its keys the opponent is online.
struct GameLeaderboardProgressionConfig
{
    Curve ProgressionCurve;

    void Fields(FieldVisitor& visit);
};

// The opponents in one game. It stands in the game's folder, and its label is the text of the game's id.
struct GameLeaderboardConfig
{
    static constexpr const char* Key = "Application/GameLeaderboard";

    struct LeaderboardPlayerProgressionConfig
    {
        std::string PlayerName;
        std::string AvatarId;
        std::string CountryId;
        Asset<GameLeaderboardProgressionConfig> Progression;

        void Fields(FieldVisitor& visit);
    };

    std::vector<LeaderboardPlayerProgressionConfig> Players;

    void Fields(FieldVisitor& visit);
};

// The opponents are simulated: they advance as the player does, and gain while the player is away.
struct GameLeaderboardsConfig
{
    int MaxOfflineScoreDecay = 500;
    float OfflineScoreDecayPerMinute = 10;
    // How far below and above the player's score a key of an opponent's curve makes them online.
    int OnlineBeforeScoreChange = 50;
    int OnlinePastScoreChange = 10;
    int MaxPlayerRank = 999;
    float RankPerScoreBelowLastRank = 3.1415927f;

    // The opponents in their order, still without ranks.
    std::vector<GameLeaderboardEntry> GetScores(const GameLeaderboardConfig& game, int currentPlayerScore) const;

    void Fields(FieldVisitor& visit);
};
}
