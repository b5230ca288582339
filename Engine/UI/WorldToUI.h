#pragma once

#include "Engine/UI/PointerHandlers.h"
#include "Engine/UI/UIComponent.h"

// Conversions between the world and the UI that is drawn over it.
namespace Corvalenta
{
class Camera;

// The place of a point of the world in an element that covers the camera's whole picture, counted from the element's
// lower left.
Vector2 WorldToElement(const Camera& camera, Vector3 point, const UIElement& area);

// Keeps the element's pivot over a point of the world, as the main camera sees it in the same frame. While the point is
// behind the camera, the element is neither visible nor touchable.
class WorldAnchor final : public UIComponent, public ITouchFilter
{
public:
    void Fields(FieldVisitor& visit) override;

    // The offset is along the world's axes. If the target vanishes, the element keeps its place, or is destroyed if
    // the template says `endsWithTarget`.
    void Follow(Node& target, Vector3 offset = Vector3(0));
    // Moves the element to its place. The UI system calls this in every frame, after all cameras have moved.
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
    bool _endsWithTarget = false; // whether its node is destroyed in the first frame without a target
    bool _isInSight = true;
};
}
