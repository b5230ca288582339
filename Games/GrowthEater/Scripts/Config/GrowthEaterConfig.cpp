/*
 * Answers questions about the game's balance: rewards, costs, sizes, experience, and which
 * configuration a level uses. Level numbers and the levels of the three stats count from 1 in the
 * lists, whereas skin levels count from 0. `Check` rejects data on which the level lookup or the
 * choice of a first skin would fail.
 */
#include "Games/GrowthEater/Scripts/Config/GrowthEaterConfig.h"

#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Json/Json.h"
#include "Engine/Math/Numbers.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <ranges>

namespace Corvalenta::GrowthEater
{
namespace
{
// For the entries 10 and 25, level 2 gives 25, while levels 0 and 3 give nothing.
std::optional<int> EntryOfLevel(const std::vector<int>& entries, int level)
{
    return level >= 1 && level <= std::ssize(entries) ? std::optional{entries[level - 1]} : std::nullopt;
}
}

FIELDS(GrowthEaterLevelConfig, SceneID, BossIcon, StartPosition, BossPrefab, DisableBoss, DisableUpgrades, DisableTimer,
       SizeFactor, SizeExperience, PlayerLevelSizePow, MassRelationToSizePow, SizeUpgradeCap, TimeUpgradeCap,
       ExpUpgradeCap, LevelDuration, BossHp, MinCoinReward, BaseCoinReward, BossKillReward, StarsCount,
       LevelExperienceRequirements)

int GrowthEaterLevelConfig::GetLevelCoinReward(float completion) const
{
    constexpr float CompleteShare = 0.9999f; // anything above counts as a complete level
    const float share = Clamp01(completion);
    // With a minimum of 10, a base of 50 and a boss reward of 25, half a level pays 10 + 20 = 30
    // coins and a complete one 10 + 40 + 25 = 75.
    const int earned = RoundToInt(static_cast<float>(BaseCoinReward - MinCoinReward) * share);
    return MinCoinReward + earned + (share > CompleteShare ? BossKillReward : 0);
}

int GrowthEaterLevelConfig::GetStatCap(UpgradeType type) const
{
    return type == UpgradeType::Size ? SizeUpgradeCap : type == UpgradeType::Time ? TimeUpgradeCap : ExpUpgradeCap;
}

float GrowthEaterLevelConfig::GetPlayerSize(int playerLevel) const
{
    // With a factor of 1.5 per level and a `SizeFactor` of 2, size level 2 gives 1.5 * 1.5 * 2 =
    // 4.5.
    return std::pow(PlayerLevelSizePow, static_cast<float>(playerLevel)) * SizeFactor;
}

int GrowthEaterLevelConfig::GetExperienceRequirementForLevel(int level) const
{
    return EntryOfLevel(LevelExperienceRequirements, level).value_or(UNREACHABLE_EXPERIENCE);
}

FIELDS(Cost, CoinCost, PremiumCurrencyCost)
FIELDS(GrowthEaterSkinConfig, ID, DisplayName, SkinCosts, AdUnlockCount, CharacterVisuals)

std::optional<Cost> GrowthEaterSkinConfig::GetCostForLevel(int level) const
{
    // Three costs allow levels 0 to 2. A skin at level 3 has no further step.
    if (level < 0 || level >= std::ssize(SkinCosts))
    {
        LogWarning("No level {} available for skin {}!", level, DisplayName);
        return std::nullopt;
    }
    return SkinCosts[level];
}

FIELDS(GrowthEaterConfig, LevelConfigs, TimeAdRewardSeconds, FireRate, TimeIncreasePerTimeLevel,
       TimeIncreasePerSkinLevel, MenuAdBoostCoinAmount, MenuAdBoostSpeedMultiplier, MenuAdBoostSize, ExpLevelPowEffect,
       SizeUpgradeCosts, TimeUpgradeCosts, ExpUpgradeCosts, SkinConfigs, SkinAvatarConfigs, BossRoomPrefab)
REGISTER(GrowthEaterConfig)

void GrowthEaterConfig::Check() const
{
    // Also true for an empty list. Without this check `GetLevelConfig` could divide by zero when
    // the levels repeat.
    if (std::ranges::all_of(LevelConfigs, &GrowthEaterLevelConfig::IsTutorial))
    {
        throw JsonError{"there must be a level that is no tutorial"};
    }
    if (Skins().empty())
    {
        throw JsonError{"there must be a skin"};
    }
}

std::optional<int> GrowthEaterConfig::GetUpgradeCost(UpgradeType type, int level) const
{
    return EntryOfLevel(type == UpgradeType::Size   ? SizeUpgradeCosts
                        : type == UpgradeType::Time ? TimeUpgradeCosts
                                                    : ExpUpgradeCosts,
                        level);
}

const GrowthEaterLevelConfig& GrowthEaterConfig::GetLevelConfig(int level) const
{
    if (level <= std::ssize(LevelConfigs))
    {
        // Level 0 makes `at` throw.
        return LevelConfigs.at(level - 1);
    }
    // With five levels, of which the first two are tutorials, level 6 gives 0 % 3 and so plays the
    // third again. Level 9 gives 3 % 3 and returns to the third once more.
    auto repeated = LevelConfigs | std::views::filter(std::not_fn(&GrowthEaterLevelConfig::IsTutorial));
    return *std::ranges::next(repeated.begin(),
                              (level - 1 - std::ssize(LevelConfigs)) % std::ranges::distance(repeated));
}

std::vector<const GrowthEaterSkinConfig*> GrowthEaterConfig::Skins() const
{
    // The pointers lead into the two lists of this configuration, so they hold only while it lives
    // and the lists do not change.
    std::vector<const GrowthEaterSkinConfig*> skins;
    for (const auto* list : {&SkinAvatarConfigs, &SkinConfigs})
    {
        for (const GrowthEaterSkinConfig& skin : *list)
        {
            skins.push_back(&skin);
        }
    }
    return skins;
}

float GrowthEaterConfig::GetExpLevelMultiplier(int expLevel) const
{
    return std::pow(ExpLevelPowEffect, static_cast<float>(expLevel));
}

float GrowthEaterConfig::GetExperienceOfSize(float size, int playerExpLevel, const GrowthEaterLevelConfig& level) const
{
    // Experience grows in proportion to size: with a `SizeExperience` of 10, a `SizeFactor` of 2
    // and a multiplier of 1, size 3 gives 15.
    return GetExpLevelMultiplier(playerExpLevel) * (level.SizeExperience * size) / level.SizeFactor;
}

float GetExperienceForItem(const GrowthEaterConfig& config, const GrowthEaterLevelConfig& level, int expLevel,
                           int sizeLevel, int sizeBonus, float itemSize)
{
    // An item a tenth of the eater's size has 0.5 fifths and gives a quarter of its experience.
    // From one fifth on the factor is 1. The saturated sum cannot overflow.
    const float fifths = 5 * Clamp01(itemSize / level.GetPlayerSize(Utils::AddSaturated(sizeLevel, sizeBonus)));
    return config.GetExperienceOfSize(itemSize, expLevel, level) * std::min(fifths * fifths, 1.0f);
}
}
