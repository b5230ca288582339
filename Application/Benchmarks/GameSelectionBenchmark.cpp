#include "Benchmarks/GameBenchmark.h"

using namespace Corvalenta;

// With all 19 games there are 22 cards and 5 pages, each with a running slide show.
GAME_BENCHMARK(GameSelection)
{
    constexpr const char* promotedGamesAreOpen = R"({ "LastSavedVersion": "1.0.0",
        "UnlockedGames": ["raraduvavad", "growtheater", "dedozivozir", "rovivovoduze", "veruravivezer"] })";
    Player& player = bench.Start("ExampleGame", {{"save_state.json", promotedGamesAreOpen}});
    player.AwaitShown("ExampleUI/_logButton", 20);
    player.Advance(1);
    player.Back();
    player.AwaitShown("CarouselGameSelectionUIRoot/_dailyMixContainer");
    player.Advance(1);
    // Down and up again, for long enough that every slide changes.
    bench.Measure(
        [&]
        {
            for (const float way : {350, 350, 350, 350, 350, -350, -350, -350, -350, -350})
            {
                player.Drag(Spot::MiddleOfScreen(), Spot::MiddleOfScreen().Look().Pixel + Vector2(0, way), 0.8);
                player.Advance(0.2);
            }
        });
}
