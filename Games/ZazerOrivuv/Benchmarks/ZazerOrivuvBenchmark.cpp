#include "Benchmarks/GameBenchmark.h"
#include "Games/ZazerOrivuv/Testing/Driller.h"

using Corvalenta::ZazerOrivuv::Driller;

namespace
{
// A saved state at the highest kind of stack, with 100 rings of 12 segments.
const Corvalenta::PlayersFiles HighestStack{{"zazerorivuv.json", R"({"CurrentLevelIndex": 51})"}};
}

GAME_BENCHMARK(ZazerOrivuv)
{
    Driller driller{bench.Start("ZazerOrivuv", HighestStack)};
    driller.AwaitLevel();
    bench.Measure([&] { driller.Dig(); });
}

// Measures the change to the next attempt, which is like that to the next level. The worst frame is the one that builds
// the new stack behind the loading screen.
GAME_BENCHMARK(ZazerOrivuvNextLevel)
{
    Corvalenta::Player& player = bench.Start("ZazerOrivuv", HighestStack);
    Driller driller{player};
    driller.AwaitLevel();
    driller.Crash();
    player.Tap(Driller::GiveUp);
    player.Tap(Driller::TryAgain);
    bench.Measure([&] { driller.AwaitLevel(); });
}
