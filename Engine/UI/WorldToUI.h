#pragma once

#include "Engine/UI/PointerHandlers.h"
#include "Engine/UI/UIComponent.h"

// Between the world and the UI over it.
namespace Corvalenta
{
class Camera;

// Where a point of the world lies in an element that covers the camera's whole picture, counted from its lower left.
Vector2 WorldToElement(const Camera& camera, Vector3 point, const UIElement& area);

// What an element covers, in pixels of the screen. `camera` is the one that looks at it, unless it lies on an overlay.
Rect ToScreenRect(const UIElement& element, const Camera& camera);

// Keeps the element's pivot over a point of the world, where the main camera sees it in the same frame. Behind the
// camera nothing of it is seen or touched.
class WorldAnchor final : public UIComponent, public ITouchFilter
{
public:
    void Fields(FieldVisitor& visit) override;

    void Follow(Node& target, Vector3 offset = Vector3(0));
    // Once all cameras have moved.
    void Update();

    void Prepare(PaintState& state) const override { state.Opacity *= _isInSight ? 1 : 0; }
    bool CatchesAt(Vector2) const override { return _isInSight; }
    void OnLateUpdate() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnVanished() override;

private:
    Ref<Node> _target;
    Vector3 _offset{0};
    bool _endsWithTarget = false; // destroys its node once it has no target
    bool _isInSight = true;
};
}
