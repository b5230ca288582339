#pragma once

#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Task.h"

namespace Corvalenta::Shared
{
// Steering by moving a finger sideways.
class ISwipeController
{
public:
    // How far the finger moved sideways in the last fixed step, as a share of `Screen::SwipeWidth`, positive to the
    // right. Subscribers hear of every movement of at least 0.001, even if it is as long as the one before, so they can
    // add the values up. When the finger stops, they hear 0 once.
    virtual const ReadOnlyProperty<float>& HorizontalChange() const = 0;

    // Opens the control's screen, which blocks the screens below it. Returns only when `ct` has closed that screen, so
    // a game does not wait for it: `OpenControl(true, ct).Forget()`.
    virtual Task<> OpenControl(bool shouldShowTutorial, CancellationToken ct) = 0;
    // The control is disabled at first. While it is enabled, its screen takes all touches from the screens below.
    // Disabling leaves `HorizontalChange` at its last value.
    virtual void SetSwipeEnabled(bool isEnabled) = 0;
    // Raised 1.25 s after each movement that was made while the tutorial's hint was shown.
    virtual const Event<>& TutorialShown() const = 0;

protected:
    ~ISwipeController() = default;
};
}
