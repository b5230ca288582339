/*
 * Measures play only once the log button is shown, leaving loading out.
 */
#include "Benchmarks/GameBenchmark.h"

GAME_BENCHMARK(ExampleGame)
{
    Corvalenta::Player& player = bench.Start("ExampleGame");
    player.AwaitShown("ExampleUI/_logButton", 20);
    bench.Measure([&] { player.Advance(5); });
}
