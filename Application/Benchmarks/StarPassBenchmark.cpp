/*
 * Measures opening and scrolling the star road. The save state is handed to the start of the game,
 * so the road already has its progress when the measured body opens it. The body then drags
 * between two points given as fractions of the screen.
 */
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Application/Testing/ApplicationServices.h"
#include "Benchmarks/GameBenchmark.h"
#include "Engine/Window/Screen.h"

namespace Corvalenta::Application
{
// Opens a road of 20 steps, half of them glowing in all tiers, and scrolls along it.
GAME_BENCHMARK(StarPass)
{
    Player& player = bench.Start("ExampleGame", {{"save_state.json", R"({ "LastSavedVersion": "1.0.0",
        "MissionRoadSaveState": { "CompletedRoadsCount": 1, "CompletedStepsCount": 10, "IsMidTierUnlocked": true,
            "IsHighTierUnlocked": true, "HasCollectedFirstStepReward": true, "HasCollectedFirstGameUnlockReward": true } })"}});
    player.AwaitShown("ExampleUI/_logButton", 20);
    const Vector2 screen = Screen::Current().Size.Get();
    // A drag covers 0.35 of the screen's height, such as 700 of 2000 pixels.
    const Vector2 high = screen * Vector2(0.7f, 0.65f);
    const Vector2 low = screen * Vector2(0.7f, 0.3f);
    bench.Measure(
        [&]
        {
            // Nothing awaits the opening itself; the wait for the close button tells when dragging
            // can begin.
            ApplicationServices().Resolve<IUniversalBottomMetaBarController>().ShowStarRoad({}).Forget();
            player.AwaitShown("MissionRoadUIRoot/_closeButton");
            for (const bool isOnward : {true, true, false, false, false, false})
            {
                player.Drag(isOnward ? low : high, isOnward ? high : low, 0.5);
            }
        });
}
}
