/*
 * Holds the cameras as numbered entries, with a separate handle for the one that was applied last.
 * Handles find their entry by its number, not by its position.
 */
#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Services/Service.h"
#include "Shared/Scripts/Camera/ICameraController.h"

#include <list>

namespace Corvalenta::Shared
{
class ICameraEngine;
class ISceneEnginesController;

class CameraController final : public Service, public ICameraController
{
public:
    explicit CameraController(ISceneEnginesController& sceneEngines) : _sceneEngines(sceneEngines) {}

    void SetupFromCurrentScene() override;
    Camera* RenderCamera() const override;
    Task<> WaitForBlending(CancellationToken ct) override;
    void ApplyCamera(VirtualCamera& camera) override;
    void SetCullingMask(std::uint32_t layers, bool isEnabled) override;
    Utils::Scope PushCamera(VirtualCamera& camera) override;
    void ReplaceCamera(VirtualCamera& camera, VirtualCamera& next) override;

private:
    struct PushedCamera
    {
        int Number;
        // May be null once the camera has ended. The entry stays until its handle is dropped.
        Ref<VirtualCamera> View;
    };

    void Pop(int number);
    void UpdatePriorities();

    ISceneEnginesController& _sceneEngines;
    Ref<ICameraEngine> _cameraEngine;
    std::list<PushedCamera> _stack; // from the bottom of the stack to its top
    // Not reset with the stack, so a handle from an earlier scene cannot match a new entry.
    int _pushCount = 0;
    Utils::Scope _applied;
};
}
