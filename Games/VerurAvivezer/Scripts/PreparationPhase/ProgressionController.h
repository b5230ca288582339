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

// Handles what the player buys with coins between battles: units, upgrades and the next age. `age` is the player's age.
// The tasks take no token, and end at the latest when the game does.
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
    // Shows the unit next to the unit in the same slot of the selected enemy age.
    Task<> ShowUnitInfo(const VerurAvivezerConfig& config, const AgeConfig& age, int slot);

    // True from the press of the button until all popups of the evolution have closed.
    const ReadOnlyProperty<bool>& IsAttemptingToEvolve() const { return _isAttemptingToEvolve; }

private:
    // Returns the state before the purchase, for analytics. Empty if the player did not pay.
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
