#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/VerurAvivezer/Scripts/Analytics/VerurAvivezerAnalyticsController.h"
#include "Games/VerurAvivezer/Scripts/Config/VerurAvivezerConfig.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"

#include <optional>

namespace Corvalenta::VerurAvivezer
{
class BattleSetupController;
class CardsController;
class EnemyAgeSelectionController;
class GameCurrencyController;
class NotificationDotsController;

// What coins buy between battles: units, upgrades and the next age. `age` is the player's. Each flow runs on by itself,
// until the game ends at the latest.
class ProgressionController final : public Service
{
public:
    ProgressionController(BattleSetupController& battleSetup, CardsController& cards,
                          EnemyAgeSelectionController& enemyAgeSelection, GameCurrencyController& gameCurrency,
                          NotificationDotsController& dots, VerurAvivezerAnalyticsController& analytics,
                          IMissionSystemController& missions, ISaveStateController& saveState,
                          IUIBlockerController& uiBlocker, IUIController& ui);

    Task<> PurchaseSecondUnit(const AgeConfig& age);
    Task<> PurchaseThirdUnit(const AgeConfig& age);
    Task<> UpgradeFoodProduction(const AgeConfig& age);
    Task<> UpgradeBaseHealth(const AgeConfig& age);
    Task<> EvolveAge(const AgeConfig& age, const AgeConfig& nextAge);
    // Beside the same unit of the enemy age that is selected.
    Task<> ShowUnitInfo(const VerurAvivezerConfig& config, const AgeConfig& age, int slot);

    // From the press of the button to the end of whatever comes of it.
    const ReadOnlyProperty<bool>& IsAttemptingToEvolve() const { return _isAttemptingToEvolve; }

private:
    // Empty if it was not paid. The report tells how things stood before.
    template <class TCommand>
    Task<std::optional<PurchaseReport>> Buy(const AgeConfig& age, int price, const char* source);

    BattleSetupController& _battleSetup;
    CardsController& _cards;
    EnemyAgeSelectionController& _enemyAgeSelection;
    GameCurrencyController& _gameCurrency;
    NotificationDotsController& _dots;
    VerurAvivezerAnalyticsController& _analytics;
    IMissionSystemController& _missions;
    ISaveStateController& _saveState;
    IUIBlockerController& _uiBlocker;
    IUIController& _ui;

    Property<bool> _isAttemptingToEvolve;
};
}
