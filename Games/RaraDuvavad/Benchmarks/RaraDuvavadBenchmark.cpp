#include "Benchmarks/GameBenchmark.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeBuildingData.h"
#include "Shared/Testing/MetaPlay.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

using namespace Corvalenta;
using namespace Corvalenta::RaraDuvavad;

// The last level with all its trees, 252 logs on the ground and 100 on the player's back. Then the magnet pulls the
// logs to the player.
GAME_BENCHMARK(RaraDuvavad)
{
    constexpr int redwood = 3;
    std::vector<std::string> trees;
    constexpr int choppedTrees = 36; // with seven logs below each
    for (int id = 0; id < choppedTrees; ++id)
    {
        trees.push_back(fmt::format(R"({{ "TreeId": {}, "RemainingHealth": 99, "Logs": {{ "Amount": 7 }} }})", id));
    }
    const std::string record = fmt::format(
        R"({{ "CompletedLevelCount": 11, "CapacityLevelIndex": 12, "Trees": [{}], "CollectedLogsTreeTypeIndexes": [{}],
              "HasUsedFirstForcedBoostToken": true, "HasUsedSecondForcedBoostToken": true,
              "HasUsedThirdForcedBoostToken": true }})",
        fmt::join(trees, ","), fmt::join(std::vector<int>(100, redwood), ","));
    Player& player = bench.Start("RaraDuvavad", {{"raraduvavad.json", record}});
    Shared::DealWithMetaLayer(player);
    player.Await([&] { return player.IsShown("OverlayUI/_magnetFreeText"); }, "the magnet is offered", 30);
    bench.Measure(
        [&]
        {
            player.Tap("wc-magnet-boost-button");
            player.WalkTo(Vector3(0, 0, 11));
            player.Stand(3);
        });
}

// A town of 300 houses, with its villagers. Four more houses are built in each second.
GAME_BENCHMARK(RaraDuvavadTown)
{
    constexpr int side = 9; // of the square on which houses may stand
    std::vector<BuilderModeBuildingData> buildings;
    for (int index = 0; index < 300; ++index)
    {
        const int storey = index / (side * side);
        const Vector3Int cell(index % side - side / 2, storey, index / side % side - side / 2);
        buildings.push_back({cell, BuilderModeBuildingType::House});
    }
    // Phase 1 is the one in which taps build.
    const std::string record =
        fmt::format(R"({{ "CurrentLevelPhase": 1, "BuilderWoodAmount": 9000, "SerializedBuilderModeData": "{}" }})",
                    SerializeBuildings(buildings));
    Player& player = bench.Start("RaraDuvavad", {{"raraduvavad.json", record}});
    player.Await([&] { return player.IsShown("BuilderModeUI/_costLabel"); }, "the town is shown", 30);
    player.Advance(5);
    player.Reaction = 0;
    bench.Measure(
        [&]
        {
            for (int tap = 0; tap < 20; ++tap)
            {
                const Vector3 houseAtTheFront(tap % 4, 2.5f, -3);
                player.TapWorld(houseAtTheFront);
                player.Advance(0.2);
            }
        });
}
