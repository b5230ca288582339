/*
 * Moves a raft by setting its body's velocity in each fixed step, and tells when an enemy's raft
 * touches the player's. With an input the raft rows and sidesteps shores in its way; without one
 * it glides. The frame update turns the cannons' targets into a direction, towards which the fixed
 * step shifts the camera target smoothly. Contacts feed both components: the drive remembers the
 * shore it touched last, and the detector starts a wait that ends the touch.
 */
#include "Games/RiviRuzozu/Scripts/Raft/RaftDrive.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/SmoothDamp.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Games/RiviRuzozu/Scripts/Cannon/Cannon.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftBehaviour.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftPiece.h"
#include "Games/RiviRuzozu/Scripts/Resource/IResource.h"
#include "Games/RiviRuzozu/Scripts/Sea.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::RiviRuzozu
{
namespace
{
constexpr float GlideShare = 0.97f; // share of the speed that is left after each fixed step

constexpr float LeastHeadway = 0.5f; // share of the wanted speed below which a shore counts as in the way
constexpr double SecondsOfSidestep = 0.25;
constexpr float PressureInSidestep = 0.3f; // how much a sidestep still leads ahead
constexpr float LongestOverhang = 1.6f;    // from the middle of a piece to the end of the next one that is being built

IRaft* PlayerRaftOf(const Contact& contact)
{
    IRaft* const raft = contact.OtherBody ? contact.OtherBody->Get<IRaft>() : nullptr;
    return raft && raft->IsPlayerRaft() ? raft : nullptr;
}
}

COMPONENT(RaftDrive, Component, _moveSpeed, _moveSpeedIncreasePercentagePerCharacter, _rigidbody, _cameraTarget,
          _cameraOffsetDistance, _cameraOffsetChangeDamping, _cameraOffsetChangeMaxSpeed)

void RaftDrive::OnCreated()
{
    _raft = Get<RaftBehaviour>();
}

void RaftDrive::OnFixedUpdate()
{
    if (_moveInput)
    {
        Row(*_moveInput);
    }
    else
    {
        Glide();
    }
    _cameraTarget->SetLocalPosition(
        SmoothDamp(_cameraTarget->LocalPosition(), _currentCameraTargetOffset * _cameraOffsetDistance,
                   _currentCameraOffsetVelocity, _cameraOffsetChangeDamping, DeltaTime(), _cameraOffsetChangeMaxSpeed));
}

void RaftDrive::OnContactBegin(const Contact& contact)
{
    // A capsule without a body is taken for a round shore. It is kept after the contact ends, so
    // `IsShoreAhead` has to measure whether it is still near.
    if (auto* const shore = dynamic_cast<CapsuleCollider*>(&contact.Other); shore && !contact.OtherBody)
    {
        _shore = shore;
    }
}

void RaftDrive::OnUpdate()
{
    Vector3 sum{0};
    for (const Ref<RaftPiece>& piece : _raft->Pieces())
    {
        if (const Cannon* const cannon = piece->CurrentCannon())
        {
            sum += cannon->CurrentTargetVector().value_or(Vector3{0});
        }
    }
    _currentCameraTargetOffset = Normalized(sum);
}

float RaftDrive::MoveSpeed() const
{
    // The extra speed adds up and does not compound: a base speed of 1 with 5 percent and 4 people
    // gives 1 + 1 * (5 * 4 / 100) = 1.2.
    const auto crew = static_cast<float>(_raft->CurrentNonMainCharacterCount().Get());
    return _moveSpeed + _moveSpeed * (_moveSpeedIncreasePercentagePerCharacter * crew / 100);
}

void RaftDrive::Row(Vector2 direction)
{
    // `PassShore` must run before `_moving` is set, since it needs to know whether the raft was
    // already rowing in the step before. The vertical velocity is kept.
    _rigidbody->SetVelocity(FromSea(PassShore(direction) * MoveSpeed(), _rigidbody->Velocity().y));
    _moving = true;

    const float yaw = Yaw(FromSea(direction));
    for (const Ref<RaftPiece>& piece : _raft->Pieces())
    {
        if (ICharacterResource* const character = piece->CurrentCharacter())
        {
            character->StartRowingAtAngle(yaw);
        }
    }
}

Vector2 RaftDrive::PassShore(Vector2 direction)
{
    _secondsOfSidestep -= DeltaTime();
    const Vector2 ahead = Normalized(direction);
    if (!IsShoreAhead(ahead))
    {
        return direction;
    }
    const float headway = glm::dot(ToSea(_rigidbody->Velocity()), ahead);
    if (_secondsOfSidestep <= 0)
    {
        // In the first step of rowing, the velocity is not yet the result of rowing, so low
        // headway proves nothing. After that, an input of length 0.8 at a full speed of 1.2 wants
        // 0.96, and headway below 0.48 starts a sidestep.
        if (!_moving || headway >= LeastHeadway * glm::length(direction) * MoveSpeed())
        {
            return direction;
        }
        _secondsOfSidestep = SecondsOfSidestep;
    }
    const Vector2 left{-ahead.y, ahead.x};
    // Goes to the side away from the shore's middle, or left if that lies dead ahead. With `ahead`
    // at (0, 1) and the shore to the left, the way is (1, 0.3) normalized, about (0.96, 0.29).
    const Vector2 side = glm::dot(WayToShore(), left) > 0 ? -left : left;
    return glm::length(direction) * Normalized(side + PressureInSidestep * ahead);
}

bool RaftDrive::IsShoreAhead(Vector2 ahead) const
{
    const auto touches = [this](const Ref<RaftPiece>& piece)
    {
        return glm::distance(ToSea(piece->Position()), ToSea(_shore->GetNode().Position())) <
               _shore->Shape().Radius + LongestOverhang;
    };
    // `_shore` is tested first because the other two conditions dereference it.
    return _shore && glm::dot(WayToShore(), ahead) > 0 && std::ranges::any_of(_raft->Pieces(), touches);
}

Vector2 RaftDrive::WayToShore() const
{
    // Averages the pieces instead of taking the node's position, because a raft can grow to one
    // side.
    Vector2 middle{0};
    for (const Ref<RaftPiece>& piece : _raft->Pieces())
    {
        middle += ToSea(piece->Position()) / static_cast<float>(_raft->CurrentSize());
    }
    return ToSea(_shore->GetNode().Position()) - middle;
}

void RaftDrive::Glide()
{
    _rigidbody->SetVelocity(_rigidbody->Velocity() * Vector3{GlideShare, 1, GlideShare});
    // Stops the rowing animation in the first step after rowing, not in every gliding step.
    if (!std::exchange(_moving, false))
    {
        return;
    }
    for (const Ref<RaftPiece>& piece : _raft->Pieces())
    {
        if (ICharacterResource* const character = piece->CurrentCharacter())
        {
            character->StopRowingAnimation();
        }
    }
}

COMPONENT(PlayerTouchDetector, Component, _touchResetThreshold, _bumpEffect)

void PlayerTouchDetector::OnContactBegin(const Contact& contact)
{
    if (IRaft* const player = PlayerRaftOf(contact))
    {
        _isTouchingPlayer.Set(true);
        if (!_isWaitingForPlayerToMoveAway)
        {
            _bumpEffect.Instantiate(nullptr, {WithY(contact.Points.front(), 0)});
            WaitForPlayerToMoveAway(player).Forget();
        }
    }
}

void PlayerTouchDetector::OnContactEnd(const Contact& contact)
{
    if (PlayerRaftOf(contact))
    {
        _isTouchingPlayer.Set(false);
    }
}

Task<> PlayerTouchDetector::WaitForPlayerToMoveAway(Ref<IRaft> player)
{
    const auto squaredDistance = [&] { return SquaredDistance(player->Position(), ToSea(GetNode().Position())); };
    const float atTouch = squaredDistance();

    _isWaitingForPlayerToMoveAway = true;
    // After a touch at distance 4, the squares differ by more than 1.5 * 1.5 = 2.25 once the
    // distance is above about 4.27 or below about 3.71. `player` is tested first because the raft
    // may be destroyed meanwhile.
    co_await WaitUntil(
        [&] { return !player || std::abs(squaredDistance() - atTouch) > _touchResetThreshold * _touchResetThreshold; });
    _isTouchingPlayer.Set(false);
    _isWaitingForPlayerToMoveAway = false;
}
}
