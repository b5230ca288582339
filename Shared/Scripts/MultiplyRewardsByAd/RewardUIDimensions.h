#pragma once

#include "Application/Scripts/Analytics/AnalyticsParameters.h"

// Analytics parameters that several games attach to the events of their reward screens.
namespace Corvalenta::Shared::RewardUIDimensions
{
inline Application::AnalyticsParameter RewardType(bool hasAd)
{
    return Application::AnalyticsParameters::Dimensions::Type(hasAd ? "ad" : "default");
}

inline Application::AnalyticsParameter RewardResult(bool hasWatchedAd, bool hasWatchError)
{
    const char* const result = hasWatchedAd ? "watched" : hasWatchError ? "watch_error" : "skipped";
    return Application::AnalyticsParameters::Dimensions::Result(result);
}
}
