/*
 * Holds the changes that can be made to the stats, one command for each counter. StatsController
 * passes them to the save state instead of writing to the stats itself.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/Stats/StatsSaveState.h"
#include "Utils/Values/AddSaturated.h"

// The counts are added with saturation, because the file that they come from may hold any number.
namespace Corvalenta::Application
{
struct IncreaseEnteredGameCountStatsCommand
{
    GameId Game;
    void Execute(StatsSaveState& stats) const
    {
        auto& counts = stats.StartedGameCount.Edit();
        if (Game.Value())
        {
            // A game without an entry gets one with 0 here, so its first start makes 1. A count at
            // the largest int stays there. An id without a value is not counted.
            int& count = counts[*Game.Value()];
            count = Utils::AddSaturated(count, 1);
        }
    }
};

struct IncreaseClaimedChestsStatsCommand
{
    void Execute(StatsSaveState& stats) const
    {
        stats.ChestsClaimedCount = Utils::AddSaturated(stats.ChestsClaimedCount, 1);
    }
};

struct IncreaseOpenedChestsStatsCommand
{
    void Execute(StatsSaveState& stats) const
    {
        stats.ChestsOpenedCount = Utils::AddSaturated(stats.ChestsOpenedCount, 1);
    }
};
}
