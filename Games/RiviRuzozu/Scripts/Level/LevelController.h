/*
 * Declares the service through which the game reaches the loaded level. It works on references to
 * other services and on the scene's level engine, which `LoadLevel` looks up. The soft currency
 * reward is copied on loading, while the other getters ask the engine at each call.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Games/RiviRuzozu/Scripts/Level/ILevelController.h"

namespace Corvalenta::Shared
{
class ISceneEnginesController;
}

namespace Corvalenta::RiviRuzozu
{
class EnemySpawner;
class IResourceController;
class LevelEngine;
class ObjectiveController;

class LevelController final : public Service, public ILevelController
{
public:
    /* Only stores the references, so all five objects must outlive this one. */
    LevelController(Shared::ISceneEnginesController& sceneEngines, ObjectiveController& objective,
                    IResourceController& resources, IRaftController& rafts, Random& random)
        : _sceneEngines(sceneEngines), _objective(objective), _resources(resources), _rafts(rafts), _random(random)
    {
    }

    void LoadLevel(int levelIndex) override;
    Task<> RunResourceSpawnerAreas(IRaft& playerRaft, CancellationToken ct) override;
    std::vector<Enemy> SpawnEnemies() override;

    int GetSoftCurrencyReward() const override { return _currentLevelSoftCurrencyReward; }
    int GetExperienceReward() const override;
    PlayerSpawnPoint* GetPlayerSpawnPoint() const override;
    IHomeIsland* GetHomeIsland() const override;
    Rect GetLevelArea() const override;
    int GetRewardsPerXLevel() const override;
    std::optional<NewWaters> FindNewWaters(int levelIndex) const override;

private:
    void BuildEnemy(IRaft& raft, const EnemySpawner& spawner, int materialIndex);

    Shared::ISceneEnginesController& _sceneEngines;
    ObjectiveController& _objective;
    IResourceController& _resources;
    IRaftController& _rafts;
    Random& _random;

    /* Set by `LoadLevel`, which is why that call must come before those that go through the
       engine. */
    Ref<LevelEngine> _levelEngine;
    int _currentLevelSoftCurrencyReward = 0;
};
}
