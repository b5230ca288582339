/*
 * Holds a request for the high frame rate while something scrolls. Scroll events renew a time
 * stamp, and Tick drops the request once they have stopped for long enough.
 */
#include "Application/Scripts/TargetFrameRate/HighFrameRateScrolling.h"

#include "Engine/UI/UISystem.h"

namespace Corvalenta::Application
{
namespace
{
constexpr double LingerSeconds = 0.1;
}

void HighFrameRateScrolling::Initialize()
{
    UISystem::Current().Scrolled.Subscribe(this,
                                           [this]
                                           {
                                               _lastScrollTime = Now();
                                               // One handle serves the whole movement; later events
                                               // only move the time stamp.
                                               if (!_currentTargetFrameRate)
                                               {
                                                   _currentTargetFrameRate =
                                                       _targetFrameRate.AddTarget(FrameRate::High);
                                               }
                                           });
}

double HighFrameRateScrolling::Now() const
{
    return _clock.Now(TimeBase::Unscaled);
}

void HighFrameRateScrolling::Tick()
{
    // After a last scroll at 2.0, the request ends with the first tick from about 2.1 on. The
    // tolerance keeps a rounding error just below 0.1 from costing another frame.
    if (_currentTargetFrameRate && Now() - _lastScrollTime >= LingerSeconds - Clock::Tolerance)
    {
        _currentTargetFrameRate.reset();
    }
}
}
