#include "Application/Testing/GameService.h"
#include "Benchmarks/GameBenchmark.h"
#include "Engine/Scene/Scene.h"
#include "Games/GrowthEater/Scripts/GrowthEaterSession.h"
#include "Games/GrowthEater/Testing/Gobbler.h"

using namespace Corvalenta;
using namespace Corvalenta::GrowthEater;

namespace
{
// Starts the largest map at size level 9, counting the boost that the tutorial asks for, and with more time than
// upgrades can give. There is no gift, because that comes only in the first attempt.
Player& BeginLargeMap(Benchmarks::GameBench& bench)
{
    Player& player = bench.Start(
        "GrowthEater", {{"growtheater.json", R"({"Level": 10, "LevelAttempts": 1, "SizeLevel": 8, "TimeLevel": 9})"}});
    Gobbler{player}.AwaitMenu(10);
    player.Tap(Gobbler::SizeBoost);
    player.Tap(Gobbler::Start);
    return player;
}

const GrowthEaterLevelState& State()
{
    return Application::GameService<GrowthEaterSession>().State();
}
}

GAME_BENCHMARK(GrowthEater)
{
    constexpr Vector3 Stack{-5, 0, 6}; // collapses when the eater touches it
    Player& player = BeginLargeMap(bench);
    bench.Measure(
        [&]
        {
            player.WalkTo(Stack, /*distance=*/2);
            Gobbler{player}.Eat(10);
        });
    player.Await([] { return State().PlayerSizeLevel.Get() > 8; }, "the eater has grown meanwhile", 0);
}

GAME_BENCHMARK(GrowthEaterBoss)
{
    Player& player = BeginLargeMap(bench);
    Gobbler{player}.Eat();
    player.Tap(Gobbler::NoMoreTime);
    player.AwaitShown(Gobbler::Fire);
    player.Await([] { return State().PlayerAmmunition.Get() >= 350; }, "there are 350 shots", 0);
    bench.Measure([&] { player.HoldUntil([&] { return !player.IsShown(Gobbler::Fire); }, Gobbler::Fire); });
}
