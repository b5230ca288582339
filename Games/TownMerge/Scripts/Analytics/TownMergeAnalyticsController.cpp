/*
 * Passes TownMerge's events on to the application's analytics controller. Plain events go out with
 * an empty parameter list, while a level-up adds an id such as "Level 5" and a new house adds its
 * type.
 */
#include "Games/TownMerge/Scripts/Analytics/TownMergeAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"

#include <fmt/format.h>

namespace Corvalenta::TownMerge
{
using namespace Application::AnalyticsParameters::Dimensions;

void TownMergeAnalyticsController::SendPlayerLevelUp(int newLevelNumber)
{
    _analytics.SendEvent({"tm_player_level_up", {Id(fmt::format("Level {}", newLevelNumber))}});
}

void TownMergeAnalyticsController::SendHouseCreated(const std::string& houseType)
{
    _analytics.SendEvent({"tm_house_created", {Type(houseType)}});
}

void TownMergeAnalyticsController::Send(const char* name)
{
    _analytics.SendEvent({name, {}});
}
}
