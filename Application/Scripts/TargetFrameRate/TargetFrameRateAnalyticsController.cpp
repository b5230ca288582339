/*
 * Packs one finished frame rate measurement into a single analytics event and passes it on. The
 * values are sent as they come, without conversion or checks.
 */
#include "Application/Scripts/TargetFrameRate/TargetFrameRateAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"

namespace Corvalenta::Application
{
using namespace AnalyticsParameters;

void TargetFrameRateAnalyticsController::SendFrameRateTrackingReport(const GameId& gameId, std::string reportId,
                                                                     float averageFrameTime,
                                                                     float averageDifferenceFromTargetFrameRate,
                                                                     int frameCount, TimeSpan measurementDuration)
{
    // Reports have no parameters for frame times, so "progress" and "ratio" carry them.
    _analyticsController.SendEvent(
        {"target_frame_rate_report",
         {Dimensions::GameId(gameId), Dimensions::Id(std::move(reportId)), Metrics::Progress(averageFrameTime),
          Metrics::Ratio(averageDifferenceFromTargetFrameRate), Metrics::Count(frameCount),
          Metrics::Duration(measurementDuration)}});
}
}
