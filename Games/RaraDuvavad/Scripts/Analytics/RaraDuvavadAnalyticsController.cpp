/*
 * Turns each report of the game into one event for the application's analytics controller: a name
 * that begins with "wc_" and, except for the two events of the forced magnet, a list of
 * parameters. The helpers at the top build the parameters that several events share, so a change
 * in one of them changes all the events that use it. Nothing is remembered between calls. The
 * pairing of starts and ends is therefore up to the caller, and a missing half goes unnoticed
 * here.
 */
#include "Games/RaraDuvavad/Scripts/Analytics/RaraDuvavadAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsEvent.h"
#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/AnalyticsSDK/AnalyticsLimits.h"
#include "Shared/Scripts/MultiplyRewardsByAd/RewardUIDimensions.h"
#include "Utils/Values/BreadCrumb.h"
#include "Utils/Values/Precision.h"

#include <cmath>
#include <fmt/format.h>
#include <utility>
#include <vector>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

using namespace AnalyticsParameters;
using namespace Shared::RewardUIDimensions;

namespace
{
// Sends the level as a text in the id dimension, so 3 becomes "Level 3". The opening of the reward
// UI and the use of a power-up send the bare number through Dimensions::Level instead, so a query
// across events has to look in both places.
AnalyticsParameter LevelId(int levelNumber)
{
    return Dimensions::Id(fmt::format("Level {}", levelNumber));
}

AnalyticsParameter PowerUpDimension(PowerUpType type)
{
    // Without a default case, compilers can warn when a new type is added but not handled. A value
    // that matches no case leaves the switch and is sent as "(unknown)", so the event is not lost.
    switch (type)
    {
    case PowerUpType::StrengthBoost:
        return Dimensions::Type("strength");
    case PowerUpType::SpeedBoost:
        return Dimensions::Type("speed");
    case PowerUpType::Magnet:
        return Dimensions::Type("magnet");
    }
    return Dimensions::Type("(unknown)");
}

// Cuts after two decimals. The rounding only removes the noise of single precision.
double Cut(float share)
{
    // A result of 0.29 in single precision would read about 0.28999999 as a double. Times 100 and
    // rounded it is 29, and 29 / 100 gives a plain 0.29.
    return std::round(Utils::RoundToPrecision(share, 2) * 100.0) / 100;
}

std::vector<AnalyticsParameter> ParametersOf(const SellingReport& report)
{
    // The load is the filled share of the backpack: 30 logs with room for 40 give 0.75. The check
    // avoids a division by zero, and the casts avoid an integer division, which would turn 30 / 40
    // into 0.
    const float load = report.BackpackCapacity > 0
                           ? static_cast<float>(report.BackpackLogCount) / static_cast<float>(report.BackpackCapacity)
                           : 0;
    // Both events of a sale have this same list, so they can be compared value by value. The
    // source goes through TruncateParameterValue first, because a bread crumb may be longer than a
    // parameter allows.
    return {LevelId(report.LevelNumber), Metrics::Count(report.BackpackLogCount), Metrics::Ratio(Cut(load)),
            Metrics::Progress(Cut(report.LevelProgress)), Dimensions::Source(TruncateParameterValue(report.Source))};
}
}

RaraDuvavadAnalyticsController::RaraDuvavadAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics)
{
}

void RaraDuvavadAnalyticsController::SendLevelStarted(int levelNumber)
{
    _analytics.SendEvent({"wc_level_started", {LevelId(levelNumber)}});
}

void RaraDuvavadAnalyticsController::SendLevelCompleted(int levelNumber, TimeSpan passedTime, float relativeStrength)
{
    _analytics.SendEvent(
        {"wc_level_completed",
         {LevelId(levelNumber), Metrics::Duration(passedTime), Metrics::Ratio(Cut(relativeStrength))}});
}

// The reports on the town carry its size as the metric "attempt".
void RaraDuvavadAnalyticsController::SendBuildingPhaseStarted(int levelNumber, int townSize, int pendingBuildings)
{
    _analytics.SendEvent(
        {"wc_building_started", {LevelId(levelNumber), Metrics::Attempt(townSize), Metrics::Count(pendingBuildings)}});
}

// The count is that of the buildings placed, while the starting event uses the same metric for
// those still pending. The event's name tells which one is meant.
void RaraDuvavadAnalyticsController::SendBuildingPhaseCompleted(int levelNumber, int townSize, int placedBuildings)
{
    _analytics.SendEvent(
        {"wc_building_completed", {LevelId(levelNumber), Metrics::Attempt(townSize), Metrics::Count(placedBuildings)}});
}

void RaraDuvavadAnalyticsController::SendEditPhaseStarted(int levelNumber, int townSize)
{
    _analytics.SendEvent({"wc_editing_started", {LevelId(levelNumber), Metrics::Attempt(townSize)}});
}

void RaraDuvavadAnalyticsController::SendEditPhaseCompleted(int levelNumber, int townSize)
{
    _analytics.SendEvent({"wc_editing_completed", {LevelId(levelNumber), Metrics::Attempt(townSize)}});
}

void RaraDuvavadAnalyticsController::SendUpgradeCompleted(int levelNumber, std::string type, bool byAd)
{
    // The type is the caller's own text, passed on unchanged. The source tells how the upgrade was
    // paid for: "ad" or "coin".
    _analytics.SendEvent(
        {"wc_upgrade_done",
         {LevelId(levelNumber), Dimensions::Type(std::move(type)), Dimensions::Source(byAd ? "ad" : "coin")}});
}

void RaraDuvavadAnalyticsController::SendStartSellLogs(const SellingReport& report)
{
    _analytics.SendEvent({"wc_start_sell_logs", ParametersOf(report)});
}

void RaraDuvavadAnalyticsController::SendStopSellLogs(const SellingReport& report)
{
    _analytics.SendEvent({"wc_stop_sell_logs", ParametersOf(report)});
}

void RaraDuvavadAnalyticsController::SendUpgradeUIOpen(int levelNumber, float levelProgress)
{
    _analytics.SendEvent({"wc_upgrade_ui_open", {LevelId(levelNumber), Metrics::Progress(Cut(levelProgress))}});
}

void RaraDuvavadAnalyticsController::SendUpgradeUIClose(int levelNumber, float levelProgress)
{
    _analytics.SendEvent({"wc_upgrade_ui_close", {LevelId(levelNumber), Metrics::Progress(Cut(levelProgress))}});
}

void RaraDuvavadAnalyticsController::SendCollectPower(int levelNumber, PowerUpType type)
{
    _analytics.SendEvent({"wc_collect_power", {LevelId(levelNumber), PowerUpDimension(type)}});
}

void RaraDuvavadAnalyticsController::SendRewardUIOpen(int levelNumber, bool hasAd)
{
    // The types are the reverse of those in the closing event. Existing reports expect that.
    _analytics.SendEvent(
        {"wc_reward_ui_open", {Dimensions::Level(levelNumber), Dimensions::Type(hasAd ? "default" : "ad")}});
}

void RaraDuvavadAnalyticsController::SendRewardUIClose(int levelNumber, bool hasAd, bool hasWatchedAd,
                                                       bool hasWatchError)
{
    // Takes its type from the shared RewardType instead of a text written here. A change in that
    // helper therefore changes this event but not the opening one.
    _analytics.SendEvent(
        {"wc_reward_ui_close", {LevelId(levelNumber), RewardType(hasAd), RewardResult(hasWatchedAd, hasWatchError)}});
}

void RaraDuvavadAnalyticsController::SendUseForcedBoostTokenStart(std::string id)
{
    // The id dimension holds the step of the tutorial here, not a level as in the other events.
    // The end must be sent with the same id for the two to match.
    _analytics.SendEvent({"wc_force_boost_token_start", {Dimensions::Id(std::move(id))}});
}

void RaraDuvavadAnalyticsController::SendUseForcedBoostTokenEnd(std::string id)
{
    _analytics.SendEvent({"wc_force_boost_token_end", {Dimensions::Id(std::move(id))}});
}

void RaraDuvavadAnalyticsController::SendPowerupUsed(PowerUpType type, const Utils::BreadCrumb& source, int levelNumber)
{
    _analytics.SendEvent(
        {"wc_powerup_used",
         {PowerUpDimension(type), Dimensions::Source(TruncateParameterValue(source)), Dimensions::Level(levelNumber)}});
}

void RaraDuvavadAnalyticsController::SendUseForcedMagnetStart()
{
    _analytics.SendEvent({"wc_force_magnet_start"});
}

void RaraDuvavadAnalyticsController::SendUseForcedMagnetEnd()
{
    _analytics.SendEvent({"wc_force_magnet_end"});
}
}
