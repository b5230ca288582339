/*
 * Declares the sender of the game's analytics events and the installer that binds it to its
 * interface. Callers need only the interface, and the sender passes everything on to the
 * application's analytics controller.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Games/DodorEvovuv/Scripts/Analytics/IDodorEvovuvAnalyticsController.h"

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
class IAnalyticsController;
}

namespace Corvalenta::DodorEvovuv
{
class DodorEvovuvAnalyticsController final : public Service, public IDodorEvovuvAnalyticsController
{
public:
    explicit DodorEvovuvAnalyticsController(Application::IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendRunStarted(int levelNumber, int attemptNumber) override;
    void SendRunFinished(int levelNumber, int attemptNumber) override;
    void SendRunFailed(int levelNumber, int attemptNumber) override;
    void SendUpgradeDone(std::string upgradeType, bool byAd) override;
    void SendRewardUIOpen(int levelNumber, int attemptNumber, bool hasAd) override;
    void SendRewardUIClose(int levelNumber, int attemptNumber, bool hasAd, bool hasWatchedAd,
                           bool hasWatchError) override;

private:
    /* Borrowed, not owned. It has to outlive this object, because each Send method uses it without
       a check. */
    Application::IAnalyticsController& _analytics;
};

struct DodorEvovuvAnalyticsInstaller
{
    void InstallBindings(Container& container) const;
};
}
