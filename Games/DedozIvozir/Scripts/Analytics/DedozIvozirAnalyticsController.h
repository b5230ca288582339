/*
 * Declares the service that reports the progress of a game as analytics events. Callers see only
 * the interface, which also names the enumerations used in the signatures. The object holds
 * nothing but a reference to the application's analytics controller, so its methods can be called
 * in any order, and calling one twice reports the moment twice.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Games/DedozIvozir/Scripts/Analytics/IDedozIvozirAnalyticsController.h"

namespace Corvalenta::Application
{
/* A forward declaration is enough, because this header only stores a reference; the source file
   includes the full type to send events. */
class IAnalyticsController;
}

namespace Corvalenta::DedozIvozir
{
class DedozIvozirAnalyticsController final : public Service, public IDedozIvozirAnalyticsController
{
public:
    explicit DedozIvozirAnalyticsController(Application::IAnalyticsController& analytics) : _analytics(analytics) {}

    void ShowMenu(int levelIndex, int levelAttempts) override;
    void StartLevel(int levelIndex, int levelAttempts) override;
    void StartFight(int levelIndex, int levelAttempts, float playerHpToBossHpRatio) override;
    void FightWon(int levelIndex, int levelAttempts, int sizeScore, float playerHpPercentage) override;
    void PlayerDiedRunning(int levelIndex, int levelAttempts, int sizeScore, float levelCompletePercentage,
                           DeathSource deathSource) override;
    void PlayerDiedFighting(int levelIndex, int levelAttempts, int sizeScore, float bossHpPercentage) override;
    void WinResultScreen(int levelIndex, int levelAttempts, ScoreWallHitState wallHitState, float multiplier,
                         int coinsCollected, int coinsAfter) override;
    void KickLevelUpgrade(int kickLevelIndex, int level, int levelAttempts, int currencyCost, int coinsAfter,
                          PurchaseSource purchaseSource) override;
    void WallLevelUpgrade(int wallLevelIndex, int level, int levelAttempts, int currencyCost, int coinsAfter,
                          PurchaseSource purchaseSource) override;
    void CloseFailScreen(int levelIndex, int levelAttempts, CloseSource closeSource,
                         float levelCompletePercentage) override;
    void ReviveAdRewarded(int levelIndex, int levelAttempts, DeathSource deathSource,
                          float levelCompletePercentage) override;
    void WinResultScreenClose(int levelIndex, int levelAttempts) override;
    void WinAdMultiplierRewarded(int levelIndex, int levelAttempts, int multiplier, int rewardAmount,
                                 int coinsAfter) override;
    void EnterRageMode(int levelIndex, int levelAttempts, float levelCompletePercentage) override;

private:
    /* Not owned: the controller must outlive this service. It is the only member, so no count of
       attempts or levels is kept here, and callers must pass them with every event. */
    Application::IAnalyticsController& _analytics;
};
}
