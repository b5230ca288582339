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
    Close, // it leads back or says no
    None,
};

// Something to be pressed. It answers a finger at once, by its look; its sound and vibration are for those to make who
// hear `UISystem::Touched`.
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
    // 0 at rest, 1 pressed; swings a little after the release.
    float Depth() const;

    bool _isInteractable = true;
    float _pressedScale = 0.94f;
    ControlSound _sound = ControlSound::Tap;
    std::optional<HapticStrength> _haptics = HapticStrength::Light;

    bool _isPressed = false;
    bool _isDown = false; // pressed, and the finger still on it
    double _changeTime = -10;
};
}
