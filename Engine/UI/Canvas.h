#pragma once

#include "Engine/Math/Rect.h"
#include "Engine/Scene/Component.h"
#include "Engine/UI/UIElement.h"

#include <cstdint>
#include <optional>

namespace Corvalenta
{
class Camera;

enum class CanvasMode : std::uint8_t
{
    Overlay, // drawn over all `Camera` canvases; the world positions of its nodes are pixels of the screen
    Camera,  // placed in front of a camera, at `PlaneDistance`
};

// Shows the UI elements below its node. A canvas fills the screen, and its units look the same on every device. A
// canvas below another canvas is placed like any other element and only has its own sorting order; mode, reference
// size, camera and plane distance are those of the outermost canvas.
class Canvas final : public Component
{
public:
    using Companions = WithCompanions<UIElement>;

    void Fields(FieldVisitor& visit) override;

    CanvasMode Mode() const { return Outermost()._mode; }
    void SetMode(CanvasMode mode);
    // Among canvases of the same mode, higher orders lie over lower ones. Canvases with equal orders lie in the order
    // of the node tree.
    int SortingOrder() const { return _sortingOrder; }
    void SetSortingOrder(int order);

    // The screen size for which the UI was designed, in the canvas' units. Below another canvas this has no effect, nor
    // has `MatchedHeight`.
    Vector2 ReferenceSize() const { return _referenceSize; }
    void SetReferenceSize(Vector2 size);
    // Which side of the screen has exactly the reference length: 0 the width, 1 the height, values between them a
    // mixture. If empty, the scale is chosen so that the whole reference size fits onto the screen.
    std::optional<float> MatchedHeight() const { return _matchedHeight; }
    void SetMatchedHeight(std::optional<float> share);
    // How many pixels one unit of the canvas covers.
    float ScaleFactor() const;

    // The camera in front of which the canvas stands: the main camera unless another one was set. Null for an overlay.
    // Without any camera, the canvas is placed like an overlay.
    Camera* GetCamera() const;
    void SetCamera(Camera* camera);
    float PlaneDistance() const { return Outermost()._planeDistance; }
    void SetPlaneDistance(float distance);

    // Converts between world positions of the canvas' nodes and pixels of the screen.
    Vector2 ToScreen(Vector3 position) const;
    Vector3 ToWorld(Vector2 pixel) const;

    // The canvas that fills the screen: this one, or the topmost canvas above it in the tree.
    const Canvas& Outermost() const;
    bool FillsScreen() const { return &Outermost() == this; }
    // Whether this canvas and all canvases above it are enabled and active.
    bool IsShown() const;
    // Places the canvas over the whole screen, or in front of its camera. Returns its size in units.
    Vector2 FitToScreen();

    void OnEnabled() override;
    void OnDisabled() override;
    void OnVanished() override;

private:
    void Changed();

    CanvasMode _mode = CanvasMode::Overlay;
    int _sortingOrder = 0;
    Vector2 _referenceSize{1080, 1920};
    std::optional<float> _matchedHeight;
    Ref<Camera> _camera;
    float _planeDistance = 10;
};
}
