#pragma once

#include "Engine/Reactive/ReactiveList.h"
#include "Engine/Tasks/Task.h"
#include "Games/RiviRuzozu/Scripts/Resource/IResource.h"

#include <span>
#include <vector>

namespace Corvalenta::RiviRuzozu
{
class ResourceSpawnerArea;
struct CrewMember;

// Makes all that floats in a level. In a scene without a `ResourceEngine` it makes nothing.
class IResourceController
{
public:
    // For the people who are made from now on.
    virtual void SetupAfterLevelLoad(Ref<IRaft> playerRaft, std::optional<Rect> levelArea) = 0;

    // Fills the areas at once, and restocks them until `ct` ends.
    virtual Task<> AddAndRunSpawnerAreas(Ref<IRaft> playerRaft, std::vector<ResourceSpawnerArea*> areas,
                                         CancellationToken ct) = 0;
    // One for a crew, at the sea's origin.
    virtual ICharacterResource* SpawnCharacterResource() = 0;
    // Wreckage rises around the place: an enemy's at once, the player's when the battle has moved on.
    virtual void SpawnRaftPieceDeathResources(Vector2 position, bool fromPlayer, CancellationToken ct) = 0;
    virtual void SpawnCannonDeathResources(Vector2 position, bool fromPlayer, CancellationToken ct) = 0;

    // Everybody of this level, aboard, in the sea or gone.
    virtual const ReactiveList<Ref<ICharacterResource>>& SpawnedCharacterResources() const = 0;

protected:
    ~IResourceController() = default;
};

// One person for each of these pieces of a raft that is about to be built, without those who cannot be made.
std::vector<CrewMember> SpawnCrew(IResourceController& resources, std::span<const int> characterIndexes);
}
