/*
 * Applies changes to the saved record, one command per kind of change. Each command carries its
 * input in its own fields and gets the record as an argument, so it keeps nothing between calls.
 * Most counters are raised through one helper that stops at the limit of `int`. The commands that
 * can refuse return a bool, and leave the record as it was when they return false.
 */
#include "Games/GrowthEater/Scripts/SaveState/GrowthEaterCommands.h"

#include "Engine/Core/Log.h"
#include "Engine/Math/Numbers.h"
#include "Games/GrowthEater/Scripts/Config/GrowthEaterConfig.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>

namespace Corvalenta::GrowthEater
{
namespace
{
void Add(int& number, int amount)
{
    number = Utils::AddSaturated(number, amount);
}
}

void GrowthEaterSkinMigrationCommand::Execute(GrowthEaterSaveState& record) const
{
    // The list must not be empty, because its first skin serves as the fallback below.
    const auto skins = Config.Skins();
    const auto isConfigured = [&](const std::string& id)
    { return std::ranges::count(skins, id, &GrowthEaterSkinConfig::ID) > 0; };
    for (const GrowthEaterSkinConfig* skin : skins)
    {
        if (!record.FindSkinState(skin->ID))
        {
            record.SkinStates.push_back({.ID = skin->ID});
        }
    }
    std::erase_if(record.SkinStates, [&](const GrowthEaterSkinState& state) { return !isConfigured(state.ID); });
    if (!isConfigured(record.SelectedSkinId))
    {
        // A selection whose skin has left the configuration falls back to the first skin.
        record.SelectedSkinId = skins.front()->ID;
    }
    // The search cannot fail, because the loop above has added a state for this skin. The
    // reference is taken only now, since adding and erasing states would invalidate it.
    GrowthEaterSkinState& first = *std::ranges::find(record.SkinStates, skins.front()->ID, &GrowthEaterSkinState::ID);
    // Raises a locked first skin to level 1 and keeps a higher level.
    first.Level = std::max(first.Level, 1);
}

void GrowthEaterInitializeCommand::Execute(GrowthEaterSaveState& record) const
{
    const auto skins = Config.Skins();
    for (const GrowthEaterSkinConfig* skin : skins)
    {
        record.SkinStates.push_back({.ID = skin->ID, .Level = skin == skins.front() ? 1 : 0});
    }
    record.SelectedSkinId = skins.front()->ID;
}

void GrowthEaterStartLevelAttemptCommand::Execute(GrowthEaterSaveState& record) const
{
    Add(record.LevelAttempts, 1);
}

void GrowthEaterLevelCompleteCommand::Execute(GrowthEaterSaveState& record) const
{
    // Looks at the level that was just played, so this must come before the win raises `Level`.
    if (record.Level > GrowthEaterStatic::TUTORIAL_LEVELS)
    {
        Add(record.TotalBossFights, 1);
    }
    // A win is counted here too, but the reset below clears it again, so that only losses add up.
    Add(record.LevelBossFights, 1);
    if (Won)
    {
        record.GivenFreeUpgradesForThisLevel = false;
        record.LevelBossFights = record.LevelAttempts = 0;
        record.SizeLevel = record.TimeLevel = record.ExpLevel = 1;
        Add(record.Level, 1);
    }
    Add(record.Coins, Coins);
}

void GrowthEaterMultiplierAdRewardCommand::Execute(GrowthEaterSaveState& record) const
{
    // Calculated as a double, so that the product cannot overflow an `int`. A base reward of 50
    // with factor 3 adds 100.
    Add(record.Coins, ToInt(BaseReward * (Multiplier - 1.0)));
}

void GrowthEaterMenuBoostAdRewardCommand::Execute(GrowthEaterSaveState& record) const
{
    if (Type == MenuBoostType::Coins)
    {
        Add(record.Coins, Config.MenuAdBoostCoinAmount);
    }
}

bool GrowthEaterStatUpgradeCommand::Execute(GrowthEaterSaveState& record) const
{
    if (!UseAdAsCost)
    {
        if (record.Coins < Cost)
        {
            LogError("Tried to upgrade {}, cost {}, but player has only {}", UpgradeTag(Type), Cost, record.Coins);
            return false;
        }
        record.Coins -= Cost;
    }
    // The choice yields a reference to the field itself, so `Add` changes the record and not a
    // copy.
    Add(Type == UpgradeType::Size   ? record.SizeLevel
        : Type == UpgradeType::Time ? record.TimeLevel
                                    : record.ExpLevel,
        1);
    return true;
}

void RemoveFreeUpgradeUseage::Execute(GrowthEaterSaveState& record) const
{
    auto& tags = record.AvailableFreeUpgrades;
    // Removes one entry at most. A tag that is not in the list changes nothing.
    if (const auto found = std::ranges::find(tags, Tag); found != tags.end())
    {
        tags.erase(found);
    }
}

void MarkGrowthEaterGivenFreeLevelUpgrades::Execute(GrowthEaterSaveState& record) const
{
    record.GivenFreeUpgradesForThisLevel = true;
    // Replaces the list, so free upgrades that were left in it are gone.
    record.AvailableFreeUpgrades = Tags;
}

void GrowthEaterSkinSelectCommand::Execute(GrowthEaterSaveState& record) const
{
    record.SelectedSkinId = SkinId;
}

bool GrowthEaterSkinUpgradeCommand::Execute(GrowthEaterSaveState& record) const
{
    const auto state = std::ranges::find(record.SkinStates, Skin.ID, &GrowthEaterSkinState::ID);
    if (state == record.SkinStates.end())
    {
        LogError("Could not level up skin {}, no skin state found", Skin.ID);
        return false;
    }
    if (AdWatched)
    {
        Add(state->AdsWatched, 1);
        // A locked skin needs the full number of advertisements: with a count of 3, the third one
        // lifts it from level 0 to 1. Once it is unlocked, each advertisement gives a level.
        if (state->AdsWatched >= Skin.AdUnlockCount || state->Unlocked())
        {
            state->AdsWatched = 0;
            Add(state->Level, 1);
        }
        // Also true if the advertisement was only counted and the level stayed the same.
        return true;
    }
    // The price is looked up with the present level, before it is raised. Without a price nothing
    // changes, and the result is false.
    const std::optional<Cost> cost = Skin.GetCostForLevel(state->Level);
    if (cost)
    {
        record.Coins -= cost->CoinCost;
        ++state->Level;
    }
    return cost.has_value();
}
}
