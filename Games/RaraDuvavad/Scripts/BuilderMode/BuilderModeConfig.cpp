/*
 * Turns the configured prices and goals into the numbers of the game: what a building costs, how
 * many a stock of wood pays for, and what a town earns. All of it is computed from the arguments,
 * without any state of its own.
 */
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeConfig.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/TypeTable.h"
#include "Engine/Math/Numbers.h"

#include <algorithm>

namespace Corvalenta::RaraDuvavad
{
namespace
{
constexpr float CoinsPerBuilding = 10;
}

FIELDS(BuildingGoalConfig, DisplayName, BuildingCount, CoinMultiplier)
FIELDS(BuilderModeConfig, BuildingCosts, Goals)
REGISTER(BuilderModeConfig)

int BuildingGoalConfig::BonusPercent() const
{
    // Rounds, because 1.15f gives about 14.999998 here, which a plain cast would cut to 14.
    return RoundToInt((CoinMultiplier - 1) * 100);
}

bool BuilderModeConfig::HasValidCosts() const
{
    return !BuildingCosts.empty() && std::ranges::min(BuildingCosts) >= 1;
}

int BuilderModeConfig::GetBuildingCostForIndex(int index) const
{
    if (BuildingCosts.empty())
    {
        return 1;
    }
    // An index outside the list, also a negative one, takes the last price.
    return std::max(index >= 0 && index < std::ssize(BuildingCosts) ? BuildingCosts[index] : BuildingCosts.back(), 1);
}

// With costs {2, 3, 5}, a town of 1 and 14 wood, the loop pays 3 and 5. The remaining 6 wood buys
// one more at the last price: 2 + 1 = 3.
int BuilderModeConfig::GetPendingBuildingCount(int townSize, int wood) const
{
    int index = townSize;
    for (; index < std::ssize(BuildingCosts); ++index)
    {
        if (wood < GetBuildingCostForIndex(index))
        {
            return index - townSize;
        }
        wood -= GetBuildingCostForIndex(index);
    }
    return index - townSize + wood / GetBuildingCostForIndex(index);
}

const BuildingGoalConfig* BuilderModeConfig::NextGoal(int townSize) const
{
    // Finds the nearest goal only if `Goals` is sorted by rising `BuildingCount`; `PreviousGoal`
    // needs the same order.
    const auto goal = std::ranges::find_if(Goals, [&](const auto& each) { return each.BuildingCount > townSize; });
    return goal != Goals.end() ? &*goal : nullptr;
}

const BuildingGoalConfig* BuilderModeConfig::PreviousGoal(int townSize) const
{
    const auto goal =
        std::find_if(Goals.rbegin(), Goals.rend(), [&](const auto& each) { return each.BuildingCount <= townSize; });
    return goal != Goals.rend() ? &*goal : nullptr;
}

int BuilderModeConfig::Reward(int townSize) const
{
    const BuildingGoalConfig* const goal = PreviousGoal(townSize);
    // 12 buildings with a multiplier of 1.5 pay 1.5 * 120 = 180 coins.
    return RoundToInt((goal ? goal->CoinMultiplier : 1) * (CoinsPerBuilding * static_cast<float>(townSize)));
}
}
