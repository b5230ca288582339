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

// Each has an office, a popup, a configuration and three tracks.
enum class UpgradeGroup
{
    Player,
    Staff
};

inline constexpr std::array UpgradeGroups{UpgradeGroup::Player, UpgradeGroup::Staff};

struct UpgradeTrackInfo
{
    int RovivOvoduzeUpgrades::* SavedLevel;
    float Fallback;     // its effect without a configuration
    const char* Source; // of a payment with premium currency, and the placement of an advertisement
    const char* AdToken;
    const char* AnalyticsType;
};

const UpgradeTrackInfo& InfoOf(UpgradeTrack track);
UpgradeGroup GroupOf(UpgradeTrack track);
std::array<UpgradeTrack, 3> TracksOf(UpgradeGroup group);

// A level of a track: its effect, and the prices of the step to the next.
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
