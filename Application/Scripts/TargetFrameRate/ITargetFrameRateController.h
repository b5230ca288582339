#pragma once

#include <memory>
#include <string>

namespace Corvalenta::Application
{
class GameId;

// In frames per second.
enum class FrameRate
{
    Low = 15,
    Default = 30,
    High = 60
};

class ITargetFrameRateHandle
{
public:
    virtual ~ITargetFrameRateHandle() = default;
    virtual FrameRate GetFrameRate() const = 0;
};

// The newest request that is held decides how many frames are drawn.
class ITargetFrameRateController
{
public:
    // Held for as long as the handle lives.
    [[nodiscard]] virtual std::unique_ptr<ITargetFrameRateHandle> AddTarget(FrameRate frameRate) = 0;

    // Begins to measure how far real frames are from the rate that is asked for.
    virtual void ResetFrameRateTracking() = 0;
    // Sends what was measured to analytics, and begins anew.
    virtual void SendFrameRateTrackingReport(const GameId& gameId, std::string reportId) = 0;

protected:
    ~ITargetFrameRateController() = default;
};
}
