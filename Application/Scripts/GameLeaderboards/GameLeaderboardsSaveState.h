#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"
#include "Engine/Time/DateTime.h"

#include <map>
#include <optional>
#include <string>

namespace Corvalenta::Application
{
class GameId;
struct ApplicationSaveState;

struct GameLeaderboardsSaveState
{
    struct LeaderboardSaveState
    {
        UnknownFields Unknown;
        int Score = 0;
        // What the opponents have gained on the player.
        int Decay = 0;

        void Fields(FieldVisitor& visit);
    };

    UnknownFields Unknown;
    // By the text form of the games' ids.
    Lazy<std::map<std::string, LeaderboardSaveState>> Leaderboards;
    // Up to when the decay has been counted, in UTC.
    std::optional<DateTime> LastActivityTime;

    int GetScore(const GameId& gameId) const;
    int GetDecay(const GameId& gameId) const;

    void Fields(FieldVisitor& visit);
    static GameLeaderboardsSaveState& In(ApplicationSaveState& state);
};
}
