/*
 * Builds the text of save files for a restaurant that is far advanced. `BuiltUp` writes the
 * unlocks for a given progress, `RushHour` adds full piles, seated guests and boosts to it, and
 * `FilesWith` wraps such text into the two files. The pieces are JSON members without the braces
 * around them, so that they can be joined with commas.
 */
#include "Games/RovivOvoduze/Testing/LateRestaurant.h"

#include <fmt/format.h>

#include <algorithm>

namespace Corvalenta::RovivOvoduze
{
// Both arguments follow a comma, so they need at least one member and no comma at either end.
// Doubled braces in the formats come out as single ones.
SavedFiles FilesWith(const std::string& level, const std::string& application)
{
    return {{"rovivovoduze.json",
             fmt::format(R"({{"LastLevel": "Devorevira", "Levels": [{{"Name": "Devorevira", {}}}]}})", level)},
            {"save_state.json",
             fmt::format(R"({{"LastSavedVersion": "1.0.0", "CurrentGame": "rovivovoduze", {}}})", application)}};
}

std::string BuiltUp(Progress progress)
{
    // The first entry is written without a comma, so that `add` can put one before each further
    // entry.
    std::string unlocks = R"({"Name": "Entrance", "UpgradeLevel": 1})";
    const auto add = [&](const std::string& name, int level)
    { unlocks += fmt::format(R"(, {{"Name": "{}", "UpgradeLevel": {}}})", name, level); };
    for (const char* name :
         {"HR Office", "Upgrade Office", "Cashier Unlocked", "Cleaning Unlock Flag 1", "Burger Package Sold Flag"})
    {
        add(name, 1);
    }
    for (const char* name : {"Cashier Counter", "Drive Thru Counter", "Packing Table"})
    {
        add(name, progress.StationLevel);
    }
    for (int table = 1; table <= progress.Tables; ++table)
    {
        add(fmt::format("Table {}", table), 1);
    }
    // With the third, sixth and ninth table, another grill is offered.
    const int grills = std::min(4, 1 + progress.Tables / 3);
    // Five tables give 1 + 5 / 3 = 2 grills and nine give 4; more tables add none.
    for (int grill = 1; grill <= grills; ++grill)
    {
        add(fmt::format("Burger Machine {}", grill), progress.StationLevel);
    }
    return fmt::format(R"("Unlocks": [{}], "HasBeenGivenInitialMoney": true, "HasDoneFirstTrashUnlock": true,
                          "HasSoldBurgerBox": true, "BurgersSold": 50)",
                       unlocks);
}

std::string RushHour()
{
    std::string piles = R"("Cashier Counter Money": 20000, "Drive Thru Money": 500, "Packing Table Boxes": 8)";
    std::string guests;
    for (int table = 1; table <= Everything.Tables; ++table)
    {
        // The first six tables have two seats, the later ones four.
        const int seats = table <= 6 ? 2 : 4;
        piles += fmt::format(R"(, "Table {0} Money": 500, "Table {0} Burgers": 12)", table);
        // Only the guests need a check for the comma, since `piles` already has entries. The first
        // seat is written without an index, and the others count from 1. Table 1 thus gets one
        // seat without an index and one with the index 1, each with three burgers.
        guests += fmt::format(R"({}"{}": {{"SeatIndexes": [{{"BurgerCount": 3}})", table > 1 ? ", " : "", table);
        for (int seat = 1; seat < seats; ++seat)
        {
            guests += fmt::format(R"(, {{"SeatIndex": {}, "BurgerCount": 3}})", seat);
        }
        guests += "]}";
    }
    for (const char* station : {"Burger Machine 1", "Burger Machine 2", "Burger Machine 3", "Burger Machine 4",
                                "Cashier Counter", "Packing Table"})
    {
        piles += fmt::format(R"(, "{} Burgers": 24)", station);
    }
    // The end times lie far in the future, so that the boosts are still running whenever the save
    // is loaded.
    return fmt::format(R"({}, {}, "PileCounts": {{{}}}, "CustomersAtTables": {{{}}}, "SpawnedPowerups": {{"Boosts": [
        {{"Type": "money_booster", "EndTime": "2100-01-01T00:00:00Z"}},
        {{"Type": "movement_speed_booster", "PositionIndex": 1, "EndTime": "2100-01-01T00:00:00Z"}},
        {{"Type": "carrying_capacity_booster", "PositionIndex": 2, "EndTime": "2100-01-01T00:00:00Z"}}]}})",
                       BuiltUp(Everything), AllUpgrades, piles, guests);
}
}
