/*
 * Reports chest progress and claim presses to analytics. It keeps only a reference to the
 * analytics controller, which therefore has to outlive this object.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Utils/Values/Permille.h"

namespace Corvalenta::Application
{
class IAnalyticsController;

class ChestRewardsAnalyticsController final : public Service
{
public:
    explicit ChestRewardsAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendProgressShow(Utils::Permille previousProgress, Utils::Permille currentProgress, int claimedChestCount,
                          bool isClaimable);
    void SendClaimButtonPress(int claimedChestCount);

private:
    IAnalyticsController& _analytics;
};
}
