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

// Decides how many frames are drawn per second. Of all requests that are still held, the newest counts.
class ITargetFrameRateController
{
public:
    // Requests a frame rate for as long as the returned handle lives.
    [[nodiscard]] virtual std::unique_ptr<ITargetFrameRateHandle> AddTarget(FrameRate frameRate) = 0;

    // Begins to measure how far real frames are from the rate that is asked for.
    virtual void ResetFrameRateTracking() = 0;
    // Sends what was measured to analytics, and begins anew.
    virtual void SendFrameRateTrackingReport(const GameId& gameId, std::string reportId) = 0;

protected:
    ~ITargetFrameRateController() = default;
};
}
