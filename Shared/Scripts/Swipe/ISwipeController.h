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
    // The finger's way in the last fixed step as a share of `Screen::SwipeWidth`, positive to the right. Every movement
    // is told, also one like the last, so what is heard adds up; a finger that stops gives one 0.
    virtual const ReadOnlyProperty<float>& HorizontalChange() const = 0;

    // Shows its screen, a blocking one, and is done only when `ct` has closed it: `OpenControl(true, ct).Forget()`.
    virtual Task<> OpenControl(bool shouldShowTutorial, CancellationToken ct) = 0;
    // Off at first. While it is on, its screen takes all touches of those below. Off, the last value stays.
    virtual void SetSwipeEnabled(bool isEnabled) = 0;
    // 1.25 s after each movement that was made while the hint was shown.
    virtual const Event<>& TutorialShown() const = 0;

protected:
    ~ISwipeController() = default;
};
}
