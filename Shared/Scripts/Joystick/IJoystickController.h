#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"

namespace Corvalenta::Shared
{
// A joystick that appears wherever the player puts a finger. Directions have x to the right, y up, and at most
// length 1.
class IJoystickController
{
public:
    // True from `Pressed` to `Released`.
    virtual const ReadOnlyProperty<bool>& IsPressed() const = 0;
    // Raised when the finger has moved the knob out of the dead zone, with the first direction.
    virtual const Event<Vector2>& Pressed() const = 0;
    virtual const Event<Vector2>& DirectionChanged() const = 0;
    // Raised with the last direction when a finger that steered is lifted, or the joystick is disabled under it.
    virtual const Event<Vector2>& Released() const = 0;
    // Raised when a touch ends that never left the dead zone, with the pixel where it ended, or (0, 0) if the joystick
    // was disabled under the finger.
    virtual const Event<Vector2>& Tap() const = 0;

    // Opens the joystick's screen until the game ends or `ct` is cancelled. That screen takes all touches from the
    // screens below it, so it must be opened before the game's HUD and the meta screen. The joystick can be used once
    // the returned state is `Idle`.
    virtual ReadOnlyProperty<Application::UIState> ShowUI(bool shouldShowTutorial) = 0;
    virtual ReadOnlyProperty<Application::UIState> ShowUI(bool shouldShowTutorial, CancellationToken ct) = 0;
    // Takes effect in the next frame. An enabled joystick still does not react while input is blocked or a blocking
    // screen lies above it.
    virtual void SetJoystickEnabled(bool isEnabled) = 0;
    virtual void ShowTutorial() = 0;
    // Hides the tutorial's hint while dragging would not do what the hint says. Afterwards the hint returns, unless the
    // player has used the joystick in the meantime.
    virtual void SetTutorialHidden(bool isHidden) = 0;

protected:
    ~IJoystickController() = default;
};
}
