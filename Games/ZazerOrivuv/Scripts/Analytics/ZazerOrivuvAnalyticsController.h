/*
 * Declares the service that reports the game's events through the application's analytics, and the
 * installer that binds it.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Games/ZazerOrivuv/Scripts/Analytics/IZazerOrivuvAnalyticsController.h"

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
class IAnalyticsController;
}

namespace Corvalenta::ZazerOrivuv
{
/* Holds no state of its own apart from the reference, so the calls may come in any order. */
class ZazerOrivuvAnalyticsController final : public Service, public IZazerOrivuvAnalyticsController
{
public:
    explicit ZazerOrivuvAnalyticsController(Application::IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendGameStarted(int totalLevelNumber, int attemptNumber) override;
    void BoostActivated(int levelNumber) override;
    void SendGameWon(int totalLevelNumber, int attemptNumber, int tapCount) override;
    void SendGameFailed(int totalLevelNumber, int attemptNumber, int tapCount) override;
    void SendRewardUIOpen(int levelNumber, int attemptNumber, bool hasAd) override;
    void SendRewardUIClose(int levelNumber, int attemptNumber, bool hasAd, bool hasWatchedAd,
                           bool hasWatchError) override;

private:
    /* Not owned. It must live as long as this service. */
    Application::IAnalyticsController& _analytics;
};

/* Kept apart from the service, so that setting up the container needs no instance of it. */
struct ZazerOrivuvAnalyticsInstaller
{
    void InstallBindings(Container& container) const;
};
}
