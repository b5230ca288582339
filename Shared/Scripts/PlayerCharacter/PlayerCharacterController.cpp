/*
 * Passes joystick input and the game's requests on to the character engine of the current scene.
 * `Initialize` subscribes to the joystick once, and `SetupFromCurrentScene` then finds the engine
 * and connects it to the cameras, the waypoint compass and the avatar visuals. Input that arrives
 * while there is no engine changes only `_isCharacterMoving`.
 */
#include "Shared/Scripts/PlayerCharacter/PlayerCharacterController.h"

#include "Application/Scripts/CharacterVisuals/IPlayerCharacterVisualsController.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterEngine.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Shared/Scripts/WaypointGuide/IWaypointGuideController.h"

namespace Corvalenta::Shared
{
void PlayerCharacterController::Initialize()
{
    _joystick.Pressed().Subscribe(this, &PlayerCharacterController::OnPressed);
    _joystick.DirectionChanged().Subscribe(this, &PlayerCharacterController::OnDirectionChanged);
    _joystick.Released().Subscribe(this, &PlayerCharacterController::OnReleased);
}

void PlayerCharacterController::Dispose()
{
    // The member is emptied before the handles are disposed of, so a second call finds none left.
    for (const auto& handle : std::exchange(_visualsHandles, {}))
    {
        handle->Dispose();
    }
    _engine = nullptr;
}

Task<> PlayerCharacterController::SetupFromCurrentScene(Vector3 startingPosition, CancellationToken ct)
{
    _engine = _sceneEngines.RequireEngineAtSceneRoot<IPlayerCharacterEngine>();
    // The engine subscribes to `_isInBuilderMode` itself, so later changes reach it without
    // another call from here.
    _engine->Setup(startingPosition, _cameras, _isInBuilderMode);
    _waypointGuide.SetupWaypointCompass(_engine->GetWaypointGuideCompass());
    // Copies the engine's point into this service's own property, which is the one that games
    // subscribe to.
    _engine->CurrentInteractionPoint().Subscribe(this,
                                                 [this](const auto& point) { _currentInteractionPoint.Set(point); });
    // Waiting comes last, so the character is already placed and obeys the joystick while its
    // avatar is still loading.
    auto handle = co_await _visuals.AddVisualsAndUpdateAppearance(_engine->GetPlayerCharacterVisuals(), ct);
    _visualsHandles.push_back(std::move(handle));
}

void PlayerCharacterController::ActivateCharacterCamera()
{
    // Needs an engine, so `SetupFromCurrentScene` must have been called before. The same holds for
    // `SetCharacterCameraTarget` and `GoIntoGame`.
    _engine->ActivateCamera(_cameras);
}

void PlayerCharacterController::SetCharacterCameraTarget(Node* target)
{
    _engine->SetCameraTarget(target);
}

std::optional<Vector3> PlayerCharacterController::GetCharacterPosition() const
{
    return _engine ? std::optional{_engine->GetCharacterPosition()} : std::nullopt;
}

Node* PlayerCharacterController::GetCharacterTransform() const
{
    return _engine ? &_engine->GetCharacterTransform() : nullptr;
}

void PlayerCharacterController::GoIntoGame(Vector3 position)
{
    _engine->GoIntoGame(position);
}

void PlayerCharacterController::OnPressed(Vector2 direction)
{
    // Set whether or not there is an engine, because the property reports the joystick and not the
    // character's actual movement.
    _isCharacterMoving.Set(true);
    if (_engine)
    {
        _engine->StartMoving(direction);
    }
}

void PlayerCharacterController::OnDirectionChanged(Vector2 direction)
{
    if (_engine)
    {
        _engine->ChangeDirection(direction);
    }
}

void PlayerCharacterController::OnReleased()
{
    _isCharacterMoving.Set(false);
    if (_engine)
    {
        _engine->StopMoving();
    }
}
}
