#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Utils/Scope.h"

#include <span>
#include <vector>

namespace Corvalenta
{
class Node;
class VirtualCamera;
struct Material;
}

namespace Corvalenta::Shared
{
class IWaypointGuideTarget;
}

namespace Corvalenta::RiviRuzozu
{
class ICharacterResource;
class IRaft;
class IResource;

// Something that cannons can aim at: a piece of a raft.
class ICannonTargetable
{
public:
    virtual Vector3 Position() const = 0;
    virtual IRaft* Raft() const = 0;
    // Whether a cannon aims at this target. All cannons share the one flag, so any of them may clear it.
    virtual bool HasBeenTargeted() const = 0;
    virtual void SetTargeted() = 0;
    virtual void UnsetTargeted() = 0;

protected:
    ~ICannonTargetable() = default;
};

// A person who stands on a raft from the start, and the piece that he stands on.
struct CrewMember
{
    Ref<ICharacterResource> Character;
    int Index = 0; // the number of his piece, in the order of `RaftLayout`
};

struct RaftEvents
{
    // Raised when the last piece has been destroyed. The raft itself still exists at that moment.
    Event<> RaftDestroyed;
    // `RaftPieceDestroyed` and `CannonDestroyed` are raised with the place of the piece that was hit.
    Event<Vector2> RaftPieceDestroyed;
    Event<Vector2> CannonDestroyed;
    // Raised when the last log is added. The new piece appears a moment later.
    Event<> RaftPieceConstructed;
    // Raised when the new cannon is able to fire, even if it has been lost meanwhile, but not if its piece has.
    Event<> CannonConstructed;
    // Raised when the swimmer has landed on the raft, or goes ashore before that.
    Event<> CharacterRescued;
    Event<> WoodCollected;
    Event<> MetalCollected;
    // Raised after each new piece and each hit, with the distance in cells between the outermost pieces along x and
    // along z.
    Event<int, int> RaftPieceExpansionUpdated;
};

// The player's raft, or an enemy's. It is destroyed with its last piece, so keep it in a `Ref`.
class IRaft
{
public:
    virtual const RaftEvents& Events() const = 0;
    virtual Vector2 Position() const = 0;
    // The raft's node, for screens that follow the raft and for subscriptions that must end with it.
    virtual Node& Center() const = 0;
    virtual int CurrentSize() const = 0; // the number of pieces
    virtual int CannonCount() const = 0;
    virtual const ReadOnlyProperty<int>& CurrentNonMainCharacterCount() const = 0; // all aboard but the captain
    virtual const ReadOnlyProperty<bool>& IsInHomeIslandZone() const = 0;
    virtual const ReadOnlyProperty<bool>& IsTouchingPlayer() const = 0;
    // While this is true the raft's cannons don't fire. The flag stops nothing else.
    virtual const ReadOnlyProperty<bool>& IsGameplayPaused() const = 0;
    virtual Shared::IWaypointGuideTarget& WaypointGuideTarget() const = 0;

    // If `SetPlayerRaft` or `SetCharacterMaterialFromList` is called, it must be before `ConstructPresetRaft`.
    virtual void SetPlayerRaft(bool isPlayerRaft) = 0;
    // Chooses the crew's colour. An index beyond the list starts again at its beginning.
    virtual void SetCharacterMaterialFromList(int index) = 0;
    // Builds the raft that a level starts with. Must be called once. Of all `Events` only `RaftPieceExpansionUpdated`
    // is raised for it.
    virtual void ConstructPresetRaft(int size, std::span<const int> cannonIndices,
                                     std::span<const CrewMember> characters) = 0;

    virtual bool IsPlayerRaft() const = 0;
    virtual const Material& CharacterMaterial() const = 0;
    // Units per second, without the extra speed for each person aboard.
    virtual void SetRaftSpeed(float speed) = 0;
    virtual float CannonChargeTime() const = 0;
    virtual void SetCannonChargeTime(float seconds) = 0;

    virtual bool CanCollectResource(const IResource& resource) const = 0;
    // Whether no piece has room for another person.
    virtual bool IsFull() const = 0;
    virtual void CollectResource(IResource& resource) = 0;
    // Lets one person jump ashore. False if nobody but the captain is aboard, or the raft is not in an island's zone.
    virtual bool DeliverCharacterToHome() = 0;

    // The primary targets of all cannons of this raft, in the order of their pieces.
    virtual std::vector<Ref<ICannonTargetable>> CurrentPrimaryTargetsOfAllCannons() const = 0;
    virtual void NotifyCannonsToCheckForSecondaryTarget() = 0;

    virtual void AttachToCameraAsFollowTarget(VirtualCamera& camera) = 0;
    // Ends the scope when the raft is destroyed. The game does not use this.
    virtual void ManageDisposable(Utils::Scope disposable) = 0;

    bool IsInBattle() const { return !CurrentPrimaryTargetsOfAllCannons().empty(); }

protected:
    ~IRaft() = default;
};
}
