/*
 * Adds up the frame times and destroys the node in the first update where the sum reaches `_time`.
 */
#include "ZuzadAdide/Scripts/Scene/TimedDestroyer.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Time/Clock.h"

namespace Corvalenta::ZuzadAdide
{
COMPONENT(TimedDestroyer, Component, _time)

void TimedDestroyer::OnUpdate()
{
    _timeElapsed += DeltaTime();
    if (_time <= _timeElapsed)
    {
        Destroy(GetNode());
    }
}
}
