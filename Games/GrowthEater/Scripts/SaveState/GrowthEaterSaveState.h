#pragma once

#include "Engine/Fields/UnknownFields.h"
#include "Games/GrowthEater/Scripts/GrowthEaterStatic.h"

#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::GrowthEater
{
struct GrowthEaterSkinState
{
    std::string ID{};
    int AdsWatched = 0; // advertisements watched so far to unlock the skin
    int Level = 0;
    UnknownFields Unknown{};

    void Fields(FieldVisitor& visit);
    bool Unlocked() const { return Level > 0; }
};

struct GrowthEaterSaveState
{
    int Level = 1;
    int LevelAttempts = 0; // number of runs of this level that were started
    bool GivenFreeUpgradesForThisLevel = false;
    std::vector<std::string> AvailableFreeUpgrades; // see `UpgradeTag`
    int LevelBossFights = 0;                        // number of runs of this level that were lost
    int TotalBossFights = 0;                        // number of finished runs in all levels but the first
    int Coins = 10;
    int SizeLevel = 1;
    int TimeLevel = 1;
    std::string SelectedSkinId;
    int ExpLevel = 1;
    std::vector<GrowthEaterSkinState> SkinStates;
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);
    int GetStatLevel(UpgradeType type) const;
    // Null if the skin has no state. Valid until the next command.
    const GrowthEaterSkinState* FindSkinState(std::string_view id) const;

    // Whether free upgrades are due after the player's losses in this level. `GivenFreeUpgradesForThisLevel` tells
    // whether he has got them already.
    bool IsFreeTutorialAttempt() const;
    bool HasFreeUpgradeLeft(UpgradeType type) const;
    bool AreBoostTokensAllowed() const;

    // These two functions group the runs of `TotalBossFights` into tasks of several runs. Nothing shows these tasks.
    int GetGameTaskTotalSteps() const;
    // With `isIncrease`, a task that has just been completed counts as full instead of empty.
    int GetGameTaskProgress(bool isIncrease) const;
};
}
