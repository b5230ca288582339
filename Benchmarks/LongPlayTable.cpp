/*
 * Lets each chosen game play for a long time and prints a row of its progress and costs every
 * twenty minutes of play. PlayOn drives the game and calls a Chronicle when a run begins and after
 * each frame. The Chronicle asks the game's Look for the current standing, compares it with
 * earlier ones, and starts its sums anew after each row.
 */
#include "Benchmarks/LongPlayTable.h"

#include "Benchmarks/ChildProgram.h"
#include "Benchmarks/LongPlay.h"
#include "Benchmarks/Pace/PlayOn.h"

#include <algorithm>
#include <cstdio>
#include <fmt/format.h>

namespace Corvalenta::Benchmarks
{
namespace
{
constexpr double MinutesOfRow = 20;
// Minutes by which the sum of all frames may fall short of the time that was asked for.
constexpr double Rounding = 1e-6;

class Chronicle
{
public:
    explicit Chronicle(const LongPlay& game) : _game(game) {}

    void BeginRun() { _frameStart = ProcessorSeconds(); }

    void EndFrame(double seconds)
    {
        // Taken before Look and any printing, and the next frame's start is read after them, so
        // that neither counts as the game's cost.
        const double cost = ProcessorSeconds() - _frameStart;
        _cost += cost;
        _worstCost = std::max(_worstCost, cost);
        ++_frames;

        const Standing before = _now;
        _game.Look(_now);
        _minutes += seconds / 60;
        // Only a change of the level or of what is left to buy is a step. Wins and money alone
        // leave the game flat.
        if (_now.Level != before.Level || _now.LeftToBuy != before.LeftToBuy)
        {
            _lastStep = _minutes;
        }
        // If the last step was in minute 15 and the next comes in minute 33, the row of minute 40
        // shows 18, although the wait began before minute 20.
        _longestFlat = std::max(_longestFlat, _minutes - _lastStep);
        // After one row the next is due at minute 40, less the rounding.
        if (_minutes >= (_rows + 1) * MinutesOfRow - Rounding)
        {
            PrintRow();
        }
        _frameStart = ProcessorSeconds();
    }

private:
    void PrintRow()
    {
        ++_rows;
        // Wins and losses are those since the last row; level, money and what is left to buy are
        // the current state.
        fmt::print("| `{}` | {:.0f} | {} | {} | {} | {} | {} | {:.0f} | {:.2f} | {:.1f} |\n", _game.Name, _minutes,
                   _now.Level, _now.Wins - _lastRow.Wins, _now.Losses - _lastRow.Losses, _now.Money, _now.LeftToBuy,
                   _longestFlat, 1000 * _cost / _frames, 1000 * _worstCost);
        // Shows each row at once, even if the output goes to a file.
        std::fflush(stdout);
        _lastRow = _now;
        _longestFlat = _cost = _worstCost = 0;
        _frames = 0;
    }

    const LongPlay& _game;
    Standing _now;
    double _minutes = 0;
    double _lastStep = 0;   // the minute in which something was last reached or bought
    double _frameStart = 0; // in processor seconds
    int _rows = 0;
    Standing _lastRow;

    // Since the last row.
    double _longestFlat = 0; // the most minutes without a step, also if they began before that row
    double _cost = 0;        // in processor seconds
    double _worstCost = 0;
    int _frames = 0;
};
}

LongPlay::LongPlay(const char* name, void (*look)(Standing&)) : Name(name), Look(look)
{
    All().push_back(this);
}

std::vector<const LongPlay*>& LongPlay::All()
{
    // Built at first use, since the games' files register their LongPlay before main.
    static std::vector<const LongPlay*> all;
    return all;
}

void PrintLongPlayTable(std::string_view part, int minutes)
{
    fmt::print("| Game | Minutes | Level | Won | Lost | Money | Left to buy | Flat, min | Frame, ms | Worst, ms |\n"
               "| --- | --- | --- | --- | --- | --- | --- | --- | --- | --- |\n");
    for (const LongPlay* game : LongPlay::All())
    {
        if (std::string_view(game->Name).contains(part))
        {
            // A new Chronicle for each game, so that nothing carries over.
            Chronicle chronicle{*game};
            PlayOn(
                game->Name, minutes, [&] { chronicle.BeginRun(); },
                [&](double seconds) { chronicle.EndFrame(seconds); });
        }
    }
}
}
