#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeId.h"

#include <vector>

namespace Corvalenta::RaraDuvavad
{
class WoodLogCollectionStack;

// Drops logs, and saves where they are.
class IWoodLogsController
{
public:
    // The number of logs on the ground.
    virtual const ReadOnlyProperty<int>& SpawnedLogsCount() const = 0;
    virtual void SetupAfterSceneLoad() = 0;
    virtual void SetupAfterLevelLoad() = 0;
    // `SpawnInitialLogsIntoStack` and `SpawnInitialLogs` show logs that are in the saved record already.
    virtual void SpawnInitialLogsIntoStack(const std::vector<int>& treeTypeIndexes, WoodLogCollectionStack& stack) = 0;
    virtual void SpawnInitialLogs(TreeId id, TreeType type, Vector3 origin, int amount) = 0;
    virtual void SpawnLogs(TreeId id, TreeType type, Vector3 origin, int amount) = 0;
    // Pulls all logs that lie on the ground now to the player, from any distance. Later logs are not affected.
    virtual void SetToInfiniteCollectionRadius() = 0;

protected:
    ~IWoodLogsController() = default;
};
}
