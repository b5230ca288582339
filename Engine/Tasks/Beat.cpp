/*
 * Waits only for what is left until a planned time: with beats of 0.1 s, a frame at 0.13 s leaves
 * about 0.07 s.
 */
#include "Engine/Tasks/Beat.h"

#include "Engine/Engine.h"

namespace Corvalenta
{
Beat::Beat(TimeBase time) : _time(time), _last(Engine::Current().GetClock().Now(time)) {}

Detail::DelayWait Beat::Next(double seconds)
{
    _last += seconds;
    return Delay(_last - Engine::Current().GetClock().Now(_time) - Clock::Tolerance, _time);
}
}
