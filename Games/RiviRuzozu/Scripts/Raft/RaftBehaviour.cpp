/*
 * Keeps the list of a raft's pieces and decides what each of them takes aboard or loses. Adding a
 * piece subscribes to its contacts: resources go to the callback from `Setup`, while hits and
 * island zones are handled here. Crew count, extent and zone are worked out afresh from the list
 * instead of being adjusted step by step, so whatever changes the pieces or their people must run
 * the matching update afterwards. Wood is passed to the `RaftBuilder` on the same node, which
 * later calls back to add the finished piece.
 */
#include "Games/RiviRuzozu/Scripts/Raft/RaftBehaviour.h"

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Fields/Fields.h"
#include "Games/RiviRuzozu/Scripts/Cannon/Cannon.h"
#include "Games/RiviRuzozu/Scripts/Level/IHomeIsland.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftBuilder.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftDrive.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftPiece.h"
#include "Games/RiviRuzozu/Scripts/Resource/IResource.h"
#include "Games/RiviRuzozu/Scripts/Sea.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"

#include <algorithm>
#include <limits>

namespace Corvalenta::RiviRuzozu
{
namespace
{
// The captain doesn't count: a piece with him on it gives false, just like one with nobody.
bool HasPassenger(const RaftPiece& piece)
{
    return piece.CurrentCharacter() && !piece.CurrentCharacter()->IsMainCharacter();
}

void ThrowOff(RaftPiece& piece, Vector3 direction)
{
    // The pointer is taken before the piece lets go of the person, because `Respawn` still needs
    // it. A piece without a person is left as it is.
    if (ICharacterResource* const character = piece.CurrentCharacter())
    {
        piece.RemoveCharacter();
        character->Respawn(direction);
    }
}
}

COMPONENT(RaftBehaviour, Component, _characterMaterial, _characterMaterials, _raftPiecePrefab, _createEffect,
          _waypointGuideTarget)

void RaftBehaviour::Setup(std::function<void(IResource&)> onResourceCollision, const Stream<bool>& isGameplayPaused)
{
    _onResourceCollision = std::move(onResourceCollision);
    isGameplayPaused.Subscribe(this, [this](bool isPaused) { _isGameplayPaused.Set(isPaused); });
}

Vector2 RaftBehaviour::Position() const
{
    return ToSea(GetNode().Position());
}

std::vector<Cell> RaftBehaviour::Cells() const
{
    std::vector<Cell> cells;
    for (const Ref<RaftPiece>& piece : _raftPieces)
    {
        cells.push_back(piece->Coordinates());
    }
    return cells;
}

int RaftBehaviour::CannonCount() const
{
    return static_cast<int>(
        std::ranges::count_if(_raftPieces, [](const auto& piece) { return piece->CurrentCannon() != nullptr; }));
}

const ReadOnlyProperty<bool>& RaftBehaviour::IsTouchingPlayer() const
{
    return Get<PlayerTouchDetector>()->IsTouchingPlayer();
}

void RaftBehaviour::SetRaftSpeed(float speed)
{
    Get<RaftDrive>()->SetBaseSpeed(speed);
}

void RaftBehaviour::AttachToCameraAsFollowTarget(VirtualCamera& camera)
{
    camera.SetFollow(&Get<RaftDrive>()->CameraTarget());
}

void RaftBehaviour::SetCharacterMaterialFromList(int index)
{
    // With three materials, index 7 gives 7 % 3 = 1, the second one. An empty list would mean a
    // modulo by zero, so the authored material stays in that case.
    if (!_characterMaterials.empty())
    {
        _characterMaterial = _characterMaterials[static_cast<std::size_t>(index) % _characterMaterials.size()];
    }
}

void RaftBehaviour::ConstructPresetRaft(int size, std::span<const int> cannonIndices,
                                        std::span<const CrewMember> characters)
{
    RaftLayout layout;
    for (int index = 0; index < size; ++index)
    {
        // `value()` relies on the layout having a cell left for each of the `size` pieces.
        const Cell cell = layout.Next().value();
        // The yaw is worked out before the new piece joins the list, so `Cells()` holds only the
        // earlier pieces. The first piece has no neighbour and gets 0.
        RaftPiece& piece = AddRaftPiece(cell, YawTowardsNeighbour(cell, Cells()).value_or(0));
        if (std::ranges::find(cannonIndices, index) != cannonIndices.end())
        {
            piece.AddCannon();
        }
        for (const CrewMember& member : characters)
        {
            if (member.Index == index)
            {
                // Move him to the piece first, so that he hops on the spot instead of flying in from where he was
                // created.
                member.Character->Pickup(piece.GetNode()).SetLocalPosition(Vector3{0});
                piece.AddCharacter(*member.Character);
                // `AddRaftPiece` counted the crew while this piece was still empty.
                RecountCrew();
            }
        }
    }
}

RaftPiece& RaftBehaviour::AddRaftPiece(Cell cell, float rotation)
{
    RaftPiece& piece =
        _raftPiecePrefab.Instantiate(GetNode(), {GetNode().ToWorldPoint(FromSea(cell)), FromEuler(0, rotation, 0)});
    piece.Setup(*this, cell);
    // From here on the piece is part of everything that is worked out from the list, so this must
    // come before `TellExpansion` and `RecountCrew` below.
    _raftPieces.emplace_back(piece);
    _createEffect.Instantiate(piece.GetNode());
    piece.PlayCreateEffect();

    piece.ProjectileCollision.Subscribe(this, &RaftBehaviour::OnProjectileCollision);
    const auto collide = [this](IResource* resource)
    {
        // Calling an empty `std::function` throws, so without a callback the contact is ignored.
        // The member is read at the time of the contact, not when the piece is added.
        if (_onResourceCollision)
        {
            _onResourceCollision(*resource);
        }
    };
    piece.CollisionDetector().ResourceDetected.Subscribe(this, collide);
    // A swimmer who came while the raft was full gets aboard as soon as there is room.
    piece.CollisionDetector().SwimmerAlongside.Subscribe(this,
                                                         [this, collide](IResource* swimmer)
                                                         {
                                                             if (CanCollectResource(*swimmer))
                                                             {
                                                                 collide(swimmer);
                                                             }
                                                         });
    piece.CollisionDetector().CurrentHomeIsland().Subscribe(this, &RaftBehaviour::UpdateHomeIsland);

    TellExpansion();
    RecountCrew();
    return piece;
}

bool RaftBehaviour::CanCollectResource(const IResource& resource) const
{
    // An enemy's raft collects nothing. For the player's raft the answer holds only for the
    // moment, because `CollectResource` searches for a fitting piece again.
    if (!_isPlayerRaft || resource.IsCollected())
    {
        return false;
    }
    switch (resource.GetResourceType())
    {
    case ResourceType::Wood:
        return Get<RaftBuilder>()->NeedsWood();
    case ResourceType::Metal:
        return PieceForMetal(resource) != nullptr;
    case ResourceType::Character:
        return ClosestUnoccupiedPiece(resource) != nullptr;
    }
    return false;
}

bool RaftBehaviour::IsFull() const
{
    // A raft without pieces also counts as full, since the search finds nothing.
    return !FirstPiece([](const RaftPiece& piece) { return !piece.IsOccupied(); });
}

void RaftBehaviour::CollectResource(IResource& resource)
{
    switch (resource.GetResourceType())
    {
    case ResourceType::Wood:
        Get<RaftBuilder>()->AddWood(resource);
        break;
    case ResourceType::Metal:
        if (RaftPiece* const piece = PieceForMetal(resource))
        {
            piece->AddMetal(resource, [this] { _events.CannonConstructed.Raise(); });
        }
        _events.MetalCollected.Raise();
        break;
    case ResourceType::Character:
        if (RaftPiece* const piece = ClosestUnoccupiedPiece(resource))
        {
            // The cast throws `std::bad_cast` if a resource calls itself a character without being
            // an `ICharacterResource`.
            piece->AddCharacter(dynamic_cast<ICharacterResource&>(resource),
                                [this] { _events.CharacterRescued.Raise(); });
            RecountCrew();
        }
        break;
    }
}

bool RaftBehaviour::DeliverCharacterToHome()
{
    RaftPiece* const piece = FirstPiece(HasPassenger);
    if (!piece || !_currentHomeIsland)
    {
        return false;
    }
    // The jump comes first because the person is reached through his piece, which gives him up on
    // the next line.
    piece->CurrentCharacter()->JumpToIsland(*_currentHomeIsland);
    piece->RemoveCharacter();
    RecountCrew();
    return true;
}

std::vector<Ref<ICannonTargetable>> RaftBehaviour::CurrentPrimaryTargetsOfAllCannons() const
{
    std::vector<Ref<ICannonTargetable>> targets;
    for (const Ref<RaftPiece>& piece : _raftPieces)
    {
        const Cannon* const cannon = piece->CurrentCannon();
        // Cannons without a target in reach add nothing, so the list can be shorter than
        // `CannonCount()`. `IsInBattle` relies on it being empty when no cannon has one.
        if (ICannonTargetable* const target = cannon ? cannon->CurrentTargetInReach() : nullptr)
        {
            targets.emplace_back(target);
        }
    }
    return targets;
}

void RaftBehaviour::NotifyCannonsToCheckForSecondaryTarget()
{
    // Cannons that find a target call this method again, which is safe: they never add or remove a piece.
    for (const Ref<RaftPiece>& piece : _raftPieces)
    {
        if (Cannon* const cannon = piece->CurrentCannon())
        {
            cannon->CheckForSecondaryTarget();
        }
    }
}

// Returns the oldest piece that passes the test, or null. New pieces are appended and erasing
// keeps the order, so the list stays sorted by age.
RaftPiece* RaftBehaviour::FirstPiece(const std::function<bool(const RaftPiece&)>& fits) const
{
    const auto found = std::ranges::find_if(_raftPieces, [&](const Ref<RaftPiece>& piece) { return fits(*piece); });
    return found == _raftPieces.end() ? nullptr : found->Get();
}

RaftPiece* RaftBehaviour::ClosestUnoccupiedPiece(const IResource& resource) const
{
    RaftPiece* closest = nullptr;
    // Infinity lets the first free piece win at once. Squared distances are enough for comparing:
    // 3 and 4 units become 9 and 16. On a tie the older piece stays chosen, because the comparison
    // is strict.
    float least = std::numeric_limits<float>::infinity();
    for (const Ref<RaftPiece>& piece : _raftPieces)
    {
        const float distance = SquaredDistance(piece->Position(), resource.Position());
        if (!piece->IsOccupied() && distance < least)
        {
            closest = piece.Get();
            least = distance;
        }
    }
    return closest;
}

RaftPiece* RaftBehaviour::PieceForMetal(const IResource& metal) const
{
    // A cannon that has been started comes first, even if a free piece is closer to the metal.
    // Only without one does the metal claim a free piece.
    RaftPiece* const withBasket = FirstPiece(&RaftPiece::IsCannonConstruction);
    return withBasket ? withBasket : ClosestUnoccupiedPiece(metal);
}

void RaftBehaviour::OnProjectileCollision(RaftPiece* piece, Vector3 direction)
{
    // People are cleared away first, whether the hit then costs the cannon or the whole piece.
    ClearHitPiece(*piece, direction);

    const Vector2 place = ToSea(piece->Position());
    // A cannon shields its piece: the hit destroys the cannon and the piece stays. Only a piece
    // without one is lost.
    if (piece->DestroyCannon(direction))
    {
        _events.CannonDestroyed.Raise(place);
    }
    else
    {
        // The piece is still in the list during this event, so listeners that ask for
        // `CurrentSize()` get the number before the loss.
        _events.RaftPieceDestroyed.Raise(place);
        std::erase(_raftPieces, Ref{*piece});
        piece->Die();
        // A destroyed piece doesn't report that it has left the home island's zone.
        UpdateHomeIsland();
    }

    RecountCrew();
    // This needs the list without the lost piece, or the unfinished piece could still take it for
    // a neighbour.
    Get<RaftBuilder>()->KeepConstructionAttached();
    TellExpansion();
    // Listeners are told before the node is destroyed, so they can still ask the raft for its
    // position or events.
    if (_raftPieces.empty())
    {
        _events.RaftDestroyed.Raise();
        Destroy(GetNode());
    }
}

// Whoever stands on the hit piece falls into the sea. Only the captain leaps to another piece if there is one, and
// pushes off what is there.
void RaftBehaviour::ClearHitPiece(RaftPiece& piece, Vector3 direction)
{
    ICharacterResource* const character = piece.CurrentCharacter();
    // The captain gets no refuge when the hit piece is the last one. Then he is thrown off like
    // anybody else.
    RaftPiece* const refuge = character && character->IsMainCharacter() ? FindRefuge(piece) : nullptr;
    if (!refuge)
    {
        ThrowOff(piece, direction);
        return;
    }

    ThrowOff(*refuge, direction);
    // The event carries the place of the hit piece, not that of the refuge. One shot can therefore
    // raise `CannonDestroyed` here and `RaftPieceDestroyed` in the caller, both with the same
    // place.
    if (refuge->DestroyCannon(direction))
    {
        _events.CannonDestroyed.Raise(ToSea(piece.Position()));
    }
    refuge->DestroyCannonConstruction();
    // The captain leaves the old piece before he joins the new one, so he never stands on two. The
    // caller recounts the crew.
    piece.RemoveCharacter();
    refuge->AddCharacter(*character);
}

// Goes through all pieces once for each choice, so a better kind of place wins over an older
// piece. If one piece holds a person and an older one a cannon, the person has to go. The hit
// piece itself is left out by its address.
RaftPiece* RaftBehaviour::FindRefuge(const RaftPiece& hitPiece) const
{
    // In the order in which the captain takes another's place: a free piece, a person's, a basket's, a cannon's.
    using Test = bool (*)(const RaftPiece&);
    const Test choices[] = {
        [](const RaftPiece& piece) { return !piece.IsOccupied(); },
        [](const RaftPiece& piece) { return piece.CurrentCharacter() != nullptr; },
        [](const RaftPiece& piece) { return piece.IsCannonConstruction(); },
        [](const RaftPiece& piece) { return piece.CurrentCannon() != nullptr; },
    };
    for (const Test fits : choices)
    {
        if (RaftPiece* const refuge =
                FirstPiece([&](const RaftPiece& piece) { return &piece != &hitPiece && fits(piece); }))
        {
            return refuge;
        }
    }
    return nullptr;
}

// Must run after each change of who stands where, since nothing else updates the count.
void RaftBehaviour::RecountCrew()
{
    _currentNonMainCharacterCount.Set(
        static_cast<int>(std::ranges::count_if(_raftPieces, [](const auto& piece) { return HasPassenger(*piece); })));
}

void RaftBehaviour::TellExpansion()
{
    // Starting from a real piece keeps the origin out of the box. Pieces at x = 2 and x = 5 give 5
    // - 2 = 3, not 5. A single piece gives 0 and 0, and so does an empty raft.
    Cell low = _raftPieces.empty() ? Cell{0, 0} : _raftPieces.front()->Coordinates();
    Cell high = low;
    for (const Cell& cell : Cells())
    {
        low = glm::min(low, cell);
        high = glm::max(high, cell);
    }
    _events.RaftPieceExpansionUpdated.Raise(high.x - low.x, high.y - low.y);
}

void RaftBehaviour::UpdateHomeIsland()
{
    // The raft stays in an island's zone as long as one of its pieces is there.
    const auto islandOf = [](const RaftPiece& piece) { return piece.CollisionDetector().CurrentHomeIsland().Get(); };
    // The current island is kept while a piece still reports it, even if an older piece has
    // entered another zone. Otherwise the oldest piece that is in a zone decides, or there is no
    // island.
    if (!_currentHomeIsland ||
        !FirstPiece([&](const RaftPiece& piece) { return islandOf(piece) == _currentHomeIsland; }))
    {
        const RaftPiece* const first =
            FirstPiece([&](const RaftPiece& piece) { return static_cast<bool>(islandOf(piece)); });
        _currentHomeIsland = first ? islandOf(*first) : nullptr;
    }
    _isInHomeIslandZone.Set(static_cast<bool>(_currentHomeIsland));
}
}
