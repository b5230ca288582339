#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeId.h"

#include <vector>

namespace Corvalenta::RaraDuvavad
{
class WoodLogCollectionStack;

// Drops logs and saves where they are. Without a scene it does nothing.
class IWoodLogsController
{
public:
    // On the ground.
    virtual const ReadOnlyProperty<int>& SpawnedLogsCount() const = 0;
    virtual void SetupAfterSceneLoad() = 0;
    virtual void SetupAfterLevelLoad() = 0;
    // These two show logs that the record has already.
    virtual void SpawnInitialLogsIntoStack(const std::vector<int>& treeTypeIndexes, WoodLogCollectionStack& stack) = 0;
    virtual void SpawnInitialLogs(TreeId id, TreeType type, Vector3 origin, int amount) = 0;
    virtual void SpawnLogs(TreeId id, TreeType type, Vector3 origin, int amount) = 0;
    // Those that lie there now reach the player wherever he stands, from now on.
    virtual void SetToInfiniteCollectionRadius() = 0;

protected:
    ~IWoodLogsController() = default;
};
}
