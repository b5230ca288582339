/*
 * Turns what happens in a round into named analytics events. Each Send method builds one event
 * from a fixed name and a braced list of parameters, and hands it to the shared
 * IAnalyticsController. Nothing is kept between calls, so an opening and a closing event are not
 * paired here, and the caller has to pass the same level and attempt to both.
 */
#include "Games/DodorEvovuv/Scripts/Analytics/DodorEvovuvAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Engine/Services/Container.h"
#include "Shared/Scripts/MultiplyRewardsByAd/RewardUIDimensions.h"

namespace Corvalenta::DodorEvovuv
{
using namespace Application::AnalyticsParameters::Dimensions;
using namespace Application::AnalyticsParameters::Metrics;
using namespace Shared::RewardUIDimensions;

void DodorEvovuvAnalyticsController::SendRunStarted(int levelNumber, int attemptNumber)
{
    _analytics.SendEvent({"mr_run_started", {Level(levelNumber), Attempt(attemptNumber)}});
}

void DodorEvovuvAnalyticsController::SendRunFinished(int levelNumber, int attemptNumber)
{
    _analytics.SendEvent({"mr_run_finished", {Level(levelNumber), Attempt(attemptNumber)}});
}

void DodorEvovuvAnalyticsController::SendRunFailed(int levelNumber, int attemptNumber)
{
    _analytics.SendEvent({"mr_run_failed", {Level(levelNumber), Attempt(attemptNumber)}});
}

// Takes the type by value so that it can be moved into the event. A call with byAd true sends the
// source "ad", and one with false sends "coin".
void DodorEvovuvAnalyticsController::SendUpgradeDone(std::string upgradeType, bool byAd)
{
    _analytics.SendEvent({"mr_upgrade_done", {Type(std::move(upgradeType)), Source(byAd ? "ad" : "coin")}});
}

void DodorEvovuvAnalyticsController::SendRewardUIOpen(int levelNumber, int attemptNumber, bool hasAd)
{
    // The types are the reverse of those in the closing event. Existing reports expect that.
    _analytics.SendEvent(
        {"mr_reward_ui_open", {Level(levelNumber), Attempt(attemptNumber), Type(hasAd ? "default" : "ad")}});
}

void DodorEvovuvAnalyticsController::SendRewardUIClose(int levelNumber, int attemptNumber, bool hasAd,
                                                       bool hasWatchedAd, bool hasWatchError)
{
    // Both flags about the ad go into one result parameter. RewardType and RewardResult come from
    // the shared reward dimensions, so the words sent are chosen there.
    _analytics.SendEvent(
        {"mr_reward_ui_close",
         {Level(levelNumber), Attempt(attemptNumber), RewardType(hasAd), RewardResult(hasWatchedAd, hasWatchError)}});
}

void DodorEvovuvAnalyticsInstaller::InstallBindings(Container& container) const
{
    container.Bind<DodorEvovuvAnalyticsController, IDodorEvovuvAnalyticsController>();
}
}
