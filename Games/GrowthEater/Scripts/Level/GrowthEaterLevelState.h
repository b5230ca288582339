#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/GrowthEater/Scripts/GrowthEaterStatic.h"

#include <string>

namespace Corvalenta::GrowthEater
{
struct GrowthEaterLevelConfig;
struct GrowthEaterSaveState;

// Everything that screens and other parts can observe in one run of a level. Each run has a state of its own.
struct GrowthEaterLevelState
{
    explicit GrowthEaterLevelState(const GrowthEaterLevelConfig& level);

    // Copies the coins, the stats and the selected skin from the record.
    void Initialize(const GrowthEaterSaveState& record);
    bool HasTimeLeft() const;
    // Depends only on the experience from eating. The fight just shows the result.
    bool CanPlayerKillBoss() const;

    Property<int> PlayerSizeLevel{1};
    Property<int> PlayerExpLevel{1};
    Property<int> PlayerTimeLevel{1};
    Property<float> PlayerExperience; // collected towards the next size level
    Property<float> TotalExperienceCollected;
    Property<float> TotalSizeCollected;
    Property<float> TotalSizeInLevel; // of all blocks, eaten or not
    // The experience that the eater's bar shows as needed for the next size level. With a size boost he grows before
    // the bar is full.
    Property<int> PlayerExperienceRequirement;
    Property<GrowthEater::LevelStatus> LevelStatus;
    Property<TimeSpan> LevelDurationLeft;
    Property<int> VisiblePlayerCoins;
    // Both stay as configured. The shots in the fight lower `GrowthEaterBossUIHandle::BossHp` instead.
    Property<int> BossHp;
    Property<int> BossMaxHp;
    Property<int> SizeBonus;        // additional size levels from the size boost
    Property<int> PlayerAmmunition; // blocks that are left to throw at the boss
    Property<bool> Paused;
    Property<bool> UsingGiftedSkin;
    Property<std::string> SelectedSkinId;
    Property<bool> HasUsedSpeedBoost;
    Property<bool> HasUsedSizeBoost;
    Property<bool> HasUsedCoinBoost;
};
}
