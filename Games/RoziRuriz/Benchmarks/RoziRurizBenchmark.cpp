#include "Benchmarks/GameBenchmark.h"
#include "Games/RoziRuriz/Testing/Roller.h"

// The fourth arena, with 45 floes and eight fighters.
GAME_BENCHMARK(RoziRuriz)
{
    Corvalenta::RoziRuriz::Roller roller{bench.Start("RoziRuriz", {{"roziruriz.json", R"({"Attempt": 3})"}})};
    roller.StartMatch();
    bench.Measure([&] { roller.Fight(); });
}
