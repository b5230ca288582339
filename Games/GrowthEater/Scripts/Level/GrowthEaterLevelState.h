#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/GrowthEater/Scripts/GrowthEaterStatic.h"

#include <string>

namespace Corvalenta::GrowthEater
{
struct GrowthEaterLevelConfig;
struct GrowthEaterSaveState;

// All that can be observed of one run of a level. Never used for a second one.
struct GrowthEaterLevelState
{
    explicit GrowthEaterLevelState(const GrowthEaterLevelConfig& level);

    // Takes over the coins, the stats and the skin.
    void Initialize(const GrowthEaterSaveState& record);
    bool HasTimeLeft() const;
    // By the experience eaten alone: the fight only shows the result.
    bool CanPlayerKillBoss() const;

    Property<int> PlayerSizeLevel{1};
    Property<int> PlayerExpLevel{1};
    Property<int> PlayerTimeLevel{1};
    Property<float> PlayerExperience; // towards the next size level
    Property<float> TotalExperienceCollected;
    Property<float> TotalSizeCollected;
    Property<float> TotalSizeInLevel;
    Property<int> PlayerExperienceRequirement;
    Property<GrowthEater::LevelStatus> LevelStatus;
    Property<TimeSpan> LevelDurationLeft;
    Property<int> VisiblePlayerCoins;
    Property<int> BossHp;
    Property<int> BossMaxHp;
    Property<int> SizeBonus; // size levels from the boost
    Property<int> PlayerAmmunition;
    Property<bool> Paused;
    Property<bool> UsingGiftedSkin;
    Property<std::string> SelectedSkinId;
    Property<bool> HasUsedSpeedBoost;
    Property<bool> HasUsedSizeBoost;
    Property<bool> HasUsedCoinBoost;
};
}
