/*
 * Builds an event from a name and the game's id, adds the source behind the id if the caller
 * passed one, and hands the result to the analytics controller.
 */
#include "Shared/Scripts/UniversalMeta/Analytics/UniversalMetaAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"

namespace Corvalenta::Shared
{
using namespace Application;

void UniversalMetaAnalyticsController::Send(const char* name, std::optional<std::string> source)
{
    AnalyticsEvent event{name, {AnalyticsParameters::Dimensions::GameId(_gameId)}};
    if (source)
    {
        event.Parameters.push_back(AnalyticsParameters::Dimensions::Source(std::move(*source)));
    }
    _analytics.SendEvent(event);
}
}
