/*
 * Moves the game's times on, frame by frame. `BeginFrame` takes over the settings made since the
 * last frame and advances the scaled and unscaled times; `BeginFixedStep` is then called until it
 * returns false, so that fixed time catches up with scaled time. A date driven by hand follows the
 * frames at their full length.
 */
#include "Engine/Time/Clock.h"

#include "Engine/Engine.h"
#include "Engine/Time/Standstill.h"

#include <algorithm>
#include <chrono>
#include <ctime>

namespace Corvalenta
{
namespace
{
// However long a load took, one frame moves the game on by no more than this. The date has no such limit.
constexpr double LongestFrame = 1.0 / 3.0;

DateTime SystemUtcNow()
{
    const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    // A tick is 100 nanoseconds.
    const auto ticks = std::chrono::duration_cast<std::chrono::nanoseconds>(sinceEpoch).count() / 100;
    return DateTime(1970, 1, 1) + TimeSpan::FromTicks(ticks);
}

TimeSpan SystemUtcOffset()
{
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    tzset(); // `localtime_r` alone keeps to the time zone that it saw first
    localtime_r(&now, &local);
    return TimeSpan::FromSeconds(static_cast<double>(local.tm_gmtoff));
}
}

// With a set start, a missing offset becomes zero, so that local dates do not depend on the
// machine. Otherwise it stays unset and the system is asked at each call.
Clock::Clock(const ClockOptions& options)
    : _options(options),
      _handDriven(options.Start),
      _utcOffset(options.Start ? options.UtcOffset.value_or(TimeSpan()) : options.UtcOffset)
{
}

double Clock::Now(TimeBase time) const
{
    switch (time)
    {
    case TimeBase::Scaled:
        return _scaled;
    case TimeBase::Unscaled:
        return _unscaled;
    case TimeBase::Fixed:
        return _fixed;
    }
    return _scaled;
}

double Clock::Delta(TimeBase time) const
{
    switch (time)
    {
    case TimeBase::Scaled:
        return _scaledDelta;
    case TimeBase::Unscaled:
        return _unscaledDelta;
    case TimeBase::Fixed:
        return _fixedStep;
    }
    return _scaledDelta;
}

void Clock::SetTimeScale(double scale)
{
    // Not below 0, so that scaled time cannot run backwards.
    _nextTimeScale = std::max(scale, 0.0);
}

void Clock::SetFixedStepLength(double seconds)
{
    // A step of 0 would not move fixed time on, and the steps of a frame would not end.
    _nextFixedStep = std::max(seconds, 0.0001);
}

void Clock::SetTargetFrameRate(int framesPerSecond)
{
    _targetFrameRate = std::max(framesPerSecond, 1);
}

DateTime Clock::UtcNow() const
{
    return _handDriven ? *_handDriven + TimeSpan::FromSeconds(_unlimited - _handDrivenSince) : SystemUtcNow();
}

DateTime Clock::LocalNow() const
{
    return UtcNow().ToLocal(UtcOffset());
}

TimeSpan Clock::UtcOffset() const
{
    return _utcOffset ? *_utcOffset : SystemUtcOffset();
}

void Clock::SetUtcNow(DateTime now)
{
    _handDriven = now;
    // Only what passes from here on is added to the new date.
    _handDrivenSince = _unlimited;
}

void Clock::BeginFrame(double realSeconds)
{
    const double fixedTime = _options.FrameTime > 0 ? _options.FrameTime : 1.0 / _targetFrameRate;
    const double seconds = _options.IsRealTime ? std::max(realSeconds, 0.0) : fixedTime;
    ++_frameCount;
    _timeScale = Standstill::IsOn() ? 0 : _nextTimeScale;
    _fixedStep = _nextFixedStep;
    // A frame of 2 s moves the game on by a third of a second, but the date by 2 s.
    _unscaledDelta = std::min(seconds, LongestFrame);
    _scaledDelta = _unscaledDelta * _timeScale;
    _unscaled += _unscaledDelta;
    _scaled += _scaledDelta;
    _unlimited += seconds;
}

bool Clock::BeginFixedStep()
{
    // With steps of 0.02 s and frames of 1/60 s, the first frame holds no step and the next five
    // one each. In the sixth both times are 0.1 s, where the tolerance makes up for rounding.
    _isInFixedStep = _fixed + _fixedStep <= _scaled + Tolerance;
    if (_isInFixedStep)
    {
        _fixed += _fixedStep;
        ++_fixedStepCount;
    }
    return _isInFixedStep;
}

float DeltaTime()
{
    const Clock& clock = Engine::Current().GetClock();
    return static_cast<float>(clock.Delta(clock.IsInFixedStep() ? TimeBase::Fixed : TimeBase::Scaled));
}
}
