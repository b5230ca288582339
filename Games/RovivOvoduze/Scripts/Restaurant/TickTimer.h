#pragma once

#include "Engine/Time/TimeSpan.h"

namespace Corvalenta::RovivOvoduze
{
// Counts restaurant time. What exceeds the interval is dropped.
class TickTimer
{
public:
    // True when the interval has passed; it then begins anew.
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

// A station whose level decides how fast it works.
class ISpeedAdjustable
{
public:
    virtual void UpdateSpeedByUpgrade(TimeSpan interval) = 0;

protected:
    ~ISpeedAdjustable() = default;
};
}
