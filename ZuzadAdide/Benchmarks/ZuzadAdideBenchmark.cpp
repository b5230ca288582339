#include "Benchmarks/GameBenchmark.h"
#include "Engine/Testing/Player.h"
#include "ZuzadAdide/Tests/Driver.h"

namespace Corvalenta::ZuzadAdide
{
// Well into a run: tiles are swapped, and the train drives on to the next grid, twice.
GAME_BENCHMARK(ZuzadAdide)
{
    Player& player = bench.Start("ZuzadAdide");
    player.Reaction = 0.1;
    for (int grid = 0; grid < 6; ++grid)
    {
        PassGrid(player);
    }
    bench.Measure(
        [&]
        {
            PassGrid(player);
            PassGrid(player);
        });
}
}
