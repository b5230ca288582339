#include "Benchmarks/GameBenchmark.h"
#include "Engine/Math/Vector.h"
#include "Shared/Testing/MetaPlay.h"
#include "Shared/Testing/Yard.h"

namespace Corvalenta::Shared
{
GAME_BENCHMARK(Yard)
{
    Player& player = bench.Start("ExampleGame");
    // The yard takes the place of that game before the application looks for it.
    player.Restart();
    YardController::AddAssets();
    DealWithMetaLayer(player);
    player.Await([] { return YardController::Find() && YardController::Find()->IsOpen(); }, "the yard is open", 20);
    // The waypoints stand in a circle around the yard, which has two of its own.
    constexpr int waypoints = 18;
    for (int i = 0; i < waypoints; ++i)
    {
        const float yaw = 360.0f * static_cast<float>(i) / waypoints;
        YardController::Find()->AddWaypoint(DirectionOfYaw(yaw) * 30.0f);
    }
    bench.Measure([&] { player.WalkAlong({{-8, 0, -8}, {8, 0, -8}, {8, 0, -1}, {0, 0, -1}}); });
}
}
