/*
 * Measures how the game copes with dragging a bench out of the inventory into a crowded garden.
 * Two save files are composed as JSON text, one for the garden and one for the player's inventory,
 * chests and pet. The benchmark starts the game from them and opens the panel, and only the drag
 * itself is measured. Both files draw on the same list of kinds, and their chests and pedestals
 * have to match in number.
 */
#include "Benchmarks/GameBenchmark.h"
#include "Engine/Math/Vector.h"
#include "Engine/Testing/Player.h"
#include "Utils/Values/ShortGuid.h"

#include <fmt/format.h>

#include <array>
#include <cstddef>
#include <string>

namespace Corvalenta::Home
{
namespace
{
// At 12 to a row, this makes 12 full rows and 6 items in a thirteenth.
constexpr int ItemCount = 150;
// The inventory is filled from this list too, so "bench" has to stay in it for the drag to find
// its item.
constexpr std::array Kinds{"chair",    "table",      "bench",      "bed",     "lamp",
                           "fence",    "flower_pot", "tree",       "snowman", "pet_bed",
                           "pet_bowl", "flower_bed", "fruit_tree", "die",     "food_dispenser",
                           "campfire", "hammock",    "fountain",   "tent",    "windmill"};

// The whole garden, with items in rows across it. Three of them are pedestals, for the player's three chests.
std::string FullPlot()
{
    constexpr int itemsPerRow = 12;
    constexpr int cellsPerItem = 3;
    std::string items;
    for (int i = 0; i < ItemCount; ++i)
    {
        const bool isPedestal = i >= 5 && i < 8;
        // Evaluated from left to right: item 13 is the second in the second row, so x is 1 * 3 -
        // 18 = -15 and z is 1 * 3 + 15 = 18. In all, x runs from -18 to 15 and z from 15 to 51.
        const int x = i % itemsPerRow * cellsPerItem - 18; // from the western edge of the garden
        const int z = i / itemsPerRow * cellsPerItem + 15; // behind the place where the player arrives
        // Doubled braces come out as single ones. The comma goes before every item but the first,
        // as JSON allows none after the last.
        items +=
            fmt::format(R"({}{{"ItemId": "{}", "Guid": "{}", "Position": {{"X": {}, "Z": {}}}}})", i > 0 ? "," : "",
                        isPedestal ? "Chest Slot" : Kinds[static_cast<std::size_t>(i) % Kinds.size()],
                        Utils::ShortGuid::New().ToString(), x, z);
    }
    return fmt::format(R"({{"GridSaveState": {{"GridItems": [{}], "UnlockedSectionIds":
    ["C1", "E1", "W1", "W0", "E0", "C2", "W2", "E2", "C3", "W3", "E3"]}}}})",
                       items);
}

std::string RichPlayer()
{
    std::string inventory;
    for (const char* kind : Kinds)
    {
        inventory += fmt::format(R"({}{{"ItemId": "{}", "Amount": 3}})", inventory.empty() ? "" : ",", kind);
    }
    // A function rather than a text, so that each of the three chests gets a Guid of its own.
    const auto chest = []
    {
        return fmt::format(
            R"({{"Data": {{"DurationInSeconds": 3600, "Config": "default", "Guid": "{}", "HasSlotBeenSeen": true}}}})",
            Utils::ShortGuid::New().ToString());
    };
    return fmt::format(R"({{"LastSavedVersion": "1.0.0", "InventoryItems": [{}],
    "ChestUnlocks": {{"ChestUnlockSlots": [{}, {}, {}]}},
    "PetsSaveState": {{"UnlockedPets": ["fox"], "CurrentPrimaryPet": "fox"}},
    "FirstTimeUserExperienceSaveState": {{"HasSeenItemTutorial": true}}}})",
                       inventory, chest(), chest(), chest());
}
}

GAME_BENCHMARK(Home)
{
    Player& player = bench.Start("Home", {{"home.json", FullPlot()}, {"save_state.json", RichPlayer()}});
    player.AwaitShown("_panel/_toggleButton", 30);
    player.Tap("_panel/_toggleButton");
    // Gives the panel time to open, so that this is not part of the measurement.
    player.Advance(1);
    bench.Measure([&] { player.Drag("_panel/bench", Vector3{0, 0, 22}, 6); });
}
}
