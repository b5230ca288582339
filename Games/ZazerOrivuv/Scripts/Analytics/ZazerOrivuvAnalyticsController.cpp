/*
 * Turns each call about a level, a boost or the reward window into one named event, and hands it
 * to the application's analytics controller. Nothing is stored or checked on the way, so the
 * numbers go out as the caller gave them. The installer binds the class to its interface.
 */
#include "Games/ZazerOrivuv/Scripts/Analytics/ZazerOrivuvAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Engine/Services/Container.h"
#include "Shared/Scripts/MultiplyRewardsByAd/RewardUIDimensions.h"

namespace Corvalenta::ZazerOrivuv
{
using namespace Application::AnalyticsParameters::Dimensions;
using namespace Application::AnalyticsParameters::Metrics;
using namespace Shared::RewardUIDimensions;

void ZazerOrivuvAnalyticsController::SendGameStarted(int totalLevelNumber, int attemptNumber)
{
    _analytics.SendEvent({"sd_level_started", {Level(totalLevelNumber), Attempt(attemptNumber)}});
}

void ZazerOrivuvAnalyticsController::BoostActivated(int levelNumber)
{
    // Unlike the other events, this one carries no attempt.
    _analytics.SendEvent({"sd_boost_activated", {Level(levelNumber)}});
}

void ZazerOrivuvAnalyticsController::SendGameWon(int totalLevelNumber, int attemptNumber, int tapCount)
{
    // Has the same parameters as the event for a failed level, so that the two can be compared.
    _analytics.SendEvent({"sd_level_won", {Level(totalLevelNumber), Attempt(attemptNumber), Count(tapCount)}});
}

void ZazerOrivuvAnalyticsController::SendGameFailed(int totalLevelNumber, int attemptNumber, int tapCount)
{
    _analytics.SendEvent({"sd_level_failed", {Level(totalLevelNumber), Attempt(attemptNumber), Count(tapCount)}});
}

void ZazerOrivuvAnalyticsController::SendRewardUIOpen(int levelNumber, int attemptNumber, bool hasAd)
{
    _analytics.SendEvent({"sd_reward_ui_open", {Level(levelNumber), Attempt(attemptNumber), RewardType(hasAd)}});
}

void ZazerOrivuvAnalyticsController::SendRewardUIClose(int levelNumber, int attemptNumber, bool hasAd,
                                                       bool hasWatchedAd, bool hasWatchError)
{
    // The two flags about watching share one parameter. `hasAd` is sent in the same way as when
    // the window opened.
    _analytics.SendEvent(
        {"sd_reward_ui_close",
         {Level(levelNumber), Attempt(attemptNumber), RewardType(hasAd), RewardResult(hasWatchedAd, hasWatchError)}});
}

void ZazerOrivuvAnalyticsInstaller::InstallBindings(Container& container) const
{
    // Bound together with the interface, so that users need not know this class.
    container.Bind<ZazerOrivuvAnalyticsController, IZazerOrivuvAnalyticsController>();
}
}
