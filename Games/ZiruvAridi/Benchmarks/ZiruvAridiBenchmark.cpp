#include "Benchmarks/GameBenchmark.h"
#include "Games/ZiruvAridi/Scripts/Racers/Slider.h"
#include "Games/ZiruvAridi/Testing/Rider.h"

using Corvalenta::ZiruvAridi::Rider;

// The start of the longest track: eight racers with spray and tags, the whole slide in sight, and the speed lines of a
// boost.
GAME_BENCHMARK(ZiruvAridi)
{
    Corvalenta::Player& player =
        bench.Start("ZiruvAridi", {{"ziruvaridi.json", R"({"CurrentWorld": 2, "CurrentLevel": 3})"}});
    Rider rider{player};
    rider.StartRace();
    Rider::Me().ForceSpeedUp(2, 1); // as a boost does
    bench.Measure([&] { rider.Ride([] { return Rider::DistanceOf(Rider::Me()) > 250; }); });
}
