#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Games/RiviRuzozu/Scripts/Resource/ResourceBehaviour.h"

namespace Corvalenta::RiviRuzozu
{
// Creates floating things below its own node. Belongs on a root node of the scene.
class ResourceEngine final : public Component
{
public:
    // How much wreckage a destroyed piece or cannon of any raft leaves, and after how many seconds it comes up.
    int WoodSpawnedFromEnemyRaftPieces = 2;
    int MetalSpawnedFromEnemyCannons = 3;
    float EnemyResourceSpawnDelay = 0;
    float PlayerResourceSpawnDelay = 10;

    void Fields(FieldVisitor& visit) override;

    // Null if the type is unknown.
    IResource* SpawnResource(ResourceType type, Vector2 position);

private:
    const Template<ResourceBehaviour>* PrefabOf(ResourceType type) const;

    Template<ResourceBehaviour> _woodResourcePrefab;
    Template<ResourceBehaviour> _metalResourcePrefab;
    Template<ResourceBehaviour> _characterResourcePrefab;
};

// A circle of the sea that is kept stocked with one type of things.
class ResourceSpawnerArea final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    ResourceType GetResourceType() const { return _resourceType; }
    float SpawnRadius() const { return _spawnRadius; }
    int InitialSpawnAmount() const { return _initialSpawnAmount; }
    float SpawnIntervalInSeconds() const { return _spawnIntervalInSeconds; }
    Vector2 CenterPosition() const;
    // While the player's raft is this near the area is not restocked, because the player would see things appear.
    bool IsRaftInSpawnBlockArea(const IRaft& raft) const;

private:
    ResourceType _resourceType = ResourceType::Wood;
    float _spawnRadius = 10;
    float _spawnBlockRadius = 15;
    int _initialSpawnAmount = 5;
    float _spawnIntervalInSeconds = 2;
};
}
