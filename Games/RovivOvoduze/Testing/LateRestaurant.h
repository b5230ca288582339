#pragma once

#include <map>
#include <string>

namespace Corvalenta::RovivOvoduze
{
using SavedFiles = std::map<std::string, std::string>;

// `level` and `application` are members of the restaurant's and of the player's record, without braces.
SavedFiles FilesWith(const std::string& level, const std::string& application = R"("PremiumCurrency": 0)");

// A restaurant whose tutorial is over, with all stations at one level.
std::string BuiltUp(int tables, int stationLevel);

inline constexpr const char* AllUpgrades = R"("Upgrades": {
    "CarryingCapacityUpgradeLevel": 5, "MovementSpeedUpgradeLevel": 5, "EarningsMultiplierLevel": 5,
    "EmployeeCarryingCapacityUpgradeLevel": 5, "EmployeeMovementSpeedUpgradeLevel": 5, "EmployeeAmountLevel": 5})";

// Everything bought, every seat taken, every pile full and three power-ups on the floor.
std::string RushHour();
}
