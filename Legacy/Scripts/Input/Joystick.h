#pragma once

#include "Engine/Input/IJoystick.h"
#include "Engine/Reactive/Event.h"
#include "Engine/UI/PointerHandlers.h"
#include "Engine/UI/UIComponent.h"

#include <optional>

namespace Corvalenta::Legacy
{
// A joystick that appears wherever the player touches its area.
class Joystick final : public UIComponent, public IPressHandler, public IDragHandler, public IJoystick
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;
    void OnEnabled() override;
    void OnDisabled() override;

    Event<> Pressed;
    Event<> Changed;
    Event<> Released;

    // x is to the right, y up. The length is at most 1, except that two keys together give 1 on both axes.
    Vector2 Direction() const { return _direction; }

    // While steering is off, the joystick still appears at the finger, but does not follow its movements. Not used at
    // present.
    void SetSteering(bool isSteering) { _isSteering = isSteering; }

    void OnPress(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override;
    bool HasDragThreshold() const override { return false; }
    void OnDragBegin(const PointerEvent& event) override {}
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override {}

    bool IsHeld() const override { return _finger.has_value(); }
    float PushLength() const override;

private:
    void SetKnob(Vector2 pixel);
    void SteerByKeys();
    void Rest();

    Ref<UIElement> _joystickParent; // the part that moves to the finger
    Ref<UIElement> _bg;
    Ref<UIElement> _knob;
    float _movementMargin = 0; // how far inside the background's edge the knob's middle stops
    bool _wasdEnabled = false;

    bool _isSteering = true;
    std::optional<int> _finger;
    Vector2 _direction{0};
    Vector2 _parentStart{0};
    Vector2 _knobStart{0};
};
}
