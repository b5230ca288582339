/*
 * Passes the game's events on to the application's analytics through one method for each kind of
 * event. Callers supply every level number, count and amount, so they must read a value before a
 * command changes it.
 */
#pragma once

#include "Engine/Services/Service.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/GrowthEater/Scripts/GrowthEaterStatic.h"

#include <string>
#include <vector>

namespace Corvalenta::Application
{
class IAnalyticsController;
}

namespace Corvalenta::GrowthEater
{
struct SkinPayment
{
    PurchaseType PaidWith = PurchaseType::soft_currency;
    int GameCurrencyCost = 0;
    // The balance from before the payment, so a caller must read it before it applies the
    // purchase.
    int GameCurrencyBefore = 0;
    int PremiumCurrencyCost = 0;
    int PremiumCurrencyBefore = 0;
};

// `attempt` is how often the level has been lost. `extendCount` is how often the player had extended the time in this
// run before the event.
class GrowthEaterAnalyticsController final : public Service
{
public:
    explicit GrowthEaterAnalyticsController(Application::IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendLoadLevel(int level, int attempt);
    void SendStartLevel(int level, int attempt, const std::string& skinId, int skinLevel,
                        const std::vector<MenuBoostType>& activeBoosts, int sizeLevel, int timeLevel, int expLevel);
    void SendShowTimeExtensionPopup(int level, int attempt, int extendCount);
    // `OfferMoreTime` sends this before the counter goes up, so the first extension is reported
    // with an `extendCount` of 0.
    void SendContinueLevel(int level, int attempt, int extendCount);
    void SendStartBossFight(int level, int attempt, int extendCount);
    void SendFinishBossFight(int level, int attempt, int extendCount, bool isWin, TimeSpan duration);
    // After a win `level` is already the number of the next level, while `attempt` still belongs
    // to the run that has just ended.
    void SendShowRewardScreen(int level, int attempt, int extendCount, bool isWin, int coins);
    // `extraCoins` leaves out the coins already given: 50 coins with a multiplier of 3 are
    // reported as 100.
    void SendMultiplyRewards(int level, int attempt, int extendCount, bool isWin, int extraCoins, int multiplier);
    void SendDiscardRewardScreen(int level, int attempt, int extendCount, bool isWin, int coins);
    void SendOpenSkins(int level);
    void SendSelectSkin(int level, const std::string& skinId);
    void SendPurchaseSkin(int level, const std::string& skinId, const SkinPayment& payment);
    void SendPurchaseSkinUpgrade(int level, const std::string& skinId, int skinLevelBefore, const SkinPayment& payment);
    void SendUseUpgrade(int level, int attempt, UpgradeType type, const std::string& source, int cost, int coinsBefore);
    void SendUseBoost(int level, int attempt, MenuBoostType type, const std::string& source, int cost,
                      int tokensBefore);

private:
    Application::IAnalyticsController& _analytics;
};
}
