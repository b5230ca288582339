#pragma once

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Services/Service.h"
#include "Games/Home/Scripts/Grid/ItemPlacement.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Utils/Scope.h"

namespace Corvalenta::Home
{
// The camera of builder mode, and the rectangle in which the player can move it.
class DraggableCameraEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Utils::Scope PushDragGroundCamera(Shared::ICameraController& cameras);
    // Both coordinates go from 0 to 1 inside the rectangle: x along the world's x axis, y along its z axis.
    void SetNormalizedScrollPosition(Vector2 scrollPosition);
    Vector2 GetNormalizedScrollPositionForWorldPosition(Vector3 position) const;

private:
    Ref<VirtualCamera> _draggableCamera;
    Ref<Node> _minCameraLocation;
    Ref<Node> _maxCameraLocation;
    Ref<Node> _cameraTarget;
    // Must have the same y as the camera's follow offset. Otherwise the camera rises with each movement.
    Vector3 _cameraTargetOffset{0};
};

// Moves the camera of builder mode when the player scrolls the plot.
class DraggableCameraController final : public Service, public IInitializable
{
public:
    DraggableCameraController(Shared::ISceneEnginesController& sceneEngines, Shared::ICameraController& cameras,
                              ItemPlacement& placement)
        : _sceneEngines(sceneEngines), _cameras(cameras), _placement(placement)
    {
    }

    void Initialize() override;
    void Setup();
    // Shows the camera until the returned scope ends.
    Utils::Scope PushDraggableCamera(Vector3 initialTarget);

private:
    Shared::ISceneEnginesController& _sceneEngines;
    Shared::ICameraController& _cameras;
    ItemPlacement& _placement;
};
}
