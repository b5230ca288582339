/*
 * Passes the calls of the level service on to the level engine at the scene's root, and turns the
 * level's enemy spawners into rafts with crews. `LoadLevel` has to run first, since it finds the
 * engine that later calls go through. Spawners and resource areas are looked up afresh in each
 * call rather than kept.
 */
#include "Games/RiviRuzozu/Scripts/Level/LevelController.h"

#include "Engine/Random/Random.h"
#include "Games/RiviRuzozu/Scripts/Level/LevelEngine.h"
#include "Games/RiviRuzozu/Scripts/Objective/ObjectiveController.h"
#include "Games/RiviRuzozu/Scripts/Raft/IRaft.h"
#include "Games/RiviRuzozu/Scripts/Resource/IResourceController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"

namespace Corvalenta::RiviRuzozu
{
void LevelController::LoadLevel(int levelIndex)
{
    _levelEngine = _sceneEngines.RequireEngineAtSceneRoot<LevelEngine>();
    _levelEngine->LoadLevel(static_cast<std::uint32_t>(levelIndex));
    // The level must have been created before its numbers are read: without one the engine answers
    // zero for both the reward and the goal.
    _currentLevelSoftCurrencyReward = _levelEngine->GetSoftCurrencyRewardAmount();
    _objective.SetTarget(_levelEngine->GetObjectiveAmount());
}

Task<> LevelController::RunResourceSpawnerAreas(IRaft& playerRaft, CancellationToken ct)
{
    return _resources.AddAndRunSpawnerAreas(playerRaft, _levelEngine->GatherResourceSpawnAreas(), std::move(ct));
}

std::vector<Enemy> LevelController::SpawnEnemies()
{
    std::vector<Enemy> enemies;
    // The first crew's color is random. Each further crew gets the next one in the raft's list. Numbers beyond its end
    // start again at its beginning.
    int materialIndex = _random.Int(0, 10);
    // If the draw gave 7, three spawners get crews with the indexes 7, 8 and 9.
    for (const EnemySpawner* const spawner : _levelEngine->GatherEnemySpawners())
    {
        // The navigator has to exist before the raft, which is created with it where the player's
        // raft gets the joystick. The returned `Enemy` then owns the navigator.
        auto navigator = MakeOwned<EnemyRaftNavigator>(_random);
        IRaft& raft = _rafts.CreateRaft(*navigator, spawner->Position());
        BuildEnemy(raft, *spawner, materialIndex++);
        enemies.push_back({std::move(navigator), &raft});
    }
    return enemies;
}

int LevelController::GetExperienceReward() const
{
    return _levelEngine->GetExperienceRewardAmount();
}

PlayerSpawnPoint* LevelController::GetPlayerSpawnPoint() const
{
    return _levelEngine->GetPlayerSpawnPoint();
}

IHomeIsland* LevelController::GetHomeIsland() const
{
    return _levelEngine->GetHomeIsland();
}

Rect LevelController::GetLevelArea() const
{
    return _levelEngine->GetLevelArea();
}

int LevelController::GetRewardsPerXLevel() const
{
    return _levelEngine->GetRewardsPerXLevels();
}

std::optional<NewWaters> LevelController::FindNewWaters(int levelIndex) const
{
    return _levelEngine->FindNewWaters(levelIndex);
}

void LevelController::BuildEnemy(IRaft& raft, const EnemySpawner& spawner, int materialIndex)
{
    raft.SetRaftSpeed(spawner.RaftSpeed());
    raft.SetCannonChargeTime(spawner.CannonChargeTime());
    raft.SetCharacterMaterialFromList(materialIndex);

    const RaftPreset& preset = spawner.Preset();
    // The crew comes from the preset's character indexes and is handed over together with size and
    // cannons, so one call builds the raft.
    const std::vector<CrewMember> crew = SpawnCrew(_resources, preset.CharacterIndexes);
    raft.ConstructPresetRaft(preset.Size, preset.CannonIndexes, crew);
}
}
