#include "Application/Scripts/TargetFrameRate/HighFrameRateScrolling.h"

#include "Engine/UI/UISystem.h"

namespace Corvalenta::Application
{
namespace
{
constexpr double LingerSeconds = 0.1;

double Now()
{
    return Engine::Current().GetClock().Now(TimeBase::Unscaled);
}
}

void HighFrameRateScrolling::Initialize()
{
    UISystem::Current().Scrolled.Subscribe(this,
                                           [this]
                                           {
                                               _lastScrollTime = Now();
                                               if (!_currentTargetFrameRate)
                                               {
                                                   _currentTargetFrameRate =
                                                       _targetFrameRate.AddTarget(FrameRate::High);
                                               }
                                           });
}

void HighFrameRateScrolling::Tick()
{
    if (_currentTargetFrameRate && Now() - _lastScrollTime >= LingerSeconds - Clock::Tolerance)
    {
        _currentTargetFrameRate.reset();
    }
}
}
