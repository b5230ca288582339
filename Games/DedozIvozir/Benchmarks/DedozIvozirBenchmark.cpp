#include "Benchmarks/GameBenchmark.h"
#include "Engine/Math/Vector.h"
#include "Engine/Testing/Player.h"
#include "Games/DedozIvozir/Scripts/Character/DedozIvozirCharacterVisuals.h"
#include "Games/DedozIvozir/Testing/Runner.h"

using namespace Corvalenta;
using namespace Corvalenta::DedozIvozir;

namespace
{
// A road about as full as the longest generated ones: 110 collectables, 6 walls and 4 traps. The first figures fill the
// rage.
constexpr const char* FullRoad = R"([ { "key": "DedozIvozir/Roads/1", "template": { "base": "DedozIvozir/Level",
    "children": [ { "base": "DedozIvozir/Section", "RoadPlan": { "rows": [
        "..g.. 20", "wall o b", "b$g$o 3", "wall y o", "trap disc left", "b$g$o 5", "trap pole right", "wall b y",
        "b$g$o 5", "trap spinner left", "b$g$o 5", "trap board right"] } } ] } } ])";
}

// Measures a run in rage down the middle of the road, through walls that stand side by side.
GAME_BENCHMARK(DedozIvozir)
{
    Player& player = bench.Start("DedozIvozir", {}, FullRoad);
    Runner{player}.AwaitMenu();
    const Vector2 finger{285, 450};
    player.HoldUntil([] { return Runner::Giant().IsRageOn(); }, finger, 30);
    bench.Measure([&] { player.HoldUntil([] { return !Runner::Giant().IsRageOn(); }, finger, 30); });
}

// Measures the flight through both walls at their farthest places. The kick has twice the upgrades that can be bought,
// so that it carries the boss there at any tempo.
GAME_BENCHMARK(DedozIvozirFlight)
{
    Player& player =
        bench.Start("DedozIvozir", {{"dedozivozir.json", R"({"KickLevel": 40, "WallDistanceLevel": 20})"}});
    Runner runner{player};
    runner.AwaitMenu();
    runner.Run();
    bench.Measure([&] { runner.Fight(); });
}
