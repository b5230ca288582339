#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Content/ICheckedAsset.h"
#include "Engine/Content/Template.h"
#include "Games/DedozIvozir/Scripts/Level/LevelChunkVisual.h"

#include <vector>

namespace Corvalenta::DedozIvozir
{
// The settings of one level, or of a family of generated ones.
struct DedozIvozirLevelConfig
{
    int MissionRoadPoints = 0; // how many figures or gems are replaced by stars
    int BossSize = 0;          // not used for a generated level, which adds up the sizes of its chunks
    int MaxRageScore = 0;      // the score at which rage begins
    Template<Node> LevelPrefab;
    DedozIvozirStatic::Color StartingColor{};
    bool RandomGenerated = false;
    int GeneratedMidChunkCount = 0;
    int GeneratedMidChunkVariation = 0;

    void Fields(FieldVisitor& visit);
};

// All numbers for balancing the game. Times are in seconds; levels count from 0 and are never negative.
struct DedozIvozirConfig : ICheckedAsset
{
    // The price that stands for "can't be bought", because the upgrade has reached its last level.
    static constexpr int NoCost = -1;

    int PlayerBaseDamage = 0;
    int PlayerBaseHp = 0;
    int BossBaseHp = 0;
    int BossBaseDamage = 0;
    float SmallBossAttackInterval = 0;
    float MediumBossAttackInterval = 0;
    float BigBossAttackInterval = 0;
    float BossSizeRatioForAttackInterval = 0; // up to this difference from 1, the fighters count as equally big
    int SoftAndHardWallSeparation = 0;        // in pieces of the multiplier road
    int DefaultWallDistance = 0;              // of the hard wall without upgrades, in pieces
    int DefaultKickDistanceSteps = 0;         // in world units; pieces are 2 units apart
    double ScoreMultiplierStep = 0;           // from piece to piece
    int RewardPerXLevels = 10;                // not used
    float KickLevelEffect = 0;                // in world units, for each upgrade
    float WallDistanceLevelEffect = 0;        // in pieces, for each upgrade
    std::vector<int> KickLevelCosts;          // by the level that the player has before the upgrade
    std::vector<int> WallDistanceLevelCosts;
    float VisualSizeMultiplier = 0;         // what each point of size adds to a fighter's scale
    float ScaleEffectOnStatsMultiplier = 0; // the share that each point of size adds to hit points and damage
    float FightTempoResetTime = 0;          // the time in which a full tempo sinks to 0
    float FightTempoIncrease = 0;           // what a tap adds to the tempo, whose highest value is 1
    float RageModeRadius = 0;               // during rage, collectables within it, except stars, fly to the giant
    float RageModeDuration = 0;
    float ReviveImmortalityDuration = 0;
    int RageScoreReduceAmount = 0; // for a figure of another color
    std::vector<Asset<DedozIvozirLevelConfig>> GeneratedLevelConfigs;
    std::vector<Asset<DedozIvozirLevelConfig>> LevelConfigs;
    std::vector<Template<LevelChunkVisual>> ChunkPrefabs;

    virtual ~DedozIvozirConfig() = default;
    void Fields(FieldVisitor& visit);
    void Check() const override;

    // The settings of a level. After the last hand-made level one of the generated ones is chosen, always the same for
    // the same number.
    const DedozIvozirLevelConfig& GetLevelConfig(int level) const;
    // The chunks of a generated level, in the order of the road. Empty for a hand-made level.
    std::vector<Template<LevelChunkVisual>> GetGeneratedChunkVisuals(int level,
                                                                     const DedozIvozirLevelConfig& levelConfig) const;
    // `sizeRatio` is the giant's size divided by the boss's.
    double GetBossAttackInterval(float sizeRatio) const;
    // The hit points or the damage of a fighter of this size.
    int GetSizeAppliedStat(int baseStat, int size) const;
    // The multiplier that the sign on the hard wall shows.
    double GetHardWallMultiplier(int wallDistanceLevel) const;
    int GetKickLevelCost(int kickLevel) const;
    int GetWallDistanceLevelCost(int wallDistanceLevel) const;
};
}
