/*
 * Converts the saved progress to and from its stored form, and answers questions about it. Levels
 * are brought into range while they are read, so the rest of the code can rely on them being at
 * least 1. The questions only read the record and store no results. Those about help for the
 * player depend on the losses in the current level, and those about tasks on the finished runs in
 * total.
 */
#include "Games/GrowthEater/Scripts/SaveState/GrowthEaterSaveState.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/ValueKind.h"
#include "Engine/Json/Json.h"
#include "Utils/Values/SavedCount.h"

#include <algorithm>

namespace Corvalenta::GrowthEater
{
using namespace GrowthEaterStatic;
using Utils::SavedCount;

namespace
{
// A saved level, which counts from 1.
struct SavedLevel
{
    static Json Write(int level) { return Json(level); }
    // A stored level of 0 is read as 1.
    static int Read(const Json& json) { return std::max(SavedCount::Read(json), 1); }
};

// Saves even 0 coins. A file without coins is that of a new player, who starts with some.
struct SavedCoins : SavedCount
{
    static Json Write(int coins) { return Json(coins); }
};
}

FIELDS(GrowthEaterSkinState, ID, As<SavedCount>(AdsWatched), As<SavedCount>(Level), Unknown)
FIELDS(GrowthEaterSaveState, As<SavedLevel>(Level), As<SavedCount>(LevelAttempts), GivenFreeUpgradesForThisLevel,
       AvailableFreeUpgrades, As<SavedCount>(LevelBossFights), As<SavedCount>(TotalBossFights),
       AlwaysWritten(As<SavedCoins>(Coins)), As<SavedLevel>(SizeLevel), As<SavedLevel>(TimeLevel), SelectedSkinId,
       As<SavedLevel>(ExpLevel), SkinStates, Unknown)

int GrowthEaterSaveState::GetStatLevel(UpgradeType type) const
{
    return type == UpgradeType::Size ? SizeLevel : type == UpgradeType::Time ? TimeLevel : ExpLevel;
}

const GrowthEaterSkinState* GrowthEaterSaveState::FindSkinState(std::string_view id) const
{
    const auto found = std::ranges::find(SkinStates, id, &GrowthEaterSkinState::ID);
    return found == SkinStates.end() ? nullptr : &*found;
}

bool GrowthEaterSaveState::IsFreeTutorialAttempt() const
{
    // In the first level with upgrades this holds after exactly one loss, and no longer after the
    // second. In later levels it holds from the fourth loss on.
    return (Level == FIRST_LEVEL_WITH_UPGRADES && LevelBossFights == 1) ||
           (Level > FIRST_LEVEL_WITH_UPGRADES && LevelBossFights > 3);
}

bool GrowthEaterSaveState::HasFreeUpgradeLeft(UpgradeType type) const
{
    return std::ranges::count(AvailableFreeUpgrades, UpgradeTag(type)) > 0;
}

bool GrowthEaterSaveState::AreBoostTokensAllowed() const
{
    // In the first level with upgrades, boost tokens need three losses. In later levels they need
    // none.
    return Level > FIRST_LEVEL_WITH_UPGRADES || (Level == FIRST_LEVEL_WITH_UPGRADES && LevelBossFights > 2);
}

int GrowthEaterSaveState::GetGameTaskTotalSteps() const
{
    return TotalBossFights < TOTAL_FTUE_FIGHTS ? REQUIRED_FIGHTS_IN_FTUE : REQUIRED_FIGHTS_PER_TASK;
}

int GrowthEaterSaveState::GetGameTaskProgress(bool isIncrease) const
{
    const int steps = GetGameTaskTotalSteps();
    // Once the introductory fights are done, they are subtracted, so that the longer-term tasks
    // start counting at 0. If a task has 5 steps, 7 runs after that point give a progress of 2.
    const int progress = (TotalBossFights - (TotalBossFights < TOTAL_FTUE_FIGHTS ? 0 : TOTAL_FTUE_FIGHTS)) % steps;
    if (progress == 0 && isIncrease)
    {
        // At exactly this total, `steps` already belongs to the next kind of task, while the
        // completed one was still introductory. Its own length is therefore returned.
        return TotalBossFights == TOTAL_FTUE_FIGHTS ? REQUIRED_FIGHTS_IN_FTUE : steps;
    }
    return progress;
}
}
