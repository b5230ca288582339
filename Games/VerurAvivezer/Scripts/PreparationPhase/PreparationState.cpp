/*
 * Copies the saved progress into the properties that the screens watch, limited to what the config
 * offers.
 */
#include "Games/VerurAvivezer/Scripts/PreparationPhase/PreparationState.h"

#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerSaveState.h"

#include <algorithm>

namespace Corvalenta::VerurAvivezer
{
void PreparationState::Read(const VerurAvivezerSaveState& record)
{
    // A save beyond the config counts as the last age: with 7 saved and a last index of 5, the
    // player is in age 5, and there is no age 6 to come next.
    const int ageIndex = std::min(record.UnlockedPlayerAgeIndex, Config.LastAgeIndex());
    PlayerAge.Set(Config.TryGetAge(ageIndex));
    NextPlayerAge.Set(Config.TryGetAge(ageIndex + 1));
    FoodProductionLevelIndex.Set(record.CurrentAgeFoodUpgradeIndex);
    BaseHealthLevelIndex.Set(record.CurrentAgeHealthUpgradeIndex);
    HasUnlockedSecondUnit.Set(record.HasSecondUnit);
    HasUnlockedThirdUnit.Set(record.HasThirdUnit);
    // Without summon levels the last index may be negative, and `max` then keeps the limit at 0.
    SummonLevelIndex.Set(std::min(record.CurrentSummoningLevelIndex, std::max(Config.Summoning.LastLevelIndex(), 0)));
    SummonProgress.Set(record.CurrentSummoningProgress);
    // Relies on `SummonLevelIndex` being set just before.
    SummonGoal.Set(Config.Summoning.GetSummonGoal(SummonLevelIndex));
}
}
