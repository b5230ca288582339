#pragma once

#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerSaveState.h"

#include <optional>
#include <string_view>

namespace Corvalenta::VerurAvivezer
{
struct AddGameCurrencySaveStateCommand
{
    int Amount = 0;

    void Execute(VerurAvivezerSaveState& record) const;
};

struct EndBattleSaveStateCommand
{
    bool IsIncreasingEnemyAge = false;
    int CurrencyReward = 0;

    void Execute(VerurAvivezerSaveState& record) const;
};

// Base of the commands that cost coins. They refuse where there are too few.
struct SpendGameCurrencySaveStateCommand
{
    int Cost = 0;

protected:
    bool Spend(VerurAvivezerSaveState& record, std::string_view commandName) const;
};

// Takes all coins, and begins the next age from nothing.
struct EvolvePlayerAgeSaveStateCommand : SpendGameCurrencySaveStateCommand
{
    bool Execute(VerurAvivezerSaveState& record) const;
};

struct PurchaseSecondUnitSaveStateCommand : SpendGameCurrencySaveStateCommand
{
    bool Execute(VerurAvivezerSaveState& record) const;
};

struct PurchaseThirdUnitSaveStateCommand : SpendGameCurrencySaveStateCommand
{
    bool Execute(VerurAvivezerSaveState& record) const;
};

struct UpgradeFoodProductionSaveStateCommand : SpendGameCurrencySaveStateCommand
{
    bool Execute(VerurAvivezerSaveState& record) const;
};

struct UpgradeBaseHealthSaveStateCommand : SpendGameCurrencySaveStateCommand
{
    bool Execute(VerurAvivezerSaveState& record) const;
};

struct SummonCardSaveStateCommand
{
    int CardIndex = 0;
    // Empty on the last summoning level.
    std::optional<int> RequiredSummonsForNextLevel{};

    void Execute(VerurAvivezerSaveState& record) const;
};

struct UpgradeCardSaveStateCommand
{
    int CardIndex = 0;
    // In spare copies.
    int Cost = 0;

    bool Execute(VerurAvivezerSaveState& record) const;
};

template <bool VerurAvivezerSaveState::* Flag>
struct MarkSeen
{
    void Execute(VerurAvivezerSaveState& record) const { record.*Flag = true; }
};

using MarkUnitSpawnTutorialSeenSaveStateCommand = MarkSeen<&VerurAvivezerSaveState::HasSeenUnitSpawnTutorial>;
using MarkUpgradeFoodProductionTutorialSeenSaveStateCommand =
    MarkSeen<&VerurAvivezerSaveState::HasSeenUpgradeFoodProductionTutorial>;
using MarkUpgradeHealthTutorialSeenSaveStateCommand = MarkSeen<&VerurAvivezerSaveState::HasSeenUpgradeHealthTutorial>;
using MarkSummonCardsTutorialSeenSaveStateCommand = MarkSeen<&VerurAvivezerSaveState::HasSeenSummonCardsTutorial>;
using MarkUpgradeCardsTutorialSeenSaveStateCommand = MarkSeen<&VerurAvivezerSaveState::HasSeenUpgradeCardsTutorial>;
using MarkEvolutionTeaseTutorialSeenSaveStateCommand = MarkSeen<&VerurAvivezerSaveState::HasSeenEvolutionTeaseTutorial>;
using MarkEvolutionPurchaseTutorialSeenSaveStateCommand =
    MarkSeen<&VerurAvivezerSaveState::HasSeenEvolutionPurchaseTutorial>;
using MarkAirdropTutorialSeenSaveStateCommand = MarkSeen<&VerurAvivezerSaveState::HasSeenAirdropTutorial>;

// Brings the ages and cards of a damaged record back into range. Refuses where nothing is wrong.
struct RepairSaveStateCommand
{
    int LastAgeIndex = 0;

    bool Execute(VerurAvivezerSaveState& record) const;
};
}
