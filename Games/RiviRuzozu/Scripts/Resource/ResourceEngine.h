#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Games/RiviRuzozu/Scripts/Resource/ResourceBehaviour.h"

namespace Corvalenta::RiviRuzozu
{
// On a root of the scene: makes what floats, below its own node.
class ResourceEngine final : public Component
{
public:
    // What a piece and a cannon of either side leave behind, and after how many seconds.
    int WoodSpawnedFromEnemyRaftPieces = 2;
    int MetalSpawnedFromEnemyCannons = 3;
    float EnemyResourceSpawnDelay = 0;
    float PlayerResourceSpawnDelay = 10;

    void Fields(FieldVisitor& visit) override;

    // Null for an unknown type.
    IResource* SpawnResource(ResourceType type, Vector2 position);

private:
    const Template<ResourceBehaviour>* PrefabOf(ResourceType type) const;

    Template<ResourceBehaviour> _woodResourcePrefab;
    Template<ResourceBehaviour> _metalResourcePrefab;
    Template<ResourceBehaviour> _characterResourcePrefab;
};

// A circle of a level that is kept stocked with one kind of things.
class ResourceSpawnerArea final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    ResourceType GetResourceType() const { return _resourceType; }
    float SpawnRadius() const { return _spawnRadius; }
    int InitialSpawnAmount() const { return _initialSpawnAmount; }
    float SpawnIntervalInSeconds() const { return _spawnIntervalInSeconds; }
    Vector2 CenterPosition() const;
    // Nothing appears under the player's eyes.
    bool IsRaftInSpawnBlockArea(const IRaft& raft) const;

private:
    ResourceType _resourceType = ResourceType::Wood;
    float _spawnRadius = 10;
    float _spawnBlockRadius = 15;
    int _initialSpawnAmount = 5;
    float _spawnIntervalInSeconds = 2;
};
}
