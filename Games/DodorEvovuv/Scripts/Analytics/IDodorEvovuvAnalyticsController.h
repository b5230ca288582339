/*
 * Lets game code report rounds, upgrades and the reward screen without knowing how or where the
 * events are sent.
 */
#pragma once

#include <string>

namespace Corvalenta::DodorEvovuv
{
// Levels and attempts count from 1.
class IDodorEvovuvAnalyticsController
{
public:
    virtual void SendRunStarted(int levelNumber, int attemptNumber) = 0;
    virtual void SendRunFinished(int levelNumber, int attemptNumber) = 0;
    virtual void SendRunFailed(int levelNumber, int attemptNumber) = 0;
    virtual void SendUpgradeDone(std::string upgradeType, bool byAd) = 0;
    virtual void SendRewardUIOpen(int levelNumber, int attemptNumber, bool hasAd) = 0;
    virtual void SendRewardUIClose(int levelNumber, int attemptNumber, bool hasAd, bool hasWatchedAd,
                                   bool hasWatchError) = 0;

protected:
    // Protected and not virtual, so nobody can delete an object through this interface. Its owner
    // has to hold the implementing class.
    ~IDodorEvovuvAnalyticsController() = default;
};
}
