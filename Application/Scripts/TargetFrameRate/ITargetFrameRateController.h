#pragma once

#include <memory>
#include <string>

namespace Corvalenta::Application
{
class GameId;

// A number of frames per second.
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

// Decides how many frames are drawn per second. Of all requests that are still held, the newest counts.
class ITargetFrameRateController
{
public:
    // Requests a frame rate for as long as the returned handle lives.
    [[nodiscard]] virtual std::unique_ptr<ITargetFrameRateHandle> AddTarget(FrameRate frameRate) = 0;

    // Starts to measure how much the real frame times differ from those of the requested rate.
    virtual void ResetFrameRateTracking() = 0;
    // Sends the measured values to analytics, and starts a new measurement.
    virtual void SendFrameRateTrackingReport(const GameId& gameId, std::string reportId) = 0;

protected:
    ~ITargetFrameRateController() = default;
};
}
