#pragma once

#include "Engine/Tasks/Waits.h"
#include "Engine/Time/DateTime.h"

#include <cstdint>
#include <optional>

namespace Corvalenta
{
struct ClockOptions
{
    // True follows the real clock, as a window needs it. False moves time on by `FrameTime` in each frame, as fast as
    // frames are made.
    bool IsRealTime = false;
    // In seconds. 0 means one divided by the target frame rate.
    double FrameTime = 0;
    // The date at the start. Set, the date then moves on with the frames; unset, it is always the system's.
    std::optional<DateTime> Start = {};
    // How far local clocks are ahead of UTC. Unset, it is always the system's offset, or none if `Start` is set.
    std::optional<TimeSpan> UtcOffset = {};
};

// The game's only source of time, so that tests can set it. Only what measures how long frames and tests really take
// asks the system itself.
class Clock
{
public:
    // Times closer together than this count as equal, because sums of frame times are rounded: twelve frames of 1/60 s
    // have to make 0.2 s.
    static constexpr double Tolerance = 1e-6;

    explicit Clock(const ClockOptions& options = {});

    // Seconds since the start, in double precision.
    double Now(TimeBase time = TimeBase::Scaled) const;
    // Seconds by which this frame has moved that time on; for `TimeBase::Fixed` the length of a fixed step.
    double Delta(TimeBase time = TimeBase::Scaled) const;
    std::uint64_t FrameCount() const { return _frameCount; }
    // The fixed steps that have begun so far.
    std::uint64_t FixedStepCount() const { return _fixedStepCount; }
    // True from the beginning of a fixed step to its last contact.
    bool IsInFixedStep() const { return _isInFixedStep; }

    // Scaled seconds per unscaled second, while nobody holds a `Standstill`.
    double TimeScale() const { return _nextTimeScale; }
    // Takes effect in the next frame.
    void SetTimeScale(double scale);
    double FixedStepLength() const { return _nextFixedStep; }
    // Takes effect in the next frame.
    void SetFixedStepLength(double seconds);
    int TargetFrameRate() const { return _targetFrameRate; }
    void SetTargetFrameRate(int framesPerSecond);
    // Fixes the length of frames; 0 follows the target frame rate again. Has no effect on a clock that follows real
    // time.
    void SetFrameTime(double seconds) { _options.FrameTime = seconds; }

    DateTime UtcNow() const;
    DateTime LocalNow() const;
    TimeSpan UtcOffset() const;
    // For tests and developer keys: from here on the date is driven by hand, also backwards.
    void SetUtcNow(DateTime now);
    void SetUtcOffset(TimeSpan offset) { _utcOffset = offset; }

    // Begins a frame; `realSeconds` since the last one count only where the clock follows real time.
    void BeginFrame(double realSeconds);
    // Begins the next fixed step of this frame. Returns false if the frame holds no more of them.
    bool BeginFixedStep();

private:
    ClockOptions _options;
    std::uint64_t _frameCount = 0;
    std::uint64_t _fixedStepCount = 0;
    bool _isInFixedStep = false;
    double _scaled = 0;
    double _unscaled = 0;
    double _unlimited = 0; // as `_unscaled`, but long frames count in full: for the date
    double _fixed = 0;
    double _scaledDelta = 0;
    double _unscaledDelta = 0;
    double _timeScale = 1;
    double _nextTimeScale = 1;
    double _fixedStep = 0.02;
    double _nextFixedStep = 0.02;
    int _targetFrameRate = 60;
    std::optional<DateTime> _handDriven; // the date at the time `_handDrivenSince`; unset, the date is the system's
    double _handDrivenSince = 0;         // on the clock `_unlimited`
    std::optional<TimeSpan> _utcOffset;
};

// Scaled seconds of this frame, or the length of the fixed step that is running.
float DeltaTime();
}
