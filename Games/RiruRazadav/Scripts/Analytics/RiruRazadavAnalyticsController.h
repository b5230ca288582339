/*
 * Declares the service behind the game's analytics interface. It adds event names and parameters
 * to what the game reports, and passes the result to the analytics controller of the app.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Games/RiruRazadav/Scripts/Analytics/IRiruRazadavAnalyticsController.h"

namespace Corvalenta::Application
{
class IAnalyticsController;
}

namespace Corvalenta::RiruRazadav
{
class RiruRazadavAnalyticsController final : public Service, public IRiruRazadavAnalyticsController
{
public:
    explicit RiruRazadavAnalyticsController(Application::IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendLevelStarted(int levelNumber) override;
    void SendTaskComplete(int levelNumber, int taskID, RiruRazadavLevelData::TaskType taskType, BlockCounts blocks,
                          int coins) override;
    void SendLevelWon(int levelNumber, BlockCounts blocks, int coins) override;

private:
    /* Not owned, so the controller must outlive this service. */
    Application::IAnalyticsController& _analytics;
};
}
