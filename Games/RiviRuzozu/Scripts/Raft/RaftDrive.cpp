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
    const auto crew = static_cast<float>(_raft->CurrentNonMainCharacterCount().Get());
    return _moveSpeed + _moveSpeed * (_moveSpeedIncreasePercentagePerCharacter * crew / 100);
}

void RaftDrive::Row(Vector2 direction)
{
    _rigidbody->SetVelocity(FromSea(direction * MoveSpeed(), _rigidbody->Velocity().y));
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

void RaftDrive::Glide()
{
    _rigidbody->SetVelocity(_rigidbody->Velocity() * Vector3{GlideShare, 1, GlideShare});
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

COMPONENT(PlayerTouchDetector, Component, _touchResetThreshold, _bounceSpeed, _rigidbody, _bumpEffect)

void PlayerTouchDetector::OnContactBegin(const Contact& contact)
{
    if (IRaft* const player = PlayerRaftOf(contact))
    {
        _isTouchingPlayer.Set(true);
        if (!_isWaitingForPlayerToMoveAway)
        {
            WaitForPlayerToMoveAway(player).Forget();
        }
        if (!_isBouncingOff)
        {
            _bumpEffect.Instantiate(nullptr, {WithY(contact.Points.front(), 0)});
            BounceOff(contact.OtherBody, WithY(contact.Normal, 0)).Forget();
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

Task<> PlayerTouchDetector::BounceOff(Ref<Body> player, Vector3 away)
{
    // Wait until the navigator has stopped steering. Before that, the next fixed step would set the old course again.
    _isBouncingOff = true;
    co_await NextFrame();
    _isBouncingOff = false;
    if (player)
    {
        const float speedOfPlayer = std::max(glm::dot(player->Velocity(), away), 0.0f);
        _rigidbody->SetVelocity((speedOfPlayer + _bounceSpeed) * Normalized(away));
    }
}

Task<> PlayerTouchDetector::WaitForPlayerToMoveAway(Ref<IRaft> player)
{
    const auto squaredDistance = [&] { return SquaredDistance(player->Position(), ToSea(GetNode().Position())); };
    const float atTouch = squaredDistance();

    _isWaitingForPlayerToMoveAway = true;
    co_await WaitUntil(
        [&] { return !player || std::abs(squaredDistance() - atTouch) > _touchResetThreshold * _touchResetThreshold; });
    _isTouchingPlayer.Set(false);
    _isWaitingForPlayerToMoveAway = false;
}
}
