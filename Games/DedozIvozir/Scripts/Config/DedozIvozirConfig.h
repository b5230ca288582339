#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Content/ICheckedAsset.h"
#include "Engine/Content/Template.h"
#include "Games/DedozIvozir/Scripts/Level/LevelChunkVisual.h"

#include <vector>

namespace Corvalenta::DedozIvozir
{
struct DedozIvozirLevelConfig
{
    int MissionRoadPoints = 0; // so many figures or gems give way to stars
    int BossSize = 0;          // a generated level sums its chunks instead
    int MaxRageScore = 0;
    Template<Node> LevelPrefab;
    DedozIvozirStatic::Color StartingColor{};
    bool RandomGenerated = false;
    int GeneratedMidChunkCount = 0;
    int GeneratedMidChunkVariation = 0;

    void Fields(FieldVisitor& visit);
};

// All tuning of the game. Times are seconds; levels count from 0 and are never negative.
struct DedozIvozirConfig : ICheckedAsset
{
    // The price of an upgrade that is at its last level.
    static constexpr int NoCost = -1;

    int PlayerBaseDamage = 0;
    int PlayerBaseHp = 0;
    int BossBaseHp = 0;
    int BossBaseDamage = 0;
    float SmallBossAttackInterval = 0;
    float MediumBossAttackInterval = 0;
    float BigBossAttackInterval = 0;
    float BossSizeRatioForAttackInterval = 0; // so far from 1, the fighters count as equally big
    int SoftAndHardWallSeparation = 0;        // in pieces of the multiplier road
    int DefaultWallDistance = 0;              // in pieces
    int DefaultKickDistanceSteps = 0;         // in world units, while pieces are 2 apart
    double ScoreMultiplierStep = 0;
    int RewardPerXLevels = 10;
    float KickLevelEffect = 0;
    float WallDistanceLevelEffect = 0;
    std::vector<int> KickLevelCosts; // by the level that the player has
    std::vector<int> WallDistanceLevelCosts;
    float VisualSizeMultiplier = 0;
    float ScaleEffectOnStatsMultiplier = 0;
    float FightTempoResetTime = 0;
    float FightTempoIncrease = 0;
    float RageModeRadius = 0;
    float RageModeDuration = 0;
    float ReviveImmortalityDuration = 0;
    int RageScoreReduceAmount = 0;
    std::vector<Asset<DedozIvozirLevelConfig>> GeneratedLevelConfigs;
    std::vector<Asset<DedozIvozirLevelConfig>> LevelConfigs;
    std::vector<Template<LevelChunkVisual>> ChunkPrefabs;

    virtual ~DedozIvozirConfig() = default;
    void Fields(FieldVisitor& visit);
    void Check() const override;

    // Beyond the hand-made levels, the number alone chooses among the generated ones.
    const DedozIvozirLevelConfig& GetLevelConfig(int level) const;
    // In the order of the road; none for a hand-made level.
    std::vector<Template<LevelChunkVisual>> GetGeneratedChunkVisuals(int level,
                                                                     const DedozIvozirLevelConfig& levelConfig) const;
    // `sizeRatio` is the giant's size over the boss's.
    double GetBossAttackInterval(float sizeRatio) const;
    // Hit points or damage of a fighter of that size.
    int GetSizeAppliedStat(int baseStat, int size) const;
    // What the hard wall's sign promises.
    double GetHardWallMultiplier(int wallDistanceLevel) const;
    int GetKickLevelCost(int kickLevel) const;
    int GetWallDistanceLevelCost(int wallDistanceLevel) const;
};
}
