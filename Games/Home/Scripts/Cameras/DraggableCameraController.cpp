/*
 * Couples the scroll position of the placement grid's user interface to a camera above the garden.
 * The engine converts between world positions and shares of the area that its two corner locations
 * span. The controller listens to the scroll position and has the engine move the camera's target
 * accordingly. Pushing the camera goes the other way round: a world position becomes a scroll
 * position, whose change moves the target through that same subscription.
 */
#include "Games/Home/Scripts/Cameras/DraggableCameraController.h"

namespace Corvalenta::Home
{
COMPONENT(DraggableCameraEngine, Component, _draggableCamera, _minCameraLocation, _maxCameraLocation, _cameraTarget,
          _cameraTargetOffset)

Utils::Scope DraggableCameraEngine::PushDragGroundCamera(Shared::ICameraController& cameras)
{
    _draggableCamera->Snap();
    return cameras.PushCamera(*_draggableCamera);
}

void DraggableCameraEngine::SetNormalizedScrollPosition(Vector2 scrollPosition)
{
    // The scroll position's y runs along the world's z. For corners at x = -10 and x = 30, a
    // scroll x of 0.25 gives -10 + 0.25 * 40 = 0.
    const Vector3 point = glm::mix(_minCameraLocation->Position(), _maxCameraLocation->Position(),
                                   Vector3(scrollPosition.x, 0, scrollPosition.y));
    // The height comes from the camera and not from the corners, so theirs has no effect.
    _cameraTarget->SetPosition(WithY(point, _draggableCamera->GetNode().Position().y) - _cameraTargetOffset);
}

Vector2 DraggableCameraEngine::GetNormalizedScrollPositionForWorldPosition(Vector3 position) const
{
    const Vector3 way = position - _minCameraLocation->Position();
    const Vector3 size = _maxCameraLocation->Position() - _minCameraLocation->Position();
    // Nothing is clamped: a position outside the corners gives a share below 0 or above 1. The
    // corners must differ in both x and z, as their distances are divisors.
    return {way.x / size.x, way.z / size.z};
}

void DraggableCameraController::Initialize()
{
    _placement.GridUIScrollPosition().Subscribe(this,
                                                [this](Vector2 position)
                                                {
                                                    // The first position is reported before a scene has been loaded.
                                                    if (auto* const engine =
                                                            _sceneEngines.GetEngineAtSceneRoot<DraggableCameraEngine>())
                                                    {
                                                        engine->SetNormalizedScrollPosition(position);
                                                    }
                                                });
}

void DraggableCameraController::Setup()
{
    _placement.SetVisibleGridUIScrollPortion({0.2f, 0.3f});
}

Utils::Scope DraggableCameraController::PushDraggableCamera(Vector3 initialTarget)
{
    auto& engine = _sceneEngines.RequireEngineAtSceneRoot<DraggableCameraEngine>();
    // Has to come before the push, which snaps the camera: the target should already be at its new
    // place by then.
    _placement.SetGridUIScrollPosition(engine.GetNormalizedScrollPositionForWorldPosition(initialTarget));
    return engine.PushDragGroundCamera(_cameras);
}
}
