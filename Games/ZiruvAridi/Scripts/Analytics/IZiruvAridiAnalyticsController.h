#pragma once

#include "Engine/Time/TimeSpan.h"
#include "Games/ZiruvAridi/Scripts/BoostType.h"

namespace Corvalenta::ZiruvAridi
{
// `totalLevelNumber` is 1 more than the races that were won before, in all worlds. `levelNumber` and `inGameLevel` are
// the track within its world: the first counts from 1, the second from 0.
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
