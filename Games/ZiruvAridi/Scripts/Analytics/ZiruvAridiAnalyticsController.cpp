/*
 * Turns what happens in a race into named analytics events with dimensions and metrics, and hands
 * them to the application's analytics controller. Each method builds one event and sends it at
 * once; nothing is stored or counted here, so callers supply attempt numbers and durations. Event
 * names and parameter values are what reports are grouped by, so changing a text splits the data.
 */
#include "Games/ZiruvAridi/Scripts/Analytics/ZiruvAridiAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Engine/Services/Container.h"
#include "Shared/Scripts/MultiplyRewardsByAd/RewardUIDimensions.h"

#include <fmt/format.h>

namespace Corvalenta::ZiruvAridi
{
using namespace Application::AnalyticsParameters::Dimensions;
using namespace Application::AnalyticsParameters::Metrics;
using namespace Shared::RewardUIDimensions;

namespace
{
// Tells apart how an upgrade or a boost was paid for. There is no third value, so whatever is not
// an advertisement counts as a token.
Application::AnalyticsParameter PaymentType(bool isAd)
{
    return Type(isAd ? "ad" : "token");
}
}

void ZiruvAridiAnalyticsController::SendSlideStarted(int totalLevelNumber, int attemptNumber)
{
    // `Level` is the count over all worlds here and in the events for winning and failing.
    // Elsewhere it is the track within its world.
    _analytics.SendEvent({"ws_level_started", {Level(totalLevelNumber), Attempt(attemptNumber)}});
}

void ZiruvAridiAnalyticsController::SendSlideWon(int totalLevelNumber, int attemptNumber, int rank, TimeSpan duration,
                                                 double flyRatio)
{
    // The rank is sent as a text, such as "Rank 1", so it is a category and not a number to add
    // up.
    _analytics.SendEvent({"ws_level_won",
                          {Level(totalLevelNumber), Attempt(attemptNumber), Rank(fmt::format("Rank {}", rank)),
                           Duration(duration), Ratio(flyRatio)}});
}

void ZiruvAridiAnalyticsController::SendSlideFailed(int totalLevelNumber, int attemptNumber, TimeSpan duration,
                                                    double flyRatio)
{
    _analytics.SendEvent(
        {"ws_level_failed", {Level(totalLevelNumber), Attempt(attemptNumber), Duration(duration), Ratio(flyRatio)}});
}

void ZiruvAridiAnalyticsController::SendRewardUIOpen(int levelNumber, int attemptNumber, bool hasAd)
{
    _analytics.SendEvent({"ws_reward_ui_open", {Level(levelNumber), Attempt(attemptNumber), RewardType(hasAd)}});
}

void ZiruvAridiAnalyticsController::SendUpgradeGlider(int gliderLevel, int inGameLevel, int levelAttempts, bool usedAd)
{
    // This `Level` counts from 0, while the reward screen's events count from 1. The third track
    // of a world is 2 here and 3 there.
    _analytics.SendEvent(
        {"ws_upgrade_glider", {Count(gliderLevel), Level(inGameLevel), Attempt(levelAttempts), PaymentType(usedAd)}});
}

void ZiruvAridiAnalyticsController::SendRewardUIClose(int levelNumber, int attemptNumber, bool hasAd, bool hasWatchedAd,
                                                      bool hasWatchError)
{
    _analytics.SendEvent(
        {"ws_reward_ui_close",
         {Level(levelNumber), Attempt(attemptNumber), RewardType(hasAd), RewardResult(hasWatchedAd, hasWatchError)}});
}

void ZiruvAridiAnalyticsController::SendBoostUsed(BoostType boostType, int inGameLevel, int levelAttempt, bool useAds)
{
    // The boost is told by the name of the event and not by a parameter, so a new `BoostType`
    // needs its own case in `UseBoostName`, or it is sent as unknown.
    _analytics.SendEvent({UseBoostName(boostType), {Level(inGameLevel), Attempt(levelAttempt), PaymentType(useAds)}});
}

void ZiruvAridiAnalyticsInstaller::InstallBindings(Container& container) const
{
    container.Bind<ZiruvAridiAnalyticsController, IZiruvAridiAnalyticsController>();
}
}
