/*
 * Turns what happens in a level into named events with parameters and passes them to the
 * application's analytics controller. `LevelEvent` builds all of them but the upgrade event: it
 * puts the level and attempt numbers first and appends the details of the single event. Nothing is
 * kept between calls, so an event says just what its caller passed in, and the caller must take
 * its report at the right moment.
 */
#include "Games/RiviRuzozu/Scripts/RiviRuzozuAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"

namespace Corvalenta::RiviRuzozu
{
using namespace Application::AnalyticsParameters::Dimensions;
using namespace Application::AnalyticsParameters::Metrics;
using Application::AnalyticsParameter;

namespace
{
// The numbers in `attempt` already count from 1. A save state with level index 4 and attempt index
// 2 gives level 5 and attempt 3 through `RiviRuzozuSaveState::Attempt`.
Application::AnalyticsEvent LevelEvent(std::string name, LevelAttempt attempt,
                                       std::initializer_list<AnalyticsParameter> details = {})
{
    std::vector<AnalyticsParameter> parameters{Level(attempt.TotalLevelNumber), Attempt(attempt.AttemptNumber)};
    parameters.insert(parameters.end(), details);
    return {std::move(name), std::move(parameters)};
}

// Upgrades and boosts share this, so both name the two ways to pay alike.
AnalyticsParameter Payment(bool useAds)
{
    return Type(useAds ? "ad" : "token");
}
}

void RiviRuzozuAnalyticsController::SendLevelStart(LevelAttempt attempt)
{
    _analytics.SendEvent(LevelEvent("rb_level_start", attempt));
}

// All games share these parameters, so their names do not always fit: `Ratio` is a number of cannons here.
void RiviRuzozuAnalyticsController::SendEnemyRaftDefeat(const LevelReport& level)
{
    _analytics.SendEvent(LevelEvent("rb_enemy_raft_defeat", level.Attempt,
                                    {Count(level.KillCount), Progress(level.PlayerRaftSize),
                                     Ratio(level.PlayerCannonCount), Duration(level.LevelDuration)}));
}

void RiviRuzozuAnalyticsController::SendHomeIslandFocus(const LevelReport& level)
{
    _analytics.SendEvent(
        LevelEvent("rb_home_island_focus", level.Attempt,
                   {Progress(level.PlayerRaftSize), Ratio(level.PlayerCannonCount), Duration(level.LevelDuration)}));
}

// `Count` is the number of enemy rafts still afloat here, but the number of kills in the defeat,
// fail and cancel events. Don't compare the two.
void RiviRuzozuAnalyticsController::SendLevelWin(const LevelReport& level)
{
    _analytics.SendEvent(LevelEvent("rb_level_win", level.Attempt,
                                    {Progress(level.PlayerRaftSize), Ratio(level.PlayerCannonCount),
                                     Duration(level.LevelDuration), Count(level.EnemyRaftsLeftCount)}));
}

// The controller sends this before it saves the failure, just as it sends a win before it saves
// the next level.
void RiviRuzozuAnalyticsController::SendLevelFail(const LevelReport& level)
{
    _analytics.SendEvent(
        LevelEvent("rb_level_fail", level.Attempt, {Count(level.KillCount), Duration(level.LevelDuration)}));
}

// Sent when the player picks another game before the level is decided.
void RiviRuzozuAnalyticsController::SendLevelCancel(const LevelReport& level)
{
    _analytics.SendEvent(
        LevelEvent("rb_level_cancel", level.Attempt,
                   {Count(level.KillCount), Progress(level.PlayerRaftSize), Duration(level.LevelDuration)}));
}

// The type decides the name of the event, not a parameter. `Count` is the upgrade level here and
// comes before level and attempt, which is why `LevelEvent` is not used.
void RiviRuzozuAnalyticsController::SendUpgradeEvent(UpgradeType type, int upgradeLevel, LevelAttempt attempt,
                                                     bool useAds)
{
    _analytics.SendEvent(
        {UpgradeName(type),
         {Count(upgradeLevel), Level(attempt.TotalLevelNumber), Attempt(attempt.AttemptNumber), Payment(useAds)}});
}

void RiviRuzozuAnalyticsController::SendBoostEvent(UpgradeType type, LevelAttempt attempt, bool useAds)
{
    _analytics.SendEvent(LevelEvent(BoostName(type), attempt, {Payment(useAds)}));
}
}
