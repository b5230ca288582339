/*
 * Answers questions about the cycle of levels by arithmetic on the completed count, and swaps the
 * level in the scene.
 */
#include "Games/RaraDuvavad/Scripts/Level/LevelEngine.h"

#include "Engine/Content/Loading.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/TypeTable.h"

#include <algorithm>

namespace Corvalenta::RaraDuvavad
{
COMPONENT(LevelBehaviour, Component)
FIELDS(LevelRewards, GameCurrency)
FIELDS(LevelConfig, LevelTemplate, Rewards, CompletionFactor)
REGISTER(LevelConfig)
FIELDS(LevelCollectionConfig, Levels, StrengthUpdateInterval)
REGISTER(LevelCollectionConfig)
COMPONENT(LevelEngine, Component, _levelContainer, _rewardsEveryLevels)

int LevelCollectionConfig::IndexAfter(int completedCount) const
{
    // With 5 levels, 7 completed ones give index 2. An empty list would mean a division by zero.
    return Levels.empty() ? completedCount : completedCount % static_cast<int>(Levels.size());
}

bool LevelCollectionConfig::EndsSeason(int completedCount) const
{
    // With 5 levels, true at counts 4, 9 and 14.
    return IndexAfter(completedCount) == std::ssize(Levels) - 1;
}

bool LevelCollectionConfig::UpdatesReferenceStrength(int completedCount) const
{
    const int interval = std::max(StrengthUpdateInterval, 1);
    // With an interval of 3, true at counts 2, 5 and 8.
    return completedCount % interval == interval - 1;
}

Task<> LevelEngine::LoadLevel(const LevelConfig& config, CancellationToken ct)
{
    UnloadCurrentLevel();
    // The old level goes first, so that its resources can be released before the new one is
    // created.
    co_await ReleaseUnused();
    _currentLevel = config.LevelTemplate.Instantiate(*_levelContainer);
}

void LevelEngine::UnloadCurrentLevel()
{
    if (_currentLevel)
    {
        Destroy(_currentLevel->GetNode());
    }
}
}
