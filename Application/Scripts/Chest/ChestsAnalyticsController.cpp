/*
 * Turns chest events into analytics events. The claimed and opened events carry a number that the
 * caller supplies; nothing is counted here.
 */
#include "Application/Scripts/Chest/ChestsAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"

namespace Corvalenta::Application
{
using namespace AnalyticsParameters;

void ChestsAnalyticsController::SendChestClaimed(int claimedChestNumber)
{
    _analytics.SendEvent({"claim_chest", {Metrics::Count(claimedChestNumber)}});
}

void ChestsAnalyticsController::SendChestOpened(int openedChestNumber)
{
    _analytics.SendEvent({"open_chest", {Metrics::Count(openedChestNumber)}});
}

// Sent without a number, unlike the two events above.
void ChestsAnalyticsController::HiddenChestOpened()
{
    _analytics.SendEvent({"hidden_chest_opened"});
}
}
