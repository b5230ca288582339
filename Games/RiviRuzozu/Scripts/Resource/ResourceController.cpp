/*
 * Creates people, wood and metal through the scene's `ResourceEngine` and sets them up for the
 * level. `SpawnResource` is the one way in, whether for crew, for the stock of a spawner area or
 * for wreckage. Restocking and wreckage run as coroutines that outlast the call, so after each
 * wait they check that what they work on still exists. `SetupAfterLevelLoad` must come before
 * people are created, since each gets the raft and area that are stored at that moment.
 */
#include "Games/RiviRuzozu/Scripts/Resource/ResourceController.h"

#include "Engine/Random/Random.h"
#include "Engine/Tasks/Flows.h"
#include "Games/RiviRuzozu/Scripts/Raft/IRaft.h"
#include "Games/RiviRuzozu/Scripts/Resource/ResourceEngine.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"

#include <algorithm>
#include <map>

namespace Corvalenta::RiviRuzozu
{
namespace
{
constexpr float WreckageRadius = 1.5f;
constexpr double WreckageInterval = 0.15; // seconds between two logs or bits of scrap
}

// Each person keeps his index, so a failure leaves a gap instead of shifting the others: if the
// second of 0, 2 and 5 fails, the crew sits on 0 and 5. `SetCollected` turns off their colliders,
// so that they don't count as swimmers.
std::vector<CrewMember> SpawnCrew(IResourceController& resources, std::span<const int> characterIndexes)
{
    std::vector<CrewMember> crew;
    for (const int index : characterIndexes)
    {
        if (ICharacterResource* const character = resources.SpawnCharacterResource())
        {
            character->SetCollected();
            crew.push_back({character, index});
        }
    }
    return crew;
}

void ResourceController::SetupAfterLevelLoad(Ref<IRaft> playerRaft, std::optional<Rect> levelArea)
{
    _playerRaft = std::move(playerRaft);
    _levelArea = levelArea;

    // Drops people whose nodes are gone. It goes backwards because a removal shifts the entries
    // behind it, which have been visited already.
    for (int i = _spawnedCharacterResources.Count().Get() - 1; i >= 0; --i)
    {
        if (!_spawnedCharacterResources[i])
        {
            _spawnedCharacterResources.RemoveAt(i);
        }
    }
}

Task<> ResourceController::AddAndRunSpawnerAreas(Ref<IRaft> playerRaft, std::vector<ResourceSpawnerArea*> areas,
                                                 CancellationToken ct)
{
    std::vector<Task<>> runs;
    for (ResourceSpawnerArea* const area : areas)
    {
        runs.push_back(RunSpawnerArea(playerRaft, area, ct));
    }
    co_await WhenAll(std::move(runs));
}

ICharacterResource* ResourceController::SpawnCharacterResource()
{
    return dynamic_cast<ICharacterResource*>(SpawnResource(ResourceType::Character, {0, 0}, Entrance::InPlace));
}

void ResourceController::SpawnRaftPieceDeathResources(Vector2 position, bool fromPlayer, CancellationToken ct)
{
    SpawnWreckage(ResourceType::Wood, position, fromPlayer, std::move(ct));
}

void ResourceController::SpawnCannonDeathResources(Vector2 position, bool fromPlayer, CancellationToken ct)
{
    SpawnWreckage(ResourceType::Metal, position, fromPlayer, std::move(ct));
}

// The swimming data is set before the entrance. `Setup` has to run while the thing is still below
// its first parent, the one it returns to when thrown overboard. `InPlace` needs no further call.
IResource* ResourceController::SpawnResource(ResourceType type, Vector2 position, Entrance entrance)
{
    IResource* const resource = SceneEngine().SpawnResource(type, position);
    if (!resource)
    {
        return nullptr;
    }

    if (auto* const character = dynamic_cast<ICharacterResource*>(resource))
    {
        character->SetupSwimming(_playerRaft, _levelArea);
        _spawnedCharacterResources.Add(character);
    }
    resource->Setup();
    if (entrance == Entrance::OnWater)
    {
        resource->SpawnOnWater();
    }
    else if (entrance == Entrance::UnderWater)
    {
        resource->SpawnUnderWater();
    }
    return resource;
}

// Looked up for each use and not kept, because the engine goes with its scene while this service
// lives on.
ResourceEngine& ResourceController::SceneEngine() const
{
    return _sceneEngines.RequireEngineAtSceneRoot<ResourceEngine>();
}

Task<> ResourceController::RunSpawnerArea(Ref<IRaft> playerRaft, Ref<ResourceSpawnerArea> area, CancellationToken ct)
{
    // The things from this area that nobody has collected yet.
    std::map<Ref<IResource>, Subscription> stock;
    const auto spawn = [&](Entrance entrance)
    {
        const Vector2 position = area->CenterPosition() + _random.InCircle() * area->SpawnRadius();
        if (const Ref<IResource> resource = SpawnResource(area->GetResourceType(), position, entrance))
        {
            // The handler refers to `stock`, a local of this coroutine, so it must not outlive it.
            // Collecting the thing frees its place for a new one.
            stock[resource] = resource->Collected().Subscribe([&stock, resource] { stock.erase(resource); });
        }
    };

    for (int i = 0; i < area->InitialSpawnAmount(); ++i)
    {
        spawn(Entrance::InPlace);
    }
    while (area)
    {
        // A delay of 0 seconds would not let the game go on.
        co_await Delay(std::max<double>(area->SpawnIntervalInSeconds(), 0.001));
        // Area and raft are checked anew because either may have gone during the delay. At most
        // one thing comes per interval: if 3 of 5 were collected, it takes three intervals to fill
        // up again, and more if the raft stays near.
        if (area && playerRaft && !area->IsRaftInSpawnBlockArea(*playerRaft) &&
            std::ssize(stock) < area->InitialSpawnAmount())
        {
            spawn(Entrance::UnderWater);
        }
    }
}

// The amounts apply to the player's wreckage too, whatever their names say; `fromPlayer` changes
// only the delay. Nobody waits for the task, so the caller goes on at once.
void ResourceController::SpawnWreckage(ResourceType type, Vector2 position, bool fromPlayer, CancellationToken ct)
{
    const ResourceEngine& engine = SceneEngine();
    const int amount =
        type == ResourceType::Wood ? engine.WoodSpawnedFromEnemyRaftPieces : engine.MetalSpawnedFromEnemyCannons;
    const float delay = fromPlayer ? engine.PlayerResourceSpawnDelay : engine.EnemyResourceSpawnDelay;
    SpawnWithDelay(type, amount, position, delay, std::move(ct)).Forget();
}

Task<> ResourceController::SpawnWithDelay(ResourceType type, int amount, Vector2 position, float delay,
                                          CancellationToken ct)
{
    // At a level's end the scene is unloaded some frames before the level's token is cancelled.
    const Ref<ResourceEngine> sea = SceneEngine();
    co_await Delay(delay);
    for (int i = 0; i < amount; ++i)
    {
        // The interval also comes before the first piece: with a delay of 2 seconds, three pieces
        // appear after 2.15, 2.3 and 2.45 seconds.
        co_await Delay(WreckageInterval);
        // `SpawnResource` looks up the engine of the current scene, so the rest of the wreckage is
        // given up once the scene that it belongs to is gone.
        if (!sea)
        {
            co_return;
        }
        SpawnResource(type, position + _random.InCircle() * WreckageRadius, Entrance::UnderWater);
    }
}
}
