#pragma once

#include "Engine/Time/TimeSpan.h"

namespace Corvalenta::RovivOvoduze
{
// Counts up to an interval in restaurant time. Time beyond the interval is dropped, not carried over.
class TickTimer
{
public:
    // True when the interval has passed. The count then starts again from zero.
    bool Tick(TimeSpan delta, TimeSpan interval)
    {
        _passed += delta;
        const bool isDue = _passed >= interval;
        if (isDue)
        {
            _passed = {};
        }
        return isDue;
    }

private:
    TimeSpan _passed;
};

// A station whose speed depends on its level.
class ISpeedAdjustable
{
public:
    // `interval` is the time from one piece of the station's work to the next, such as from sale to sale.
    virtual void UpdateSpeedByUpgrade(TimeSpan interval) = 0;

protected:
    ~ISpeedAdjustable() = default;
};
}
