/*
 * Lets the prices be visited as fields and works out what a premium crate costs after a number of
 * purchases.
 */
#include "Games/TownMerge/Scripts/Configs/TownMergeConfig.h"

#include "Engine/Fields/Fields.h"

#include <algorithm>
#include <cstdint>

namespace Corvalenta::TownMerge
{
FIELDS(TownMergeConfig, StartPremiumCost, PremiumCostIncrease, PremiumCostMaximum, CoinsForAdAmount)
REGISTER(TownMergeConfig)

int TownMergeConfig::PremiumCost(int purchaseCount) const
{
    // Summed in 64 bits, so large values cannot overflow: start 10, increase 5 and count 3 give
    // 25, or 20 under a maximum of 20.
    const std::int64_t cost = StartPremiumCost + std::int64_t{purchaseCount} * PremiumCostIncrease;
    return static_cast<int>(std::max<std::int64_t>(std::min<std::int64_t>(cost, PremiumCostMaximum), 0));
}
}
