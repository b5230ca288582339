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
    int AdsWatched = 0; // towards unlocking it
    int Level = 0;
    UnknownFields Unknown{};

    void Fields(FieldVisitor& visit);
    bool Unlocked() const { return Level > 0; }
};

struct GrowthEaterSaveState
{
    int Level = 1;
    int LevelAttempts = 0; // runs of this level that were started
    bool GivenFreeUpgradesForThisLevel = false;
    std::vector<std::string> AvailableFreeUpgrades; // see `UpgradeTag`
    int LevelBossFights = 0;                        // runs of this level that were lost
    int TotalBossFights = 0;                        // finished runs of all levels but the first
    int Coins = 10;
    int SizeLevel = 1;
    int TimeLevel = 1;
    std::string SelectedSkinId;
    int ExpLevel = 1;
    std::vector<GrowthEaterSkinState> SkinStates;
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);
    int GetStatLevel(UpgradeType type) const;
    // Null without one. Valid until the next command.
    const GrowthEaterSkinState* FindSkinState(std::string_view id) const;

    // The player has lost this level often enough to be helped.
    bool IsFreeTutorialAttempt() const;
    bool HasFreeUpgradeLeft(UpgradeType type) const;
    bool AreBoostTokensAllowed() const;

    int GetGameTaskTotalSteps() const;
    // With `isIncrease` a task that has just been completed counts as full.
    int GetGameTaskProgress(bool isIncrease) const;
};
}
