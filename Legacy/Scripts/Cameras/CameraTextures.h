#pragma once

#include "Engine/Drawing/CameraPicture.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Camera;
}

namespace Corvalenta::Legacy
{
// Sets whether the camera of its node also draws a depth texture. No game uses it at present.
class CameraDepthTextureMode final : public Component
{
public:
    using Companions = WithCompanions<Camera>;

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    DepthTextureMode _depthTextureMode = DepthTextureMode::None;
};

// Draws the normals of everything that the camera of its node sees into a texture, which shaders get from `Drawing`.
// No game uses it at present.
class NormalsReplacementShader final : public Component
{
public:
    using Companions = WithCompanions<Camera>;
    static constexpr const char* TextureName = "_CameraNormalsTexture";

    void OnStart() override;
    void OnDestroyed() override;

private:
    Ref<Camera> _camera; // a second camera, which draws the normals
};
}
