/*
 * Holds a scene's prefabs and wreckage settings and creates things from them, and describes the
 * areas where things are restocked.
 */
#include "Games/RiviRuzozu/Scripts/Resource/ResourceEngine.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Games/RiviRuzozu/Scripts/Raft/IRaft.h"
#include "Games/RiviRuzozu/Scripts/Sea.h"

namespace Corvalenta::RiviRuzozu
{
COMPONENT(ResourceEngine, Component, WoodSpawnedFromEnemyRaftPieces, MetalSpawnedFromEnemyCannons,
          EnemyResourceSpawnDelay, PlayerResourceSpawnDelay, _woodResourcePrefab, _metalResourcePrefab,
          _characterResourcePrefab)

IResource* ResourceEngine::SpawnResource(ResourceType type, Vector2 position)
{
    const Template<ResourceBehaviour>* const prefab = PrefabOf(type);
    if (!prefab)
    {
        return nullptr;
    }
    const auto yaw = static_cast<float>(GetRandom().Int(0, 360));
    // The engine's node becomes the parent, and so the one that `IResource::Setup` remembers. The
    // random yaw keeps things from all lying the same way.
    return &prefab->Instantiate(GetNode(), {FromSea(position), FromEuler(0, yaw, 0)});
}

const Template<ResourceBehaviour>* ResourceEngine::PrefabOf(ResourceType type) const
{
    switch (type)
    {
    case ResourceType::Wood:
        return &_woodResourcePrefab;
    case ResourceType::Metal:
        return &_metalResourcePrefab;
    case ResourceType::Character:
        return &_characterResourcePrefab;
    }
    // Reached by a number that is no `ResourceType`; the caller then gets null.
    return nullptr;
}

COMPONENT(ResourceSpawnerArea, Component, _resourceType, _spawnRadius, _spawnBlockRadius, _initialSpawnAmount,
          _spawnIntervalInSeconds)

Vector2 ResourceSpawnerArea::CenterPosition() const
{
    return ToSea(GetNode().Position());
}

bool ResourceSpawnerArea::IsRaftInSpawnBlockArea(const IRaft& raft) const
{
    // Compares squares, which saves a root. With a radius of 5, a raft 3 and 4 units off gives 25
    // < 25, so one exactly on the border doesn't block.
    return SquaredDistance(CenterPosition(), raft.Position()) < _spawnBlockRadius * _spawnBlockRadius;
}
}
