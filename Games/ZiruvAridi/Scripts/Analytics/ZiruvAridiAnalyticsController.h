/*
 * Declares the service that sends the game's analytics events, and the installer that binds it to
 * its interface. The game's code can depend on the interface alone, while the container creates
 * the service with the application's analytics controller.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Games/ZiruvAridi/Scripts/Analytics/IZiruvAridiAnalyticsController.h"

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
/* A declaration is enough, because this header only keeps a reference. The full type is included
   where events are sent. */
class IAnalyticsController;
}

namespace Corvalenta::ZiruvAridi
{
class ZiruvAridiAnalyticsController final : public Service, public IZiruvAridiAnalyticsController
{
public:
    explicit ZiruvAridiAnalyticsController(Application::IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendSlideStarted(int totalLevelNumber, int attemptNumber) override;
    void SendSlideWon(int totalLevelNumber, int attemptNumber, int rank, TimeSpan duration, double flyRatio) override;
    void SendSlideFailed(int totalLevelNumber, int attemptNumber, TimeSpan duration, double flyRatio) override;
    void SendRewardUIOpen(int levelNumber, int attemptNumber, bool hasAd) override;
    void SendUpgradeGlider(int gliderLevel, int inGameLevel, int levelAttempts, bool usedAd) override;
    void SendRewardUIClose(int levelNumber, int attemptNumber, bool hasAd, bool hasWatchedAd,
                           bool hasWatchError) override;
    void SendBoostUsed(BoostType boostType, int inGameLevel, int levelAttempt, bool useAds) override;

private:
    /* Not owned: the application's controller must outlive this service. */
    Application::IAnalyticsController& _analytics;
};

struct ZiruvAridiAnalyticsInstaller
{
    void InstallBindings(Container& container) const;
};
}
