#pragma once

#include "Engine/Drawing/CameraLens.h"
#include "Engine/Drawing/CameraPicture.h"
#include "Engine/Math/Color.h"
#include "Engine/Math/Ray.h"
#include "Engine/Math/Rect.h"
#include "Engine/Scene/Component.h"

#include <cstdint>
#include <memory>
#include <optional>

namespace Corvalenta
{
struct RenderTexture;

// Shows the world as seen from its node, looking along the node's forward axis. In this class, screen positions are
// pixels from the lower left corner of the screen, or of the target texture if one is set. Viewport positions are
// fractions (0 to 1) of the camera's own picture.
class Camera final : public Component
{
public:
    // The first active camera in drawing order that draws the world onto the screen; null if there is none. Cameras
    // that keep the picture of earlier ones don't count.
    static Camera* Main();

    void Fields(FieldVisitor& visit) override;

    const CameraLens& Lens() const { return _lens; }
    void SetLens(const CameraLens& lens) { _lens = lens; }

    CameraPicture Shows() const { return _shows; }
    void SetShows(CameraPicture picture) { _shows = picture; }
    void SetDepthTextureMode(DepthTextureMode mode) { _depthTextureMode = mode; }
    // The depths that this camera sees, as `CameraPicture::Depth` shows them, in a texture of the camera's own size.
    // Null unless the mode is `DepthTextureMode::Depth`.
    std::shared_ptr<const RenderTexture> DepthTexture() const;
    // The size of this camera's picture in pixels, at least 1 by 1.
    Vector2Int PixelSize() const;

    // One bit per layer: the camera shows nodes of the layers whose bits are set.
    std::uint32_t LayerMask() const { return _layerMask; }
    void SetLayerMask(std::uint32_t mask) { _layerMask = mask; }

    // Cameras are drawn in ascending order, later ones over earlier ones.
    int Order() const { return _order; }
    void SetOrder(int order) { _order = order; }

    // The color behind everything. Without one, the camera shows the sky of the current `Environment`.
    const std::optional<Color>& Background() const { return _background; }
    void SetBackground(std::optional<Color> background) { _background = background; }
    bool KeepsPicture() const { return _keepsPicture; }

    // The part of the screen, or of the target texture, that the picture fills, as fractions from 0 to 1.
    const Rect& Viewport() const { return _viewport; }
    void SetViewport(const Rect& viewport) { _viewport = viewport; }

    // The texture that the camera draws into; null means the screen.
    const std::shared_ptr<const RenderTexture>& Target() const { return _target; }
    void SetTarget(std::shared_ptr<const RenderTexture> target) { _target = std::move(target); }

    // A camera with a stage and a target shows only the nodes below the stage node, in the light of the `Environment`
    // found there. No other camera shows these nodes. The picture is drawn again only when something on the stage has
    // changed.
    Node* Stage() const { return _stage.Get(); }
    void SetStage(Node* stage) { _stage = stage; }

    // Draws the picture from a point shifted by this offset in the camera's own space, for camera shake. Game rules
    // don't notice: `WorldToScreen`, `ScreenToRay` and the like still calculate from the node's unshifted pose.
    void SetTremble(Vector3 offset) { _tremble = offset; }
    // The pose from which the picture is drawn, including the tremble and the node's smoothed movement between fixed
    // steps.
    Pose ShownPose() const { return GetNode().ShownPose() * Pose{_tremble}; }
    // Like `WorldToScreen`, but from `ShownPose`. Use it to keep something over a node's `ShownPosition`.
    Vector3 ShownToScreen(Vector3 point) const;

    // In the result, z is the distance from the camera along its direction of sight, negative for points behind the
    // camera.
    Vector3 WorldToViewport(Vector3 point) const;
    Vector3 WorldToScreen(Vector3 point) const;

    // The inverse of `WorldToViewport` and `WorldToScreen`: the point's z is its distance from the camera along the
    // direction of sight.
    Vector3 ViewportToWorld(Vector3 point) const;
    Vector3 ScreenToWorld(Vector3 point) const;

    // The rays start on the near plane.
    Ray ViewportToRay(Vector2 point) const;
    Ray ScreenToRay(Vector2 pixel) const;

    void OnEnabled() override;
    void OnDisabled() override;

    Matrix4 Projection() const { return _lens.Projection(Aspect()); }

private:
    Rect PixelRect() const;
    float Aspect() const;
    // Half the width and height, in units, of what the camera sees at that distance.
    Vector2 HalfExtents(float depth) const;

    CameraLens _lens;
    std::uint32_t _layerMask = ~0u;
    int _order = 0;
    Rect _viewport{{0, 0}, {1, 1}};
    std::optional<Color> _background;
    bool _keepsPicture = false; // draws over the picture of earlier cameras instead of clearing it

    std::shared_ptr<const RenderTexture> _target;
    Ref<Node> _stage;
    Vector3 _tremble{0};
    CameraPicture _shows = CameraPicture::Colors;
    DepthTextureMode _depthTextureMode = DepthTextureMode::None;
    mutable std::shared_ptr<const RenderTexture> _depthTexture;
};
}
