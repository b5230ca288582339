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
    // The share of all logs that must be sold.
    float CompletionFactor = 0.9f;

    void Fields(FieldVisitor& visit);
};

// A season: when its levels have been played, they begin anew.
struct LevelCollectionConfig
{
    std::vector<AssetKey<LevelConfig>> Levels;
    // Every so many levels the trees catch up with the player's strength.
    int StrengthUpdateInterval = 1;

    // Of the level that is played after so many completed ones.
    int IndexAfter(int completedCount) const;
    bool EndsSeason(int completedCount) const;
    bool UpdatesReferenceStrength(int completedCount) const;
    void Fields(FieldVisitor& visit);
};

// Holds the level in the scene.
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
