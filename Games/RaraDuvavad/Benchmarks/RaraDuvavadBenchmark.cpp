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
    std::vector<std::string> trees;
    for (int id = 0; id < 36; ++id)
    {
        trees.push_back(fmt::format(R"({{ "TreeId": {}, "RemainingHealth": 99, "Logs": {{ "Amount": 7 }} }})", id));
    }
    const std::string record = fmt::format(
        R"({{ "CompletedLevelCount": 11, "CapacityLevelIndex": 12, "Trees": [{}], "CollectedLogsTreeTypeIndexes": [{}],
              "HasUsedFirstForcedBoostToken": true, "HasUsedSecondForcedBoostToken": true,
              "HasUsedThirdForcedBoostToken": true }})",
        fmt::join(trees, ","), fmt::join(std::vector<int>(100, 3), ","));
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

// The town after three and a half hours of play, with its villagers. Four more houses are built in each second.
GAME_BENCHMARK(RaraDuvavadTown)
{
    std::vector<BuilderModeBuildingData> buildings;
    for (int index = 0; index < 300; ++index)
    {
        buildings.push_back({{index % 9 - 4, index / 81, index / 9 % 9 - 4}, BuilderModeBuildingType::House});
    }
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
                player.TapWorld(Vector3(tap % 4, 2.5f, -3));
                player.Advance(0.2);
            }
        });
}
