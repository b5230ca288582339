#include "Shared/Scripts/PlayerCharacter/PlayerCharacterEngine.h"

#include "Application/Scripts/CharacterVisuals/PlayerCharacterVisuals.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/PlayerCharacter/CharacterInterActionPoint.h"
#include "Shared/Scripts/PlayerCharacter/CollisionHandlerBehaviour.h"
#include "Shared/Scripts/WaypointGuide/WaypointGuideCompass.h"

namespace Corvalenta::Shared
{
namespace
{
// Pushes the character down, so that it stays on the ground at kerbs and slopes.
constexpr float DownwardSpeed = 5;
constexpr Vector3 ProbeSize{0.6f, 0.2f, 0.2f}; // the box that is lowered ahead of the character to find a ledge
constexpr float LedgeClearance = 0.1f; // how high a ledge must be at least, and how far above it the character hops
constexpr double HopSeconds = 0.4;
constexpr double SecondsBetweenHops = 0.8; // at least, from the beginning of one to that of the next
constexpr double SittingDownSeconds = 0.5;
constexpr double SteppingDownSeconds = 0.2;
constexpr double ZoomSeconds = 0.3;
}

COMPONENT(PlayerCharacterEngine, Component, _characterVisuals, _collisionHandler, _characterRigidbody, _moveSpeed,
          _followCharacterCamera, _characterFocusCamera, _waypointGuideCompass, _jumpDetectionOffset, _maxJumpHeight,
          _jumpLayer, _zoomOffset)

IWaypointGuideCompass& PlayerCharacterEngine::GetWaypointGuideCompass() const
{
    return *_waypointGuideCompass;
}

Application::ICharacterVisuals& PlayerCharacterEngine::GetPlayerCharacterVisuals() const
{
    return *_characterVisuals;
}

Node& PlayerCharacterEngine::GetCharacterTransform() const
{
    return _characterVisuals->GetNode();
}

void PlayerCharacterEngine::Setup(Vector3 startingPosition, ICameraController& cameraController,
                                  const Stream<bool>& isInBuilderMode)
{
    _collisionHandler->SetupCharacterEngine(*this);
    _characterRigidbody->Teleport(startingPosition);
    _cameraController = cameraController;
    if (_followCharacterCamera)
    {
        _followCharacterCamera->Snap();
    }
    Apply(_followCharacterCamera);
    isInBuilderMode.Subscribe(this,
                              [this](bool isOn)
                              {
                                  _isInBuilderMode = isOn;
                                  _characterRigidbody->SetKinematic(isOn || _seat);
                              });
    _nearbyPoints.Clear();
}

void PlayerCharacterEngine::StartMoving(Vector2 direction)
{
    _isMoving = true;
    _currentInteractionPoint.Set(nullptr);
    _characterVisuals->AnimMove();
    _currentDirection = direction;
    if (_seat)
    {
        StandUp();
        _characterRigidbody->SetKinematic(false);
    }
    Apply(_followCharacterCamera);
}

void PlayerCharacterEngine::StopMoving()
{
    _isMoving = false;
    _currentDirection = Vector2(0);
    _characterVisuals->AnimStopMove();
    if (CharacterInterActionPoint* const point = _nearbyPoints.Offered())
    {
        InteractWith(*point);
    }
}

void PlayerCharacterEngine::InteractWith(CharacterInterActionPoint& point)
{
    _currentInteractionPoint.Set(point);
    _seat.emplace(point.GetNode());
    _placeBeforeSeat = GetCharacterPosition();
    KillTweens(*_characterVisuals);
    MoveTo(*_characterVisuals, point.Position(), SittingDownSeconds);
    RotateTo(*_characterVisuals, ToEuler(point.GetNode().Rotation()), SittingDownSeconds);
    if (point.Interaction() == CharacterInterActionPoint::PlayerInteraction::LayDown)
    {
        _characterVisuals->AnimStartLayingDown();
    }
    else
    {
        _characterVisuals->AnimStartSitting();
    }
    _nearbyPoints.Remove(point);
    _nearbyPoints.Clear();
    _characterRigidbody->SetKinematic(true);
    // Whatever takes the view from a walking character also takes the joystick, which lets go a frame later. The seat
    // must not take the view back.
    if (_cameraController && _followCharacterCamera && _characterFocusCamera)
    {
        _cameraController->ReplaceCamera(*_followCharacterCamera, *_characterFocusCamera);
    }
}

void PlayerCharacterEngine::StandUp()
{
    _seat.reset();
    // The character may still be on the way to the seat, and would not obey the joystick until it got there.
    KillTweens(*_characterVisuals);
    _characterVisuals->AnimStopSitting();
    _characterVisuals->AnimStopLayingDown();
}

void PlayerCharacterEngine::OnUpdate()
{
    _nearbyPoints.OfferNearest(GetCharacterPosition());
    if (_seat && !_seat->IsInPlace())
    {
        LeaveLostSeat();
    }
}

void PlayerCharacterEngine::LeaveLostSeat()
{
    _currentInteractionPoint.Set(nullptr);
    StandUp();
    _characterRigidbody->SetKinematic(_isInBuilderMode);
    // Below the seat there may be no room: it may have been turned, or something else stands there now.
    MoveTo(*_characterVisuals, _placeBeforeSeat, SteppingDownSeconds);
    if (_cameraController && _followCharacterCamera && _characterFocusCamera)
    {
        _cameraController->ReplaceCamera(*_characterFocusCamera, *_followCharacterCamera);
    }
}

void PlayerCharacterEngine::AddInteractionPoint(CharacterInterActionPoint& point)
{
    if (!_seat)
    {
        _nearbyPoints.Add(point);
    }
}

void PlayerCharacterEngine::ActivateCamera(ICameraController& cameraController)
{
    if (_followCharacterCamera)
    {
        cameraController.ApplyCamera(*_followCharacterCamera);
    }
}

void PlayerCharacterEngine::SetCameraTarget(Node* target)
{
    if (_followCharacterCamera)
    {
        _followCharacterCamera->SetFollow(target ? target : &GetCharacterTransform());
    }
}

void PlayerCharacterEngine::GoIntoGame(Vector3 position)
{
    _characterVisuals->AnimGoIntoGame(position);
}

void PlayerCharacterEngine::Apply(const Ref<VirtualCamera>& camera) const
{
    if (_cameraController && camera)
    {
        _cameraController->ApplyCamera(*camera);
    }
}

void PlayerCharacterEngine::OnFixedUpdate()
{
    Body& body = *_characterRigidbody;
    if (!_isMoving)
    {
        body.SetVelocity({0, body.Velocity().y, 0});
        return;
    }
    const Vector3 way{_currentDirection.x, 0, _currentDirection.y};
    body.SetVelocity(_moveSpeed * GetNode().ToWorldDirection(way) - DownwardSpeed * Axis::Up);
    GetCharacterTransform().SetRotation(FromEuler(0, Yaw(way) + CameraYaw(), 0));

    if (const auto ledge = _readyToJump && !_seat ? FindLedgeHeight() : std::nullopt)
    {
        Hop(*ledge).Forget();
    }
}

float PlayerCharacterEngine::CameraYaw() const
{
    const Camera* const camera = _cameraController ? _cameraController->RenderCamera() : nullptr;
    return camera ? ToEuler(camera->GetNode().Rotation()).y : 0;
}

std::optional<float> PlayerCharacterEngine::FindLedgeHeight() const
{
    const Node& body = _characterRigidbody->GetNode();
    const Pose above{body.Position() + body.Forward() * _jumpDetectionOffset + Axis::Up * _maxJumpHeight,
                     body.Rotation()};
    const auto hit = Physics::Current().BoxCast(above, ProbeSize, -Axis::Up, _maxJumpHeight, {.Layers = _jumpLayer});
    const bool isLedge =
        hit && hit->GetNode().Tag() == "Climbable" && hit->Point.y > body.Position().y + LedgeClearance;
    return isLedge ? std::optional{hit->Point.y} : std::nullopt;
}

Task<> PlayerCharacterEngine::Hop(float ledgeHeight)
{
    _readyToJump = false;
    _characterVisuals->AnimJump();
    // Runs in the fixed steps because each of those also pulls the body down. The hop is therefore the same at every
    // frame rate. Taking a seat ends all tweens of the visuals, including this one.
    MoveYTo(*_characterVisuals, ledgeHeight + LedgeClearance, HopSeconds).On(TimeBase::Fixed);
    co_await Delay(SecondsBetweenHops);
    _readyToJump = true;
}

void PlayerCharacterEngine::Zoom(Vector3 offset)
{
    if (VirtualCamera* const camera = _followCharacterCamera.Get())
    {
        TweenValue<Vector3>(
            *camera, [camera] { return camera->FollowOffset(); }, [camera](const Vector3& now)
            { camera->SetFollowOffset(now); }, camera->FollowOffset() + offset, ZoomSeconds);
    }
}
}
