/*
 * Setters store what the character should do, and the physics step turns the stored direction into
 * a velocity. `SetupAvatar` exchanges the avatar and then replays the stored flags onto it, so
 * carrying and backpack may be set before there is an avatar. Walking needs a camera as well as a
 * direction.
 */
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/RovivOvoduzePlayerCharacterBehaviour.h"

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Physics/Body.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RovivOvoduze/Scripts/Carrying/CarriedStack.h"

namespace Corvalenta::RovivOvoduze
{
using namespace Application;

COMPONENT(RovivOvoduzePlayerCharacterBehaviour, Component, _avatarContainer, _stack, _backpackTemplate)

void RovivOvoduzePlayerCharacterBehaviour::Teleport(Vector3 position)
{
    Get<Body>()->Teleport(position);
}

void RovivOvoduzePlayerCharacterBehaviour::SetCamera(Camera* camera)
{
    _camera = camera;
}

void RovivOvoduzePlayerCharacterBehaviour::SetMoveDirection(std::optional<Vector2> direction)
{
    const bool wasMoving = IsMoving();
    _currentMoveDirection = direction;
    // Only a change between standing and walking reaches the stack and the animator. Turning from
    // one direction to another changes just the stored vector.
    if (wasMoving != IsMoving())
    {
        _stack->SetLeaning(IsMoving());
        Animate();
    }
}

void RovivOvoduzePlayerCharacterBehaviour::SetCarryingState(bool isCarrying)
{
    _isCarrying = isCarrying;
    Animate();
}

void RovivOvoduzePlayerCharacterBehaviour::SetWearingBackpack(bool isWearing)
{
    _isWearingBackpack = isWearing;
    // The backpack of an earlier call goes first, so that a repeated call, such as the one from
    // `SetupAvatar`, does not leave two.
    if (_backpack)
    {
        Destroy(*_backpack);
    }
    Node* const slot = _avatar ? _avatar->BackSlot() : nullptr;
    if (!slot)
    {
        return;
    }
    // The player's own bag would stick out of the backpack.
    slot->SetActive(!isWearing);
    if (isWearing)
    {
        // The backpack hangs beside the slot, because the slot is emptied whenever the avatar is dressed.
        _backpack = _backpackTemplate.Instantiate(slot->Parent(), slot->WorldPose());
        ScaleTo(*_backpack, 1, 0.3).From(0).Eased(Ease::OutBack);
    }
}

void RovivOvoduzePlayerCharacterBehaviour::SetupAvatar(IAvatarBehaviour* avatar)
{
    _avatar = avatar;
    // A null avatar also clears the animator and the stack's holder, and the two calls at the end
    // then find nothing to dress or animate.
    _animator = avatar && avatar->GameObject() ? avatar->GameObject()->GetBelow<Animator>(Search::All) : nullptr;
    _stack->SetHolder(avatar ? avatar->FrontSlot() : nullptr);
    SetWearingBackpack(_isWearingBackpack);
    Animate();
}

IAvatarBehaviour* RovivOvoduzePlayerCharacterBehaviour::Avatar() const
{
    return _avatar.Get();
}

void RovivOvoduzePlayerCharacterBehaviour::SetCharacterContainer(Node& container)
{
    _avatarContainer = container;
}

void RovivOvoduzePlayerCharacterBehaviour::OnFixedUpdate()
{
    Body& body = *Get<Body>();
    if (!_currentMoveDirection || !_camera)
    {
        // The vertical speed is kept, so that a standing character can still fall.
        body.SetVelocity({0, body.Velocity().y, 0});
        return;
    }
    const Node& view = _camera->GetNode();
    // Both view axes are flattened and then normalized, so the camera's tilt does not slow the
    // walk. The direction's own length still counts: (0, 0.5) at speed 5 walks at 2.5 along the
    // view.
    const Vector3 way = Normalized(WithY(view.Right(), 0)) * _currentMoveDirection->x +
                        Normalized(WithY(view.Forward(), 0)) * _currentMoveDirection->y;
    body.SetVelocity(way * _moveSpeed);
    GetNode().SetRotation(FromEuler(0, Yaw(way), 0));
}

void RovivOvoduzePlayerCharacterBehaviour::Animate()
{
    if (_animator)
    {
        _animator->SetFlag("moving", IsMoving());
        _animator->SetFlag("isCarrying", _isCarrying);
    }
}
}
