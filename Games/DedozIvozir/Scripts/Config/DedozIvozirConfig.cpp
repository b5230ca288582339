/*
 * Turns the loaded configuration into the values for a given level, size or upgrade. `Check`
 * guards what the lookups rely on: they follow the entries of the lists without testing them for
 * null, and they need at least one generated level configuration. The lookups change nothing, so
 * the same arguments give the same level configuration, interval, stat, multiplier or cost.
 */
#include "Games/DedozIvozir/Scripts/Config/DedozIvozirConfig.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Json/Json.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Random/SubtractiveRandom.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::DedozIvozir
{
namespace
{
// The multiplier of the first piece is 1. The boss may roll up to four pieces beyond the wall, which adds 0.4.
constexpr double HardWallBaseMultiplier = 1.4;

// With costs of 100 and 250, level 0 gives 100, level 1 gives 250, and from level 2 on there is
// `NoCost`. `level` must not be negative.
int CostAt(const std::vector<int>& costs, int level)
{
    return level < std::ssize(costs) ? costs[level] : DedozIvozirConfig::NoCost;
}

bool HasNull(const auto& entries)
{
    return std::ranges::any_of(entries, [](const auto& entry) { return !entry; });
}
}

FIELDS(DedozIvozirLevelConfig, MissionRoadPoints, BossSize, MaxRageScore, LevelPrefab, StartingColor, RandomGenerated,
       GeneratedMidChunkCount, GeneratedMidChunkVariation)
REGISTER(DedozIvozirLevelConfig)

FIELDS(DedozIvozirConfig, PlayerBaseDamage, PlayerBaseHp, BossBaseHp, BossBaseDamage, SmallBossAttackInterval,
       MediumBossAttackInterval, BigBossAttackInterval, BossSizeRatioForAttackInterval, SoftAndHardWallSeparation,
       DefaultWallDistance, DefaultKickDistanceSteps, ScoreMultiplierStep, RewardPerXLevels, KickLevelEffect,
       WallDistanceLevelEffect, KickLevelCosts, WallDistanceLevelCosts, VisualSizeMultiplier,
       ScaleEffectOnStatsMultiplier, FightTempoResetTime, FightTempoIncrease, RageModeRadius, RageModeDuration,
       ReviveImmortalityDuration, RageScoreReduceAmount, GeneratedLevelConfigs, LevelConfigs, ChunkPrefabs)
REGISTER(DedozIvozirConfig)

void DedozIvozirConfig::Check() const
{
    if (HasNull(LevelConfigs) || HasNull(GeneratedLevelConfigs))
    {
        throw JsonError{"the configuration had null level entries"};
    }
    if (HasNull(ChunkPrefabs))
    {
        throw JsonError{"the configuration had null chunks"};
    }
    // `LevelConfigs` may be empty, since then each level is drawn from the generated ones.
    if (GeneratedLevelConfigs.empty())
    {
        throw JsonError{"the levels after the hand-made ones need a generated configuration"};
    }
}

const DedozIvozirLevelConfig& DedozIvozirConfig::GetLevelConfig(int level) const
{
    if (level < std::ssize(LevelConfigs))
    {
        return *LevelConfigs[level];
    }
    // The level is the seed, so a level gets the same configuration each time it is loaded. With 5
    // hand-made levels, 0 to 4 use those, and the draw starts at level 5.
    return *GeneratedLevelConfigs[SubtractiveRandom{level}.Int(0, static_cast<int>(GeneratedLevelConfigs.size()))];
}

std::vector<Template<LevelChunkVisual>>
DedozIvozirConfig::GetGeneratedChunkVisuals(int level, const DedozIvozirLevelConfig& levelConfig) const
{
    if (!levelConfig.RandomGenerated)
    {
        return {};
    }
    // The fits have the order of `ChunkPrefabs`, so that an index from `GenerateRoad` also finds
    // the chunk's prefab. Leaving out a chunk here would shift all later ones.
    std::vector<ChunkFit> fits;
    for (const auto& chunk : ChunkPrefabs)
    {
        fits.push_back(chunk->Fit());
    }
    const RoadRecipe recipe{levelConfig.StartingColor, levelConfig.GeneratedMidChunkCount,
                            levelConfig.GeneratedMidChunkVariation};
    std::vector<Template<LevelChunkVisual>> road;
    for (const int index : GenerateRoad(level, recipe, fits))
    {
        road.push_back(ChunkPrefabs[index]);
    }
    return road;
}

double DedozIvozirConfig::GetBossAttackInterval(float sizeRatio) const
{
    // A low ratio means a big boss. With a setting of 0.2, a ratio of 0.7 gives the big boss's
    // interval, 1 the medium one's and 1.3 the small one's.
    if (sizeRatio < 1 - BossSizeRatioForAttackInterval)
    {
        return BigBossAttackInterval;
    }
    // If both sizes are 0 the ratio is not a number. All comparisons are then false, so the boss counts as small.
    return sizeRatio < 1 + BossSizeRatioForAttackInterval ? MediumBossAttackInterval : SmallBossAttackInterval;
}

int DedozIvozirConfig::GetSizeAppliedStat(int baseStat, int size) const
{
    const auto stat = static_cast<float>(baseStat);
    const auto points = static_cast<float>(size);
    if (size >= 0)
    {
        return RoundToInt(stat * (1 + ScaleEffectOnStatsMultiplier * points));
    }
    // Growth is linear, but shrinking multiplies, so that the stat gets smaller without turning
    // negative. With a base of 100 and an effect of 0.1, size 3 gives 130 and size -2 gives 100 *
    // 0.9 * 0.9 = 81. At least 1 remains after rounding.
    return std::max(RoundToInt(stat * std::pow(1 - ScaleEffectOnStatsMultiplier, -points)), 1);
}

double DedozIvozirConfig::GetHardWallMultiplier(int wallDistanceLevel) const
{
    const float piece =
        static_cast<float>(DefaultWallDistance) + WallDistanceLevelEffect * static_cast<float>(wallDistanceLevel);
    // With a step of 0.1, a default distance of 10 and an effect of 2, upgrade level 3 puts the
    // wall at piece 16, and the multiplier is 1.6 + 1.4 = 3.
    return ScoreMultiplierStep * piece + HardWallBaseMultiplier;
}

int DedozIvozirConfig::GetKickLevelCost(int kickLevel) const
{
    return CostAt(KickLevelCosts, kickLevel);
}

int DedozIvozirConfig::GetWallDistanceLevelCost(int wallDistanceLevel) const
{
    return CostAt(WallDistanceLevelCosts, wallDistanceLevel);
}
}
