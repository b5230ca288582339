/*
 * Drives a pet that roams the home, follows the player, digs, eats, and settles on spots and
 * seats. `Live` repeats an occasional dig, `Idle` and `Wander`, while triggers and `OnUpdate`
 * break in through shared flags: `_busy` holds the loop back during a meal or on a seat, `_mySpot`
 * during a stay on a spot, and a change of `_interruptions` ends a walk early. A leap disables the
 * agent, so `ReturnToFloor` must run before the pet can walk again.
 */
#include "Games/Home/Scripts/Pets/PetBehaviour.h"

#include "Engine/Core/Log.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Physics/PhysicsTypes.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/Home/Scripts/Grid/GridItemHolder.h"
#include "Games/Home/Scripts/Grid/Layers.h"
#include "Shared/Scripts/Motions/Squash.h"

#include <algorithm>
#include <array>
#include <limits>
#include <utility>

namespace Corvalenta::Home
{
namespace
{
constexpr const char* Joy = "Take Damage"; // the animator's trigger for a little jump of joy

constexpr double LongestWalk = 8; // seconds
constexpr float SeatSearchRadius = 2;
constexpr float WidestHeadTurn = 60; // degrees to each side
constexpr float UpwardLook = -20;    // degrees
constexpr float HeadSpeed = 240;     // degrees per second
constexpr float LongestSlide = 2;    // to a spot that has moved while the pet leapt

// Whether there is nothing but ground where the pet wants to dig.
bool IsGroundClear(Vector3 place)
{
    // Five rays, one in the middle and four at 0.4 units around it, must each meet the ground
    // first. An item in the way or no hit at all rules the place out.
    const auto isGround = [place](Vector3 side)
    {
        const auto hit = Physics::Current().Raycast({place + side * 0.4f + Axis::Up * 5.0f, -Axis::Up},
                                                    Physics::Endless, {.Layers = ~BoundaryLayerMask});
        return hit && hit->GetNode().Tag() == "Ground";
    };
    return std::ranges::all_of(std::array{Vector3(0), Axis::Forward, -Axis::Forward, -Axis::Right, Axis::Right},
                               isGround);
}
}

COMPONENT(PetBehaviour, Component, _agent, _animator, _modelContainer, _moveSpeed, _followPlayer,
          _maxDistanceFromPlayer, _disengageDistance, _lookDistance, _holeDigChance, _wanderRadius, _seatHeight,
          _holePrefab, _heartEmotePrefab, _ownersRoom, _eatSound)

void PetBehaviour::Begin(const Application::IPetVisualsPrefab& visuals, Node* player)
{
    visuals.Instantiate(*_modelContainer);
    // The head is part of the visuals, so it can only be found after they have been created.
    _head = _modelContainer->FindBelow("Head");
    _player = player;
    _agent->SetSpeed(_moveSpeed);
    // This also enables the agent, which has to happen before it gets a destination.
    ReturnToFloor();
    if (_player)
    {
        // The pet appears where the player stands.
        _playersRoom = _ownersRoom.Instantiate(*_player);
        _agent->SetDestination(GetNode().Position() + Axis::Right);
    }
    Live().Forget();
    ActivateLater().Forget();
}

void PetBehaviour::OnDestroyed()
{
    if (_playersRoom)
    {
        // The room was created under the player and not under the pet, so it would stay behind.
        Destroy(_playersRoom->GetNode());
    }
}

void PetBehaviour::OnUpdate()
{
    const float distance = DistanceToPlayer();
    if (_active && !_followPlayer && distance < _activationDistance)
    {
        ExitSpot();
        StartFollowing();
    }
    _followPlayer = _followPlayer && distance <= _disengageDistance;
    if (_seat && !_seat->IsInPlace())
    {
        LeavePlayerPoint();
    }
    AimHead();
}

void PetBehaviour::StartFollowing()
{
    _heartEmotePrefab.Instantiate(GetNode());
    _followPlayer = true;
    // Without the difference in height the pet turns towards the player but does not tilt.
    GetNode().SetRotation(LookRotation(WithY(_player->Position() - GetNode().Position(), 0)));
    Fire(Joy);
}

void PetBehaviour::AimHead()
{
    if (_head)
    {
        const bool isLooking = _idling && DistanceToPlayer() < _lookDistance;
        const float yaw =
            isLooking ? std::clamp(Yaw(GetNode().ToLocalPoint(_player->Position())), -WidestHeadTurn, WidestHeadTurn)
                      : 0;
        // At 240 degrees per second a full swing from -60 to 60 takes half a second at any frame
        // rate. When the pet stops looking, the head returns at the same speed.
        _head->SetLocalRotation(RotateTowards(_head->LocalRotation(), FromEuler(isLooking ? UpwardLook : 0, yaw, 0),
                                              HeadSpeed * DeltaTime()));
    }
}

float PetBehaviour::DistanceToPlayer() const
{
    // Infinity makes the tests for a near player fail when there is none, so callers may use
    // `_player` after such a test.
    return _player ? glm::distance(GetNode().Position(), _player->Position()) : std::numeric_limits<float>::infinity();
}

// If "Move", "Idle" and "Dig" are fired in one frame, only the last one counts.
void PetBehaviour::Fire(std::string_view trigger)
{
    // The trigger for joy is not in this list, so a later "Move" does not take it back.
    for (const char* earlier : {"Move", "Idle", "Dig"})
    {
        _animator->ResetTrigger(earlier);
    }
    _animator->SetTrigger(trigger);
}

Task<> PetBehaviour::Live()
{
    while (true)
    {
        const Vector3 ahead = GetNode().Position() + GetNode().Forward();
        // The ground is checked last, so the rays are cast only if the draw has come up.
        if (!_mySpot && !_followPlayer && !_busy && GetRandom().Chance(_holeDigChance) && IsGroundClear(ahead))
        {
            co_await Dig(ahead);
        }
        co_await Idle();
        co_await Wander();
    }
}

Task<> PetBehaviour::ActivateLater()
{
    co_await Delay(3);
    _active = true;
}

Task<> PetBehaviour::Dig(Vector3 place)
{
    Fire("Dig");
    co_await Delay(0.7);
    // The hole goes under the pet's parent, or it would move along with the pet.
    _holePrefab.Instantiate(GetNode().Parent(), {WithY(place, 0), GetNode().Rotation()});
    // Nothing cuts this short. If the pet starts a meal meanwhile, `Idle` waits for its end.
    co_await Delay(4);
}

Task<> PetBehaviour::Idle()
{
    co_await WaitUntil([this] { return !_busy; });
    _idling = true;
    // Not awaited, because the agent may still be slowing down while the time for idling already
    // runs.
    ComeToRest().Forget();
    if (_mySpot)
    {
        co_await WaitUntil([this] { return !_mySpot; });
    }
    else
    {
        // The rest lasts one to five whole seconds, but a pet that follows the player breaks it
        // off when he gets too far away.
        co_await Race(Delay(GetRandom().IntInclusive(1, 5)),
                      WaitUntil([this] { return _followPlayer && DistanceToPlayer() > _maxDistanceFromPlayer; }));
    }
    _idling = false;
}

Task<> PetBehaviour::ComeToRest()
{
    // The speed is squared here, so the limit is about 0.32 units per second.
    co_await WaitUntil([this] { return glm::dot(_agent->Velocity(), _agent->Velocity()) <= 0.1f; });
    // The next walk may have begun by now, and "Idle" would take back its "Move".
    if (!_moving)
    {
        Fire("Idle");
    }
    if (_idling && DistanceToPlayer() < _lookDistance)
    {
        LookAt(*this, WithY(_player->Position(), GetNode().Position().y), 0.6);
    }
}

Task<> PetBehaviour::Wander()
{
    co_await WaitUntil([this] { return !_busy && !_mySpot; });
    // The agent is still off after a meal or a stay on a spot, and this is where the pet comes
    // down again.
    if (!_agent->IsEnabled())
    {
        ReturnToFloor();
    }
    _moving = true;
    Fire("Move");
    const Vector3 center = _followPlayer && _player ? _player->Position() : GetNode().Position();
    // When the player has got too far away, the goal lies within one unit of him, so that the pet
    // really catches up.
    const float radius = _followPlayer && DistanceToPlayer() > _maxDistanceFromPlayer ? 1 : _wanderRadius;
    co_await MoveAndWait(center + GetRandom().InSphere() * radius, 0.5f);
    _moving = false;
}

Task<> PetBehaviour::MoveAndWait(Vector3 destination, float stoppingDistance)
{
    if (_agent->IsEnabled())
    {
        _agent->SetStoppingDistance(stoppingDistance);
        _agent->SetDestination(destination);
    }
    // Noted only now, so `GoToSeat` can interrupt the walk of `Live` and then start its own, which
    // the same interruption does not end.
    const int interruptions = _interruptions;
    // A destination that the agent cannot reach must not hold the pet for ever.
    const double latest = GetClock().Now() + LongestWalk;
    // Even a walk that is over at once must take a frame, or `Live` would loop for ever without letting the game go on.
    co_await NextFrame();
    // One wait instead of a `Race`: its sides would still ask the agent in the frame in which the pet is destroyed.
    co_await WaitUntil(
        [this, stoppingDistance, interruptions, latest]
        {
            return _interruptions != interruptions || GetClock().Now() >= latest ||
                   (_agent->IsEnabled() && _agent->IsOnSurface() && _agent->RemainingDistance() <= stoppingDistance);
        });
}

void PetBehaviour::OnTriggerEnter(Collider& other)
{
    if (_busy)
    {
        return;
    }
    if (auto* const food = other.Get<PetFood>(); food && food->IsFree())
    {
        JumpOntoFood(*food);
    }
    if (auto* const spot = other.Get<PetSpot>(); spot && !spot->MyPet && !_mySpot)
    {
        JumpOntoSpot(*spot);
    }
}

void PetBehaviour::JumpOntoFood(PetFood& food)
{
    _busy = true;
    Fire(Joy);
    Tween leap = Leap(food.GetNode().Position(), 0.5);
    food.Claim(leap);
    leap.OnDone(
        [this, food = Ref{food}]
        {
            // The food may have been destroyed during the half second of the leap.
            if (food)
            {
                food->Eat();
            }
            Get<AudioSource>()->PlayOnce(_eatSound);
            Shared::Squash(GetNode()).OnDone(
                [this]
                {
                    _busy = false;
                    _heartEmotePrefab.Instantiate(GetNode());
                });
        });
}

void PetBehaviour::JumpOntoSpot(PetSpot& spot)
{
    LogInfo("Found Spot!");
    spot.TakeSpot(*this);
    _mySpot = spot;
    _followPlayer = false;
    // If only `_followPlayer` were cleared, a player standing close by would call the pet off its
    // spot in the next `OnUpdate`.
    _active = false;
    _activationDistance = 0.7f; // the pet stays on its spot while the player only walks past
    ActivateLater().Forget();
    Fire(Joy);
    Leap(spot.GetNode().Position(), 1)
        .OnDone(
            [this]
            {
                // If its item was just put down, the spot was still gliding to its cell when the pet leapt. If the
                // player holds the item, the spot may be anywhere by now.
                if (_mySpot && glm::distance(_mySpot->GetNode().Position(), GetNode().Position()) < LongestSlide)
                {
                    MoveTo(*this, _mySpot->GetNode().Position(), 0.1);
                }
                else
                {
                    ExitSpot();
                }
                Shared::Squash(GetNode());
            });
}

void PetBehaviour::ExitSpot()
{
    // The field is emptied in the same step, so a call without a spot does nothing and callers
    // need not check.
    if (const auto spot = std::exchange(_mySpot, nullptr))
    {
        spot->FreeSpot();
        // Back to the wider distance: a player one unit away does not disturb a pet on its spot
        // (0.7), but can attract one that has left it.
        _activationDistance = 1.2f;
        LogInfo("Exited Spot");
    }
}

// Jumps to a place that may be off the walkable floor. The agent is disabled until the next walk.
Tween PetBehaviour::Leap(Vector3 goal, double seconds)
{
    Interrupt();
    _agent->ClearPath();
    // While the agent is enabled it moves the node itself and would work against the jump.
    _agent->SetEnabled(false);
    KillTweens(*this);
    GetNode().SetRotation(LookRotation(WithY(goal - GetNode().Position(), 0)));
    return JumpTo(*this, goal, 0.8f, seconds);
}

void PetBehaviour::ReturnToFloor()
{
    KillTweens(*this);
    // Read before the node moves, since the model moves along with it. The model is then put back
    // here, so the player sees a hop and not a sudden change of place.
    const Vector3 from = _modelContainer->Position();
    // The floor may be far away: the player can hold a bed over the sea while the pet leaps at it.
    if (const std::optional<Vector3> floor =
            NearestWalkablePoint(GetNode().Position(), std::numeric_limits<float>::infinity()))
    {
        GetNode().SetPosition(*floor);
    }
    // Enabled only after the move, so that the agent starts on walkable ground. If no such point
    // was found, the pet stays where it is.
    _agent->SetEnabled(true);
    // The agent needs its position at once. The model hops after it.
    KillTweens(*_modelContainer);
    _modelContainer->SetPosition(from);
    LocalJumpTo(*_modelContainer, Vector3(0), 0.3f, 0.3);
}

void PetBehaviour::CheckForCharacterPointsNearby(const Shared::ICharacterInterActionPoint& referencePoint)
{
    const Vector3 center = referencePoint.Position();
    const Shared::CharacterInterActionPoint* nearest = nullptr;
    for (const QueryHit& hit : Physics::Current().OverlapSphere(center, SeatSearchRadius, {.IncludesTriggers = true}))
    {
        const auto* const point = hit.GetNode().Get<Shared::CharacterInterActionPoint>();
        // The reference point lies within its own search radius and must be left out.
        if (point && point != &referencePoint &&
            (!nearest || glm::distance(point->Position(), center) < glm::distance(nearest->Position(), center)))
        {
            nearest = point;
        }
    }
    if (nearest)
    {
        GoToSeat(nearest->GetNode()).Forget();
    }
}

Task<> PetBehaviour::GoToSeat(Ref<Node> seat)
{
    // Leaps belong to the component and squashes to the node, so both are completed. This must
    // come before `_busy` is set below, because the end of a meal clears it.
    CompleteTweens(*this);
    CompleteTweens(GetNode());
    ExitSpot();
    if (!_agent->IsEnabled())
    {
        ReturnToFloor();
    }
    _busy = true;
    _active = false;
    Interrupt();
    Fire("Move");
    co_await MoveAndWait(seat->Position(), 1);
    // `LeavePlayerPoint` may have cleared `_busy` during the walk, and then the pet no longer goes
    // to the seat.
    if (!_busy || !seat)
    {
        co_return;
    }
    Fire("Idle");
    // From here on `OnUpdate` watches the seat, and takes the pet off it when it is no longer in
    // place.
    _seat.emplace(*seat);
    Leap(seat->Position() + Axis::Up * _seatHeight, 1)
        .OnDone(
            [this, rotation = ToEuler(seat->Rotation())]
            {
                // The rotation was read when the leap began, so the landing does not depend on the
                // seat still being there.
                RotateTo(*this, rotation, 0.7);
                Shared::Squash(GetNode());
            });
}

void PetBehaviour::LeavePlayerPoint()
{
    // Emptied first, or `OnUpdate` would call this again in the next frame.
    _seat.reset();
    KillTweens(GetNode());
    // A squash stopped halfway would leave the pet out of shape.
    GetNode().SetLocalScale(1);
    if (!_mySpot)
    {
        ReturnToFloor();
    }
    _busy = false;
    _active = true;
    // Ends the walk of a pet that is still on its way to the seat. `GoToSeat` then finds `_busy`
    // cleared and gives up.
    Interrupt();
}
}
