/*
 * Turns the moments of a run into named analytics events and hands them to the application's
 * analytics controller. Each method builds one event from its arguments alone and sends it at
 * once, so nothing is remembered between calls and callers decide the order. Helpers shift levels
 * to count from 1 and turn enumerators into text. Some parameters, such as `Ratio`, `Count` and
 * `Source`, serve several events, and mean something else in each.
 */
#include "Games/DedozIvozir/Scripts/Analytics/DedozIvozirAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Engine/Fields/EnumType.h"

#include <cstdint>
#include <string>

namespace Corvalenta::DedozIvozir
{
using namespace Application::AnalyticsParameters::Dimensions;
using namespace Application::AnalyticsParameters::Metrics;

namespace
{
// Widens the index before adding, so that even the largest `int` cannot overflow: 0 gives 1, and
// 2147483647 gives 2147483648.
std::int64_t FromOne(int index)
{
    return std::int64_t{index} + 1;
}

Application::AnalyticsParameter LevelNumber(int levelIndex)
{
    return Level(FromOne(levelIndex));
}

// Takes any enumeration that `EnumName` accepts. Causes of death, purchases, ways of closing and
// hits on the score wall share the one `Source` parameter, so a value can be read only together
// with the name of its event.
Application::AnalyticsParameter SourceName(auto source)
{
    return Source(std::string{EnumName(source)});
}
}

void DedozIvozirAnalyticsController::ShowMenu(int levelIndex, int levelAttempts)
{
    // The attempts are sent as they come; only levels are shifted by one.
    _analytics.SendEvent({"gr_show_menu", {LevelNumber(levelIndex), Attempt(levelAttempts)}});
}

void DedozIvozirAnalyticsController::StartLevel(int levelIndex, int levelAttempts)
{
    _analytics.SendEvent({"gr_start_level", {LevelNumber(levelIndex), Attempt(levelAttempts)}});
}

void DedozIvozirAnalyticsController::StartFight(int levelIndex, int levelAttempts, float playerHpToBossHpRatio)
{
    // This ratio compares the two fighters and is not limited here, so it goes above 1 when the
    // player has more health than the boss.
    _analytics.SendEvent(
        {"gr_start_fight", {LevelNumber(levelIndex), Attempt(levelAttempts), Ratio(playerHpToBossHpRatio)}});
}

void DedozIvozirAnalyticsController::FightWon(int levelIndex, int levelAttempts, int sizeScore,
                                              float playerHpPercentage)
{
    // `Ratio` is the winner's own health here, but the boss's in `gr_player_died_fighting`.
    // `Count` carries the size score in both.
    _analytics.SendEvent(
        {"gr_fight_won",
         {LevelNumber(levelIndex), Ratio(playerHpPercentage), Attempt(levelAttempts), Count(sizeScore)}});
}

void DedozIvozirAnalyticsController::PlayerDiedRunning(int levelIndex, int levelAttempts, int sizeScore,
                                                       float levelCompletePercentage, DeathSource deathSource)
{
    // `Ratio` tells how far along the level the player died, not anyone's health.
    _analytics.SendEvent({"gr_player_died_running",
                          {LevelNumber(levelIndex), SourceName(deathSource), Attempt(levelAttempts), Count(sizeScore),
                           Ratio(levelCompletePercentage)}});
}

void DedozIvozirAnalyticsController::PlayerDiedFighting(int levelIndex, int levelAttempts, int sizeScore,
                                                        float bossHpPercentage)
{
    _analytics.SendEvent(
        {"gr_player_died_fighting",
         {LevelNumber(levelIndex), Ratio(bossHpPercentage), Attempt(levelAttempts), Count(sizeScore)}});
}

void DedozIvozirAnalyticsController::WinResultScreen(int levelIndex, int levelAttempts, ScoreWallHitState wallHitState,
                                                     float multiplier, int coinsCollected, int coinsAfter)
{
    // `Count` holds the coins of this level and `GameCurrency` the balance. `Source` names how the
    // wall was hit.
    _analytics.SendEvent({"gr_win_result_screen",
                          {LevelNumber(levelIndex), Multiplier(multiplier), Attempt(levelAttempts),
                           Count(coinsCollected), GameCurrency(coinsAfter), SourceName(wallHitState)}});
}

void DedozIvozirAnalyticsController::KickLevelUpgrade(int kickLevelIndex, int level, int levelAttempts,
                                                      int currencyCost, int coinsAfter, PurchaseSource purchaseSource)
{
    // Two levels travel together: that of the upgrade goes into `Count` and that of the road into
    // `Level`, both shifted. A `kickLevelIndex` of 4 on `level` 0 is sent as a count of 5 and a
    // level of 1.
    _analytics.SendEvent({"gr_kick_level_upgrade",
                          {Count(FromOne(kickLevelIndex)), LevelNumber(level), Attempt(levelAttempts),
                           CurrencyCost(currencyCost), GameCurrency(coinsAfter), SourceName(purchaseSource)}});
}

void DedozIvozirAnalyticsController::WallLevelUpgrade(int wallLevelIndex, int level, int levelAttempts,
                                                      int currencyCost, int coinsAfter, PurchaseSource purchaseSource)
{
    // Has the same layout as the kick upgrade, so that the two can be compared; a change to one
    // belongs in the other.
    _analytics.SendEvent({"gr_wall_level_upgrade",
                          {Count(FromOne(wallLevelIndex)), LevelNumber(level), Attempt(levelAttempts),
                           CurrencyCost(currencyCost), GameCurrency(coinsAfter), SourceName(purchaseSource)}});
}

void DedozIvozirAnalyticsController::CloseFailScreen(int levelIndex, int levelAttempts, CloseSource closeSource,
                                                     float levelCompletePercentage)
{
    _analytics.SendEvent(
        {"gr_close_fail_screen",
         {LevelNumber(levelIndex), Attempt(levelAttempts), Ratio(levelCompletePercentage), SourceName(closeSource)}});
}

void DedozIvozirAnalyticsController::ReviveAdRewarded(int levelIndex, int levelAttempts, DeathSource deathSource,
                                                      float levelCompletePercentage)
{
    _analytics.SendEvent(
        {"gr_revive_ad_rewarded",
         {LevelNumber(levelIndex), Attempt(levelAttempts), Ratio(levelCompletePercentage), SourceName(deathSource)}});
}

void DedozIvozirAnalyticsController::WinResultScreenClose(int levelIndex, int levelAttempts)
{
    _analytics.SendEvent({"gr_win_result_screen_close", {LevelNumber(levelIndex), Attempt(levelAttempts)}});
}

void DedozIvozirAnalyticsController::WinAdMultiplierRewarded(int levelIndex, int levelAttempts, int multiplier,
                                                             int rewardAmount, int coinsAfter)
{
    // The whole-number multiplier is converted because `gr_win_result_screen` sends the same
    // parameter as a `float`: 3 goes out as 3.0. `Count` is the reward here.
    _analytics.SendEvent({"gr_win_screen_multiplier_ad_rewarded",
                          {LevelNumber(levelIndex), Attempt(levelAttempts), Multiplier(static_cast<float>(multiplier)),
                           Count(rewardAmount), GameCurrency(coinsAfter)}});
}

void DedozIvozirAnalyticsController::EnterRageMode(int levelIndex, int levelAttempts, float levelCompletePercentage)
{
    _analytics.SendEvent(
        {"gr_enter_rage_mode", {LevelNumber(levelIndex), Attempt(levelAttempts), Ratio(levelCompletePercentage)}});
}
}
