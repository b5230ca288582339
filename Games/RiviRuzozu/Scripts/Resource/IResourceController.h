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

// Creates everything that floats in a level except the rafts.
class IResourceController
{
public:
    // Sets the raft and the area for `ICharacterResource::SetupSwimming` of all people who are created from now on.
    virtual void SetupAfterLevelLoad(Ref<IRaft> playerRaft, std::optional<Rect> levelArea) = 0;

    // Fills the areas at once, and restocks them until `ct` is cancelled.
    virtual Task<> AddAndRunSpawnerAreas(Ref<IRaft> playerRaft, std::vector<ResourceSpawnerArea*> areas,
                                         CancellationToken ct) = 0;
    // Creates a member for a raft's crew, who is still at the sea's origin. Null if that fails.
    virtual ICharacterResource* SpawnCharacterResource() = 0;
    // Lets wreckage rise around the place. An enemy's comes up at once, the player's only after some seconds, when the
    // battle has moved on.
    virtual void SpawnRaftPieceDeathResources(Vector2 position, bool fromPlayer, CancellationToken ct) = 0;
    virtual void SpawnCannonDeathResources(Vector2 position, bool fromPlayer, CancellationToken ct) = 0;

    // All people of this level, on rafts or in the sea. The `Ref`s of those who have gone ashore are empty.
    virtual const ReactiveList<Ref<ICharacterResource>>& SpawnedCharacterResources() const = 0;

protected:
    ~IResourceController() = default;
};

// Creates one person for each of these pieces of a raft that is about to be built, and skips those that can't be
// created.
std::vector<CrewMember> SpawnCrew(IResourceController& resources, std::span<const int> characterIndexes);
}
