#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Rect.h"
#include "Engine/Tasks/Task.h"
#include "Games/RiviRuzozu/Scripts/Raft/EnemyRaftNavigator.h"

#include <optional>
#include <vector>

namespace Corvalenta::RiviRuzozu
{
class IHomeIsland;
class PlayerSpawnPoint;

struct Enemy
{
    Owned<EnemyRaftNavigator> Navigator;
    Ref<IRaft> Raft;
};

// Loads a level into the scene, and tells what is in it.
class ILevelController
{
public:
    // Once for each scene, and before all others. Also sets the objective's target.
    virtual void LoadLevel(int levelIndex) = 0;
    virtual Task<> RunResourceSpawnerAreas(IRaft& playerRaft, CancellationToken ct) = 0;
    // With their crews. Nobody steers them yet.
    virtual std::vector<Enemy> SpawnEnemies() = 0;

    virtual int GetSoftCurrencyReward() const = 0;
    virtual int GetExperienceReward() const = 0;
    virtual PlayerSpawnPoint* GetPlayerSpawnPoint() const = 0;
    virtual IHomeIsland* GetHomeIsland() const = 0;
    virtual Rect GetLevelArea() const = 0;
    virtual int GetRewardsPerXLevel() const = 0;

protected:
    ~ILevelController() = default;
};
}
