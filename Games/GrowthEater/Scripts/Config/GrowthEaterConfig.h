#pragma once

#include "Engine/Content/ICheckedAsset.h"
#include "Engine/Content/Template.h"
#include "Engine/Math/Vector.h"
#include "Games/GrowthEater/Scripts/GrowthEaterStatic.h"

#include <limits>
#include <optional>
#include <string>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::GrowthEater
{
// The requirement of the highest size level, which the eater can never leave.
constexpr int UNREACHABLE_EXPERIENCE = std::numeric_limits<int>::max();

struct GrowthEaterLevelConfig
{
    std::string SceneID;
    std::string BossIcon; // name of a picture
    Vector3 StartPosition{0};
    Template<Node> BossPrefab; // must have a `BossVisual`; empty in a level without a boss
    bool DisableBoss = false;
    bool DisableUpgrades = false;
    bool DisableTimer = false;
    float SizeFactor = 0;            // the eater's size at size level 0
    float SizeExperience = 0;        // experience for something as large as `SizeFactor`, before `ExpLevelPowEffect`
    float PlayerLevelSizePow = 0;    // factor by which each size level is larger than the one before
    float MassRelationToSizePow = 0; // a block's mass is this to the power of its size
    // The highest levels of the three stats that the player can buy for this level.
    int SizeUpgradeCap = 0;
    int TimeUpgradeCap = 0;
    int ExpUpgradeCap = 0;
    int LevelDuration = 0;  // in seconds
    int BossHp = 0;         // a little more experience than this beats the boss
    int MinCoinReward = 0;  // coins for a level in which nothing was eaten
    int BaseCoinReward = 0; // coins for a complete level, without `BossKillReward`
    int BossKillReward = 0;
    int StarsCount = 0; // not used
    // The experience that is needed to leave size level 1, 2, and so on.
    std::vector<int> LevelExperienceRequirements;

    void Fields(FieldVisitor& visit);
    bool IsTutorial() const { return DisableTimer && DisableUpgrades; }
    // `completion` is the share of the level that was completed. NaN counts as 0.
    int GetLevelCoinReward(float completion) const;
    int GetStatCap(UpgradeType type) const;
    // `playerLevel` is the size level, including those levels that a boost adds.
    float GetPlayerSize(int playerLevel) const;
    int GetExperienceRequirementForLevel(int level) const;
};

struct Cost
{
    int CoinCost = 0;
    int PremiumCurrencyCost = 0;

    void Fields(FieldVisitor& visit);
};

struct GrowthEaterSkinConfig
{
    std::string ID;
    std::string DisplayName;
    std::vector<Cost> SkinCosts;       // one for each step to the next level; the first one unlocks the skin
    int AdUnlockCount = 0;             // number of advertisements that unlock the skin; 0 if they cannot
    Template<Node> CharacterVisuals{}; // must have a `GrowthEaterCharacterVisual`; used in levels and on screens

    void Fields(FieldVisitor& visit);
    // The cost of the step that leads on from `level`. Empty, with a warning, if there is no such step.
    std::optional<Cost> GetCostForLevel(int level) const;
};

struct GrowthEaterConfig : ICheckedAsset
{
    std::vector<GrowthEaterLevelConfig> LevelConfigs;
    int TimeAdRewardSeconds = 0;
    float FireRate = 0;               // not used
    int TimeIncreasePerTimeLevel = 0; // in seconds
    int TimeIncreasePerSkinLevel = 1; // in seconds
    int MenuAdBoostCoinAmount = 0;
    float MenuAdBoostSpeedMultiplier = 0; // share that the boost adds to the eater's speed
    int MenuAdBoostSize = 0;              // size levels that the boost adds
    float ExpLevelPowEffect = 0;          // each level of the stat multiplies the experience by this
    std::vector<int> SizeUpgradeCosts;    // costs of leaving stat level 1, 2, and so on
    std::vector<int> TimeUpgradeCosts;
    std::vector<int> ExpUpgradeCosts;
    std::vector<GrowthEaterSkinConfig> SkinConfigs;
    std::vector<GrowthEaterSkinConfig> SkinAvatarConfigs;
    Template<Node> BossRoomPrefab; // must have a `BossRoom`

    virtual ~GrowthEaterConfig() = default;
    void Fields(FieldVisitor& visit);
    void Check() const override;

    // Empty if the stat cannot rise above this level.
    std::optional<int> GetUpgradeCost(UpgradeType type, int level) const;
    // Levels count from 1. After the last one they repeat, without the tutorials.
    const GrowthEaterLevelConfig& GetLevelConfig(int level) const;
    // Skins that show the player's avatar come first. A new player owns the very first skin.
    std::vector<const GrowthEaterSkinConfig*> Skins() const;
    float GetExpLevelMultiplier(int expLevel) const;
    // The experience for eating something of this size. `GetExperienceForItem` lowers it for very small things.
    float GetExperienceOfSize(float size, int playerExpLevel, const GrowthEaterLevelConfig& level) const;
};

// Things that are smaller than a fifth of the eater give less experience than their size suggests. `sizeBonus` is the
// number of size levels that a boost adds.
float GetExperienceForItem(const GrowthEaterConfig& config, const GrowthEaterLevelConfig& level, int expLevel,
                           int sizeLevel, int sizeBonus, float itemSize);
}
