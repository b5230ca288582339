#pragma once

namespace Corvalenta::ZazerOrivuv
{
// Levels and attempts count from 1. `tapCount` is how often the player has lifted the finger in this attempt.
class IZazerOrivuvAnalyticsController
{
public:
    virtual void SendGameStarted(int totalLevelNumber, int attemptNumber) = 0;
    virtual void BoostActivated(int levelNumber) = 0;
    virtual void SendGameWon(int totalLevelNumber, int attemptNumber, int tapCount) = 0;
    virtual void SendGameFailed(int totalLevelNumber, int attemptNumber, int tapCount) = 0;
    virtual void SendRewardUIOpen(int levelNumber, int attemptNumber, bool hasAd) = 0;
    virtual void SendRewardUIClose(int levelNumber, int attemptNumber, bool hasAd, bool hasWatchedAd,
                                   bool hasWatchError) = 0;

protected:
    ~IZazerOrivuvAnalyticsController() = default;
};
}
