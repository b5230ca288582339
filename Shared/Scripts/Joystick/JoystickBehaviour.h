#pragma once

#include "Engine/Input/IJoystick.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/UI/PointerHandlers.h"
#include "Engine/UI/UIElement.h"

#include <optional>

namespace Corvalenta::Shared
{
// The area of the screen on which a finger can steer. The joystick's base appears where the finger touches down, and
// slides after a finger that moves far away. The knob follows the finger within the base's circle.
class JoystickBehaviour final : public Component, public IJoystick, public IPressHandler, public IDragHandler
{
public:
    using Companions = WithCompanions<UIElement>;

    void Fields(FieldVisitor& visit) override;

    Event<> Pressed;
    Event<> Changed;
    // Raised with the pixel where the finger was lifted. `Direction` still returns the last direction then.
    Event<Vector2> Released;

    Vector2 Direction() const { return _direction; }
    // False hides the area. If a finger is on it, `Released` is raised with (0, 0), because a hidden element would not
    // be told when the finger is lifted. A finger that is still down when steering returns has to be put down anew.
    void SetSteerable(bool isSteerable);

    bool IsHeld() const override { return _finger.has_value(); }
    float PushLength() const override;

    void OnCreated() override;
    void OnUpdate() override;
    void OnPress(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override;
    bool HasDragThreshold() const override { return false; }
    void OnDragBegin(const PointerEvent& event) override {}
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override {}

private:
    Vector2 ToLocal(const Node& space, Vector2 pixel) const;
    float KnobReach() const { return _bg->Size().x * 0.5f - _movementMargin; }
    void PlaceKnob(Vector2 pixel);
    void Release(Vector2 pixel);

    Ref<UIElement> _joystickParent; // the base, with the knob
    Ref<UIElement> _knob;
    Ref<UIElement> _bg;
    float _movementMargin = 0;           // how far inside the background's edge the knob stops
    float _joystickScreenMultiplier = 1; // speed of the base: units per second for each pixel of the screen's height

    Vector2 _knobRest{0};
    Vector2 _baseRest{0};
    std::optional<int> _finger;
    Vector2 _fingerPixel{0};
    Vector2 _direction{0};
};
}
