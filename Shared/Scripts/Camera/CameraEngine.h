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
    // Gives the virtual camera that is shown the priority 0.
    virtual void ResetActiveCameraPriority() = 0;
    virtual Task<> WaitForBlending(CancellationToken ct) = 0;
    virtual void SetCullingMask(std::uint32_t layers, bool isEnabled) = 0;

protected:
    ~ICameraEngine() = default;
};

// On a root node of a game's scene, for `ICameraController`. The template "Shared/Camera" has all it needs.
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
