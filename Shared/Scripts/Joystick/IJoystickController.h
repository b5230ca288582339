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
    // From `Pressed` to `Released`.
    virtual const ReadOnlyProperty<bool>& IsPressed() const = 0;
    // The knob has left the dead zone.
    virtual const Event<Vector2>& Pressed() const = 0;
    virtual const Event<Vector2>& DirectionChanged() const = 0;
    // With the last direction. Also when the joystick is disabled under a finger.
    virtual const Event<Vector2>& Released() const = 0;
    // A touch that never left the dead zone, in pixels; (0, 0) where the joystick was disabled under it.
    virtual const Event<Vector2>& Tap() const = 0;

    // Opens its screen until the game ends, or `ct` does. It takes all touches of the screens below: open it before the
    // game's displays and the meta screen. It is ready when the state is `Idle`.
    virtual ReadOnlyProperty<Application::UIState> ShowUI(bool shouldShowTutorial) = 0;
    virtual ReadOnlyProperty<Application::UIState> ShowUI(bool shouldShowTutorial, CancellationToken ct) = 0;
    // From the next frame on. It also rests while input is blocked, or a blocking screen lies above it.
    virtual void SetJoystickEnabled(bool isEnabled) = 0;
    virtual void ShowTutorial() = 0;
    // While dragging would not do what the hint says. It comes back afterwards, unless he has steered meanwhile.
    virtual void SetTutorialHidden(bool isHidden) = 0;

protected:
    ~IJoystickController() = default;
};
}
