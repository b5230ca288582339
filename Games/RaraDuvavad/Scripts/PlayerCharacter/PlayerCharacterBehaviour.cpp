/*
 * Moves the player's body in the physics step and mirrors its state to the avatar's animator. The
 * setters store their value in a field and then push all fields through `UpdateAnimator`, so the
 * avatar can be missing or be replaced at any time without losing state. Blows travel the other
 * way: an event in the animation clip raises `ChopImpact`.
 */
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/PlayerCharacterBehaviour.h"

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Engine/Animation/AnimationClip.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Physics/Body.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/Easing.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Shared/Scripts/Camera/ICameraController.h"

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

namespace
{
// In degrees per second. Half a turn takes a sixth of a second: the player turns at once, but the tower of carried logs
// does not jump.
constexpr float TurnSpeed = 1080;
}

COMPONENT(PlayerCharacterBehaviour, Component, _figure, _modelContainer, _body, _axe, _animatorTable)

void PlayerCharacterBehaviour::OnFixedUpdate()
{
    if (!_direction)
    {
        // Keeps the vertical speed, so that a player who stands still can go on falling.
        _body->SetVelocity({0, _body->Velocity().y, 0});
        return;
    }
    // The joystick's y becomes the world's z. A direction of (0, 1) at speed 5 gives the velocity
    // (0, 0, 5), and a shorter direction gives a slower walk.
    const Vector3 way{_direction->x, 0, _direction->y};
    _body->SetVelocity(way * _moveSpeed);
    // The camera's yaw, which is 0 in the camp, turns only the figure and not its way.
    const Camera* const camera = _cameras ? _cameras->RenderCamera() : nullptr;
    const float yaw = Yaw(way) + (camera ? Yaw(camera->GetNode().Forward()) : 0);
    _figure->SetRotation(RotateTowards(_figure->Rotation(), FromEuler(0, yaw, 0), TurnSpeed * DeltaTime()));
}

void PlayerCharacterBehaviour::SetupAvatar(IAvatarBehaviour* avatar)
{
    Node* const model = avatar ? avatar->GameObject() : nullptr;
    if (!model)
    {
        // Without a model the former avatar and its animator stay in use.
        return;
    }
    _avatar = avatar;
    if (Node* const hand = avatar->RightHandSlot())
    {
        _axe.Instantiate(*hand);
    }
    _animator = model->GetBelow<Animator>(Search::All);
    if (_animator)
    {
        _animator->SetTable(*_animatorTable);
        _animator->ClipEventMet.Subscribe(this,
                                          [this](const ClipEvent& event)
                                          {
                                              // Tying the blow to the clip makes it land with the
                                              // swing, at a rate that follows `AttackSpeed`.
                                              if (event.Name == "Attack")
                                              {
                                                  ChopImpact.Raise();
                                              }
                                          });
        // The new animator knows nothing of the current state yet.
        UpdateAnimator();
    }
}

void PlayerCharacterBehaviour::Steer(std::optional<Vector2> direction)
{
    _direction = direction;
    // Stays set once the player has taken a step, so the axe does not vanish when the joystick is
    // let go.
    _isAxeVisible |= direction.has_value();
    UpdateAnimator();
}

void PlayerCharacterBehaviour::SetSpeeds(float moveSpeed, float choppingSpeed)
{
    _moveSpeed = moveSpeed;
    _choppingSpeed = choppingSpeed;
    UpdateAnimator();
}

void PlayerCharacterBehaviour::SetChopping(bool isChopping)
{
    _isChopping = isChopping;
    UpdateAnimator();
}

void PlayerCharacterBehaviour::SetChopPowerActive(bool isActive)
{
    _hasChopPower = isActive;
    UpdateAnimator();
}

void PlayerCharacterBehaviour::SetVisible(bool isVisible)
{
    _figure->SetActive(isVisible);
    if (isVisible)
    {
        // Pops up from nothing in 0.3 seconds, slightly overshooting the full size.
        ScaleTo(*_figure, 1, 0.3).From(0).Eased(Ease::OutBack);
    }
}

void PlayerCharacterBehaviour::SetPosition(Vector3 position)
{
    _body->Teleport(position);
}

void PlayerCharacterBehaviour::UpdateAnimator()
{
    if (_animator)
    {
        _animator->SetFlag("moving", _direction.has_value());
        _animator->SetFlag("harvesting", _isChopping);
        _animator->SetFlag("Harvesting With Powerup", _hasChopPower);
        _animator->SetFlag("Axe Visible", _isAxeVisible);
        _animator->SetNumber("AttackSpeed", _choppingSpeed);
    }
}
}
