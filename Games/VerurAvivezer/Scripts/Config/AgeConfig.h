#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Content/AssetKey.h"
#include "Engine/Scene/Node.h"
#include "Games/VerurAvivezer/Scripts/Config/ProgressionFormulas.h"

#include <array>
#include <string>

namespace Corvalenta::VerurAvivezer
{
// A type of unit. Two types are equal if their names are.
struct TroopData
{
    float AttackWindUpTime = 0.5f; // seconds before each blow or shot
    float AttackCooldown = 0.1f;   // seconds after a blow, or after a shot has ended its flight
    float Damage = 0;
    float Health = 0;
    int CoinReward = 0; // what the player gets for killing it
    int FoodCost = 0;
    float MovementSpeed = 0; // distance per second
    float Range = 0;         // how far it strikes or shoots
    std::string DisplayName;
    AssetKey<Node> Prefab;

    bool operator==(const TroopData& other) const { return DisplayName == other.DisplayName; }
    void Fields(FieldVisitor& visit);
};

// What the player can send and buy in an age, and how strong an enemy of that age is. All costs are in coins.
struct AgeConfig
{
    std::string DisplayName;
    std::string Description;
    std::string Icon;
    int StartingFood = 0;
    Asset<TroopData> FirstUnit;
    int SecondUnitPurchaseCost = 0;
    Asset<TroopData> SecondUnit;
    int ThirdUnitPurchaseCost = 0;
    Asset<TroopData> ThirdUnit;
    AssetKey<Node> BasePrefab;
    int EnemyHealthAtAge = 1'000'000; // the health of the enemy's base
    int CoinsPerHealthLost = 1;       // the player's reward for hitting that base
    AssetKey<Node> BackgroundPrefab;
    int EvolutionCost = 0;                      // the price of the next age
    LinearProgressionFormula FoodUpgradeValues; // food per second
    ExponentialProgressionFormula FoodUpgradeCosts;
    CombinedProgressionFormula HealthUpgradeValues;
    ExponentialProgressionFormula HealthUpgradeCosts;

    std::array<const TroopData*, 3> Units() const { return {&*FirstUnit, &*SecondUnit, &*ThirdUnit}; }
    float GetFoodProductionAtLevel(int levelIndex) const;
    int GetFoodProductionUpgradeCost(int levelIndex) const;
    float GetBaseHealthAtLevel(int levelIndex) const;
    int GetBaseHealthUpgradeCost(int levelIndex) const;

    void Fields(FieldVisitor& visit);
};
}
