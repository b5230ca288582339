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

// Shows the world from its node, which looks along its forward axis. Screen positions are pixels from the lower left;
// viewport positions are shares of the camera's own picture.
class Camera final : public Component
{
public:
    // The first in drawing order that draws the world onto the screen; null if there is none.
    static Camera* Main();

    void Fields(FieldVisitor& visit) override;

    const CameraLens& Lens() const { return _lens; }
    void SetLens(const CameraLens& lens) { _lens = lens; }

    CameraPicture Shows() const { return _shows; }
    void SetShows(CameraPicture picture) { _shows = picture; }
    void SetDepthTextureMode(DepthTextureMode mode) { _depthTextureMode = mode; }
    // What it sees, as `CameraPicture::Depth` and of its own size; empty unless its mode asks for that.
    std::shared_ptr<const RenderTexture> DepthTexture() const;
    // Of its picture, at least 1 by 1.
    Vector2Int PixelSize() const;

    // One bit per layer of nodes.
    std::uint32_t LayerMask() const { return _layerMask; }
    void SetLayerMask(std::uint32_t mask) { _layerMask = mask; }
    bool SeesLayer(int layer) const { return (_layerMask >> layer & 1) != 0; }

    // Cameras are drawn in this order.
    int Order() const { return _order; }
    void SetOrder(int order) { _order = order; }

    // Empty: the sky.
    const std::optional<Color>& Background() const { return _background; }
    void SetBackground(std::optional<Color> background) { _background = background; }
    bool KeepsPicture() const { return _keepsPicture; }

    // Shares of the screen, or of the target.
    const Rect& Viewport() const { return _viewport; }
    void SetViewport(const Rect& viewport) { _viewport = viewport; }

    // What it draws into; empty: the screen.
    const std::shared_ptr<const RenderTexture>& Target() const { return _target; }
    void SetTarget(std::shared_ptr<const RenderTexture> target) { _target = std::move(target); }

    // With a stage, and a target, it shows only what is below that node, in the light of the `Environment` there. No
    // other camera shows that, and it is drawn anew only when it has changed.
    Node* Stage() const { return _stage.Get(); }
    void SetStage(Node* stage) { _stage = stage; }

    // Moves the picture by this much in the camera's own space, and nothing that rules ask of it: for shaking.
    void SetTremble(Vector3 offset) { _tremble = offset; }
    // From where the picture is taken.
    Pose ShownPose() const { return GetNode().ShownPose() * Pose{_tremble}; }
    // `WorldToScreen` as the picture has it: for what is to stay over a `ShownPosition`.
    Vector3 ShownToScreen(Vector3 point) const;

    // z is the distance along the direction of sight, negative for points behind the camera.
    Vector3 WorldToViewport(Vector3 point) const;
    Vector3 WorldToScreen(Vector3 point) const;

    // The inverse: z tells how far along the direction of sight the point lies.
    Vector3 ViewportToWorld(Vector3 point) const;
    Vector3 ScreenToWorld(Vector3 point) const;

    // Begins on the near plane.
    Ray ViewportToRay(Vector2 point) const;
    Ray ScreenToRay(Vector2 pixel) const;

    void OnEnabled() override;
    void OnDisabled() override;

    Matrix4 Projection() const { return _lens.Projection(Aspect()); }

private:
    Rect PixelRect() const;
    float Aspect() const;
    // Half the picture's size at that distance.
    Vector2 HalfExtents(float depth) const;

    CameraLens _lens;
    std::uint32_t _layerMask = ~0u;
    int _order = 0;
    Rect _viewport{{0, 0}, {1, 1}};
    std::optional<Color> _background;
    bool _keepsPicture = false; // draws over what the cameras before it drew

    std::shared_ptr<const RenderTexture> _target;
    Ref<Node> _stage;
    Vector3 _tremble{0};
    CameraPicture _shows = CameraPicture::Colors;
    DepthTextureMode _depthTextureMode = DepthTextureMode::None;
    mutable std::shared_ptr<const RenderTexture> _depthTexture;
};
}
