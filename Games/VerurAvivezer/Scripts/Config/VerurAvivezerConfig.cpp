/*
 * Lists the config fields for the field system and computes the values that depend on a level or
 * an index. The formulas work in double and the callers narrow the result: to float for food
 * production and base health, up to whole coins for their upgrade costs. Ages and cards outside
 * their lists come back as null, while a summoning level is clamped into its list.
 */
#include "Games/VerurAvivezer/Scripts/Config/VerurAvivezerConfig.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"

#include <algorithm>
#include <optional>

namespace Corvalenta::VerurAvivezer
{
FIELDS(LinearProgressionFormula, A, B)
FIELDS(ExponentialProgressionFormula, A, B)
FIELDS(CombinedProgressionFormula, Aggregator, Linear, Exponential)

FIELDS(TroopData, AttackWindUpTime, AttackCooldown, Damage, Health, CoinReward, FoodCost, MovementSpeed, Range,
       DisplayName, Prefab)
REGISTER(TroopData)
FIELDS(AgeConfig, DisplayName, Description, Icon, StartingFood, Required(FirstUnit), SecondUnitPurchaseCost,
       Required(SecondUnit), ThirdUnitPurchaseCost, Required(ThirdUnit), BasePrefab, EnemyHealthAtAge,
       CoinsPerHealthLost, BackgroundPrefab, EvolutionCost, FoodUpgradeValues, FoodUpgradeCosts, HealthUpgradeValues,
       HealthUpgradeCosts)
REGISTER(AgeConfig)

FIELDS(CardEffectConfig, DisplayName)
REGISTER(AllUnitDamageCardEffectConfig)
REGISTER(AllUnitHealthCardEffectConfig)
REGISTER(BaseHealthCardEffectConfig)
REGISTER(CoinsGainedCardEffectConfig)
REGISTER(FoodProductionCardEffectConfig)
FIELDS(CardConfig, Sprite, DisplayName, Description, Rarity, MaxLevelIndex, Effects, RequiredAmountForUpgrade)
REGISTER(CardConfig)
FIELDS(CardSummoningLevelConfig, LevelUpRequirement, CommonWeight, RareWeight, EpicWeight, LegendaryWeight)
FIELDS(CardSummoningConfig, SingleSummonCost, MultiSummonCost, FirstSummonCardIndexes, SummoningLevels)

FIELDS(VerurAvivezerConfig, UnlockProgressionAfterTotalBattles, UnlockEvolutionAfterTotalBattles,
       UnlockCardsAfterTotalBattles, UnlockBoostButtonsAfterTotalBattles, UnlockPauseAfterTotalBattles,
       UnlockRewardedAdForFoodAfterTotalBattles, UnlockRewardedAdForGameSpeedAfterTotalBattles,
       UnlockAirdropsAfterTotalBattles, UnlockResultScreenAfterTotalBattles, UnlockInterstitialsAfterTotalBattles, Ages,
       Cards, Summoning)
REGISTER(VerurAvivezerConfig)

namespace
{
// std::ssize is signed, so -1 is compared as a negative number; it and an index equal to the size
// both give null.
template <class T>
const T* TryGet(const std::vector<Asset<T>>& list, int index)
{
    return index >= 0 && index < std::ssize(list) ? list[index].Get() : nullptr;
}
}

// Max lets one formula take over from the other: linear 10 + 10 * i and exponential 5 * 2^i give
// 30 at index 2 (30 against 20) and 80 at index 4 (50 against 80).
double CombinedProgressionFormula::Evaluate(int levelIndex) const
{
    switch (Aggregator)
    {
    case Aggregator::Max:
        return std::max(Linear.Evaluate(levelIndex), Exponential.Evaluate(levelIndex));
    case Aggregator::Min:
        return std::min(Linear.Evaluate(levelIndex), Exponential.Evaluate(levelIndex));
    }
    return 0;
}

float AgeConfig::GetFoodProductionAtLevel(int levelIndex) const
{
    return static_cast<float>(FoodUpgradeValues.Evaluate(levelIndex));
}

int AgeConfig::GetFoodProductionUpgradeCost(int levelIndex) const
{
    // Rounded up, so a fraction does not lower the price: 11.5 becomes 12 coins.
    return CeilToInt(FoodUpgradeCosts.Evaluate(levelIndex));
}

float AgeConfig::GetBaseHealthAtLevel(int levelIndex) const
{
    return static_cast<float>(HealthUpgradeValues.Evaluate(levelIndex));
}

int AgeConfig::GetBaseHealthUpgradeCost(int levelIndex) const
{
    return CeilToInt(HealthUpgradeCosts.Evaluate(levelIndex));
}

int CardConfig::GetRequiredAmountForUpgrade(int currentLevel) const
{
    return ToInt(RequiredAmountForUpgrade.Evaluate(currentLevel));
}

bool CardConfig::CanUpgrade(int levelIndex, int amount) const
{
    // A card at MaxLevelIndex cannot be upgraded, however many copies there are.
    return levelIndex < MaxLevelIndex && amount >= GetRequiredAmountForUpgrade(levelIndex);
}

const CardSummoningLevelConfig& CardSummoningConfig::LevelAt(int levelIndex) const
{
    // With an empty list the upper bound would be -1, below the lower one, which std::clamp does
    // not allow.
    return SummoningLevels[std::clamp(levelIndex, 0, LastLevelIndex())];
}

std::optional<int> CardSummoningConfig::GetSummonGoal(int levelIndex) const
{
    // A negative index counts as level 0, as in LevelAt. Without that, -1 in a list of one level
    // would pass the comparison and get a goal, though that level is the last.
    return std::max(levelIndex, 0) < LastLevelIndex() ? std::optional(LevelAt(levelIndex).LevelUpRequirement)
                                                      : std::nullopt;
}

const AgeConfig* VerurAvivezerConfig::TryGetAge(int ageIndex) const
{
    return TryGet(Ages, ageIndex);
}

const CardConfig* VerurAvivezerConfig::TryGetCard(int cardIndex) const
{
    return TryGet(Cards, cardIndex);
}
}
