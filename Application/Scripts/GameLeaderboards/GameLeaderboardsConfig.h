#pragma once

#include "Application/Scripts/GameLeaderboards/GameLeaderboardEntry.h"
#include "Engine/Content/Asset.h"
#include "Engine/Math/Curve.h"

#include <vector>

namespace Corvalenta::Application
{
// The score of an opponent as a function of the player's score. If the player's score is near one of the curve's keys,
// the opponent is shown as online.
struct GameLeaderboardProgressionConfig
{
    Curve ProgressionCurve;

    void Fields(FieldVisitor& visit);
};

// The opponents in one game. The asset is in the game's own folder, and has the text of the game's id as a label.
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

// Settings for the simulated opponents: their scores follow the player's score, and grow with time.
struct GameLeaderboardsConfig
{
    // At each start of the application the opponents go on as if the player had gained `OfflineScoreDecayPerMinute`
    // points in each minute since the last start, up to `MaxOfflineScoreDecay`.
    int MaxOfflineScoreDecay = 500;
    float OfflineScoreDecayPerMinute = 10;
    // An opponent is shown as online if one of the keys of its curve is this close to the player's score, from below or
    // from above.
    int OnlineBeforeScoreChange = 50;
    int OnlinePastScoreChange = 10;
    int MaxPlayerRank = 999;
    // A player below the last opponent ranks this much lower for each point that lies between them. It is an arbitrary
    // factor, although it looks like pi.
    float RankPerScoreBelowLastRank = 3.1415927f;

    // The opponents with their scores, in the order of the configuration and without ranks.
    std::vector<GameLeaderboardEntry> GetScores(const GameLeaderboardConfig& game, int currentPlayerScore) const;

    void Fields(FieldVisitor& visit);
};
}
