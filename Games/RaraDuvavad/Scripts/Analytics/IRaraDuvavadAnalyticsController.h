/*
 * Declares the reports that the game can send to analytics, without saying how they are sent. Many
 * of them come in pairs, such as the start and the end of a sale, a building phase or a forced
 * token, and the caller sends both halves. A sale passes its figures in one SellingReport, which
 * both of its events share.
 */
#pragma once

#include "Engine/Time/TimeSpan.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpType.h"
#include "Utils/Values/BreadCrumb.h"

#include <string>

namespace Corvalenta::RaraDuvavad
{
// The state of the game when a sale of logs begins or ends.
struct SellingReport
{
    int LevelNumber = 0;
    int BackpackLogCount = 0;
    // May be 0: the load in the report is then 0 instead of the result of a division.
    int BackpackCapacity = 0;
    float LevelProgress = 0;
    Utils::BreadCrumb Source;
};

// All events that the game reports. Level numbers count from 1.
class IRaraDuvavadAnalyticsController
{
public:
    virtual void SendLevelStarted(int levelNumber) = 0;
    virtual void SendLevelCompleted(int levelNumber, TimeSpan passedTime, float relativeStrength) = 0;
    virtual void SendBuildingPhaseStarted(int levelNumber, int townSize, int pendingBuildings) = 0;
    virtual void SendBuildingPhaseCompleted(int levelNumber, int townSize, int placedBuildings) = 0;
    virtual void SendEditPhaseStarted(int levelNumber, int townSize) = 0;
    virtual void SendEditPhaseCompleted(int levelNumber, int townSize) = 0;
    virtual void SendUpgradeCompleted(int levelNumber, std::string type, bool byAd) = 0;
    virtual void SendStartSellLogs(const SellingReport& report) = 0;
    virtual void SendStopSellLogs(const SellingReport& report) = 0;
    virtual void SendUpgradeUIOpen(int levelNumber, float levelProgress) = 0;
    virtual void SendUpgradeUIClose(int levelNumber, float levelProgress) = 0;
    virtual void SendCollectPower(int levelNumber, PowerUpType type) = 0;
    virtual void SendRewardUIOpen(int levelNumber, bool hasAd) = 0;
    virtual void SendRewardUIClose(int levelNumber, bool hasAd, bool hasWatchedAd, bool hasWatchError) = 0;
    virtual void SendUseForcedBoostTokenStart(std::string id) = 0;
    virtual void SendUseForcedBoostTokenEnd(std::string id) = 0;
    virtual void SendPowerupUsed(PowerUpType type, const Utils::BreadCrumb& source, int levelNumber) = 0;
    virtual void SendUseForcedMagnetStart() = 0;
    virtual void SendUseForcedMagnetEnd() = 0;

protected:
    // Protected and not virtual, so code that holds only this interface can send reports but
    // cannot delete the object behind it.
    ~IRaraDuvavadAnalyticsController() = default;
};
}
