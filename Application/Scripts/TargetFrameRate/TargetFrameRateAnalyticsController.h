/*
 * Receives the finished averages of one measurement, which `TargetFrameRateController` computes,
 * as a service behind an interface. It keeps a plain reference to the `IAnalyticsController`,
 * which must therefore outlive it.
 */
#pragma once

#include "Application/Scripts/TargetFrameRate/ITargetFrameRateAnalyticsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAnalyticsController;

class TargetFrameRateAnalyticsController final : public Service, public ITargetFrameRateAnalyticsController
{
public:
    explicit TargetFrameRateAnalyticsController(IAnalyticsController& analytics) : _analyticsController(analytics) {}

    /* The averages are in seconds per frame. A positive difference means that frames took longer
       than the target allows. With a `frameCount` of 0, both averages arrive as 0. */
    void SendFrameRateTrackingReport(const GameId& gameId, std::string reportId, float averageFrameTime,
                                     float averageDifferenceFromTargetFrameRate, int frameCount,
                                     TimeSpan measurementDuration) override;

private:
    IAnalyticsController& _analyticsController;
};
}
