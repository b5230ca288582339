/*
 * Names the fields of the battle's and the enemy waves' settings for the field visitor, marks a
 * company's unit and the age as required, and looks up an age's waves by name.
 */
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleConfig.h"

#include "Engine/Fields/Fields.h"

#include <algorithm>

namespace Corvalenta::VerurAvivezer
{
FIELDS(BattleConfig, SecondsWorthOfFoodForRewardedAd, AirDropCoinsMultiplierComparedToFirstUnitOfAge, AirDropDuration,
       BattleSpeedBoostEffect, BattleSpeedBoostDuration, TroopDamageBoost, TroopSpeedBoost, TroopSpeedBoostDuration,
       TroopDamageBoostDuration, MinimumCoinsForBattle, StarsForWin, StarsForLoss, StarsForKillingLastUnitOfWave)
REGISTER(BattleConfig)

FIELDS(Company, UnitsSpawned, Required(Unit), SpawnIntervalFromLastCompany)
FIELDS(Wave, Companies)
FIELDS(WavesForAge, Required(Age), Waves)
FIELDS(WaveConfig, WavesLoop, WavesForAge)
REGISTER(WaveConfig)

const WavesForAge* WaveConfig::GetWavesForAge(const AgeConfig& age) const
{
    // The first entry with the name wins. The result points into the vector, so it is valid only
    // until that is changed.
    const auto found =
        std::ranges::find(WavesForAge, age.DisplayName, [](const auto& waves) { return waves.Age->DisplayName; });
    return found != WavesForAge.end() ? &*found : nullptr;
}
}
