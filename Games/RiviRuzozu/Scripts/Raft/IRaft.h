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

// What a cannon can aim at.
class ICannonTargetable
{
public:
    virtual Vector3 Position() const = 0;
    virtual IRaft* Raft() const = 0;
    // One flag for all cannons: any of them may clear it.
    virtual bool HasBeenTargeted() const = 0;
    virtual void SetTargeted() = 0;
    virtual void UnsetTargeted() = 0;

protected:
    ~ICannonTargetable() = default;
};

struct CrewMember
{
    Ref<ICharacterResource> Character;
    int Index = 0; // of his piece, in the order of `RaftLayout`
};

struct RaftEvents
{
    // The last piece has gone. The raft is still there while this is told.
    Event<> RaftDestroyed;
    // With the place of the piece that was hit.
    Event<Vector2> RaftPieceDestroyed;
    Event<Vector2> CannonDestroyed;
    // At the last log; the piece follows a moment later.
    Event<> RaftPieceConstructed;
    // When it can fire.
    Event<> CannonConstructed;
    // When he has landed.
    Event<> CharacterRescued;
    Event<> WoodCollected;
    Event<> MetalCollected;
    // After each new piece and each hit: the cells between its outermost pieces, along x and along z.
    Event<int, int> RaftPieceExpansionUpdated;
};

// The player's raft, or an enemy's. It is destroyed with its last piece: keep it in a `Ref`.
class IRaft
{
public:
    virtual const RaftEvents& Events() const = 0;
    virtual Vector2 Position() const = 0;
    // For what is shown over it, and what is to end with it.
    virtual Node& Center() const = 0;
    virtual int CurrentSize() const = 0;
    virtual int CannonCount() const = 0;
    virtual const ReadOnlyProperty<int>& CurrentNonMainCharacterCount() const = 0;
    virtual const ReadOnlyProperty<bool>& IsInHomeIslandZone() const = 0;
    virtual const ReadOnlyProperty<bool>& IsTouchingPlayer() const = 0;
    // Only the cannons rest meanwhile.
    virtual const ReadOnlyProperty<bool>& IsGameplayPaused() const = 0;
    virtual Shared::IWaypointGuideTarget& WaypointGuideTarget() const = 0;

    // These two before it is built.
    virtual void SetPlayerRaft(bool isPlayerRaft) = 0;
    // The list begins anew after its end.
    virtual void SetCharacterMaterialFromList(int index) = 0;
    // Once. It tells of nothing but its expansion.
    virtual void ConstructPresetRaft(int size, std::span<const int> cannonIndices,
                                     std::span<const CrewMember> characters) = 0;

    virtual bool IsPlayerRaft() const = 0;
    virtual const Material& CharacterMaterial() const = 0;
    // In units per second, before what the crew adds.
    virtual void SetRaftSpeed(float speed) = 0;
    virtual float CannonChargeTime() const = 0;
    virtual void SetCannonChargeTime(float seconds) = 0;

    virtual bool CanCollectResource(const IResource& resource) const = 0;
    virtual void CollectResource(IResource& resource) = 0;
    // False if nobody is left to leap ashore, or no island is near.
    virtual bool DeliverCharacterToHome() = 0;

    // What its cannons have in their own reach and aim at, in the order of their pieces.
    virtual std::vector<Ref<ICannonTargetable>> CurrentPrimaryTargetsOfAllCannons() const = 0;
    virtual void NotifyCannonsToCheckForSecondaryTarget() = 0;

    virtual void AttachToCameraAsFollowTarget(VirtualCamera& camera) = 0;
    // It ends with the raft.
    virtual void ManageDisposable(Utils::Scope disposable) = 0;

    bool IsInBattle() const { return !CurrentPrimaryTargetsOfAllCannons().empty(); }

protected:
    ~IRaft() = default;
};
}
