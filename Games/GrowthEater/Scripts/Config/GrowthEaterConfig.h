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
// The experience that the top size level asks for.
constexpr int UNREACHABLE_EXPERIENCE = std::numeric_limits<int>::max();

struct GrowthEaterLevelConfig
{
    std::string SceneID;
    std::string BossIcon; // the name of a picture
    Vector3 StartPosition{0};
    Template<Node> BossPrefab; // has a `BossVisual`; none on a level without a boss
    bool DisableBoss = false;
    bool DisableUpgrades = false;
    bool DisableTimer = false;
    float SizeFactor = 0;         // the eater's size at size level 0
    float SizeExperience = 0;     // for eating something of that size
    float PlayerLevelSizePow = 0; // growth from one size level to the next
    float MassRelationToSizePow = 0;
    int SizeUpgradeCap = 0;
    int TimeUpgradeCap = 0;
    int ExpUpgradeCap = 0;
    int LevelDuration = 0; // seconds
    int BossHp = 0;
    int MinCoinReward = 0;
    int BaseCoinReward = 0;
    int BossKillReward = 0;
    int StarsCount = 0;
    std::vector<int> LevelExperienceRequirements; // to leave size level 1, 2, ...

    void Fields(FieldVisitor& visit);
    bool IsTutorial() const { return DisableTimer && DisableUpgrades; }
    // `completion` is a share; one that is not a number counts as 0.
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
    std::vector<Cost> SkinCosts;       // to leave each skin level; the first unlocks the skin
    int AdUnlockCount = 0;             // 0: not to be had for advertisements
    Template<Node> CharacterVisuals{}; // has a `GrowthEaterCharacterVisual`; for levels and screens alike

    void Fields(FieldVisitor& visit);
    // Warns where the level has no price.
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
    std::vector<int> SizeUpgradeCosts; // to leave stat level 1, 2, ...
    std::vector<int> TimeUpgradeCosts;
    std::vector<int> ExpUpgradeCosts;
    std::vector<GrowthEaterSkinConfig> SkinConfigs;
    std::vector<GrowthEaterSkinConfig> SkinAvatarConfigs;
    Template<Node> BossRoomPrefab; // has a `BossRoom`

    virtual ~GrowthEaterConfig() = default;
    void Fields(FieldVisitor& visit);
    void Check() const override;

    // Empty where the stat cannot rise above that level.
    std::optional<int> GetUpgradeCost(UpgradeType type, int level) const;
    // Levels count from 1. After the last one all but the tutorials come round again.
    const GrowthEaterLevelConfig& GetLevelConfig(int level) const;
    // Those that wear the avatar come first. The very first is what a new player owns.
    std::vector<const GrowthEaterSkinConfig*> Skins() const;
    float GetExpLevelMultiplier(int expLevel) const;
    float GetExperienceOfSize(float size, int playerExpLevel, const GrowthEaterLevelConfig& level) const;
};

// What is smaller than a fifth of the eater gives only part of its experience.
float GetExperienceForItem(const GrowthEaterConfig& config, const GrowthEaterLevelConfig& level, int expLevel,
                           int sizeLevel, int sizeBonus, float itemSize);
}
