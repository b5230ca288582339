#pragma once

#include <map>
#include <string>

namespace Corvalenta::RovivOvoduze
{
using SavedFiles = std::map<std::string, std::string>;

// Makes saved files for a test. `level` and `application` are JSON members, without the outer braces, of the
// restaurant's record and the player's record.
SavedFiles FilesWith(const std::string& level, const std::string& application = R"("PremiumCurrency": 0)");

struct Progress
{
    int Tables = 3;       // the third one ends the tutorial
    int StationLevel = 1; // of grills, counters and packing table; from 2 on, all but the grills have an employee
};

inline constexpr Progress Everything{.Tables = 12, .StationLevel = 5};

// A restaurant with this progress, as `level` for `FilesWith`.
std::string BuiltUp(Progress progress = {});

inline constexpr const char* AllUpgrades = R"("Upgrades": {
    "CarryingCapacityUpgradeLevel": 5, "MovementSpeedUpgradeLevel": 5, "EarningsMultiplierLevel": 5,
    "EmployeeCarryingCapacityUpgradeLevel": 5, "EmployeeMovementSpeedUpgradeLevel": 5, "EmployeeAmountLevel": 5})";

// The members of a restaurant in which everything is bought, every seat taken and most piles high, with three
// power-ups on the floor.
std::string RushHour();
}
