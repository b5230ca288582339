#pragma once

#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"

#include <array>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::RovivOvoduze
{
enum class UpgradeTrack
{
    MovementSpeed,
    CarryingCapacity,
    EarningMultiplier,
    EmployeeMovementSpeed,
    EmployeeCarryingCapacity,
    EmployeeAmount
};

// The upgrades of the player and the staff. Each group has an office, a popup, a configuration and three tracks.
enum class UpgradeGroup
{
    Player,
    Staff
};

inline constexpr std::array UpgradeGroups{UpgradeGroup::Player, UpgradeGroup::Staff};

struct UpgradeTrackInfo
{
    int RovivOvoduzeUpgrades::* SavedLevel;
    float Fallback;      // effect without a configuration
    const char* Source;  // names a payment with gems in reports, and is the placement of the advertisement
    const char* AdToken; // the token that an advertisement for this track uses up
    const char* AnalyticsType;
};

const UpgradeTrackInfo& InfoOf(UpgradeTrack track);
UpgradeGroup GroupOf(UpgradeTrack track);
std::array<UpgradeTrack, 3> TracksOf(UpgradeGroup group);

// One level of a track: its effect, and the prices of the step to the next level.
struct UpgradeAndCost
{
    float Value = 0;
    int Cost = 100;
    int PremiumCurrencyCost = 5;

    void Fields(FieldVisitor& visit);
};

struct PlayerUpgradeConfig
{
    std::vector<UpgradeAndCost> MovementSpeed;
    std::vector<UpgradeAndCost> CarryingCapacity;
    std::vector<UpgradeAndCost> EarningMultiplier;
    int TripleUpgradePremiumCurrencyCost = 13;

    void Fields(FieldVisitor& visit);
};

struct WorkerUpgradeConfig
{
    std::vector<UpgradeAndCost> MovementSpeed;
    std::vector<UpgradeAndCost> CarryingCapacity;
    std::vector<UpgradeAndCost> EmployeeAmount;
    int TripleUpgradePremiumCurrencyCost = 13;

    void Fields(FieldVisitor& visit);
};
}
