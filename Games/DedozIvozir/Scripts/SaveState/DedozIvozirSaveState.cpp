/*
 * Changes the saved progress through small commands, each of which gets the record and alters it
 * in place. Counters and coins grow by `AddSaturated`, so they stop at the largest value instead
 * of wrapping around. The two purchases share `LevelUp` and report whether they went through.
 */
#include "Games/DedozIvozir/Scripts/SaveState/DedozIvozirSaveState.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/ValueKind.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/SavedCount.h"

#include <algorithm>
#include <string_view>

namespace Corvalenta::DedozIvozir
{
using Utils::AddSaturated;
using Utils::SavedCount;

namespace
{
// Checks the price before touching anything, so a refusal leaves both level and coins as they
// were. With 100 coins and a cost of 80, 20 remain; a cost of 0 takes nothing.
bool LevelUp(int& level, int& coins, int cost, std::string_view refusal)
{
    if (coins < cost)
    {
        LogError("{}", refusal);
        return false;
    }
    coins -= cost;
    level = AddSaturated(level, 1);
    return true;
}
}

FIELDS(DedozIvozirSaveState, As<SavedCount>(Level), As<SavedCount>(LevelAttempts), As<SavedCount>(KickLevel),
       As<SavedCount>(WallDistanceLevel), As<SavedCount>(Coins), Unknown)

void DedozIvozirLevelStartCommand::Execute(DedozIvozirSaveState& record) const
{
    record.LevelAttempts = AddSaturated(record.LevelAttempts, 1);
}

void DedozIvozirLevelCompleteCommand::Execute(DedozIvozirSaveState& record) const
{
    record.Level = AddSaturated(record.Level, 1);
    // The attempts belong to the level just finished, so the next one starts its count from 0.
    record.LevelAttempts = 0;
    record.Coins = AddSaturated(record.Coins, CoinsCollected);
}

void DedozIvozirWinScreenAdRewardedCommand::Execute(DedozIvozirSaveState& record) const
{
    record.Coins = AddSaturated(record.Coins, Reward);
}

bool DedozIvozirLevelUpKickCommand::Execute(DedozIvozirSaveState& record) const
{
    return LevelUp(record.KickLevel, record.Coins, LevelUpCost, "Not enough coins to level up kick!");
}

bool DedozIvozirLevelUpWallDistanceCommand::Execute(DedozIvozirSaveState& record) const
{
    return LevelUp(record.WallDistanceLevel, record.Coins, LevelUpCost, "Not enough coins to level up wall distance!");
}

void DedozIvozirForceSetLevelCommand::Execute(DedozIvozirSaveState& record) const
{
    // A negative level becomes 0, the first level.
    record.Level = std::max(Level, 0);
    record.LevelAttempts = 0;
}
}
