#include "Benchmarks/GameBenchmark.h"
#include "Games/GrowthEater/Testing/Gobbler.h"

using namespace Corvalenta;
using GrowthEater::Gobbler;

namespace
{
// The large map, at size level 9. The tutorial's token has to be spent first.
Gobbler BeginLargeMap(Player& player)
{
    Gobbler gobbler{player};
    gobbler.AwaitMenu(10);
    player.Tap("GESizeBoostButton");
    player.Tap(Gobbler::Start);
    return gobbler;
}

const PlayersFiles Grown{{"growtheater.json", R"({"Level": 10, "LevelAttempts": 1, "SizeLevel": 8})"}};
}

GAME_BENCHMARK(GrowthEater)
{
    Gobbler gobbler = BeginLargeMap(bench.Start("GrowthEater", Grown));
    bench.Measure([&] { gobbler.Eat(10); });
}

GAME_BENCHMARK(GrowthEaterBoss)
{
    Player& player = bench.Start("GrowthEater", Grown);
    BeginLargeMap(player).Eat();
    player.AwaitShown(Gobbler::NoMoreTime, 60);
    player.Tap(Gobbler::NoMoreTime);
    player.AwaitShown(Gobbler::Fire);
    bench.Measure([&] { player.HoldUntil([&] { return !player.IsShown(Gobbler::Fire); }, Gobbler::Fire); });
}
