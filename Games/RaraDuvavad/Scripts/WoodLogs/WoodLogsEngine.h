#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/ReactiveList.h"
#include "Engine/Scene/Component.h"
#include "Games/RaraDuvavad/Scripts/Tree/TreeId.h"
#include "Games/RaraDuvavad/Scripts/WoodLogs/WoodLogBehaviour.h"

#include <vector>

namespace Corvalenta::RaraDuvavad
{
class WoodLogCollectionStack;

// A sphere around ground that the player can reach. Logs land only inside such spheres, if the level has any.
class WoodLogSpawnArea final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Grows with the distance from the sphere, and is negative inside.
    float Remoteness(Vector3 point) const;
    // The point itself if it lies inside, else the nearest one on the sphere.
    Vector3 ClosestPoint(Vector3 point) const;

private:
    float _radius = 1;
};

// Creates logs, and knows which of them lie on the ground.
class WoodLogsEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnDestroyed() override;

    // Removes all loose logs and finds the level's spawn areas. Must be called once the level is loaded.
    void Clean();
    void SpawnLogFromPosition(TreeId id, TreeType type, Vector3 origin);
    // Lays the log down at once, without its fall.
    void SpawnInitialLogFromPosition(TreeId id, TreeType type, Vector3 origin);
    void SpawnInitialLogIntoStack(TreeType type, WoodLogCollectionStack& stack);
    void SetLogsToInfiniteCollectionRadius();
    const ReadOnlyProperty<int>& LogsCount() const { return _spawnedLogs.Count(); }

    // Raised with the tree that the log came from.
    Event<TreeId, TreeType> LogCollected;

private:
    Vector3 ChooseLanding(Vector3 origin) const;
    WoodLogBehaviour& CreateLooseLog(TreeId id, TreeType type, Vector3 position);

    std::vector<Template<WoodLogBehaviour>> _logTemplates; // by tree type
    float _logSpawnRadius = 3;
    int _logLayer = 8;
    int _stackLayer = 9;
    ReactiveList<Ref<WoodLogBehaviour>> _spawnedLogs;
    std::vector<Ref<WoodLogSpawnArea>> _spawnAreas;
};
}
