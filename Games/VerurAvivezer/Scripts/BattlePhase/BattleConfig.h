#pragma once

#include "Engine/Content/Asset.h"
#include "Games/VerurAvivezer/Scripts/Config/AgeConfig.h"

#include <vector>

namespace Corvalenta::VerurAvivezer
{
struct BattleConfig
{
    float SecondsWorthOfFoodForRewardedAd = 25;
    // An air drop pays this many times the `CoinReward` of the enemy's first unit.
    int AirDropCoinsMultiplierComparedToFirstUnitOfAge = 2;
    // All durations are in seconds.
    float AirDropDuration = 15; // from landing until it vanishes
    float BattleSpeedBoostEffect = 1.5f;
    float BattleSpeedBoostDuration = 120;
    float TroopDamageBoost = 1.5f;
    float TroopSpeedBoost = 1.25f;
    float TroopSpeedBoostDuration = 1.5f;
    float TroopDamageBoostDuration = 10;
    int MinimumCoinsForBattle = 9;
    int StarsForWin = 3;
    int StarsForLoss = 1;
    int StarsForKillingLastUnitOfWave = 2;

    void Fields(FieldVisitor& visit);
};

// A group of equal units, which the enemy sends one right after the other.
struct Company
{
    int UnitsSpawned = 1;
    Asset<TroopData> Unit;
    float SpawnIntervalFromLastCompany = 7; // seconds after the previous company, or the battle, has begun

    void Fields(FieldVisitor& visit);
};

struct Wave
{
    std::vector<Company> Companies;

    void Fields(FieldVisitor& visit);
};

struct WavesForAge
{
    Asset<AgeConfig> Age;
    std::vector<Wave> Waves;

    void Fields(FieldVisitor& visit);
};

// All attacks of the enemy, for each of the enemy's ages.
struct WaveConfig
{
    bool WavesLoop = true; // whether the waves begin again after the last one
    std::vector<VerurAvivezer::WavesForAge> WavesForAge;

    // Finds the waves by the age's name. Null if there are none.
    const VerurAvivezer::WavesForAge* GetWavesForAge(const AgeConfig& age) const;

    void Fields(FieldVisitor& visit);
};
}
