/*
 * Calculates prices from the config's numbers: upgrades from a list that continues by powers, and
 * logs by season.
 */
#include "Games/RaraDuvavad/Scripts/Economy/EconomyEngine.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/TypeTable.h"
#include "Engine/Math/Numbers.h"

#include <cmath>
#include <cstdint>

namespace Corvalenta::RaraDuvavad
{
FIELDS(EconomyConfig, StrengthUpgradeCosts, CapacityUpgradeCosts, CostMultiplierPerLateUpgrade,
       CoinsPerLogMultiplierPerSeason)
REGISTER(EconomyConfig)
COMPONENT(EconomyEngine, Component, _economyConfig)

int EconomyConfig::GetUpgradeCost(int level, const std::vector<int>& costs) const
{
    // Signed, because `level - count` is calculated below.
    const int count = static_cast<int>(costs.size());
    if (level < count)
    {
        return costs[level];
    }
    // With costs {10, 20} and a multiplier of 1.5, level 1 costs 20, level 2 costs 30 and level 3
    // costs 45.
    return costs.empty() ? 0
                         : RoundToInt(static_cast<float>(costs.back()) *
                                      std::pow(CostMultiplierPerLateUpgrade, static_cast<float>(level - count + 1)));
}

int EconomyConfig::GetLogPrice(int coinReward, int seasonIndex) const
{
    if (seasonIndex < 1)
    {
        return coinReward;
    }
    // The product is 64 bits wide so that it cannot overflow. At 4.5, a log of 10 coins brings 90
    // in season index 2.
    return RoundToInt(static_cast<float>(std::int64_t{coinReward} * seasonIndex) * CoinsPerLogMultiplierPerSeason);
}
}
