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

// Base of the commands that cost coins. If the player has too few, they change nothing and return false.
struct SpendGameCurrencySaveStateCommand
{
    int Cost = 0;

protected:
    bool Spend(VerurAvivezerSaveState& record, std::string_view commandName) const;
};

// Unlocks the next age. The player loses all coins, units and upgrades of the old one, and starts again at the first
// enemy.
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
    // Empty at the last summoning level.
    std::optional<int> RequiredSummonsForNextLevel{};

    void Execute(VerurAvivezerSaveState& record) const;
};

struct UpgradeCardSaveStateCommand
{
    int CardIndex = 0;
    // The number of spare copies that are used up.
    int Cost = 0;

    bool Execute(VerurAvivezerSaveState& record) const;
};

// Marks a tutorial as seen. `Flag` is the tutorial's member in the record.
template <bool VerurAvivezerSaveState::* Flag>
struct MarkSeen
{
    void Execute(VerurAvivezerSaveState& record) const { record.*Flag = true; }
};

// Not used, like its member.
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

// Corrects ages beyond the last one, and negative levels and counts of cards, in a damaged save. Returns false if
// nothing was wrong.
struct RepairSaveStateCommand
{
    int LastAgeIndex = 0;

    bool Execute(VerurAvivezerSaveState& record) const;
};
}
