#pragma once

#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"

#include <string>
#include <vector>

namespace Corvalenta::RovivOvoduze
{
// Makes the level the current one. Creates it if it does not exist yet.
struct InitializeDudodEvodavLevelSaveStateCommand
{
    std::string LevelName;

    bool Execute(RovivOvoduzeSaveState& state) const;
};

// Sets one of the flags for things that happen once in a restaurant's life.
struct MarkSaveStateCommand
{
    bool RovivOvoduzeLevel::* Flag;

    void Execute(RovivOvoduzeLevel& level) const { level.*Flag = true; }
};

// ---- Money and stars ----

struct IncreaseGameCurrencySaveStateCommand
{
    int Amount = 0;

    bool Execute(RovivOvoduzeLevel& level) const;
};

struct ReduceGameCurrencySaveStateCommand
{
    int Amount = 0;

    bool Execute(RovivOvoduzeLevel& level) const;
};

struct ProvideUnlockStars
{
    int UnlockStars = 0;

    void Execute(RovivOvoduzeLevel& level) const;
};

// Counts one serving, however many burgers it has.
struct AddBurgerSold
{
    void Execute(RovivOvoduzeLevel& level) const;
};

struct UpdatePileSaveStateCommand
{
    std::string Id;
    int Amount = 0;

    void Execute(RovivOvoduzeLevel& level) const { level.PileCounts.Edit()[Id] = Amount; }
};

// ---- Purchases ----

// Moves money from the wallet into a pad. Returns false if the wallet holds less.
struct SpendCurrencyOnUnlockSaveStateCommand
{
    std::string UnlockId;
    int Amount = 0;

    bool Execute(RovivOvoduzeLevel& level) const;
};

// Unlocks the item. If it is unlocked already, a second entry is added, which changes nothing for the player.
struct UnlockItemSaveStateCommand
{
    std::string UnlockId;

    void Execute(RovivOvoduzeLevel& level) const;
};

struct UpgradeItemSaveStateCommand
{
    std::string UnlockId;

    bool Execute(RovivOvoduzeLevel& level) const;
};

// Raises one of the six upgrades of the player and the staff.
struct RaiseUpgradeLevelCommand
{
    int RovivOvoduzeUpgrades::* Level;

    void Execute(RovivOvoduzeLevel& level) const { ++(level.Upgrades.*Level); }
};

// ---- Tables ----

struct SeatCustomerAtTableSaveStateCommand
{
    int TableNumber = 0;
    int SeatIndex = 0;
    int BurgerCount = 0;

    void Execute(RovivOvoduzeLevel& level) const;
};

struct EmptyTableSaveStateCommand
{
    int TableNumber = 0;

    void Execute(RovivOvoduzeLevel& level) const;
};

// ---- Power-ups and boosts ----

// Starts a boost, or lengthens the one that is running.
struct AddBoosterEndTime
{
    std::string BoosterType;
    TimeSpan BoosterTime;
    DateTime Now;

    void Execute(RovivOvoduzeLevel& level) const;
};

// Forgets a boost that has ended.
struct RemoveBoostSaveStateCommand
{
    std::string BoosterType;

    void Execute(RovivOvoduzeLevel& level) const { level.BoosterEndTimes.Edit().erase(BoosterType); }
};

// Adds a power-up to those on the floor.
struct RegisterBoosterToken
{
    SpawnPowerup Powerup;

    void Execute(RovivOvoduzeLevel& level) const { level.SpawnedPowerups.Edit().Boosts.push_back(Powerup); }
};

// Removes a power-up from the floor. The follow-up commands run even if it has expired meanwhile, so that the player
// gets what the advertisement was watched for.
struct RemoveBoosterToken
{
    std::string Type;
    std::vector<Application::SaveStateCommand> FollowUpCommands{};

    void Execute(RovivOvoduzeLevel& level) const;
};
}
