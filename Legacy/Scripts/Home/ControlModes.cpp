/*
 * Switches the plot between a player steered by joystick and a free camera with a walker who finds
 * his own way. Only one of the two figures is active at a time, and each switch copies the pose of
 * the one that leaves to the one that comes. `Character` gives its navigation agent the
 * destinations and reports movement to the animations until the agent has arrived.
 * `ControlModes::OnUpdate` keeps the hidden player at the walker's place and notes whether a press
 * has become a drag. It does not call `MoveCamera`, so wheel movement adds up until that is
 * called.
 */
#include "Legacy/Scripts/Home/ControlModes.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Cameras/CameraDrag.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/Input.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Physics/Body.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Home/ItemPlacer.h"
#include "Legacy/Scripts/Home/Travel.h"
#include "Legacy/Scripts/Input/Pointer.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Player/PlayerController.h"
#include "Legacy/Scripts/Prototypes/Motions.h"
#include "Utils/DeveloperKeys.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::Legacy::Home
{
COMPONENT(Character, Component, Optional(_animator), _rotator, _defaultStoppingDistance)
COMPONENT(ControlModes, Component, _freelookMode, _moveObjectsInJoystickMode, _player, _character, _moveJoystick,
          _modeText, _moveModeText, _buttonMoveObjects, _freeLookCamera, _cameraPivot, _curvePivot, _clampMin,
          _clampMax, _useFreelookCamera, _moveCharacterInFreelook, _moveTreshold, _cameraZoomTransform)

namespace
{
// The distance of the free-look camera at which the pivot of the bent world is at its original place.
constexpr float ZoomOfRestingPivot = 30;
// The walker follows the camera when the middle of the view is farther away from him than this.
constexpr float WalkerLeash = 3;

// How the mouse wheel moves `_cameraZoomTransform` forward, in units.
constexpr float ZoomPerNotch = 2;
// From the start, that is 100 notches outwards, or 50 inwards to the other limit.
constexpr float FarthestZoomOut = -200;
constexpr float FarthestZoomIn = 100;
}

// ---- The walker ----

void Character::OnEnabled()
{
    // The scene's manager may be created after this node, so a missing one is looked for again a moment later.
    Manager::Instance() ? SetReferences() : Repeat(*this, 0.01, 1, [this] { SetReferences(); });
}

void Character::SetReferences()
{
    // If there is still no manager, `_cv` stays empty. `ShowMoving` allows for that, and the next
    // `OnEnabled` tries again.
    if (const Manager* manager = Manager::Instance())
    {
        _cv = manager->GetCharacterVisuals();
        _cv->SetTrackingPoint(GetNode());
    }
}

void Character::OnUpdate()
{
    const NavigationAgent& agent = *Get<NavigationAgent>();
    // While a path is being sought, the remaining distance says nothing about the new destination.
    // With a stopping distance of 2, a walker 1.5 away from his goal keeps his moving animation at
    // speed 3 and ends it at speed 0.8.
    if (!agent.IsPathPending() && agent.RemainingDistance() <= agent.StoppingDistance() &&
        (!agent.HasPath() || glm::length(agent.Velocity()) <= 1))
    {
        ShowMoving(false);
    }
}

void Character::ShowMoving(bool isMoving)
{
    if (_animator)
    {
        _animator->SetFlag("moving", isMoving);
    }
    if (_cv)
    {
        isMoving ? _cv->AnimMove() : _cv->AnimStopMove();
    }
}

void Character::MoveToTarget(Vector3 target, float stoppingDistance)
{
    NavigationAgent& agent = *Get<NavigationAgent>();
    // The comparison is exact, which works because the default argument arrives unchanged. A
    // caller therefore cannot ask for a real stopping distance of 100.
    agent.SetStoppingDistance(stoppingDistance == DefaultStoppingDistance ? _defaultStoppingDistance
                                                                          : stoppingDistance);
    ShowMoving(true);
    agent.SetDestination(target);
}

void Character::Warp(Vector3 position)
{
    // The agent is asked only while the walker is active. If he is hidden, or the agent refuses
    // the place, the node is moved directly.
    if (!IsActive() || !Get<NavigationAgent>()->Warp(position))
    {
        GetNode().SetPosition(position);
    }
}

void Character::FaceTarget(Vector3 target)
{
    Motions::TurnTowards(*_rotator, target - GetNode().Position());
}

void Character::FaceTargetImmediate(Vector3 target)
{
    _rotator->SetLocalRotation(LookRotation(WithY(Normalized(target - GetNode().Position()), 0)));
}

// ---- Modes ----

void ControlModes::OnStart()
{
    _buttonMoveObjects->Clicked.Subscribe(this, &ControlModes::ButtonToggleMoveObjects);
    GetInput().WheelTurned.Subscribe(this, [this](const WheelTurn& turn) { _scroll += turn.Notches.y; });
    // `MoveCurvePivot` adds its shift to this place in each frame, so the shifts do not add up.
    _curvePivotOrgPos = _curvePivot->LocalPosition();
    // `SetupJoystickMode` clears `_freelookMode`, so the scene's choice is remembered here.
    // Passing through joystick mode first also gives the player the walker's pose, so both modes
    // start where the scene has put the walker.
    const bool looksAround = _freelookMode;
    SetupJoystickMode();
    if (looksAround)
    {
        SetupFreelookMode();
    }
}

void ControlModes::OnUpdate()
{
    if (_freelookMode)
    {
        _player->SetPosition(_character->GetNode().Position());
    }
    // A new press clears the flag, but letting go does not. The release that ends a drag is
    // therefore not taken for a tap.
    _hasPanned = !Pointer::Current().WentDown && (_hasPanned || _cameraPivot->IsDragging());
    MoveCurvePivot();
    if (Utils::DeveloperPressed(Key::F))
    {
        ButtonSwitchMode();
    }
}

void ControlModes::ButtonSwitchMode()
{
    Get<ItemPlacer>()->LeaveItems();
    _freelookMode ? SetupJoystickMode() : SetupFreelookMode();
}

void ControlModes::SetupJoystickMode()
{
    _freelookMode = false;
    _freeLookCamera->GetNode().SetActive(false);
    _character->GetNode().SetActive(false);
    // Done before the player becomes active, so that he does not show up at his old place.
    _player->SetWorldPose(_character->GetNode().WorldPose());
    _player->SetActive(true);
    _player->Get<PlayerController>()->Initialize().Forget();
    _moveJoystick->SetActive(true);
    _modeText->Set("Joystick");
    _buttonMoveObjects->GetNode().SetActive(true);
}

void ControlModes::SetupFreelookMode()
{
    // `_freelookMode` turns true only a tenth of a second later. Until then `TakesTaps` answers
    // false, and `Position()` still reads the player, who stands where the walker starts.
    Repeat(*this, 0.1, 1, [this] { EnableFreeLook(); });
    _cameraPivot->GetNode().SetPosition(_player->Position());
    _freeLookCamera->GetNode().SetActive(true);
    _character->GetNode().SetWorldPose(_player->WorldPose());
    _character->GetNode().SetActive(true);
    // Must come after the walker is activated, because `Warp` asks the navigation agent only then.
    _character->Warp(_player->Position());
    _player->Get<Body>()->SetVelocity(Vector3(0));
    _player->SetActive(false);
    _moveJoystick->SetActive(false);
    _modeText->Set("Freelook");
    _buttonMoveObjects->GetNode().SetActive(false);
}

void ControlModes::EnableFreeLook()
{
    // The player may have switched back to joystick mode in the meantime.
    _freelookMode = _character->IsActive();
}

void ControlModes::ButtonToggleMoveObjects()
{
    Get<ItemPlacer>()->LeaveItems();
    _moveObjectsInJoystickMode = !_moveObjectsInJoystickMode;
    _moveModeText->Set(_moveObjectsInJoystickMode ? "Move Objects On" : "Move Objects Off");
    ShowJoystick(true);
}

void ControlModes::ShowJoystick(bool isShown) const
{
    // `SetupFreelookMode` deactivates the player, and this check keeps the joystick hidden for as
    // long as he is.
    _moveJoystick->SetActive(isShown && _player->IsSelfActive());
}

Vector3 ControlModes::Position() const
{
    return (_freelookMode ? _character->GetNode() : *_player).Position();
}

void ControlModes::Warp(Vector3 position) const
{
    // All three are moved, whatever the mode, so that the next switch does not copy an old place.
    _player->SetPosition(position);
    _cameraPivot->GetNode().SetPosition(position);
    _character->Warp(position);
}

// ---- The camera ----

void ControlModes::SetHolding(bool isHolding)
{
    // Letting go of an item does not free the camera while `Travel` says that the player is
    // inside.
    _cameraPivot->SetEnabled(!isHolding && !Get<Travel>()->IsInside());
}

void ControlModes::MoveCurvePivot()
{
    if (_freeLookCamera->IsLive())
    {
        _pivotOrgPos = false;
        _pivotReturn.Kill();
        // At a camera distance of 10 the pivot is shifted by 30 - 10 = 20. At 40 it would be -10,
        // which the default `_clampMin` limits to -2.
        const float way = std::clamp(ZoomOfRestingPivot - _cameraPivot->Distance(), _clampMin, _clampMax);
        _curvePivot->SetLocalPosition(_curvePivotOrgPos - Axis::Forward * way);
    }
    else if (!std::exchange(_pivotOrgPos, true))
    {
        // `exchange` lets this happen only in the first frame after the free-look camera has
        // stopped being live. Later frames leave the tween alone.
        _pivotReturn = LocalMoveTo(*_curvePivot, _curvePivotOrgPos, 0.5);
    }
}

void ControlModes::MoveCamera()
{
    // Taken even if the method returns at once. Otherwise the wheel movement from joystick mode
    // would make the camera jump after the switch.
    const float scroll = std::exchange(_scroll, 0.0f);
    if (!_freelookMode || !_useFreelookCamera)
    {
        return;
    }
    Pan();
    const float zoom = std::clamp(_zoom + scroll * ZoomPerNotch, FarthestZoomOut, FarthestZoomIn);
    // Only the difference is added, so other movements of the node are kept. At a zoom of 99, one
    // notch would lead to 101; the limit makes it 100, and the node moves by 1.
    _cameraZoomTransform->SetPosition(_cameraZoomTransform->Position() +
                                      _cameraZoomTransform->Forward() * (zoom - _zoom));
    _zoom = zoom;
}

void ControlModes::Pan()
{
    const Pointer pointer = Pointer::Current();
    Node& pivot = _cameraPivot->GetNode();
    const Vector3 hit = pointer.OnPlaneOf(GetNode());
    if (pointer.WentDown)
    {
        _prevousHit = hit;
        _dummypoint = pivot.Position();
    }
    else if (pointer.IsHeld)
    {
        const Vector3 way = _prevousHit - hit;
        _dummypoint += way;
        // Small movements add up in `_dummypoint` while the camera rests. With a threshold of 0.1,
        // a drag of 0.06 does nothing, and a second one in the same direction makes 0.12 and
        // starts the pan. The camera then moves by the latest 0.06 only, so it does not jump.
        _moveCamera = _moveCamera || glm::distance(pivot.Position(), _dummypoint) > _moveTreshold;
        // The camera moves at the end of the frame only. The point under the finger will have moved by `way` then.
        _prevousHit = _moveCamera ? hit + way : hit;
        if (_moveCamera)
        {
            pivot.SetPosition(pivot.Position() + way);
            if (_moveCharacterInFreelook && glm::distance(Position(), pivot.Position()) > WalkerLeash)
            {
                _character->MoveToTarget(pivot.Position());
            }
        }
    }
    // Cleared on release, so each new drag has to pass the threshold again.
    _moveCamera = _moveCamera && !pointer.WentUp;
}
}
