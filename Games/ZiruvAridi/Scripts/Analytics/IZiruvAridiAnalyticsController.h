#pragma once

#include "Engine/Time/TimeSpan.h"
#include "Games/ZiruvAridi/Scripts/BoostType.h"

namespace Corvalenta::ZiruvAridi
{
// `totalLevelNumber` counts the races that were won in all worlds. All other levels are tracks within their world.
class IZiruvAridiAnalyticsController
{
public:
    virtual void SendSlideStarted(int totalLevelNumber, int attemptNumber) = 0;
    virtual void SendSlideWon(int totalLevelNumber, int attemptNumber, int rank, TimeSpan duration,
                              double flyRatio) = 0;
    virtual void SendSlideFailed(int totalLevelNumber, int attemptNumber, TimeSpan duration, double flyRatio) = 0;
    virtual void SendRewardUIOpen(int levelNumber, int attemptNumber, bool hasAd) = 0;
    virtual void SendUpgradeGlider(int gliderLevel, int inGameLevel, int levelAttempts, bool usedAd) = 0;
    virtual void SendRewardUIClose(int levelNumber, int attemptNumber, bool hasAd, bool hasWatchedAd,
                                   bool hasWatchError) = 0;
    virtual void SendBoostUsed(BoostType boostType, int inGameLevel, int levelAttempt, bool useAds) = 0;

protected:
    ~IZiruvAridiAnalyticsController() = default;
};
}
