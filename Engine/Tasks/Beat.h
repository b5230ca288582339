#pragma once

#include "Engine/Tasks/Waits.h"

namespace Corvalenta
{
// For loops that count their waits. A `Delay` ends with the first frame that reaches its length, and so a little late:
// ten of 0.1 s take longer than a second, and more so where frames are slow. Beats make up for it.
//
//     for (Beat beat; secondsLeft > 0; secondsLeft -= 0.1)
//     {
//         co_await beat.Next(0.1);
//     }
class Beat
{
public:
    // The first beat is counted from here.
    explicit Beat(TimeBase time = TimeBase::Scaled);

    // `seconds`, more than 0, after the beat before. At once if that has passed already, so that several beats come in
    // a frame that was longer than they are.
    Detail::DelayWait Next(double seconds);

private:
    TimeBase _time;
    double _last;
};
}
