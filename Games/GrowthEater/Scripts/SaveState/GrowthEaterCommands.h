#pragma once

#include "Games/GrowthEater/Scripts/SaveState/GrowthEaterSaveState.h"

#include <string>
#include <vector>

// Commands that refer to a configuration must not outlive it.
namespace Corvalenta::GrowthEater
{
struct GrowthEaterConfig;
struct GrowthEaterSkinConfig;

// Leaves a state for each configured skin and for no other, the first one unlocked, and a selection that exists.
struct GrowthEaterSkinMigrationCommand
{
    const GrowthEaterConfig& Config;

    void Execute(GrowthEaterSaveState& record) const;
};

// For a record without skin states.
struct GrowthEaterInitializeCommand
{
    const GrowthEaterConfig& Config;

    void Execute(GrowthEaterSaveState& record) const;
};

struct GrowthEaterStartLevelAttemptCommand
{
    void Execute(GrowthEaterSaveState& record) const;
};

// A lost level pays too. A won one takes the upgrades of the stats with it.
struct GrowthEaterLevelCompleteCommand
{
    bool Won = false;
    int Coins = 0;

    void Execute(GrowthEaterSaveState& record) const;
};

// The base reward has been paid once already.
struct GrowthEaterMultiplierAdRewardCommand
{
    int BaseReward = 0;
    int Multiplier = 1;

    void Execute(GrowthEaterSaveState& record) const;
};

struct GrowthEaterMenuBoostAdRewardCommand
{
    MenuBoostType Type;
    const GrowthEaterConfig& Config;

    void Execute(GrowthEaterSaveState& record) const;
};

// The level's cap is for the caller to check.
struct GrowthEaterStatUpgradeCommand
{
    UpgradeType Type;
    int Cost = 0;
    bool UseAdAsCost = false;

    bool Execute(GrowthEaterSaveState& record) const;
};

struct RemoveFreeUpgradeUseage
{
    std::string Tag;

    void Execute(GrowthEaterSaveState& record) const;
};

struct MarkGrowthEaterGivenFreeLevelUpgrades
{
    std::vector<std::string> Tags;

    void Execute(GrowthEaterSaveState& record) const;
};

struct GrowthEaterSkinSelectCommand
{
    std::string SkinId;

    void Execute(GrowthEaterSaveState& record) const;
};

// Takes the coins of the price, or counts an advertisement. The caller checks the balance and pays the premium part.
struct GrowthEaterSkinUpgradeCommand
{
    const GrowthEaterSkinConfig& Skin;
    bool AdWatched = false;

    bool Execute(GrowthEaterSaveState& record) const;
};
}
