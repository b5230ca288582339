/*
 * Times a climb in the heaviest level. The game starts with FullestLevel in place of its first
 * level, and the marks are scattered over the cliff once the start button is shown. The measured
 * part runs until the player's last strike is above a height of 25.
 */
#include "Benchmarks/GameBenchmark.h"
#include "Engine/Content/Loading.h"
#include "Games/RozIderuvu/Testing/Alpinist.h"

using namespace Corvalenta;
using RozIderuvu::Alpinist;

namespace
{
// Seven pieces with over 150 walls, six of them moving, and five climbers.
constexpr const char* FullestLevel =
    R"([ { "key": "RozIderuvu/Levels/First", "template": { "base": "RozIderuvu/Levels/Third",
    "RozIderuvuLevel": { "levelStructure": ["Hard", "Hard", "Hard", "Hard", "Hard", "Hard"] } } } ])";
constexpr int Marks = 200;

Task<> LeaveMarks(Node& level)
{
    // The fixed seed puts the marks in the same places in each run.
    Random random{1};
    const Node& original = co_await InstantiateAsync<Node>("RozIderuvu/Mark");
    for (int i = 0; i < Marks; ++i)
    {
        Clone(original, &level, Pose{{random.Float(-2, 2), random.Float(2, 50), 0}});
    }
}
}

GAME_BENCHMARK(RozIderuvu)
{
    Player& player = bench.Start("RozIderuvu", {}, FullestLevel);
    Alpinist alpinist{player};
    player.AwaitShown(Alpinist::StartButton, 30);
    LeaveMarks(Alpinist::Race().EffectParent()).Forget();
    alpinist.StartClimb();
    bench.Measure([&] { alpinist.Climb([] { return Alpinist::Own().CurrectHeight() > 25; }); });
}
