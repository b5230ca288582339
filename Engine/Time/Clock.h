#pragma once

#include "Engine/Tasks/Waits.h"
#include "Engine/Time/DateTime.h"

#include <cstdint>
#include <optional>

namespace Corvalenta
{
struct ClockOptions
{
    // Follow the real clock (a window), or advance by one frame time after the other, as fast as frames are made.
    bool IsRealTime = false;
    // 0: one divided by the target frame rate.
    double FrameTime = 0;
    // Driven by hand from this date on; unset: the system's.
    std::optional<DateTime> Start = {};
    // Unset: the system's, or none where the date is driven by hand.
    std::optional<TimeSpan> UtcOffset = {};
};

// All time there is: code never asks the system.
class Clock
{
public:
    // Sums of frame times fall short by rounding: twelve frames of 1/60 s make 0.2 s.
    static constexpr double Tolerance = 1e-6;

    explicit Clock(const ClockOptions& options = {});

    // Seconds since the start, in double precision.
    double Now(TimeBase time = TimeBase::Scaled) const;
    // Length of this frame, or of a fixed step.
    double Delta(TimeBase time = TimeBase::Scaled) const;
    std::uint64_t FrameCount() const { return _frameCount; }
    // Steps begun so far.
    std::uint64_t FixedStepCount() const { return _fixedStepCount; }
    // From the beginning of a fixed step to its last contact.
    bool IsInFixedStep() const { return _isInFixedStep; }

    double TimeScale() const { return _nextTimeScale; }
    // Counts from the next frame on.
    void SetTimeScale(double scale);
    double FixedStepLength() const { return _nextFixedStep; }
    // Counts from the next frame on.
    void SetFixedStepLength(double seconds);
    int TargetFrameRate() const { return _targetFrameRate; }
    void SetTargetFrameRate(int framesPerSecond);
    // Fixes the length of frames; 0 follows the target frame rate again.
    void SetFrameTime(double seconds) { _options.FrameTime = seconds; }

    DateTime UtcNow() const;
    DateTime LocalNow() const;
    TimeSpan UtcOffset() const { return _utcOffset; }
    // For tests and developer keys: from here on the date is driven by hand, also backwards.
    void SetUtcNow(DateTime now);
    void SetUtcOffset(TimeSpan offset) { _utcOffset = offset; }

    // Begins a frame; `realSeconds` since the last one count only where the clock follows real time.
    void BeginFrame(double realSeconds);
    // True as often as this frame holds another fixed step, and begins it.
    bool BeginFixedStep();

private:
    ClockOptions _options;
    std::uint64_t _frameCount = 0;
    std::uint64_t _fixedStepCount = 0;
    bool _isInFixedStep = false;
    double _scaled = 0;
    double _unscaled = 0;
    double _unlimited = 0;
    double _fixed = 0;
    double _scaledDelta = 0;
    double _unscaledDelta = 0;
    double _timeScale = 1;
    double _nextTimeScale = 1;
    double _fixedStep = 0.02;
    double _nextFixedStep = 0.02;
    int _targetFrameRate = 60;
    std::optional<DateTime> _handDriven;
    double _handDrivenSince = 0;
    TimeSpan _utcOffset;
};

// Seconds of play that this frame takes, or the fixed step that is running.
float DeltaTime();
}
