#pragma once

#include "Engine/Time/TimeSpan.h"

#include <string>

namespace Corvalenta::Application
{
class GameId;

class ITargetFrameRateAnalyticsController
{
public:
    // Both averages are seconds per frame; a positive difference means that frames took longer than they should.
    virtual void SendFrameRateTrackingReport(const GameId& gameId, std::string reportId, float averageFrameTime,
                                             float averageDifferenceFromTargetFrameRate, int frameCount,
                                             TimeSpan measurementDuration) = 0;

protected:
    ~ITargetFrameRateAnalyticsController() = default;
};
}
