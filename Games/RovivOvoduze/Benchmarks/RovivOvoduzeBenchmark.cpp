#include "Benchmarks/GameBenchmark.h"
#include "Engine/Testing/Player.h"
#include "Games/RovivOvoduze/Testing/LateRestaurant.h"
#include "Shared/Testing/MetaPlay.h"

using namespace Corvalenta;

// The line and the lane fill up while all tables are eating; then the player collects 20,000.
GAME_BENCHMARK(RovivOvoduze)
{
    Player& player = bench.Start("RovivOvoduze", RovivOvoduze::FilesWith(RovivOvoduze::RushHour()));
    Shared::DealWithMetaLayer(player);
    player.AwaitShown("OverlayUI/_gameCurrency", 30);
    player.AdvanceUntil([&] { return Spot("RovivOvoduzeBoostButtonMV").Look().Obstacle.empty(); }, 20);
    player.Tap("RovivOvoduzeBoostButtonMV");
    player.Stand(28);
    bench.Measure(
        [&]
        {
            player.FindWayTo(Vector3(2.1f, 0, 8));
            player.Stand(4);
        });
}
