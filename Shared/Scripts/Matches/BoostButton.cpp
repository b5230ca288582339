/*
 * Runs the countdown of a bought boost, one step per frame, and swaps the button's two looks
 * around it. The active look also serves as the sign that a countdown is running, so `AddTime`
 * extends a running one instead of starting a second.
 */
#include "Shared/Scripts/Matches/BoostButton.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::Shared
{
COMPONENT(BoostButton, Component, _readyState, _activeState, _fill, _timerText)

void BoostButton::AddTime(float seconds)
{
    _secondsLeft += seconds;
    // With 4 seconds left, adding 10 makes both values 14, and the ring is full again.
    _totalSeconds = _secondsLeft;
    if (!_activeState->IsSelfActive())
    {
        CountDown().Forget();
    }
}

Task<> BoostButton::CountDown()
{
    ShowLook(true);
    while (_secondsLeft > 0)
    {
        _secondsLeft = std::max(0.0f, _secondsLeft - DeltaTime());
        _fill->SetFill(_secondsLeft / _totalSeconds);
        _timerText->Set(std::lround(_secondsLeft));
        co_await NextFrame();
    }
    ShowLook(false);
}

void BoostButton::ShowLook(bool isActive)
{
    _readyState->SetActive(!isActive);
    _activeState->SetActive(isActive);
}
}
