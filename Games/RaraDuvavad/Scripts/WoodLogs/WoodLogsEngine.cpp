/*
 * Creates logs from the template of their tree type and tracks the loose ones until they are
 * collected or cleaned away. A landing point is picked at random around the origin and then pulled
 * into the closest spawn area. Clean must run before a level's logs are spawned, since it both
 * empties the list and finds those areas.
 */
#include "Games/RaraDuvavad/Scripts/WoodLogs/WoodLogsEngine.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Physics/IsolatedLayer.h"
#include "Engine/Random/Random.h"
#include "Engine/Scene/Scene.h"
#include "Games/RaraDuvavad/Scripts/WoodLogs/WoodLogCollectionStack.h"

#include <algorithm>

namespace Corvalenta::RaraDuvavad
{
namespace
{
// Added to the height of the origin to get the height of a landing point.
constexpr float LyingHeight = 0.3f;
}

COMPONENT(WoodLogSpawnArea, Component, _radius)
COMPONENT(WoodLogsEngine, Component, _logTemplates, _logSpawnRadius, _logLayer, _stackLayer)

float WoodLogSpawnArea::Remoteness(Vector3 point) const
{
    const Vector3 way = point - GetNode().Position();
    // Squares spare the root. With a radius of 5, a point 3 away gives 9 - 25 = -16, and one 7
    // away gives 49 - 25 = 24.
    return glm::dot(way, way) - _radius * _radius;
}

Vector3 WoodLogSpawnArea::ClosestPoint(Vector3 point) const
{
    const Vector3 center = GetNode().Position();
    // The center itself counts as inside if the radius is above zero, so Normalized does not get a
    // zero vector.
    return Remoteness(point) < 0 ? point : center + Normalized(point - center) * _radius;
}

void WoodLogsEngine::OnCreated()
{
    // The magnet gives logs huge spheres. They must meet only the player's stack, not everything in the level.
    SetLayerIsolated(_logLayer, _stackLayer, true);
}

void WoodLogsEngine::OnDestroyed()
{
    SetLayerIsolated(_logLayer, _stackLayer, false);
}

void WoodLogsEngine::Clean()
{
    for (const Ref<WoodLogBehaviour>& log : _spawnedLogs)
    {
        if (log)
        {
            Destroy(log->GetNode());
        }
    }
    _spawnedLogs.Clear();
    const auto areas = FindAllInScenes<WoodLogSpawnArea>(Search::Active);
    _spawnAreas.assign(areas.begin(), areas.end());
}

void WoodLogsEngine::SpawnLogFromPosition(TreeId id, TreeType type, Vector3 origin)
{
    const Vector3 landing = ChooseLanding(origin);
    CreateLooseLog(id, type, origin).Spawn(landing);
}

void WoodLogsEngine::SpawnInitialLogFromPosition(TreeId id, TreeType type, Vector3 origin)
{
    const Vector3 landing = ChooseLanding(origin);
    CreateLooseLog(id, type, origin).LieDown(landing);
}

void WoodLogsEngine::SpawnInitialLogIntoStack(TreeType type, WoodLogCollectionStack& stack)
{
    stack.AddImmediately(type.In(_logTemplates).Instantiate(GetNode()));
}

void WoodLogsEngine::SetLogsToInfiniteCollectionRadius()
{
    for (const Ref<WoodLogBehaviour>& log : _spawnedLogs)
    {
        log->SetToInfiniteCollectionRadius();
    }
}

Vector3 WoodLogsEngine::ChooseLanding(Vector3 origin) const
{
    const Vector2 offset = GetRandom().InCircle() * _logSpawnRadius;
    const Vector3 point = origin + Vector3(offset.x, LyingHeight, offset.y);
    const auto area =
        std::ranges::min_element(_spawnAreas, {}, [&](const auto& each) { return each->Remoteness(point); });
    // Without spawn areas min_element returns the end, and the random point is used as it is.
    return area != _spawnAreas.end() ? (*area)->ClosestPoint(point) : point;
}

WoodLogBehaviour& WoodLogsEngine::CreateLooseLog(TreeId id, TreeType type, Vector3 position)
{
    WoodLogBehaviour& log = type.In(_logTemplates).Instantiate(GetNode(), {position});
    log.Collected.Subscribe(this,
                            [this, &log, id, type]
                            {
                                // The log leaves the list before the event is raised, so whoever
                                // hears of it already reads the lowered count.
                                _spawnedLogs.Remove(log);
                                LogCollected.Raise(id, type);
                            });
    _spawnedLogs.Add(log);
    return log;
}
}
