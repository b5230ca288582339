/*
 * Service behind `IResourceController` that creates what floats in a level. It keeps the raft and
 * area for new swimmers and the list of people, and takes the prefabs and amounts from the engine
 * in the loaded scene.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Games/RiviRuzozu/Scripts/Resource/IResourceController.h"

namespace Corvalenta
{
class Random;
}

namespace Corvalenta::Shared
{
class ISceneEnginesController;
}

namespace Corvalenta::RiviRuzozu
{
class ResourceEngine;

class ResourceController final : public Service, public IResourceController
{
public:
    ResourceController(Shared::ISceneEnginesController& sceneEngines, Random& random)
        : _sceneEngines(sceneEngines), _random(random)
    {
    }

    void SetupAfterLevelLoad(Ref<IRaft> playerRaft, std::optional<Rect> levelArea) override;
    Task<> AddAndRunSpawnerAreas(Ref<IRaft> playerRaft, std::vector<ResourceSpawnerArea*> areas,
                                 CancellationToken ct) override;
    ICharacterResource* SpawnCharacterResource() override;
    void SpawnRaftPieceDeathResources(Vector2 position, bool fromPlayer, CancellationToken ct) override;
    void SpawnCannonDeathResources(Vector2 position, bool fromPlayer, CancellationToken ct) override;
    const ReactiveList<Ref<ICharacterResource>>& SpawnedCharacterResources() const override
    {
        return _spawnedCharacterResources;
    }

    enum class Entrance
    {
        // Left at its position as created; used for crew and for an area's first stock.
        InPlace,
        OnWater,    // like `InPlace`, but a person swims and waits to be rescued
        UnderWater, // rises from below
    };

    // Null if the type is unknown.
    IResource* SpawnResource(ResourceType type, Vector2 position, Entrance entrance);

private:
    ResourceEngine& SceneEngine() const;
    Task<> RunSpawnerArea(Ref<IRaft> playerRaft, Ref<ResourceSpawnerArea> area, CancellationToken ct);
    void SpawnWreckage(ResourceType type, Vector2 position, bool fromPlayer, CancellationToken ct);
    Task<> SpawnWithDelay(ResourceType type, int amount, Vector2 position, float delay, CancellationToken ct);

    // Both references must outlive this service.
    Shared::ISceneEnginesController& _sceneEngines;
    Random& _random;

    // Entries turn empty when people are destroyed, and are removed only at the next
    // `SetupAfterLevelLoad`. Whoever reads the list must check each.
    ReactiveList<Ref<ICharacterResource>> _spawnedCharacterResources;
    std::optional<Rect> _levelArea;
    // Given to swimmers. The raft that holds back restocking is passed to `AddAndRunSpawnerAreas`
    // separately.
    Ref<IRaft> _playerRaft;
};
}
