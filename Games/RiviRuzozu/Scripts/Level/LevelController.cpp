#include "Games/RiviRuzozu/Scripts/Level/LevelController.h"

#include "Engine/Random/Random.h"
#include "Games/RiviRuzozu/Scripts/Level/LevelEngine.h"
#include "Games/RiviRuzozu/Scripts/Objective/ObjectiveController.h"
#include "Games/RiviRuzozu/Scripts/Raft/IRaft.h"
#include "Games/RiviRuzozu/Scripts/Resource/IResourceController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"

#include <limits>

namespace Corvalenta::RiviRuzozu
{
void LevelController::LoadLevel(int levelIndex)
{
    _levelEngine = _sceneEngines.GetEngineAtSceneRoot<LevelEngine>();
    if (_levelEngine)
    {
        _levelEngine->LoadLevel(static_cast<std::uint32_t>(levelIndex));
        _currentLevelSoftCurrencyReward = _levelEngine->GetSoftCurrencyRewardAmount();
        _objective.SetTarget(_levelEngine->GetObjectiveAmount());
    }
}

Task<> LevelController::RunResourceSpawnerAreas(IRaft& playerRaft, CancellationToken ct)
{
    return _levelEngine
               ? _resources.AddAndRunSpawnerAreas(playerRaft, _levelEngine->GatherResourceSpawnAreas(), std::move(ct))
               : Task<>{};
}

std::vector<Enemy> LevelController::SpawnEnemies()
{
    std::vector<Enemy> enemies;
    if (!_levelEngine)
    {
        return enemies;
    }

    int materialIndex = _random.Int(0, 10);
    for (const EnemySpawner* const spawner : _levelEngine->GatherEnemySpawners())
    {
        auto navigator = MakeOwned<EnemyRaftNavigator>(_random);
        if (IRaft* const raft = _rafts.CreateRaft(*navigator, spawner->Position()))
        {
            BuildEnemy(*raft, *spawner, materialIndex++);
            enemies.push_back({std::move(navigator), raft});
        }
    }
    return enemies;
}

int LevelController::GetExperienceReward() const
{
    return _levelEngine ? _levelEngine->GetExperienceRewardAmount() : 0;
}

PlayerSpawnPoint* LevelController::GetPlayerSpawnPoint() const
{
    return _levelEngine ? _levelEngine->GetPlayerSpawnPoint() : nullptr;
}

IHomeIsland* LevelController::GetHomeIsland() const
{
    return _levelEngine ? _levelEngine->GetHomeIsland() : nullptr;
}

std::optional<Rect> LevelController::GetLevelArea() const
{
    return _levelEngine ? std::optional(_levelEngine->GetLevelArea()) : std::nullopt;
}

int LevelController::GetRewardsPerXLevel() const
{
    return _levelEngine ? _levelEngine->GetRewardsPerXLevels() : std::numeric_limits<int>::max();
}

void LevelController::BuildEnemy(IRaft& raft, const EnemySpawner& spawner, int materialIndex)
{
    raft.SetRaftSpeed(spawner.RaftSpeed());
    raft.SetCannonChargeTime(spawner.CannonChargeTime());
    raft.SetCharacterMaterialFromList(materialIndex);

    const RaftPreset& preset = spawner.Preset();
    const std::vector<CrewMember> crew = SpawnCrew(_resources, preset.CharacterIndexes);
    raft.ConstructPresetRaft(preset.Size, preset.CannonIndexes, crew);
}
}
