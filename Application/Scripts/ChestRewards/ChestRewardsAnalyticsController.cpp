/*
 * Turns the progress steps shown to the player and the presses of the claim button into analytics
 * events, which go straight to the shared analytics controller; nothing is stored here between
 * calls.
 */
#include "Application/Scripts/ChestRewards/ChestRewardsAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"

namespace Corvalenta::Application
{
using namespace AnalyticsParameters;

void ChestRewardsAnalyticsController::SendProgressShow(Utils::Permille previousProgress,
                                                       Utils::Permille currentProgress, int claimedChestCount,
                                                       bool isClaimable)
{
    // A step from 700 to 1000 permille that yields a chest is sent with ratio 700, progress 1000
    // and type "claimable"; without a chest the type is "progress".
    _analytics.SendEvent(
        {"chest_claim_progress_show",
         {Metrics::Ratio(previousProgress.Permilles), Metrics::Progress(currentProgress.Permilles),
          Metrics::Count(claimedChestCount), Dimensions::Type(isClaimable ? "claimable" : "progress")}});
}

void ChestRewardsAnalyticsController::SendClaimButtonPress(int claimedChestCount)
{
    _analytics.SendEvent({"chest_claim_button_press", {Metrics::Count(claimedChestCount)}});
}
}
