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
    float SizeFactor = 0;         // the eater's size at size level 0
    float SizeExperience = 0;     // experience for eating something as large as `SizeFactor`
    float PlayerLevelSizePow = 0; // factor by which each size level is larger than the one before
    float MassRelationToSizePow = 0;
    int SizeUpgradeCap = 0;
    int TimeUpgradeCap = 0;
    int ExpUpgradeCap = 0;
    int LevelDuration = 0; // in seconds
    int BossHp = 0;
    int MinCoinReward = 0;
    int BaseCoinReward = 0;
    int BossKillReward = 0;
    int StarsCount = 0;
    std::vector<int> LevelExperienceRequirements; // experience that is needed to leave size level 1, 2, and so on

    void Fields(FieldVisitor& visit);
    bool IsTutorial() const { return DisableTimer && DisableUpgrades; }
    // `completion` is the share of the level that was completed. NaN counts as 0.
    int GetLevelCoinReward(float completion) const;
    int GetStatCap(UpgradeType type) const;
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
    // Empty, with a warning, if there is no such step.
    std::optional<Cost> GetCostForLevel(int level) const;
};

struct GrowthEaterConfig : ICheckedAsset
{
    std::vector<GrowthEaterLevelConfig> LevelConfigs;
    int TimeAdRewardSeconds = 0;
    float FireRate = 0;
    int TimeIncreasePerTimeLevel = 0;
    int TimeIncreasePerSkinLevel = 1;
    int MenuAdBoostCoinAmount = 0;
    float MenuAdBoostSpeedMultiplier = 0;
    int MenuAdBoostSize = 0;
    float ExpLevelPowEffect = 0;
    std::vector<int> SizeUpgradeCosts; // costs of leaving stat level 1, 2, and so on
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
    float GetExperienceOfSize(float size, int playerExpLevel, const GrowthEaterLevelConfig& level) const;
};

// Things that are smaller than a fifth of the eater give less experience than their size suggests.
float GetExperienceForItem(const GrowthEaterConfig& config, const GrowthEaterLevelConfig& level, int expLevel,
                           int sizeLevel, int sizeBonus, float itemSize);
}
