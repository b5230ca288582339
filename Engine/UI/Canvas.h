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
    Overlay, // over all canvases of cameras; world positions of its nodes are pixels of the screen
    Camera,  // in front of a camera, at the plane distance
};

// Shows the UI below its node. It fills the screen, in units that are the same on every device. One below another
// canvas is an element like others, with a sorting order of its own; all else it has from the one that fills the
// screen.
class Canvas final : public Component
{
public:
    using Companions = WithCompanions<UIElement>;

    void Fields(FieldVisitor& visit) override;

    CanvasMode Mode() const { return Outermost()._mode; }
    void SetMode(CanvasMode mode);
    // Of each mode, higher ones lie over lower ones, equal ones in the order of the tree.
    int SortingOrder() const { return _sortingOrder; }
    void SetSortingOrder(int order);

    // The screen size for which the UI was made, in its units.
    Vector2 ReferenceSize() const { return _referenceSize; }
    void SetReferenceSize(Vector2 size);
    // Which side of the screen has exactly the reference length: 0 the width, 1 the height, between them a mixture.
    // Empty: whichever leaves room for the whole reference size.
    std::optional<float> MatchedHeight() const { return _matchedHeight; }
    void SetMatchedHeight(std::optional<float> share);
    // Pixels of a unit.
    float ScaleFactor() const;

    // The camera of a camera canvas; without one it is the main camera.
    Camera* GetCamera() const;
    void SetCamera(Camera* camera);
    float PlaneDistance() const { return Outermost()._planeDistance; }
    void SetPlaneDistance(float distance);

    // Between the world positions of its nodes and pixels of the screen.
    Vector2 ToScreen(Vector3 position) const;
    Vector3 ToWorld(Vector2 pixel) const;

    // The one that fills the screen: this, or a canvas above it.
    const Canvas& Outermost() const;
    bool FillsScreen() const { return &Outermost() == this; }
    // Enabled and active, as are the canvases above it.
    bool IsShown() const;
    // Takes its place over the screen, or before the camera. Returns the size in units.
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
