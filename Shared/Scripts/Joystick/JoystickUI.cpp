/*
 * Turns the raw events of `JoystickBehaviour` into steering or taps and reports them to the
 * handle's callbacks. A press clears `_hasMovedPastThreshold`, a change beyond the dead zone sets
 * it, and the release reads it to choose between `HandleRelease` and `HandleTap`. Meanwhile `Idle`
 * applies the enabled state once per frame, and the first change of the knob ends the tutorial.
 */
#include "Shared/Scripts/Joystick/JoystickUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tasks/Waits.h"
#include "Shared/Scripts/Joystick/JoystickBehaviour.h"

namespace Corvalenta::Shared
{
namespace
{
constexpr int TutorialParticles = 200;
}

COMPONENT(JoystickUIRoot, UIRoot, _joystick, _tutorial, _knob, _tutorialCompletedEffect, _moveThresholdRadius)

void JoystickUIRoot::Init()
{
    // Applied in the next frame by `Idle`: a block that begins and ends within one frame must not interrupt the finger
    // on the joystick.
    AndLatest(Handle().EnableJoystick, NotLatest(IsBlockedByHigherUI()))
        .Subscribe(this, [this](bool isEnabled) { _shouldJoystickBeEnabledNextFrame = isEnabled; });
    Handle().ShouldShowJoystickTutorial.Subscribe(this,
                                                  [this](bool isShown)
                                                  {
                                                      ShowTutorial(isShown);
                                                      _isTutorialWaitingForChange = isShown;
                                                  });
    _joystick->Pressed.Subscribe(this, [this] { _hasMovedPastThreshold = false; });
    _joystick->Changed.Subscribe(this, &JoystickUIRoot::OnKnobChange);
    _joystick->Released.Subscribe(this, &JoystickUIRoot::OnKnobRelease);
}

Task<> JoystickUIRoot::Idle(CancellationToken ct)
{
    while (true)
    {
        _joystick->SetSteerable(_shouldJoystickBeEnabledNextFrame);
        co_await NextFrame();
    }
}

void JoystickUIRoot::ShowTutorial(bool isShown)
{
    // The hint takes the knob's place, so exactly one of the two nodes is active after each call.
    _tutorial->SetActive(isShown);
    _knob->SetActive(!isShown);
}

void JoystickUIRoot::OnKnobChange()
{
    // The exchange lets the effect play once per showing. Any change of the knob counts, even one
    // inside the dead zone.
    if (std::exchange(_isTutorialWaitingForChange, false))
    {
        _tutorialCompletedEffect->Emit(TutorialParticles);
        ShowTutorial(false);
    }
    const Vector2 direction = _joystick->Direction();
    if (_hasMovedPastThreshold)
    {
        Handle().Callbacks.HandleDirectionChange(direction);
    }
    else if (glm::dot(direction, direction) > _moveThresholdRadius * _moveThresholdRadius)
    {
        _hasMovedPastThreshold = true;
        Handle().Callbacks.HandlePress(direction);
    }
}

void JoystickUIRoot::OnKnobRelease(Vector2 screenPosition)
{
    if (std::exchange(_hasMovedPastThreshold, false))
    {
        Handle().Callbacks.HandleRelease(_joystick->Direction());
    }
    else
    {
        Handle().Callbacks.HandleTap(screenPosition);
    }
}
}
