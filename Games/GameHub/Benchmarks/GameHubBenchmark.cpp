/*
 * Measures walks through the hub at its fullest. Two records written here as JSON give it twelve
 * unlocked rooms, a full pile of coins and three running chests. Measuring begins only when the
 * player stands beside the pile and the visitors have come, so that neither loading nor the
 * filling of the house counts.
 */
#include "Benchmarks/GameBenchmark.h"
#include "Engine/Scene/Node.h"
#include "Engine/Testing/Player.h"
#include "Games/GameHub/Scripts/Visitors/VisitorBehaviour.h"
#include "Games/GameHub/Testing/HubPlay.h"
#include "Utils/Values/ShortGuid.h"

#include <fmt/format.h>

#include <cstddef>
#include <string>

namespace Corvalenta::GameHub
{
namespace
{
constexpr int RoomCount = 12;
// 12 + 3 = 15 visitors, the number awaited before measuring.
constexpr std::size_t MostVisitors = RoomCount + 3; // up to three more guests come than there are rooms
constexpr int MostCoinsOnPile = 250;                // ten layers of 5 x 5

std::string FullHouse()
{
    std::string rooms;
    for (int i = 0; i < RoomCount; ++i)
    {
        // Doubled braces are literal ones to fmt. The comma goes before each room but the first,
        // so the list has none at its end.
        rooms +=
            fmt::format(R"({}{{"Index": {}, "IsUnlocked": true, "AssignedGame": "raraduvavad"}})", i > 0 ? "," : "", i);
    }
    return fmt::format(R"({{"Rooms": [{}], "VisitorBankStack": {}, "HasSeenTutorialCompleteMessage": true}})", rooms,
                       MostCoinsOnPile);
}

std::string ThreeRunningChests()
{
    const auto chest = []
    {
        // The end lies far ahead, so that the chests are still running during the measurement. The
        // lambda is called once for each chest, which gives each a guid of its own.
        return fmt::format(
            R"({{"Data": {{"DurationInSeconds": 3600, "EndTimeUtc": "2100-01-01T00:00:00Z", "Config": "default",
            "Guid": "{}", "HasSlotBeenSeen": true}}}})",
            Utils::ShortGuid::New().ToString());
    };
    return fmt::format(R"({{"LastSavedVersion": "1.0.0", "ChestUnlocks": {{"ChestUnlockSlots": [{}, {}, {}]}}}})",
                       chest(), chest(), chest());
}
}

GAME_BENCHMARK(GameHub)
{
    Player& player = bench.Start("GameHub", {{"gamehub.json", FullHouse()}, {"save_state.json", ThreeRunningChests()}});
    AwaitHouse(player);
    WalkInHouse(player, BesideCoinPile);
    // Counts active visitors only, and waits at most 60 seconds for them.
    player.Await([] { return FindHouse()->GetAllBelow<VisitorBehaviour>(Search::Active).size() >= MostVisitors; },
                 "the house is full", 60);
    bench.Measure(
        [&]
        {
            constexpr Vector3 fartherDownCorridor{0, 0, 14};
            // The player was left beside the pile, so that stepping onto it falls within the
            // measurement.
            WalkInHouse(player, CoinPile);
            WalkInHouse(player, fartherDownCorridor);
        });
}
}
