#pragma once

#include "Application/Scripts/Analytics/AnalyticsEvent.h"
#include "Engine/Services/Service.h"

#include <string>
#include <vector>

namespace Corvalenta::Application
{
class IAnalyticsController;
}

namespace Corvalenta::RovivOvoduze
{
// How an upgrade was paid.
enum class RovivOvoduzeUpgradeMethod
{
    Cash,
    Ad,
    PremiumCurrency,
    TripleUpgrade // gems for three upgrades at once
};

class RovivOvoduzeAnalyticsController final : public Service
{
public:
    explicit RovivOvoduzeAnalyticsController(Application::IAnalyticsController& analytics);

    void SendItemUpgraded(std::string id, int level);
    void SendItemUnlocked(std::string id);
    void SendMilestoneAchieved(int level, int burgersSold); // not called yet
    void SendTableFed(int tableNumber);
    // `multiplier` is the sum for a power-up of money. `openOnes` names the types from which chance has chosen.
    void BoosterSpawned(std::string type, int index, float multiplier, std::string openOnes);
    void SendBoosterCollected(std::string type, float multiplier, int position);
    void SendUpgradeDone(bool isOfStaff, std::string type, int level, RovivOvoduzeUpgradeMethod method);
    void SendMoneyCollected(std::string source, int amount);
    void SendItemsCollected(std::string itemType, std::string source, int taken);
    void SendItemsDeposited(std::string itemType, std::string sink, int amount);

    // Steps of the tutorial. `pass` is 1 in the player's first round of work, 2 in later ones, and 3 when he learns to
    // pack boxes.
    void UnlockTutorialCompleted(std::string id);
    void SendMoneyCollectedTutorial();
    void SendFirstUnlockTutorialsShown();
    void SendBurgerPickupTutorial(int pass);
    void SendBurgerBroughtToCounterTutorial(int pass);
    void SendBurgerSellingTutorialShown(int pass);
    void SendCashierMoneyPickedUpTutorialShown(int pass);
    void SendPickUpTrashTutorialShown();
    void SendCollectTipsShown();
    void SendCleanupTutorialShown();
    void SendShowHireCashier();
    void SendBoostButtonTutorial();
    void ForcedStaffFreeUpgradeDone();
    void ForcedPlayerFreeUpgradeDone();
    void SendBurgerBroughtToPackingCounterTutorial();
    void SendBurgerBoxPickupTutorial();
    void SendBurgerBoxBroughtToCounterTutorial();
    void SendBurgerBoxSellingTutorialShown();

private:
    void Send(const char* name, std::vector<Application::AnalyticsParameter> parameters = {});

    Application::IAnalyticsController& _analytics;
};
}
