/*
 * Turns the start of a level, a completed task and a win into named events, and hands each to the
 * app's analytics controller at once. No counts are kept here: the caller passes them in, and they
 * are reduced to a total and the share of storeys.
 */
#include "Games/RiruRazadav/Scripts/Analytics/RiruRazadavAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Engine/Fields/EnumType.h"

#include <string>
#include <utility>

namespace Corvalenta::RiruRazadav
{
using namespace Application::AnalyticsParameters::Dimensions;
using namespace Application::AnalyticsParameters::Metrics;

namespace
{
int Total(BlockCounts blocks)
{
    return blocks.Ground + blocks.Building;
}

float BuildingShare(BlockCounts blocks)
{
    // Without blocks the share is 0, which avoids a division by zero. 25 pieces of land and 35
    // storeys give 35 / 60, or about 0.58.
    return Total(blocks) == 0 ? 0 : static_cast<float>(blocks.Building) / static_cast<float>(Total(blocks));
}

std::string NameOf(RiruRazadavLevelData::TaskType type)
{
    const std::string_view name = EnumName(type);
    // A value without a name is sent as its number, so that the event still tells the types apart.
    return name.empty() ? std::to_string(std::to_underlying(type)) : std::string{name};
}
}

void RiruRazadavAnalyticsController::SendLevelStarted(int levelNumber)
{
    _analytics.SendEvent({"tb_level_started", {Level(levelNumber)}});
}

void RiruRazadavAnalyticsController::SendTaskComplete(int levelNumber, int taskID,
                                                      RiruRazadavLevelData::TaskType taskType, BlockCounts blocks,
                                                      int coins)
{
    _analytics.SendEvent({"tb_task_complete",
                          {Level(levelNumber), Id(std::to_string(taskID)), Type(NameOf(taskType)), Count(Total(blocks)),
                           Ratio(BuildingShare(blocks)), GameCurrency(coins)}});
}

void RiruRazadavAnalyticsController::SendLevelWon(int levelNumber, BlockCounts blocks, int coins)
{
    _analytics.SendEvent(
        {"tb_level_won",
         {Level(levelNumber), Count(Total(blocks)), Ratio(BuildingShare(blocks)), GameCurrency(coins)}});
}
}
