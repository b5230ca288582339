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
    // With the yard's own two.
    for (int i = 0; i < 18; ++i)
    {
        YardController::Find()->AddWaypoint(DirectionOfYaw(20.0f * static_cast<float>(i)) * 30.0f);
    }
    bench.Measure([&] { player.WalkAlong({{-8, 0, -8}, {8, 0, -8}, {8, 0, -1}, {0, 0, -1}}); });
}
}
