#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/Stats/StatsSaveState.h"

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
            ++counts[*Game.Value()];
        }
    }
};

struct IncreaseClaimedChestsStatsCommand
{
    void Execute(StatsSaveState& stats) const { ++stats.ChestsClaimedCount; }
};

struct IncreaseOpenedChestsStatsCommand
{
    void Execute(StatsSaveState& stats) const { ++stats.ChestsOpenedCount; }
};
}
