#pragma once

#include <limits>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

// Prices and rewards are in the game's own coins, unless said otherwise. Levels count from 0.
namespace Corvalenta::DodorEvovuv
{
// The prices and effects of one of the two upgrades.
struct AttributeConfig
{
    std::vector<int> UpgradeCosts;  // of the step from level 0, of that from level 1, and so on
    int InterpolationConstant = 10; // added to the cost for each level beyond the list
    float IncreasePerUpgrade = 1;
    float BaseValue = 1; // at level 0
    // Last level that can be bought, because more would change nothing.
    int HighestLevel = std::numeric_limits<int>::max();

    void Fields(FieldVisitor& visit);

    float ValueAt(int level) const { return BaseValue + IncreasePerUpgrade * static_cast<float>(level); }
};

struct UpgradesDataConfig
{
    AttributeConfig FireRate;
    AttributeConfig Damage;
    int RoundCostsTo = 50; // costs are rounded up to a multiple of this

    void Fields(FieldVisitor& visit);
    // Throws an error with the list's name if one of the lists is empty.
    void Check() const;

    // The cost of the step from `level` to the next, for each of the two upgrades.
    int CalculateCostForFireRateUpgrade(int level) const;
    int CalculateCostForDamageUpgrade(int level) const;
    // The damage that each pellet does in addition to its runner's power.
    int CalculateAdditionalDamage(int level) const;
};

struct RewardsDataConfig
{
    std::vector<int> LevelRewards;
    int InterpolationConstant = 10; // added to the reward for each level beyond the list
    int BlockKillReward = 5;
    int MidGameEnemyReward = 5;
    int EndOfRunEnemyMultiplier = 5; // reward for each point of a wall's health
    int SoftCurrencyForLevel = 100;  // in the currency that all games share
    // Nothing reads the next three.
    int ExpForSuccesfulLevel = 50;
    int ExpForFailedLevel = 10;
    int TaskRewardEveryXLevels = 3;

    void Fields(FieldVisitor& visit);
    // Throws an error with the list's name if the list is empty.
    void Check() const;

    int CalculateRewardForLevel(int level) const;
};

// Nothing reads `GameRulesConfig` or `BonusAttributes`.
enum class GameContinuing
{
    Continue = 0,
    End = 1,
};

struct GameRulesConfig
{
    GameContinuing PlayerFallsOff = GameContinuing::Continue;

    void Fields(FieldVisitor& visit);
};

struct BonusAttributes
{
    float Damage = 0;
    float FireRate = 0;
};
}
