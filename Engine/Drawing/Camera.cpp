/*
 * Converts points between the world, the camera's viewport and screen pixels, and chooses the main
 * camera. Viewport points run from 0 to 1 across the picture and carry the depth in front of the
 * camera as z. The conversions in both directions rest on HalfExtents, and the pixel ones add
 * PixelRect, which follows the render target or else the screen.
 */
#include "Engine/Drawing/Camera.h"

#include "Engine/Drawing/Drawing.h"
#include "Engine/Drawing/ShapeLayer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Window/Screen.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta
{
COMPONENT(Camera, Component, _lens, _layerMask, _order, _viewport, _background, _keepsPicture, _shows)

Camera* Camera::Main()
{
    Camera* main = nullptr;
    for (Camera* camera : Drawing::Current().Cameras())
    {
        const bool showsWorld =
            camera->IsActive() && camera->_layerMask != 0 && !camera->_target && !camera->_keepsPicture;
        // The lowest order wins. Among equals the first in the list stays, and without a candidate
        // the result is null.
        if (showsWorld && (!main || camera->_order < main->_order))
        {
            main = camera;
        }
    }
    return main;
}

void Camera::OnEnabled()
{
    Drawing::Current().Add(*this);
}

void Camera::OnDisabled()
{
    Drawing::Current().Remove(*this);
}

Vector3 Camera::WorldToViewport(Vector3 point) const
{
    const Vector3 local = glm::conjugate(GetNode().Rotation()) * (point - GetNode().Position());
    // With half extents of (20, 10) at depth 10, the local point (10, 0, 10) becomes (0.75, 0.5,
    // 10). A negative z tells that the point lies behind the camera, since x and y alone do not
    // show it.
    return {Vector2(local) / HalfExtents(local.z) * 0.5f + 0.5f, local.z};
}

Vector3 Camera::WorldToScreen(Vector3 point) const
{
    const Vector3 share = WorldToViewport(point);
    return {PixelRect().PointAt(share), share.z};
}

Vector3 Camera::ShownToScreen(Vector3 point) const
{
    const Pose shown = ShownPose();
    const Vector3 local = glm::conjugate(shown.Rotation) * (point - shown.Position);
    // Puts the point where the node's own pose sees it as the shown pose sees the original, so
    // that WorldToScreen can be used unchanged.
    return WorldToScreen(GetNode().Position() + GetNode().Rotation() * local);
}

Vector3 Camera::ViewportToWorld(Vector3 point) const
{
    const Vector3 local((Vector2(point) - 0.5f) * 2.0f * HalfExtents(point.z), point.z);
    return GetNode().Position() + GetNode().Rotation() * local;
}

Vector3 Camera::ScreenToWorld(Vector3 point) const
{
    const Rect pixels = PixelRect();
    return ViewportToWorld({(Vector2(point) - pixels.Min) / pixels.Size, point.z});
}

Ray Camera::ViewportToRay(Vector2 point) const
{
    const Vector3 start = ViewportToWorld({point, _lens.Near});
    // Two points at different depths give the direction for both lenses: parallel rays for an
    // orthographic one, spreading rays for perspective.
    return {start, Normalized(ViewportToWorld({point, _lens.Near + 1}) - start)};
}

Ray Camera::ScreenToRay(Vector2 pixel) const
{
    const Rect pixels = PixelRect();
    return ViewportToRay((pixel - pixels.Min) / pixels.Size);
}

Rect Camera::PixelRect() const
{
    const Vector2 size(_target ? _target->Size : Screen::Current().Size.Get());
    // The viewport holds shares of the full size: a Min of (0.5, 0) and a Size of (0.5, 1) on 1920
    // x 1080 give 960 x 1080 pixels starting at x = 960.
    return {_viewport.Min * size, _viewport.Size * size};
}

Vector2Int Camera::PixelSize() const
{
    return glm::max(Vector2Int(PixelRect().Size), Vector2Int(1));
}

std::shared_ptr<const RenderTexture> Camera::DepthTexture() const
{
    if (_depthTextureMode == DepthTextureMode::None)
    {
        _depthTexture.reset();
    }
    else if (!_depthTexture || _depthTexture->Size != PixelSize())
    {
        // Replaced rather than resized, so whoever still holds the old texture keeps it intact.
        _depthTexture = std::make_shared<const RenderTexture>(PixelSize());
    }
    return _depthTexture;
}

float Camera::Aspect() const
{
    const Vector2 size = PixelRect().Size;
    return size.x / size.y;
}

Vector2 Camera::HalfExtents(float depth) const
{
    // Keeps a perspective camera from dividing by zero for points at its own depth.
    const float distance = std::max(std::abs(depth), 1e-6f);
    const float halfHeight =
        _lens.IsOrthographic ? _lens.HalfHeight : distance * std::tan(glm::radians(_lens.FieldOfView) * 0.5f);
    return {halfHeight * Aspect(), halfHeight};
}
}
