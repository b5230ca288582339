#pragma once

#include "Engine/Scene/Component.h"

#include <cstdint>

namespace Corvalenta
{
class Camera;
class CameraDirector;
}

namespace Corvalenta::Shared
{
class ICameraEngine
{
public:
    virtual Camera* RenderCamera() const = 0;
    // Sets the priority of the virtual camera that is shown now to 0.
    virtual void ResetActiveCameraPriority() = 0;
    virtual Task<> WaitForBlending(CancellationToken ct) = 0;
    virtual void SetCullingMask(std::uint32_t layers, bool isEnabled) = 0;

protected:
    ~ICameraEngine() = default;
};

// Gives `ICameraController` access to the camera of a game's scene, and belongs on one of that scene's root nodes. The
// template "Shared/Camera" has everything that it needs.
class CameraEngine final : public Component, public ICameraEngine
{
public:
    void Fields(FieldVisitor& visit) override;

    Camera* RenderCamera() const override;
    void ResetActiveCameraPriority() override;
    Task<> WaitForBlending(CancellationToken ct) override;
    void SetCullingMask(std::uint32_t layers, bool isEnabled) override;

private:
    Ref<CameraDirector> _director;
};
}
