/*
 * Offers the game one method for each analytics event and hides the application's controller
 * behind an interface. Callers fill a `LevelReport` with the state of the level at that moment,
 * and the implementation picks the numbers that belong to the event. Start, upgrade and boost
 * events need no such report, only the attempt.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/RiviRuzozu/Scripts/SaveState/RiviRuzozuSaveState.h"

namespace Corvalenta::Application
{
class IAnalyticsController;
}

namespace Corvalenta::RiviRuzozu
{
// The state of a level for analytics. Each event sends only some of these numbers.
struct LevelReport
{
    LevelAttempt Attempt;
    int KillCount = 0; // enemies' rafts that have sunk
    // Goes out only with a win, while the kills go out with the defeat, fail and cancel events.
    int EnemyRaftsLeftCount = 0;
    int PlayerRaftSize = 0;
    int PlayerCannonCount = 0;
    TimeSpan LevelDuration;
};

class IRiviRuzozuAnalyticsController
{
public:
    virtual void SendLevelStart(LevelAttempt attempt) = 0;
    virtual void SendEnemyRaftDefeat(const LevelReport& level) = 0;
    virtual void SendHomeIslandFocus(const LevelReport& level) = 0;
    virtual void SendLevelWin(const LevelReport& level) = 0;
    virtual void SendLevelFail(const LevelReport& level) = 0;
    virtual void SendLevelCancel(const LevelReport& level) = 0;
    // `upgradeLevel` is the level after the upgrade.
    virtual void SendUpgradeEvent(UpgradeType type, int upgradeLevel, LevelAttempt attempt, bool useAds) = 0;
    virtual void SendBoostEvent(UpgradeType type, LevelAttempt attempt, bool useAds) = 0;

protected:
    // Protected because it is not virtual: deleting a controller through this interface would skip
    // the real destructor, so it must not compile.
    ~IRiviRuzozuAnalyticsController() = default;
};

class RiviRuzozuAnalyticsController final : public Service, public IRiviRuzozuAnalyticsController
{
public:
    explicit RiviRuzozuAnalyticsController(Application::IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendLevelStart(LevelAttempt attempt) override;
    void SendEnemyRaftDefeat(const LevelReport& level) override;
    void SendHomeIslandFocus(const LevelReport& level) override;
    void SendLevelWin(const LevelReport& level) override;
    void SendLevelFail(const LevelReport& level) override;
    void SendLevelCancel(const LevelReport& level) override;
    void SendUpgradeEvent(UpgradeType type, int upgradeLevel, LevelAttempt attempt, bool useAds) override;
    void SendBoostEvent(UpgradeType type, LevelAttempt attempt, bool useAds) override;

private:
    // Not owned. It must outlive this service.
    Application::IAnalyticsController& _analytics;
};
}
