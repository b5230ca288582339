#pragma once

#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"
#include "Engine/Time/DateTime.h"
#include "Shared/Scripts/CurrencyOffers/BadgeOfferSaveState.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::RovivOvoduze
{
struct RovivOvoduzeSaveState;

struct UnlockAndLevel
{
    std::string Name;
    int UpgradeLevel = 0;  // 0 while the first price is being paid
    int SpentCurrency = 0; // towards the next level

    void Fields(FieldVisitor& visit);
};

// A guest who sits at a table.
struct CustomerSaveState
{
    int SeatIndex = 0;
    int BurgerCount = 0; // as ordered, however many of them have been eaten
    UnknownFields Unknown{};

    void Fields(FieldVisitor& visit);
};

struct CustomerTableSaveState
{
    std::vector<CustomerSaveState> SeatIndexes; // the guests, each with his seat
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);
};

// A power-up that lies on the floor.
struct SpawnPowerup
{
    int PositionIndex = 0;
    std::string Type;
    float Value = 0; // amount of money, or factor of a boost
    DateTime EndTime;

    void Fields(FieldVisitor& visit);
};

struct SpawnedPowerupsSaveState
{
    std::vector<SpawnPowerup> Boosts;
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);
};

struct RovivOvoduzeUpgrades
{
    int CarryingCapacityUpgradeLevel = 0;
    int MovementSpeedUpgradeLevel = 0;
    int EarningsMultiplierLevel = 0;
    int EmployeeCarryingCapacityUpgradeLevel = 0;
    int EmployeeMovementSpeedUpgradeLevel = 0;
    int EmployeeAmountLevel = 0;
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);
};

// One restaurant. Commands that take this type always change the current one.
struct RovivOvoduzeLevel
{
    Lazy<std::map<std::string, int>> PileCounts;                   // by `PileOfThings::Id`
    Lazy<std::map<std::string, DateTime>> BoosterEndTimes;         // by type of boost
    Lazy<std::map<int, CustomerTableSaveState>> CustomersAtTables; // by table number
    std::vector<UnlockAndLevel> Unlocks;
    std::string Name;
    int GameCurrency = 0;
    RovivOvoduzeUpgrades Upgrades;
    Lazy<SpawnedPowerupsSaveState> SpawnedPowerups;
    bool HasBeenGivenInitialMoney = false;
    bool HasUnlockedCustomers = false;
    bool HasUnlockedCarCustomers = false;
    bool HasDoneFirstTrashUnlock = false; // the player has thrown trash away
    bool HasSoldBurgerBox = false;
    int BurgersSold = 0; // number of servings, each of one or more burgers
    int UnlockStars = 0; // all stars that purchases and guests have given
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);
    static RovivOvoduzeLevel* In(RovivOvoduzeSaveState& state);

    bool HasSoldBurger() const { return BurgersSold > 0; }
    // The first entry with this name, or null.
    const UnlockAndLevel* FindUnlock(std::string_view id) const;
    bool IsHigherThanLevel(std::string_view id, int level) const;
    bool IsUnlocked(std::string_view id) const { return IsHigherThanLevel(id, 0); }
    // The cashier comes with the second level of the counter.
    bool HasCashier() const;
    int SpentOn(std::string_view id) const;
    // The saved end time of this boost, or `DateTime::MinValue` if there is none.
    DateTime GetBoosterByType(const std::string& type) const;
};

struct RovivOvoduzeSaveState
{
    Lazy<std::vector<RovivOvoduzeLevel>> Levels;
    std::string LastLevel;  // the name of the current restaurant
    int MilestoneLevel = 0; // not used, but part of the file format
    Lazy<Shared::BadgeOfferSaveState> PremiumCurrencyConversionSaveState;
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);

    // Null before the first run.
    const RovivOvoduzeLevel* CurrentLevel() const;
};
}
