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

// A share for analytics; 0 of nothing.
inline float RatioOf(int part, int whole)
{
    return whole != 0 ? static_cast<float>(part) / static_cast<float>(whole) : 0;
}

// Where the player stands.
struct AgeProgress
{
    int AgeIndex = 0;
    int AgeBattleCount = 0;
};

// How far a battle has come.
struct BattleProgress
{
    AgeProgress Player;
    int EnemyAgeIndex = 0;
    // Kills by the units of one round of waves.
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

// Amounts are shares of the age's evolution cost.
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

// Puts all events of the game together.
class VerurAvivezerAnalyticsController final : public Service
{
public:
    explicit VerurAvivezerAnalyticsController(IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendStartBattle(AgeProgress player, int enemyAgeIndex, float gameCurrencyRatio);
    void SendBattleCompleted(const BattleProgress& battle, const BattleSummary& summary);
    void SendWatchedDoubleRewardAd(AgeProgress player, int enemyAgeIndex, Side winningSide, float relativeReward);
    void SendWatchedExtraFoodAd(const BattleProgress& battle, int foodGained);

    // `upgradeIndex` is the level that was left.
    void SendUpgradeFoodProduction(const PurchaseReport& purchase, int upgradeIndex);
    void SendUpgradeBaseHealth(const PurchaseReport& purchase, int upgradeIndex);
    void SendPurchaseSecondUnit(const PurchaseReport& purchase);
    void SendPurchaseThirdUnit(const PurchaseReport& purchase);
    // The new age, with the battles of the old one.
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
