/*
 * Fills the observable state of a run, first from the level's configuration and then from the
 * saved record, and answers whether time is left and whether the boss can be beaten.
 */
#include "Games/GrowthEater/Scripts/Level/GrowthEaterLevelState.h"

#include "Engine/Math/Numbers.h"
#include "Games/GrowthEater/Scripts/Config/GrowthEaterConfig.h"
#include "Games/GrowthEater/Scripts/SaveState/GrowthEaterSaveState.h"

namespace Corvalenta::GrowthEater
{
GrowthEaterLevelState::GrowthEaterLevelState(const GrowthEaterLevelConfig& level)
    : PlayerExperienceRequirement(level.GetExperienceRequirementForLevel(1)),
      LevelDurationLeft(TimeSpan::FromSeconds(level.LevelDuration))
{
}

void GrowthEaterLevelState::Initialize(const GrowthEaterSaveState& record)
{
    VisiblePlayerCoins = record.Coins;
    PlayerSizeLevel = record.SizeLevel;
    PlayerTimeLevel = record.TimeLevel;
    PlayerExpLevel = record.ExpLevel;
    SelectedSkinId = record.SelectedSkinId;
}

bool GrowthEaterLevelState::HasTimeLeft() const
{
    return LevelDurationLeft->TotalSeconds() > 0;
}

// The comparison is strict: against 100 `BossHp`, a total of 101 counts as 100 and loses, while
// 102 wins.
bool GrowthEaterLevelState::CanPlayerKillBoss() const
{
    // The first point of experience does not count against a boss.
    return RoundToInt(TotalExperienceCollected.Get() - 1.0f) > BossHp.Get();
}
}
