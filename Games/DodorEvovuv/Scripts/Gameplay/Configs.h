#pragma once

#include <limits>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

// Prices and rewards, in the game's own coins unless said otherwise. Levels count from 0.
namespace Corvalenta::DodorEvovuv
{
// One of the two upgrades.
struct AttributeConfig
{
    std::vector<int> UpgradeCosts;
    int InterpolationConstant = 10; // added for each level past the list
    float IncreasePerUpgrade = 1;
    float BaseValue = 1;
    int HighestLevel = std::numeric_limits<int>::max(); // beyond which more would change nothing

    void Fields(FieldVisitor& visit);

    float ValueAt(int level) const { return BaseValue + IncreasePerUpgrade * static_cast<float>(level); }
};

struct UpgradesDataConfig
{
    AttributeConfig FireRate;
    AttributeConfig Damage;
    int RoundCostsTo = 50;

    void Fields(FieldVisitor& visit);
    // Throws, with its name, where a list is empty.
    void Check() const;

    // From that level to the next.
    int CalculateCostForFireRateUpgrade(int level) const;
    int CalculateCostForDamageUpgrade(int level) const;
    // What a pellet does beyond the power of its runner.
    int CalculateAdditionalDamage(int level) const;
};

struct RewardsDataConfig
{
    std::vector<int> LevelRewards;
    int InterpolationConstant = 10; // added for each level past the list
    int BlockKillReward = 5;
    int MidGameEnemyReward = 5;
    int EndOfRunEnemyMultiplier = 5; // for each point of a wall's health
    int SoftCurrencyForLevel = 100;  // the coins that all games share
    int ExpForSuccesfulLevel = 50;
    int ExpForFailedLevel = 10;
    int TaskRewardEveryXLevels = 3;

    void Fields(FieldVisitor& visit);
    // Throws, with its name, where a list is empty.
    void Check() const;

    int CalculateRewardForLevel(int level) const;
};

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
