/*
 * Prints a block of figures for each chosen game. The game is first played to measure its
 * earnings, then these are fed into the simulated players, and at last each mission's goal is
 * divided by the measured rate of its type.
 */
#include "Benchmarks/Pace/EarningsTable.h"

#include "Application/Scripts/MissionSystem/IMissionConfig.h"
#include "Benchmarks/Pace/Earnings.h"
#include "Benchmarks/Pace/Economy.h"
#include "Benchmarks/Pace/Lover.h"
#include "Engine/Fields/EnumType.h"
#include "Main/GameTitles.h"

#include <cstdio>
#include <fmt/format.h>

namespace Corvalenta::Benchmarks
{
using namespace Application;

namespace
{
void PrintMissions(const Economy& economy, const GameId& game, const Earnings& earnings)
{
    for (const auto& [id, mission] : economy.Missions())
    {
        if (id.Game == game && mission->Goal().Type() != MissionGoalType::Time)
        {
            // A type that the game did not report has the rate 0, so a goal above 0 prints as
            // infinite minutes.
            const double rate = earnings.ProgressOf(*mission->Type().Value);
            fmt::print("  {:<34}{:<9}{:>6.1f} minutes, at {:.3g} of {} a minute\n", mission->DisplayText(),
                       EnumName(mission->Difficulty()), GoalOf(*mission) / rate, rate, *mission->Type().Value);
        }
    }
}

void PrintGame(const Main::GameTitle& game)
{
    const Earnings earnings = MeasureEarnings(game.Name);
    // Made only after the measurement, whose session has ended by then, because it runs an engine
    // itself.
    Economy economy;
    const Pace pace = WorkOutPace(economy, game.Name, earnings);
    fmt::print("{}\n  by itself, a minute: {:.1f} stars, {:.0f} coins, {:.2f} chests\n", game.Title, earnings.Stars(),
               earnings.Coins, earnings.Chests);
    // The pace is kept by the hour, hence the divisions by 60; hats and avatars stay hourly.
    fmt::print(
        "  in all, a minute: {:.1f} stars, {:.0f} coins, {:.1f} gems, {:.2f} tokens; an hour: {:.1f} hats, {:.1f} "
        "avatars\n",
        pace.Stars / 60, pace.Coins / 60, pace.Gems / 60, pace.Tokens / 60, pace.Hats, pace.Avatars);
    fmt::print("  minutes to step 7: {:.0f}, first road: {:.0f}, second road: {:.0f}, first boost pass: {:.0f}\n",
               pace.SeventhStep, pace.FirstRoad, pace.SecondRoad, pace.FirstBoostPass);
    PrintMissions(economy, GameId{game.Name}, earnings);
    // Shows this block before the next game's long run, even in a pipe or file.
    std::fflush(stdout);
}
}

void PrintEarningsTable(std::string_view part)
{
    for (const Main::GameTitle& game : Main::FindGameTitles())
    {
        if (!game.Title.empty() && game.Name.contains(part))
        {
            PrintGame(game);
        }
    }
}
}
