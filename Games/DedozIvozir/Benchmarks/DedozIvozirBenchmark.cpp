#include "Benchmarks/GameBenchmark.h"
#include "Engine/Testing/Player.h"
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirCharacterVisuals.h"
#include "Games/DedozIvozir/Testing/Runner.h"

using namespace Corvalenta;
using namespace Corvalenta::DedozIvozir;

// A generated level of seven chunks in rage, with its walls and traps.
GAME_BENCHMARK(DedozIvozir)
{
    Player& player = bench.Start("DedozIvozir", {{"dedozivozir.json", R"({"Level": 23})"}});
    Runner runner{player};
    runner.AwaitMenu();
    runner.Run(Runner::Aim::Grow, [] { return Runner::Giant().IsRageOn(); });
    const float start = Runner::Giant().GetNode().Position().z;
    bench.Measure(
        [&] { runner.Run(Runner::Aim::Grow, [&] { return Runner::Giant().GetNode().Position().z > start + 60; }); });
}

// The strongest kick, through both walls at their farthest.
GAME_BENCHMARK(DedozIvozirFlight)
{
    Player& player =
        bench.Start("DedozIvozir", {{"dedozivozir.json", R"({"KickLevel": 40, "WallDistanceLevel": 20})"}});
    Runner runner{player};
    runner.AwaitMenu();
    runner.Run();
    bench.Measure([&] { runner.Fight(); });
}
