#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Time/DateTime.h"

namespace Corvalenta::Application
{
struct GameLeaderboardsSaveState;

// Points also win back what the opponents have gained while the player was away.
struct IncreasePlayerScoreSaveStateCommand
{
    GameId Game;
    int Score = 0;

    void Execute(GameLeaderboardsSaveState& record) const;
};

// Lets the opponents of every game gain for the time since this command last ran. A clock that was set back makes them
// lose.
struct UpdateOfflineLeaderboardDecaySaveStateCommand
{
    UtcTime UtcNow;
    float ScoreDecayPerMinute = 0;
    int MaxOfflineScoreDecay = 0;

    void Execute(GameLeaderboardsSaveState& record) const;
};
}
