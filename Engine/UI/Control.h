#pragma once

#include "Engine/Event.h"
#include "Engine/Property.h"
#include "Engine/UI/PointerHandlers.h"
#include "Engine/UI/UIComponent.h"

namespace Corvalenta
{
// Something to be pressed. It answers a finger at once, by its look.
class Control : public UIComponent, public IPressHandler
{
public:
    void Fields(FieldVisitor& visit) override;

    Event<> Pressed;
    // Wherever the finger is by then; also when a drag took it away.
    Event<> Released;
    // Before it is released: a click is not coming unless it returns.
    Event<> FingerLeft;
    bool IsPressed() const { return _isPressed; }

    // One that is not interactable looks faded, catches touches and does nothing. Groups above it have a say.
    bool IsInteractable() const;
    void SetInteractable(bool isInteractable) { _isInteractable = isInteractable; }
    void InteractableWhile(const Stream<bool>& flag) { flag.Subscribe(this, &Control::SetInteractable); }

    void OnPress(const PointerEvent& event) override;
    void OnLeave(const PointerEvent& event) override;
    void OnReturn(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override;
    void OnDisabled() override;
    void Prepare(PaintState& state) const override;

private:
    void SetDown(bool isDown);
    // 0 at rest, 1 pressed; swings a little after the release.
    float Depth() const;

    bool _isInteractable = true;
    float _pressedScale = 0.94f;

    bool _isPressed = false;
    bool _isDown = false; // pressed, and the finger still on it
    double _changeTime = -10;
};
}
