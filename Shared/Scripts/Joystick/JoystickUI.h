/*
 * Defines the contract between the joystick's UI and whoever shows it. The handle carries two
 * streams down to `JoystickUIRoot` and a callback interface back up. The root keeps only the state
 * of the current touch and of the tutorial; it decides nothing about when the joystick is enabled
 * beyond adding the block by higher UI.
 */
#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Math/Vector.h"

namespace Corvalenta
{
class ParticleEmitter;
}

namespace Corvalenta::Shared
{
class JoystickBehaviour;

class JoystickUIHandle final : public Application::UIHandle
{
public:
    // For one touch the calls are either `HandlePress`, any number of `HandleDirectionChange` and
    // then `HandleRelease`, or a single `HandleTap`. The protected destructor keeps the UI from
    // deleting the receiver through this interface.
    class ICallbacks
    {
    public:
        virtual void HandlePress(Vector2 direction) = 0;
        virtual void HandleDirectionChange(Vector2 direction) = 0;
        virtual void HandleRelease(Vector2 direction) = 0;
        virtual void HandleTap(Vector2 screenPosition) = 0;

    protected:
        ~ICallbacks() = default;
    };

    JoystickUIHandle(Stream<bool> enableJoystick, Stream<bool> shouldShowJoystickTutorial, ICallbacks& callbacks)
        : EnableJoystick(std::move(enableJoystick)),
          ShouldShowJoystickTutorial(std::move(shouldShowJoystickTutorial)),
          Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "JoystickUI"; }
    bool IsBlockingLowerUI() const override { return false; }

    const Stream<bool> EnableJoystick;
    const Stream<bool> ShouldShowJoystickTutorial;
    // Not owned: the receiver must live at least as long as the UI uses this handle.
    ICallbacks& Callbacks;
};

// Decides whether a touch steers or taps, and shows the tutorial's hint.
class JoystickUIRoot final : public Application::UIRoot<JoystickUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override { return false; }

    void ShowTutorial(bool isShown);
    void OnKnobChange();
    void OnKnobRelease(Vector2 screenPosition);

    Ref<JoystickBehaviour> _joystick;
    Ref<Node> _tutorial;
    Ref<Node> _knob;
    Ref<ParticleEmitter> _tutorialCompletedEffect;
    float _moveThresholdRadius = 0.1f; // radius of the dead zone; a fully pushed knob is at 1

    bool _hasMovedPastThreshold = false;
    // Written by the subscription in `Init` and read by `Idle`, so only the value that holds when
    // `Idle` runs has an effect.
    bool _shouldJoystickBeEnabledNextFrame = false;
    bool _isTutorialWaitingForChange = false;
};
}
