#include "Benchmarks/GameBenchmark.h"
#include "Games/TownMerge/Scripts/Rules/BoardTouch.h"
#include "Games/TownMerge/Scripts/Rules/Progress.h"
#include "Games/TownMerge/Testing/Islander.h"

using namespace Corvalenta;
using namespace Corvalenta::TownMerge;

namespace
{
constexpr int Towers = 40;
constexpr int LastLevelWithLand = 14;

// A full board: all 64 tiles are raised and carry 30 items, and the houses stand in towers around them.
PlayersFiles FullestIsland(int storeys)
{
    constexpr std::pair<const char*, int> Kinds[] = {{"Wood", 2},  {"Stone", 2},    {"Orange", 3},
                                                     {"Shell", 3}, {"Mushroom", 3}, {"Crystal", 3}};
    TownMergeSaveData board = SettledIsland(LastLevelWithLand);
    const std::size_t tiles = board.Blocks.size();
    board.CompletedCharacterBlocks = {"Mason", "Grocer", "Gardener", "Mayor", "Forager", "Seer", "Queen"};
    for (int i = 0; i < 30; ++i)
    {
        board.Blocks.push_back({.Coordinates = Above(board.Blocks[tiles - 1 - i].Coordinates),
                                .ID = Kinds[i % 6].first,
                                .Level = i / 6 % 2});
    }
    for (int i = 0; i < Towers * storeys; ++i)
    {
        const int tower = i / storeys;
        const int side = tower % 2 == 0 ? 1 : -1;
        const Vector3Int beside{side * (5 + tower / 2 % 2), 0, tower / 4};
        const Vector3Int behind{(tower - 20) % 7 - 3, 0, 6 + (tower - 20) / 7};
        const auto& [kind, houseLevel] = Kinds[(i + tower) % 6];
        board.Blocks.push_back({.Coordinates = (tower < 20 ? beside : behind) + Vector3Int(0, 1 + i % storeys, 0),
                                .ID = kind,
                                .Level = houseLevel});
    }
    board.Blocks.back().Coordinates = {0, 1, -2}; // the house that `CarryHouse` drags

    PlayersFiles files = FilesWith(board);
    files["save_state.json"] = R"({ "LastSavedVersion": "1.0.0",
        "BoostTokens": { "TokenCount": 1, "HasReceivedFreeTutorialTokensPerGame": ["townmerge"] } })";
    return files;
}

// Measures the game while the worker merges, the houses pay, and one house is dragged to and fro.
void CarryHouse(Benchmarks::GameBench& bench, int storeys)
{
    Player& player = bench.Start("TownMerge", FullestIsland(storeys));
    Islander islander{player};
    islander.AwaitIsland();
    // Wait until the first houses pay.
    player.Advance(3);
    player.Tap(Islander::WorkerButton);
    // Pick the house up before the worker's first merge, during which the board would ignore the finger.
    player.Press(Vector3(0, 1, -2));
    player.Await([] { return Islander::Isle().GetTouch().SelectedBlock() != nullptr; }, "a house is held", 1);
    bench.Measure(
        [&]
        {
            for (int carry = 0; carry < 2; ++carry)
            {
                player.Slide(0.3f, 1);
                player.Slide(-0.6f, 2);
                player.Slide(0.3f, 1);
            }
            player.Lift();
            player.Advance(0.5);
        });
    constexpr int CoinsOfManyHouses = 300; // a house pays three at a time
    player.Await(
        []
        { return Islander::Isle().GetCoinCount() > CoinsOfManyHouses && Islander::Isle().GetProgress().XpCount() > 0; },
        "the houses have paid and the worker has merged", 5);
}
}

GAME_BENCHMARK(TownMerge)
{
    CarryHouse(bench, 3);
}

// The board as it is after five hours of play.
GAME_BENCHMARK(TownMergeLate)
{
    CarryHouse(bench, 5);
}
