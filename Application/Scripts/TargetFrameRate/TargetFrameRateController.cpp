/*
 * Keeps the clock at the most recently requested frame rate and measures how well the game reaches
 * it. A request lives as long as its handle: the handle enters itself into `_stack` when created
 * and leaves it when destroyed, and both apply the newest remaining target. Independently of this,
 * `LateTick` sums up frame times, and `SendFrameRateTrackingReport` turns the sums into averages
 * and starts a new measurement.
 */
#include "Application/Scripts/TargetFrameRate/TargetFrameRateController.h"

#include "Application/Scripts/TargetFrameRate/ITargetFrameRateAnalyticsController.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Core/Ref.h"
#include "Engine/Time/Clock.h"

#include <algorithm>

namespace Corvalenta::Application
{
class TargetFrameRateController::TargetFrameRateHandle final : public ITargetFrameRateHandle
{
public:
    TargetFrameRateHandle(TargetFrameRateController& controller, FrameRate frameRate)
        : _controller(controller), _frameRate(frameRate)
    {
        // The handle must be on the stack before the target is applied, as `ApplyNewestTarget`
        // reads the rate from the last entry.
        controller._stack.push_back(this);
        controller.ApplyNewestTarget();
    }
    ~TargetFrameRateHandle() override
    {
        // Screens hold such handles, and may be destroyed later than the services.
        if (_controller)
        {
            // Handles may go in any order, so the entry is found by its address instead of being
            // popped. If A and then B were added, destroying A leaves B in force, while destroying
            // B brings A back.
            std::erase(_controller->_stack, this);
            _controller->ApplyNewestTarget();
        }
    }

    FrameRate GetFrameRate() const override { return _frameRate; }

private:
    Ref<TargetFrameRateController> _controller;
    FrameRate _frameRate;
};

void TargetFrameRateController::Initialize()
{
    // Gives `_resetTime` a real start, from which the first report measures its duration.
    ResetFrameRateTracking();
    ApplyNewestTarget();
}

std::unique_ptr<ITargetFrameRateHandle> TargetFrameRateController::AddTarget(FrameRate frameRate)
{
    return std::make_unique<TargetFrameRateHandle>(*this, frameRate);
}

void TargetFrameRateController::ApplyNewestTarget() const
{
    // Without any handle, the default rate applies. The newest target wins even if an older one is
    // higher.
    const FrameRate target = _stack.empty() ? FrameRate::Default : _stack.back()->GetFrameRate();
    _clock.SetTargetFrameRate(static_cast<int>(target));
}

void TargetFrameRateController::LateTick()
{
    const auto frameTime = static_cast<float>(_clock.Delta(TimeBase::Unscaled));
    // No time passes while the window is minimized. Such frames would make the game look faster than it is.
    if (frameTime == 0)
    {
        return;
    }
    _totalFrameTime += frameTime;
    // The target is read anew in each frame, so a change in the middle of a measurement is judged
    // correctly. At a target of 60, a frame of 0.020 s adds 0.020 - 0.0167 = 0.0033 s, and a
    // faster frame adds a negative value.
    _totalDifferenceFromTargetFrameRate += frameTime - 1.0f / static_cast<float>(_clock.TargetFrameRate());
    ++_frameCount;
}

void TargetFrameRateController::ResetFrameRateTracking()
{
    _totalFrameTime = 0;
    _totalDifferenceFromTargetFrameRate = 0;
    _frameCount = 0;
    _resetTime = _timeController.UtcNow();
}

void TargetFrameRateController::SendFrameRateTrackingReport(const GameId& gameId, std::string reportId)
{
    // Without any frames, all sums are 0. The divisor must not be 0 as well.
    const auto frames = static_cast<float>(std::max(1, _frameCount));
    // The true `_frameCount` is sent, not the adjusted divisor, so a measurement without frames
    // stays recognizable. The duration is wall clock time and includes the frames that `LateTick`
    // skipped.
    _targetFrameRateAnalyticsController.SendFrameRateTrackingReport(
        gameId, std::move(reportId), _totalFrameTime / frames, _totalDifferenceFromTargetFrameRate / frames,
        _frameCount, _timeController.UtcNow() - _resetTime);
    // The sums must be cleared after they are sent, or the next report would count these frames
    // again.
    ResetFrameRateTracking();
}
}
