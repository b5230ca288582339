#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Games/RiviRuzozu/Scripts/Level/LevelPieces.h"

#include <cstdint>
#include <vector>

namespace Corvalenta::RiviRuzozu
{
class ResourceSpawnerArea;

// On a root of the scene: makes one level below its own node, and walls it in.
class LevelEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Past the list an index draws from the pool, the same level each time. Null if there are no levels at all.
    const Template<LevelBehaviour>* ChooseLevel(std::uint32_t levelIndex) const;
    // Once.
    void LoadLevel(std::uint32_t levelIndex);

    // Zero and null without a level.
    int GetObjectiveAmount() const { return _currentLevel ? _currentLevel->CharacterDeliveryGoal : 0; }
    int GetSoftCurrencyRewardAmount() const { return _currentLevel ? _currentLevel->SoftCurrencyReward : 0; }
    int GetExperienceRewardAmount() const { return _currentLevel ? _currentLevel->ExperienceReward : 0; }
    Rect GetLevelArea() const { return _currentLevel ? _currentLevel->LevelArea : Rect{}; }
    PlayerSpawnPoint* GetPlayerSpawnPoint() const;
    IHomeIsland* GetHomeIsland() const;

    int GetRewardsPerXLevels() const { return _rewardPerXLevels; }
    std::vector<EnemySpawner*> GatherEnemySpawners() const;
    std::vector<ResourceSpawnerArea*> GatherResourceSpawnAreas() const;

private:
    void CreateLevelBorders();

    std::vector<Template<LevelBehaviour>> _levels;
    std::vector<Template<LevelBehaviour>> _levelPool;
    Template<Node> _borderPrefab; // one unit long, along x
    int _rewardPerXLevels = 0;

    Ref<LevelBehaviour> _currentLevel;
};
}
