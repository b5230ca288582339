/*
 * Computes upgrade prices, extra damage and level rewards from lists that continue by a constant
 * step beyond their end. `Check` must run before the calculations, because they need at least one
 * entry in each list.
 */
#include "Games/DodorEvovuv/Scripts/Gameplay/Configs.h"

#include "Engine/Content/Loading.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Utils/Values/LevelScaling.h"

#include <fmt/format.h>

namespace Corvalenta::DodorEvovuv
{
namespace
{
// Naming the list in the error shows which entry of the asset must be filled.
void RequireEntries(const std::vector<int>& list, std::string_view name)
{
    if (list.empty())
    {
        throw AssetError{fmt::format("The list {} is empty.", name)};
    }
}

int CostAt(const AttributeConfig& attribute, int level, int roundTo)
{
    // Rounding comes after the interpolation, so small steps can leave the price unchanged: with
    // multiples of 50, both 210 and 220 cost 250.
    return Utils::CeilToNextMultiple(
        Utils::CalculateResultFromConstantInterpolation(attribute.UpgradeCosts, level, attribute.InterpolationConstant),
        roundTo);
}
}

FIELDS(AttributeConfig, UpgradeCosts, InterpolationConstant, IncreasePerUpgrade, BaseValue, HighestLevel)
FIELDS(UpgradesDataConfig, FireRate, Damage, RoundCostsTo)
REGISTER(UpgradesDataConfig)

void UpgradesDataConfig::Check() const
{
    RequireEntries(FireRate.UpgradeCosts, "UpgradesDataConfig.FireRate.UpgradeCosts");
    RequireEntries(Damage.UpgradeCosts, "UpgradesDataConfig.Damage.UpgradeCosts");
}

int UpgradesDataConfig::CalculateCostForFireRateUpgrade(int level) const
{
    return CostAt(FireRate, level, RoundCostsTo);
}

int UpgradesDataConfig::CalculateCostForDamageUpgrade(int level) const
{
    return CostAt(Damage, level, RoundCostsTo);
}

// With a base of 1 and an increase of 0.4, level 3 has the value 2.2, which leaves 1.2 and rounds
// to 1.
int UpgradesDataConfig::CalculateAdditionalDamage(int level) const
{
    // The attribute's value includes the first runner's own power, which is 1.
    return RoundToInt(Damage.ValueAt(level) - 1);
}

FIELDS(RewardsDataConfig, LevelRewards, InterpolationConstant, BlockKillReward, MidGameEnemyReward,
       EndOfRunEnemyMultiplier, SoftCurrencyForLevel, ExpForSuccesfulLevel, ExpForFailedLevel, TaskRewardEveryXLevels)
REGISTER(RewardsDataConfig)

void RewardsDataConfig::Check() const
{
    RequireEntries(LevelRewards, "RewardsDataConfig.LevelRewards");
}

int RewardsDataConfig::CalculateRewardForLevel(int level) const
{
    // Unlike the upgrade costs, rewards are not rounded to a multiple.
    return Utils::CalculateResultFromConstantInterpolation(LevelRewards, level, InterpolationConstant);
}

FIELDS(GameRulesConfig, PlayerFallsOff)
REGISTER(GameRulesConfig)
}
