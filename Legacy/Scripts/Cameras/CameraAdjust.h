#pragma once

#include "Engine/UI/PointerHandlers.h"
#include "Engine/UI/UIComponent.h"

#include <optional>

namespace Corvalenta::Legacy
{
// An area of the screen on which dragging turns the `IngameCamera`. No game uses it at present.
class CameraAdjust final : public UIComponent, public IDragHandler
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnDisabled() override { _finger.reset(); }

    bool HasDragThreshold() const override { return false; }
    void OnDragBegin(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override;

private:
    float _sensitivity = 0.15f; // degrees per pixel
    std::optional<int> _finger; // the finger that turns the camera; others are ignored
};
}
