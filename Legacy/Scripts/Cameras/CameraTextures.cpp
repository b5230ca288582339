/*
 * Sets a camera's depth texture mode, and draws the scene's normals into a shared texture through
 * a second camera.
 */
#include "Legacy/Scripts/Cameras/CameraTextures.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/ShapeLayer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Fields/TypeTable.h"

namespace Corvalenta::Legacy
{
COMPONENT(CameraDepthTextureMode, Component, _depthTextureMode)
REGISTER(NormalsReplacementShader)

void CameraDepthTextureMode::OnCreated()
{
    Get<Camera>()->SetDepthTextureMode(_depthTextureMode);
}

void NormalsReplacementShader::OnStart()
{
    const Camera& own = *Get<Camera>();
    // Size, lens and layers are taken over once; later changes to the own camera are not followed.
    const auto renderTexture = std::make_shared<const RenderTexture>(own.PixelSize());
    Drawing::Current().ShareTexture(TextureName, renderTexture);

    _camera = Node::Create("Normals camera", &GetNode()).Add<Camera>();
    _camera->SetLens(own.Lens());
    _camera->SetLayerMask(own.LayerMask());
    // A lower order draws the normals before the own camera's picture.
    _camera->SetOrder(own.Order() - 1);
    _camera->SetShows(CameraPicture::Normals);
    _camera->SetTarget(renderTexture);
}

void NormalsReplacementShader::OnDestroyed()
{
    // Unset if `OnStart` never ran.
    if (_camera)
    {
        Destroy(_camera->GetNode());
    }
}
}
