#include "Benchmarks/GameBenchmark.h"
#include "Engine/Testing/Player.h"

namespace Corvalenta::Legacy
{
// Nine racers with their spray, while they are still close together.
GAME_BENCHMARK(Slide)
{
    Player& player = bench.Start("Slide");
    player.Tap("StartScreen/_startButton");
    player.Advance(2.7); // until everybody rides
    bench.Measure([&] { player.Advance(8); });
}
}
