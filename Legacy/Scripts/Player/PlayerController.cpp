/*
 * Turns input into the velocity of the player's body, once per frame. `Initialize` fetches the
 * body after a short delay, and until `_initialized` is set `OnUpdate` does nothing. After that,
 * each frame takes one of two ways: `FollowJoystick` turns the player to the stick and may let him
 * stand, while `GoAhead` keeps him running and uses the finger for steering. Both set the velocity
 * of the body and report through `ShowMoving` to whichever animators and visuals exist. Other
 * classes read `_isWalking`, which is the intention to move and not the speed reached.
 */
#include "Legacy/Scripts/Player/PlayerController.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/Physics/Body.h"
#include "Engine/UI/Text.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Input/Joystick.h"
#include "Legacy/Scripts/Input/Joysticks.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Player/DragTranslate.h"

namespace Corvalenta::Legacy
{
// The references marked as `Optional` may be null, and the methods here check them before each
// use.
FIELDS(PlayerController, Optional(_animator), _moveSpeed, _boostPower, _automove, _rotate, _rotateSpeed,
       Optional(_playerAnimator), Optional(_dragTarget), Optional(_sensitivityText), _manualEnable,
       Optional(_characterSlot))
REGISTER(PlayerController)

namespace
{
constexpr double SecondsToInitialize = 0.2;
// The player's flat picture keeps facing the same side while he walks almost straight up or down the screen.
constexpr float PictureTurnsBeyond = 0.1f;
constexpr float TurnPerPixel = 0.1f; // in degrees, for a `_rotateSpeed` of 1
// Keeps a standing player from slipping off an edge. A walking one has no friction, so that he glides along walls.
constexpr float StandingFriction = 5;
}

void PlayerController::OnEnabled()
{
    // Without a `Manager`, `_cv` stays null and `ShowMoving` leaves the character out.
    if (const Manager* manager = Manager::Instance())
    {
        _cv = manager->GetCharacterVisuals();
        _cv->SetTrackingPoint(_characterSlot ? *_characterSlot : GetNode());
    }
}

Task<> PlayerController::Initialize()
{
    co_await Delay(SecondsToInitialize);
    // Comes before `_initialized` is set, because the movement methods use the body without a
    // check.
    _rigidbody = Get<Body>();
    ShowSensitivity();
    // Keeps a true that `SetInitialized` has set during the delay, even with `_manualEnable`.
    _initialized = _initialized || !_manualEnable;
}

void PlayerController::OnUpdate()
{
    if (!_initialized)
    {
        return;
    }
    if (_automove)
    {
        GoAhead();
    }
    else
    {
        FollowJoystick();
    }
}

void PlayerController::FollowJoystick()
{
    const Joysticks* joysticks = Joysticks::Instance();
    // Normalized, so the speed does not depend on how far the stick is pushed.
    const Vector2 stick = joysticks ? Normalized(joysticks->Move().Direction()) : Vector2(0);
    // Done before the return below, so the picture also follows a player who stands still but
    // falls or is lifted.
    MovePicture(stick.x);

    _isWalking = stick != Vector2(0);
    ShowMoving(_isWalking);
    SetFriction(_isWalking ? 0 : StandingFriction);
    if (!_isWalking)
    {
        SetHorizontalVelocity(Vector3(0));
        return;
    }
    const Camera* camera = Camera::Main();
    const float view = camera ? ToEuler(camera->GetNode().Rotation()).y : 0;
    // The stick's y is used as z. Adding the camera's yaw makes the direction relative to the view
    // instead of the world.
    GetNode().SetRotation(FromEuler(0, Yaw({stick.x, 0, stick.y}) + view, 0));
    if (_boosting)
    {
        // Replaces the whole velocity, including its vertical part, which walking leaves alone.
        _rigidbody->SetVelocity(GetNode().Forward() * _boostPower);
    }
    else
    {
        SetHorizontalVelocity(GetNode().Forward() * _moveSpeed);
    }
}

void PlayerController::GoAhead()
{
    _isWalking = true;
    ShowMoving(true);
    const auto fingers = GetInput().Fingers();
    const Vector3 position = GetNode().Position();
    if (_dragTarget)
    {
        Node& target = _dragTarget->GetNode();
        // Takes over only the target's x. With the player at (1, 0, 7) and the target at x 2.5,
        // the target goes to (2.5, 0, 7), and the player follows it below unless `_rotate` is set.
        // Without a finger the target returns to the player, so the next drag begins there.
        target.SetPosition(fingers.empty() ? position : WithX(position, target.Position().x));
    }
    if (!fingers.empty() && _rotate)
    {
        // Only the first finger counts. At a `_rotateSpeed` of 10, a movement of 4 pixels turns
        // the player by 10 * 4 * 0.1 = 4 degrees.
        GetNode().SetRotation(GetNode().Rotation() *
                              FromEuler(0, _rotateSpeed * fingers.front().Movement.x * TurnPerPixel, 0));
    }
    else if (!fingers.empty() && _dragTarget)
    {
        GetNode().SetPosition(_dragTarget->GetNode().Position());
    }
    SetHorizontalVelocity(GetNode().Forward() * _moveSpeed);
}

void PlayerController::MovePicture(float direction)
{
    if (!_playerAnimator)
    {
        return;
    }
    Node& picture = _playerAnimator->GetNode();
    if (std::abs(direction) > PictureTurnsBeyond)
    {
        // Mirrors the picture by a negative x scale. This overwrites any other scale of that node.
        picture.SetLocalScale(Vector3(direction < 0 ? -1 : 1, 1, 1));
    }
    picture.SetPosition(GetNode().Position());
}

void PlayerController::ShowMoving(bool isMoving)
{
    if (_animator)
    {
        // The two animators spell their flag differently, "moving" here and "Moving" below.
        _animator->SetFlag("moving", isMoving);
    }
    if (_playerAnimator)
    {
        _playerAnimator->SetFlag("Moving", isMoving);
    }
    if (_cv && isMoving)
    {
        _cv->AnimMove();
    }
    else if (_cv)
    {
        _cv->AnimStopMove();
    }
}

void PlayerController::SetHorizontalVelocity(Vector3 velocity)
{
    // Keeps the vertical speed, so that setting the velocity in every frame does not stop a fall.
    _rigidbody->SetVelocity(WithY(velocity, _rigidbody->Velocity().y));
}

void PlayerController::SetFriction(float friction)
{
    BodySettings settings = _rigidbody->Settings();
    // `FollowJoystick` asks for a friction in every frame, but the settings are written only when
    // it changes between walking and standing.
    if (settings.Friction != friction)
    {
        settings.Friction = friction;
        _rigidbody->SetSettings(settings);
    }
}

void PlayerController::ChangeSensitivity(float change)
{
    if (_dragTarget)
    {
        _dragTarget->SetSensitivity(_dragTarget->Sensitivity() + change);
        ShowSensitivity();
    }
}

void PlayerController::ShowSensitivity()
{
    // Also called by `Initialize`, so the text shows the starting value before the first change.
    if (_dragTarget && _sensitivityText)
    {
        _sensitivityText->Set(_dragTarget->Sensitivity());
    }
}
}
