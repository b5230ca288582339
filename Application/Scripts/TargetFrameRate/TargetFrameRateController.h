/*
 * Declares the service that decides on the frame rate of the clock and gathers statistics about
 * it. Callers of `AddTarget` own the returned handle, while the controller only remembers its
 * address and falls back to an older target when the handle is destroyed. The engine drives the
 * measurement through `Initialize` and `LateTick`, and a report closes the current measurement and
 * opens the next.
 */
#pragma once

#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Engine/Services/Service.h"
#include "Engine/Time/DateTime.h"

#include <vector>

namespace Corvalenta
{
class Clock;
}

namespace Corvalenta::Application
{
class ITargetFrameRateAnalyticsController;
class ITimeController;

// Only this class sets the frame rate of the clock.
class TargetFrameRateController final : public Service,
                                        public ITargetFrameRateController,
                                        public IInitializable,
                                        public ILateTickable
{
public:
    TargetFrameRateController(ITimeController& time, ITargetFrameRateAnalyticsController& analytics, Clock& clock)
        : _timeController(time), _targetFrameRateAnalyticsController(analytics), _clock(clock)
    {
    }

    void Initialize() override;
    void LateTick() override;

    std::unique_ptr<ITargetFrameRateHandle> AddTarget(FrameRate frameRate) override;
    void ResetFrameRateTracking() override;
    void SendFrameRateTrackingReport(const GameId& gameId, std::string reportId) override;

private:
    // Nested, so that a handle can reach `_stack` and `ApplyNewestTarget`, which are private.
    class TargetFrameRateHandle;

    void ApplyNewestTarget() const;

    ITimeController& _timeController;
    ITargetFrameRateAnalyticsController& _targetFrameRateAnalyticsController;
    Clock& _clock;
    // These pointers own nothing. They stay valid because the destructor of a handle removes its
    // entry.
    std::vector<const TargetFrameRateHandle*> _stack; // the newest last

    // Measured since the last call of `ResetFrameRateTracking`.
    float _totalFrameTime = 0;
    float _totalDifferenceFromTargetFrameRate = 0;
    int _frameCount = 0;
    // In UTC, so that a change of the local time zone does not distort the measured duration.
    DateTime _resetTime;
};
}
