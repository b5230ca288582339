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
        // The lead that the opponents have gained with time, in points.
        int Decay = 0;

        void Fields(FieldVisitor& visit);
    };

    UnknownFields Unknown;
    // The leaderboards of all games that the player has points in. The keys are `GameId::ToString()`.
    Lazy<std::map<std::string, LeaderboardSaveState>> Leaderboards;
    // The time up to which `Decay` has been calculated, in UTC.
    std::optional<DateTime> LastActivityTime;

    int GetScore(const GameId& gameId) const;
    int GetDecay(const GameId& gameId) const;

    void Fields(FieldVisitor& visit);
    static GameLeaderboardsSaveState& In(ApplicationSaveState& state);
};
}
