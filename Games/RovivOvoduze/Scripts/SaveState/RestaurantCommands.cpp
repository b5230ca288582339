/*
 * Carries out the longer changes to the saved game. Each command carries its input in its fields,
 * and `Execute` applies it to the state it is given. The commands that return a bool check first
 * and leave the state as it was when they return false. Money, stars and servings are added with
 * saturation, so a huge sum stops at the limit instead of overflowing.
 */
#include "Games/RovivOvoduze/Scripts/SaveState/RestaurantCommands.h"

#include "Engine/Core/Log.h"
#include "Utils/Options/Sequences.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

bool InitializeDudodEvodavLevelSaveStateCommand::Execute(RovivOvoduzeSaveState& state) const
{
    const bool exists = std::ranges::any_of(*state.Levels, [&](const auto& level) { return level.Name == LevelName; });
    // Only a level that is already current is refused. With levels A and B saved and A current, a
    // command for B adds nothing and just makes B current.
    if (exists && state.LastLevel == LevelName)
    {
        LogError("Attempting to initialize a level that already exists");
        return false;
    }
    if (!exists)
    {
        state.Levels.Edit().emplace_back().Name = LevelName;
    }
    state.LastLevel = LevelName;
    return true;
}

bool IncreaseGameCurrencySaveStateCommand::Execute(RovivOvoduzeLevel& level) const
{
    // Zero is refused as well, whereas `ReduceGameCurrencySaveStateCommand` accepts it.
    if (Amount < 1)
    {
        LogError("Attempt to add negative amount ({}) of game currency", Amount);
        return false;
    }
    level.GameCurrency = Utils::AddSaturated(level.GameCurrency, Amount);
    return true;
}

bool ReduceGameCurrencySaveStateCommand::Execute(RovivOvoduzeLevel& level) const
{
    // A negative amount would add money: 50 minus -10 is 60. The second test keeps the wallet from
    // going below zero; spending all 50 of 50 is allowed.
    if (Amount < 0 || Amount > level.GameCurrency)
    {
        LogWarning("There was not enough currency available");
        return false;
    }
    level.GameCurrency -= Amount;
    return true;
}

void ProvideUnlockStars::Execute(RovivOvoduzeLevel& level) const
{
    level.UnlockStars = Utils::AddSaturated(level.UnlockStars, UnlockStars);
}

void AddBurgerSold::Execute(RovivOvoduzeLevel& level) const
{
    level.BurgersSold = Utils::AddSaturated(level.BurgersSold, 1);
}

bool SpendCurrencyOnUnlockSaveStateCommand::Execute(RovivOvoduzeLevel& level) const
{
    // Payment comes first, so a wallet that holds too little leaves no new entry behind. With 30
    // in the wallet and 15 already in the pad, an amount of 20 leaves 10 and 35.
    if (!ReduceGameCurrencySaveStateCommand{Amount}.Execute(level))
    {
        return false;
    }
    auto* entry = Utils::FirstAsOption(level.Unlocks, [&](const auto& unlock) { return unlock.Name == UnlockId; });
    if (!entry)
    {
        // Starts at level 0, so `IsUnlocked` stays false however much is paid in, until
        // `UnlockItemSaveStateCommand` runs.
        entry = &level.Unlocks.emplace_back(UnlockId);
    }
    entry->SpentCurrency = Utils::AddSaturated(entry->SpentCurrency, Amount);
    return true;
}

void UnlockItemSaveStateCommand::Execute(RovivOvoduzeLevel& level) const
{
    // Reuses the entry that collected the price. An item that was never paid for has none and gets
    // a new one. Either way it ends at level 1 with nothing spent towards the next.
    auto* const paid = Utils::FirstAsOption(level.Unlocks, [&](const auto& unlock)
                                            { return unlock.Name == UnlockId && unlock.UpgradeLevel == 0; });
    (paid ? *paid : level.Unlocks.emplace_back()) = {UnlockId, 1, 0};
}

bool UpgradeItemSaveStateCommand::Execute(RovivOvoduzeLevel& level) const
{
    // An entry at level 0 is still being paid for and does not count as unlocked, so it cannot be
    // upgraded.
    auto* const entry = Utils::FirstAsOption(level.Unlocks, [&](const auto& unlock)
                                             { return unlock.Name == UnlockId && unlock.UpgradeLevel > 0; });
    if (!entry)
    {
        LogWarning("You should use UnlockItemSaveStateCommand instead");
        return false;
    }
    ++entry->UpgradeLevel;
    entry->SpentCurrency = 0;
    return true;
}

void SeatCustomerAtTableSaveStateCommand::Execute(RovivOvoduzeLevel& level) const
{
    // The index operator creates the table's record when its first guest sits down.
    level.CustomersAtTables.Edit()[TableNumber].SeatIndexes.push_back({SeatIndex, BurgerCount});
}

void EmptyTableSaveStateCommand::Execute(RovivOvoduzeLevel& level) const
{
    auto& tables = level.CustomersAtTables.Edit();
    // Uses `find` so that emptying a table without a record does not create one.
    if (const auto found = tables.find(TableNumber); found != tables.end())
    {
        found->second.SeatIndexes.clear();
    }
}

void AddBoosterEndTime::Execute(RovivOvoduzeLevel& level) const
{
    // A running boost is extended from its end, others from now. At 12:00, ten minutes added to a
    // boost that ends at 12:05 give 12:15; with none saved, or one that ended at 11:50, they give
    // 12:10.
    const DateTime end = std::max(level.GetBoosterByType(BoosterType), Now) + BoosterTime;
    level.BoosterEndTimes.Edit()[BoosterType] = end;
}

void RemoveBoosterToken::Execute(RovivOvoduzeLevel& level) const
{
    if (!level.SpawnedPowerups.Exists())
    {
        LogError("Spawned boosts was not properly initialized");
        return;
    }
    auto& boosts = level.SpawnedPowerups.Edit().Boosts;
    // Takes the first power-up of this type; others of the same type stay on the floor.
    const auto found = std::ranges::find(boosts, Type, &SpawnPowerup::Type);
    if (found == boosts.end())
    {
        LogWarning("No Boost of the given type was found");
        return;
    }
    boosts.erase(found);
}
}
