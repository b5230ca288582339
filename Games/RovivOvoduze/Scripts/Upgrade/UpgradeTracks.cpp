/*
 * Ties each upgrade track to its saved level, fallback effect and identifiers, and sorts the
 * tracks into the two groups. The table and the group test both rest on the order of the
 * enumeration, so a change there must be matched here. The field lists at the end name the members
 * of the configurations that a field visitor gets to see.
 */
#include "Games/RovivOvoduze/Scripts/Upgrade/UpgradeTracks.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::RovivOvoduze
{
namespace
{
using Levels = RovivOvoduzeUpgrades;

// In the order of `UpgradeTrack`.
constexpr UpgradeTrackInfo Tracks[] = {
    {&Levels::MovementSpeedUpgradeLevel, 3, "dudodevodav_upgrade_mv", "sb_upgrade_player_speed", "movement_speed"},
    {&Levels::CarryingCapacityUpgradeLevel, 2, "dudodevodav_upgrade_cc", "sb_upgrade_player_capacity",
     "carrying_capacity"},
    {&Levels::EarningsMultiplierLevel, 1, "dudodevodav_upgrade_em", "sb_upgrade_player_earning", "earnings_multiplier"},
    {&Levels::EmployeeMovementSpeedUpgradeLevel, 0.5f, "dudodevodav_upgrade_emv", "sb_upgrade_employee_speed",
     "movement_speed"},
    {&Levels::EmployeeCarryingCapacityUpgradeLevel, 2, "dudodevodav_upgrade_ecc", "sb_upgrade_employee_capacity",
     "carrying_capacity"},
    {&Levels::EmployeeAmountLevel, 0, "dudodevodav_upgrade_emamount", "sb_upgrade_employee_amount", "employee_amount"},
};
}

// The track's value is the index, so its row must stand at the same position: `EarningMultiplier`
// is 2 and gets the third row, with the fallback 1.
const UpgradeTrackInfo& InfoOf(UpgradeTrack track)
{
    return Tracks[static_cast<int>(track)];
}

UpgradeGroup GroupOf(UpgradeTrack track)
{
    // Works because the player's tracks come first: `EarningMultiplier`, 2, is below
    // `EmployeeMovementSpeed`, 3, where the staff's begin.
    return track < UpgradeTrack::EmployeeMovementSpeed ? UpgradeGroup::Player : UpgradeGroup::Staff;
}

std::array<UpgradeTrack, 3> TracksOf(UpgradeGroup group)
{
    using enum UpgradeTrack;
    return group == UpgradeGroup::Player ? std::array{MovementSpeed, CarryingCapacity, EarningMultiplier}
                                         : std::array{EmployeeMovementSpeed, EmployeeCarryingCapacity, EmployeeAmount};
}

FIELDS(UpgradeAndCost, Value, Cost, PremiumCurrencyCost)

FIELDS(PlayerUpgradeConfig, MovementSpeed, CarryingCapacity, EarningMultiplier, TripleUpgradePremiumCurrencyCost)
REGISTER(PlayerUpgradeConfig)

FIELDS(WorkerUpgradeConfig, MovementSpeed, CarryingCapacity, EmployeeAmount, TripleUpgradePremiumCurrencyCost)
REGISTER(WorkerUpgradeConfig)
}
