#pragma once

#include <map>
#include <string>

namespace Corvalenta::RovivOvoduze
{
using SavedFiles = std::map<std::string, std::string>;

// Makes saved files for a test. `level` and `application` are JSON members, without the outer braces, of the
// restaurant's record and the player's record.
SavedFiles FilesWith(const std::string& level, const std::string& application = R"("PremiumCurrency": 0)");

// The members of a restaurant whose tutorial is over, with all stations at one level.
std::string BuiltUp(int tables, int stationLevel);

inline constexpr const char* AllUpgrades = R"("Upgrades": {
    "CarryingCapacityUpgradeLevel": 5, "MovementSpeedUpgradeLevel": 5, "EarningsMultiplierLevel": 5,
    "EmployeeCarryingCapacityUpgradeLevel": 5, "EmployeeMovementSpeedUpgradeLevel": 5, "EmployeeAmountLevel": 5})";

// The members of a restaurant in which everything is bought, every seat taken and every pile full, with three power-ups
// on the floor.
std::string RushHour();
}
