#include "Benchmarks/GameBenchmark.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindNode.h"
#include "Games/RiruRazadav/Scripts/Island/Island.h"
#include "Games/RiruRazadav/Testing/Builder.h"

using namespace Corvalenta;
using RiruRazadav::Builder;
using RiruRazadav::Island;

namespace
{
// A busy town: each field lasts and has one worker, and each of the other 20 villagers always has a coin in the air.
constexpr const char* BusyTown = R"([
  { "key": "RiruRazadav/Settings", "RiruRazadavGameSettings": { "BuildCostIncrease": 0.12, "MaxVillagersPerFarm": 1,
    "ContinueFarmingSameSpot": true, "VillagerIdleRewardTime": 1,
    "Levels": ["RiruRazadav/Level1"], "RandomLevelPool": ["RiruRazadav/Level1"] } },
  { "key": "RiruRazadav/Level1", "RiruRazadavLevelData": { "Tasks": [ { "Type": "Land", "Amount": 99 } ] } } ])";

// Counted from 0. Any level would do but the first three, which treat the player as a newcomer.
constexpr int LevelIndex = 9;

// Starts with 25 pieces of land. The two rows at the back carry 35 storeys.
Player& StartFullestTown(Benchmarks::GameBench& bench)
{
    constexpr int storeysByRow[] = {0, 0, 0, 3, 4};
    std::vector<Vector3Int> cells;
    for (int row = 0; row < 5; ++row)
    {
        for (int x = -2; x <= 2; ++x)
        {
            for (int y = 0; y <= storeysByRow[row]; ++y)
            {
                cells.emplace_back(x, y, row - 2);
            }
        }
    }
    constexpr int coins = 100'000; // enough for every block that a benchmark builds
    return bench.Start("RiruRazadav", {{"rirurazadav.json", Builder::RecordOf(LevelIndex, /*task=*/0, coins, cells)}},
                       BusyTown);
}

Player& AwaitFullestTown(Benchmarks::GameBench& bench)
{
    Player& player = StartFullestTown(bench);
    Builder{player}.AwaitLevel(LevelIndex);
    player.Await([] { return Builder::Town().FarmAmount() == 15 && FindNode("_flyingCoins")->ChildCount() >= 20; },
                 "15 fields are planted and 20 coins fly", 60);
    return player;
}
}

GAME_BENCHMARK(RiruRazadav)
{
    Player& player = AwaitFullestTown(bench);
    bench.Measure([&] { player.Advance(5); });
}

// Measures building. The worst frames are those in which a block is placed and the navigation surface is rebuilt.
GAME_BENCHMARK(RiruRazadavPlacement)
{
    Builder builder{AwaitFullestTown(bench)};
    bench.Measure(
        [&]
        {
            for (int x = -2; x <= 2; ++x)
            {
                builder.Build({x, 0, -3});
            }
        });
}

// Measures how a saved island is restored, with a new block and a new navigation surface in nearly every frame.
GAME_BENCHMARK(RiruRazadavRebuild)
{
    Player& player = StartFullestTown(bench);
    player.Await([] { return FindInScenes<Island>(Search::Active) && Builder::Town().BlockCount() > 0; }, "it begins");
    bench.Measure([&] { player.Await([] { return Builder::Town().BlockCount() == 60; }, "the island stands"); });
}
