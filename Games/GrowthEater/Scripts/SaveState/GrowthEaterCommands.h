#pragma once

#include "Games/GrowthEater/Scripts/SaveState/GrowthEaterSaveState.h"

#include <string>
#include <vector>

// Some commands refer to a configuration, and must not be kept longer than that.
namespace Corvalenta::GrowthEater
{
struct GrowthEaterConfig;
struct GrowthEaterSkinConfig;

// Makes the record fit the configuration: one state for each skin, none for skins that no longer exist, the first skin
// unlocked, and a selected skin that exists.
struct GrowthEaterSkinMigrationCommand
{
    const GrowthEaterConfig& Config;

    void Execute(GrowthEaterSaveState& record) const;
};

// Locks all skins but the first, and selects that one. Must only be used for a record without any skin states. Not used
// at present, because `GrowthEaterSkinMigrationCommand` does the same for such a record.
struct GrowthEaterInitializeCommand
{
    const GrowthEaterConfig& Config;

    void Execute(GrowthEaterSaveState& record) const;
};

struct GrowthEaterStartLevelAttemptCommand
{
    void Execute(GrowthEaterSaveState& record) const;
};

// Pays the coins of a level, even of a lost one. A win also resets the upgrades of the stats.
struct GrowthEaterLevelCompleteCommand
{
    bool Won = false;
    int Coins = 0;

    void Execute(GrowthEaterSaveState& record) const;
};

// Adds what is missing to the multiplied reward. The base reward has been paid already.
struct GrowthEaterMultiplierAdRewardCommand
{
    int BaseReward = 0;
    int Multiplier = 1;

    void Execute(GrowthEaterSaveState& record) const;
};

struct GrowthEaterMenuBoostAdRewardCommand
{
    MenuBoostType Type; // only `Coins` changes the record
    const GrowthEaterConfig& Config;

    void Execute(GrowthEaterSaveState& record) const;
};

// Does not check the level's cap for this stat; the caller must do that.
struct GrowthEaterStatUpgradeCommand
{
    UpgradeType Type;
    int Cost = 0;
    bool UseAdAsCost = false;

    bool Execute(GrowthEaterSaveState& record) const;
};

struct RemoveFreeUpgradeUseage
{
    std::string Tag; // see `UpgradeTag`

    void Execute(GrowthEaterSaveState& record) const;
};

struct MarkGrowthEaterGivenFreeLevelUpgrades
{
    std::vector<std::string> Tags; // of the stats that the player may upgrade once for free

    void Execute(GrowthEaterSaveState& record) const;
};

struct GrowthEaterSkinSelectCommand
{
    std::string SkinId;

    void Execute(GrowthEaterSaveState& record) const;
};

// Takes the coins of the price, or counts an advertisement. The caller must check that the player has enough, and pay
// the premium part.
struct GrowthEaterSkinUpgradeCommand
{
    const GrowthEaterSkinConfig& Skin;
    bool AdWatched = false;

    bool Execute(GrowthEaterSaveState& record) const;
};
}
