#pragma once

#include "Engine/Platform/HapticStrength.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/UI/PointerHandlers.h"
#include "Engine/UI/UIComponent.h"

namespace Corvalenta
{
enum class ControlSound : std::uint8_t
{
    Tap,
    Close, // for controls that lead back or mean "no"
    None,
};

// Base of buttons, toggles, sliders and the like. A control changes its look at once when it is touched. It makes no
// sound and no vibration itself: whoever makes these listens to `UISystem::Touched`.
class Control : public UIComponent, public IPressHandler
{
public:
    void Fields(FieldVisitor& visit) override;

    Event<> Pressed;
    // Raised when the press ends, even if the finger is no longer over the control, or if a drag took the finger over.
    // A control that is disabled meanwhile does not raise it.
    Event<> Released;
    // Raised when the finger leaves the control while it is still down (see `IPressHandler::OnLeave`). There will be no
    // click unless the finger returns.
    Event<> FingerLeft;
    bool IsPressed() const { return _isPressed; }

    // A control that is not interactable does nothing, but still keeps touches from what lies below it. It looks faded,
    // unless only a `UIGroup` above it is the reason.
    bool IsInteractable() const;
    void SetInteractable(bool isInteractable) { _isInteractable = isInteractable; }
    void InteractableWhile(const Stream<bool>& flag) { flag.Subscribe(this, &Control::SetInteractable); }

    ControlSound Sound() const { return _sound; }
    std::optional<HapticStrength> Haptics() const { return _haptics; }

    void OnPress(const PointerEvent& event) override;
    void OnLeave(const PointerEvent& event) override;
    void OnReturn(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override;
    void OnDisabled() override;
    void Prepare(PaintState& state) const override;

private:
    void SetDown(bool isDown);
    // How far the control looks pressed in: 0 at rest, 1 pressed. Swings a little after the release.
    float Depth() const;

    bool _isInteractable = true;
    float _pressedScale = 0.94f; // 1: a press does not change the control's look
    ControlSound _sound = ControlSound::Tap;
    std::optional<HapticStrength> _haptics = HapticStrength::Light;

    bool _isPressed = false;
    bool _isDown = false;     // whether it is pressed and the finger is still over it
    double _changeTime = -10; // when `_isDown` last changed; for a new control, long ago
};
}
