#pragma once

#include "Engine/Content/AssetKey.h"
#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::RaraDuvavad
{
// Marks the root of a level's template: its trees, spawn areas, ground and decoration.
class LevelBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
};

struct LevelRewards
{
    int GameCurrency = 0;

    void Fields(FieldVisitor& visit);
};

struct LevelConfig
{
    Template<LevelBehaviour> LevelTemplate;
    LevelRewards Rewards;
    // The share of all the level's logs that must be sold before the player can leave.
    float CompletionFactor = 0.9f;

    void Fields(FieldVisitor& visit);
};

// The levels of a season. After the last one they start again, in the next season.
struct LevelCollectionConfig
{
    std::vector<AssetKey<LevelConfig>> Levels;
    // The number of levels after which the trees' health is raised to the player's new strength.
    int StrengthUpdateInterval = 1;

    // `IndexAfter`, `EndsSeason` and `UpdatesReferenceStrength` tell about the level that is played when
    // `completedCount` levels have been completed.
    int IndexAfter(int completedCount) const;
    bool EndsSeason(int completedCount) const;
    bool UpdatesReferenceStrength(int completedCount) const;
    void Fields(FieldVisitor& visit);
};

// Holds the current level in the scene.
class LevelEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Task<> LoadLevel(const LevelConfig& config, CancellationToken ct);
    void UnloadCurrentLevel();
    int RewardsEveryXLevels() const { return _rewardsEveryLevels; }

private:
    Ref<Node> _levelContainer;
    int _rewardsEveryLevels = 1;
    Ref<LevelBehaviour> _currentLevel;
};
}
