#include "Benchmarks/GameBenchmark.h"
#include "Engine/Testing/Player.h"
#include "Legacy/Scripts/SandBox/BlockSimulation.h"
#include "Legacy/Scripts/SandBox/GameManager.h"
#include "Legacy/Scripts/SandBox/GridManager.h"

namespace Corvalenta::Legacy::SandBox
{
// 400 blocks of which 60 fall, 200 in the backpack, 6 monsters and 2 turrets.
GAME_BENCHMARK(SandBox)
{
    Player& player = bench.Start("SandBox");
    player.Advance(1);
    GridManager& grid = *GridManager::Instance();
    for (int i = 0; i < 200; ++i)
    {
        constexpr Pose withoutFlight{};
        GameManager::Instance()->AddBlockToInventory("Block Soil", withoutFlight, 1);
    }
    // The sand begins in the air, in two layers of 6 by 5. The soil is piled up on 12 by 2 cells.
    for (int i = 0; grid.Blocks().size() < 400; ++i)
    {
        const bool falls = i < 60;
        const Vector3Int cell =
            falls ? Vector3Int(9 + i % 6, 8 + i / 6 % 5, 24 + i / 30) : Vector3Int(i % 12, 14 + i / 12 % 2, 0);
        grid.CreateBlock(grid.GetBlockByName(falls ? "Block Sand" : "Block Soil"), cell,
                         /*findFreeVerticalPosition=*/true, /*ignoreBusy=*/true);
    }
    grid.Simulation().Simulate(0).Forget();
    bench.Measure([&] { player.Advance(8); });
}
}
