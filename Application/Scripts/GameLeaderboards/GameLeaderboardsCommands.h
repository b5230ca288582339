#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Time/DateTime.h"

namespace Corvalenta::Application
{
struct GameLeaderboardsSaveState;

// Adds to the player's score in one game, and takes up to the same amount from the lead that the opponents have gained
// with time.
struct IncreasePlayerScoreSaveStateCommand
{
    GameId Game;
    int Score = 0;

    void Execute(GameLeaderboardsSaveState& record) const;
};

// Increases the lead of the opponents in all games by the time since this command last ran, at the last start of the
// application. If the device's clock was set back since then, their lead shrinks.
struct UpdateOfflineLeaderboardDecaySaveStateCommand
{
    UtcTime UtcNow;
    float ScoreDecayPerMinute = 0;
    int MaxOfflineScoreDecay = 0;

    void Execute(GameLeaderboardsSaveState& record) const;
};
}
