#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Rect.h"
#include "Engine/Tasks/Task.h"
#include "Games/RiviRuzozu/Scripts/Raft/EnemyRaftNavigator.h"

#include <optional>
#include <string>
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

// A part of the sea that differs from that of the level before.
struct NewWaters
{
    std::string Name;
    int LevelIndex = 0;         // the first level there
    bool HasBiggerRaft = false; // than the level before
};

// Loads a level into the scene, and gives access to what is in it.
class ILevelController
{
public:
    // Must be called once for each scene, before all other calls. Also sets the objective's number of people.
    virtual void LoadLevel(int levelIndex) = 0;
    virtual Task<> RunResourceSpawnerAreas(IRaft& playerRaft, CancellationToken ct) = 0;
    // Creates the enemies' rafts with their crews. They lie still until `EnemyRaftNavigator::StartAILoop`.
    virtual std::vector<Enemy> SpawnEnemies() = 0;

    virtual int GetSoftCurrencyReward() const = 0;
    // The game uses neither `GetExperienceReward` nor `GetRewardsPerXLevel`.
    virtual int GetExperienceReward() const = 0;
    virtual PlayerSpawnPoint* GetPlayerSpawnPoint() const = 0;
    virtual IHomeIsland* GetHomeIsland() const = 0;
    virtual Rect GetLevelArea() const = 0;
    virtual int GetRewardsPerXLevel() const = 0;
    // Where the player will get to next, if he goes on with the level of this index.
    virtual std::optional<NewWaters> FindNewWaters(int levelIndex) const = 0;

protected:
    ~ILevelController() = default;
};
}
