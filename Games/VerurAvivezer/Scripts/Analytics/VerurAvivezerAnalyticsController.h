#pragma once

#include "Application/Scripts/Analytics/AnalyticsEvent.h"
#include "Engine/Services/Service.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleResult.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"
#include "Utils/Values/BreadCrumb.h"

#include <string>
#include <vector>

namespace Corvalenta::VerurAvivezer
{
struct CardConfig;

// `part` as a share of `whole`, or 0 if `whole` is 0.
inline float RatioOf(int part, int whole)
{
    return whole != 0 ? static_cast<float>(part) / static_cast<float>(whole) : 0;
}

// The player's progress through the ages.
struct AgeProgress
{
    int AgeIndex = 0;
    int AgeBattleCount = 0;
};

// The state of a battle when an event is sent.
struct BattleProgress
{
    AgeProgress Player;
    int EnemyAgeIndex = 0;
    // Number of killed enemies, divided by the number of enemies in one round of waves.
    float Progress = 0;
    TimeSpan TimePassed;
};

struct BattleSummary
{
    Side WinningSide = Side::Nobody;
    float RelativeGameCurrencyEarned = 0;
    std::string KillingBlowUnitId;
    int BoostTokensUsed = 0;
    int AirDropsCollected = 0;
    bool HasWatchedFoodAd = false;
    bool HasActivatedSpeedUp = false;
    int PlayerUnitsSpawned = 0;
};

// A purchase for coins. Amounts are shares of the cost of evolving to the next age.
struct PurchaseReport
{
    AgeProgress Player;
    float RelativeCurrentGameCurrencyAmount = 0;
    float RelativeGameCurrencyCost = 0;
};

enum class Tutorial
{
    SpawnUnit,
    UpgradeFood,
    UpgradeHealth,
    EvolutionTeaser,
    Summon,
    CardUpgrade,
    BoostToken,
    AirDrop
};

// Builds and sends all analytics events of this game. Ratios and relative amounts of coins are shares of the cost of
// evolving to the next age.
class VerurAvivezerAnalyticsController final : public Service
{
public:
    explicit VerurAvivezerAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendStartBattle(AgeProgress player, int enemyAgeIndex, float gameCurrencyRatio);
    void SendBattleCompleted(const BattleProgress& battle, const BattleSummary& summary);
    void SendWatchedDoubleRewardAd(AgeProgress player, int enemyAgeIndex, Side winningSide, float relativeReward);
    void SendWatchedExtraFoodAd(const BattleProgress& battle, int foodGained);

    // `upgradeIndex` is the level before the upgrade.
    void SendUpgradeFoodProduction(const PurchaseReport& purchase, int upgradeIndex);
    void SendUpgradeBaseHealth(const PurchaseReport& purchase, int upgradeIndex);
    void SendPurchaseSecondUnit(const PurchaseReport& purchase);
    void SendPurchaseThirdUnit(const PurchaseReport& purchase);
    // `player` has the index of the new age, but the number of battles in the old one.
    void SendEvolveAge(AgeProgress player, float relativeCurrentGameCurrencyAmount);
    void SendPurchaseGameCurrency(AgeProgress player, const Utils::BreadCrumb& source);
    void SendSummonCard(AgeProgress player, bool isTutorial, bool isMultiSummon, bool isNew, int cardIndex,
                        const CardConfig& config);
    void SendUpgradeCard(AgeProgress player, bool isTutorial, int cardIndex, int cardLevelIndex,
                         const CardConfig& config);

    void SendActivateTimeSpeedUp(const BattleProgress& battle);
    void SendActivateReviveBoost(const BattleProgress& battle, bool isForced);
    void SendActivateSpeedBoost(const BattleProgress& battle, bool isForced);
    void SendActivateAttackBoost(const BattleProgress& battle, bool isForced);

    void SendTutorialStart(Tutorial tutorial);
    void SendTutorialComplete(Tutorial tutorial);
    void SendEvolutionTutorialStart(AgeProgress player);
    void SendEvolutionTutorialComplete(AgeProgress player);

private:
    void Send(const char* name, std::vector<Application::AnalyticsParameter> parameters = {});

    IAnalyticsController& _analytics;
};

struct VerurAvivezerSaveState;
AgeProgress AgeProgressOf(const VerurAvivezerSaveState& record);
}
