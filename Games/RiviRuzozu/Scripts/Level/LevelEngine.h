#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Games/RiviRuzozu/Scripts/Level/ILevelController.h"
#include "Games/RiviRuzozu/Scripts/Level/LevelPieces.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace Corvalenta::RiviRuzozu
{
class ResourceSpawnerArea;

// Creates one level below its own node, and surrounds it with a border. Belongs on a root node of the scene.
class LevelEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // The level with this index. After the end of the list it is drawn from the pool; the same index always gives the
    // same level. Null if there are no levels at all.
    const Template<LevelBehaviour>* ChooseLevel(std::uint32_t levelIndex) const;
    // The first level from this one on, in the list or from the pool, that lies in other waters than the level before
    // it. Nothing if it is very far away.
    std::optional<NewWaters> FindNewWaters(int levelIndex) const;
    // Must be called once for each scene.
    void LoadLevel(std::uint32_t levelIndex);

    // The getters down to `GetHomeIsland` return zero, an empty area or null if no level is loaded.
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
    Template<Node> _borderPrefab; // one unit long along x; it is stretched to the length of the level's side
    int _rewardPerXLevels = 0;    // the game does not use it

    Ref<LevelBehaviour> _currentLevel;
};
}
