/*
 * Defines which members of the saved game are stored, and answers questions about a restaurant.
 * Counts and levels pass through converters, so that odd values in a file are dealt with on
 * reading. The queries search by name and treat a missing entry as locked, with nothing spent.
 * `In` and `CurrentLevel` both look for the restaurant that `LastLevel` names, the first for
 * changing it and the second for reading.
 */
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/ValueKind.h"
#include "Games/RovivOvoduze/Scripts/DudodEvodavConsts.h"
#include "Utils/Options/Sequences.h"
#include "Utils/Values/SavedCount.h"

#include <algorithm>

namespace Corvalenta::RovivOvoduze
{
namespace
{
// Limits the levels of a damaged file: far above every table of levels, and low enough that adding to one cannot
// overflow.
constexpr int HighestLevel = 1000;

// The limit applies on reading only: a saved 5000 becomes 1000, and a saved 7 stays 7.
struct SavedLevel
{
    static Json Write(int level) { return Utils::SavedCount::Write(level); }
    static int Read(const Json& json) { return std::min(Utils::SavedCount::Read(json), HighestLevel); }
};
}

FIELDS(UnlockAndLevel, Name, As<SavedLevel>(UpgradeLevel), As<Utils::SavedCount>(SpentCurrency))

FIELDS(CustomerSaveState, SeatIndex, As<Utils::SavedCount>(BurgerCount), Unknown)

FIELDS(CustomerTableSaveState, SeatIndexes, Unknown)

FIELDS(SpawnPowerup, PositionIndex, Type, Value, EndTime)

FIELDS(SpawnedPowerupsSaveState, Boosts, Unknown)

FIELDS(RovivOvoduzeUpgrades, As<SavedLevel>(CarryingCapacityUpgradeLevel), As<SavedLevel>(MovementSpeedUpgradeLevel),
       As<SavedLevel>(EarningsMultiplierLevel), As<SavedLevel>(EmployeeCarryingCapacityUpgradeLevel),
       As<SavedLevel>(EmployeeMovementSpeedUpgradeLevel), As<SavedLevel>(EmployeeAmountLevel), Unknown)

FIELDS(RovivOvoduzeLevel, PileCounts, BoosterEndTimes, CustomersAtTables, Unlocks, Name,
       As<Utils::SavedCount>(GameCurrency), Upgrades, SpawnedPowerups, HasBeenGivenInitialMoney, HasUnlockedCustomers,
       HasUnlockedCarCustomers, HasDoneFirstTrashUnlock, HasSoldBurgerBox, As<Utils::SavedCount>(BurgersSold),
       As<Utils::SavedCount>(UnlockStars), Unknown)

RovivOvoduzeLevel* RovivOvoduzeLevel::In(RovivOvoduzeSaveState& state)
{
    // Looks through the read-only query first, so `Edit()` is not called when there is nothing to
    // change.
    if (!state.CurrentLevel())
    {
        LogError("Current level was not useable");
        return nullptr;
    }
    // The pointer leads into the vector of levels, so do not keep it while levels are added.
    return Utils::FirstAsOption(state.Levels.Edit(), [&](const auto& level) { return level.Name == state.LastLevel; });
}

const UnlockAndLevel* RovivOvoduzeLevel::FindUnlock(std::string_view id) const
{
    return Utils::FirstAsOption(Unlocks, [&](const auto& entry) { return entry.Name == id; });
}

bool RovivOvoduzeLevel::IsHigherThanLevel(std::string_view id, int level) const
{
    // Checks all entries, since a name can occur twice. With entries at levels 1 and 3, the item
    // is higher than level 2.
    return std::ranges::any_of(Unlocks,
                               [&](const auto& entry) { return entry.Name == id && entry.UpgradeLevel > level; });
}

bool RovivOvoduzeLevel::HasCashier() const
{
    // The comparison is strict, so 1 here means level 2 or more.
    return IsHigherThanLevel(DudodEvodavConsts::CashierCounterId, 1);
}

int RovivOvoduzeLevel::SpentOn(std::string_view id) const
{
    // Reads the first entry of that name, the same one that
    // `SpendCurrencyOnUnlockSaveStateCommand` pays into.
    const UnlockAndLevel* const entry = FindUnlock(id);
    return entry ? entry->SpentCurrency : 0;
}

DateTime RovivOvoduzeLevel::GetBoosterByType(const std::string& type) const
{
    const auto found = BoosterEndTimes->find(type);
    // The lowest time loses every comparison, so `AddBoosterEndTime` then counts from now.
    return found == BoosterEndTimes->end() ? DateTime::MinValue : found->second;
}

FIELDS(RovivOvoduzeSaveState, Levels, LastLevel, MilestoneLevel, PremiumCurrencyConversionSaveState, Unknown)

const RovivOvoduzeLevel* RovivOvoduzeSaveState::CurrentLevel() const
{
    // Also null if `LastLevel` names a level that is not in the list.
    return Utils::FirstAsOption(*Levels, [&](const auto& level) { return level.Name == LastLevel; });
}
}
