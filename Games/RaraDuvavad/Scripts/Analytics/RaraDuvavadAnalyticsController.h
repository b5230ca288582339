/*
 * Declares the class that implements the game's analytics interface on top of the application's
 * analytics controller. It is also a Service, and callers can work with the interface alone. Its
 * only field is the reference to that controller, so each call stands for itself, and a new report
 * needs a method both here and in the interface.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/RaraDuvavad/Scripts/Analytics/IRaraDuvavadAnalyticsController.h"
#include "Games/RaraDuvavad/Scripts/PowerUp/PowerUpType.h"

#include <string>

namespace Corvalenta::Utils
{
class BreadCrumb;
}

namespace Corvalenta::Application
{
/* A declaration is enough because this header only holds a reference. The source file includes the
   full type to call it. */
class IAnalyticsController;
}

namespace Corvalenta::RaraDuvavad
{
class RaraDuvavadAnalyticsController final : public Service, public IRaraDuvavadAnalyticsController
{
public:
    explicit RaraDuvavadAnalyticsController(Application::IAnalyticsController& analytics);

    void SendLevelStarted(int levelNumber) override;
    void SendLevelCompleted(int levelNumber, TimeSpan passedTime, float relativeStrength) override;
    void SendBuildingPhaseStarted(int levelNumber, int townSize, int pendingBuildings) override;
    void SendBuildingPhaseCompleted(int levelNumber, int townSize, int placedBuildings) override;
    void SendEditPhaseStarted(int levelNumber, int townSize) override;
    void SendEditPhaseCompleted(int levelNumber, int townSize) override;
    void SendUpgradeCompleted(int levelNumber, std::string type, bool byAd) override;
    void SendStartSellLogs(const SellingReport& report) override;
    void SendStopSellLogs(const SellingReport& report) override;
    void SendUpgradeUIOpen(int levelNumber, float levelProgress) override;
    void SendUpgradeUIClose(int levelNumber, float levelProgress) override;
    void SendCollectPower(int levelNumber, PowerUpType type) override;
    void SendRewardUIOpen(int levelNumber, bool hasAd) override;
    void SendRewardUIClose(int levelNumber, bool hasAd, bool hasWatchedAd, bool hasWatchError) override;
    void SendUseForcedBoostTokenStart(std::string id) override;
    void SendUseForcedBoostTokenEnd(std::string id) override;
    void SendPowerupUsed(PowerUpType type, const Utils::BreadCrumb& source, int levelNumber) override;
    void SendUseForcedMagnetStart() override;
    void SendUseForcedMagnetEnd() override;

private:
    /* Not owned. The controller must outlive this object, since each report goes through it. */
    Application::IAnalyticsController& _analytics;
};
}
