#pragma once

#include "Engine/Tasks/Waits.h"

namespace Corvalenta
{
// Waits at an even pace, for loops that count their waits. A `Delay` ends with the first frame that reaches its length,
// and so a little late: ten delays of 0.1 s take longer than a second, and more so when frames are slow. A `Beat`
// counts each wait from the planned end of the wait before, so that the delays do not add up.
//
//     for (Beat beat; secondsLeft > 0; secondsLeft -= 0.1)
//     {
//         co_await beat.Next(0.1);
//     }
class Beat
{
public:
    // The first beat is counted from the construction.
    explicit Beat(TimeBase time = TimeBase::Scaled);

    // Waits until `seconds` after the last beat; `seconds` must be above 0. If that moment has passed already, the wait
    // ends at once, so that several short beats can end in one long frame.
    Detail::DelayWait Next(double seconds);

private:
    TimeBase _time;
    double _last;
};
}
