/*
 * Rewrites a text twice a second with the time left until a given moment.
 */
#include "Application/Scripts/UI/Utils/CountdownTimerBehaviour.h"

#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/Text.h"
#include "Utils/Values/TimerText.h"

namespace Corvalenta::Application
{
COMPONENT(CountdownTimerBehaviour, Component, _prependText, _appendText)

void CountdownTimerBehaviour::Setup(DateTime endTime, ITimeController& timeController)
{
    // Cancels the loop before, so that two loops with different ends do not write to the same
    // text.
    std::exchange(_running, {}).Cancel();
    CountDown(endTime, timeController, _running.Token()).Forget();
}

Task<> CountdownTimerBehaviour::CountDown(DateTime endTime, ITimeController& timeController, CancellationToken ct)
{
    while (true)
    {
        // Computed from the clock on each pass, so late wake-ups do not add up. After the end the
        // difference is negative and is cut to zero.
        UpdateText(std::max(TimeSpan{}, endTime - timeController.UtcNow()));
        co_await Delay(0.5, TimeBase::Unscaled);
    }
}

void CountdownTimerBehaviour::UpdateText(TimeSpan duration)
{
    Get<Text>()->Set(_prependText + Utils::ToShortenedTimerString(duration) + _appendText);
}
}
