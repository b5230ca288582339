/*
 * Spends the player's coins on units, upgrades and the next age. Each purchase goes through `Buy`,
 * which hands the price and a save command to the currency service and returns a report if the
 * player paid. Purchase analytics and missions depend on that report, so an unpaid attempt does
 * not count there. Callers get no new values back, as these reach the screens through the save.
 * `EvolveAge` adds a confirmation, and while it runs `_isAttemptingToEvolve` holds back the start
 * of a battle.
 */
#include "Games/VerurAvivezer/Scripts/PreparationPhase/ProgressionController.h"

#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/MissionSystem/Mission.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Tasks/Flows.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleSetupController.h"
#include "Games/VerurAvivezer/Scripts/EnemyAgeSelection/EnemyAgeSelectionController.h"
#include "Games/VerurAvivezer/Scripts/GameCurrency/GameCurrencyController.h"
#include "Games/VerurAvivezer/Scripts/NotificationDots/NotificationDotsController.h"
#include "Games/VerurAvivezer/Scripts/Progression/UI/ProgressionPopups.h"
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerCommands.h"
#include "Utils/Scene/ScopedValue.h"
#include "Utils/Scope.h"

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

namespace
{
const MissionTypeId FOOD_UPGRADED_MISSION_ID{"food-production-upgraded"};
const MissionTypeId BASE_HEALTH_UPGRADED_MISSION_ID{"base-health-upgraded"};
// Shared by the attempt to cover missing coins and the purchase itself, so that both name the same
// source.
constexpr const char* EvolutionSource = "evolve-age";
}

ProgressionController::ProgressionController(BattleSetupController& battleSetup, CardsController& cards,
                                             EnemyAgeSelectionController& enemyAgeSelection,
                                             GameCurrencyController& gameCurrency, NotificationDotsController& dots,
                                             VerurAvivezerAnalyticsController& analytics,
                                             IMissionSystemController& missions, ISaveStateController& saveState,
                                             IUIBlockerController& uiBlocker, IUIController& ui)
    : _battleSetup(battleSetup),
      _cards(cards),
      _enemyAgeSelection(enemyAgeSelection),
      _gameCurrency(gameCurrency),
      _dots(dots),
      _analytics(analytics),
      _missions(missions),
      _saveState(saveState),
      _uiBlocker(uiBlocker),
      _ui(ui)
{
}

template <class TCommand>
Task<std::optional<PurchaseReport>> ProgressionController::Buy(const AgeConfig& age, int price, const char* source)
{
    // Taken before the payment, so that progress and coins describe the moment of the decision.
    // Both amounts are relative to the age's evolution cost, so they can be compared across ages.
    const PurchaseReport report{AgeProgressOf(GetVerurAvivezerSaveState(_saveState)),
                                _gameCurrency.GetCurrentAmountRatio(age.EvolutionCost),
                                RatioOf(price, age.EvolutionCost)};
    const bool isPaid =
        co_await _gameCurrency.TrySpendWithCommand(TCommand{{price}}, age, {"td", source}, DestructionToken());
    co_return isPaid ? std::optional(report) : std::nullopt;
}

Task<> ProgressionController::PurchaseSecondUnit(const AgeConfig& age)
{
    if (const auto report =
            co_await Buy<PurchaseSecondUnitSaveStateCommand>(age, age.SecondUnitPurchaseCost, "second-unit"))
    {
        _analytics.SendPurchaseSecondUnit(*report);
    }
}

Task<> ProgressionController::PurchaseThirdUnit(const AgeConfig& age)
{
    if (const auto report =
            co_await Buy<PurchaseThirdUnitSaveStateCommand>(age, age.ThirdUnitPurchaseCost, "third-unit"))
    {
        _analytics.SendPurchaseThirdUnit(*report);
    }
}

Task<> ProgressionController::UpgradeFoodProduction(const AgeConfig& age)
{
    // Read before `Buy`, because the purchase raises it: the price and the report must both refer
    // to the level that the player leaves.
    const int level = GetVerurAvivezerSaveState(_saveState).CurrentAgeFoodUpgradeIndex;
    if (const auto report = co_await Buy<UpgradeFoodProductionSaveStateCommand>(
            age, age.GetFoodProductionUpgradeCost(level), "upgrade-food"))
    {
        _analytics.SendUpgradeFoodProduction(*report, level);
        // Reached after a successful payment, so the mission counts purchases and not presses.
        _missions.AdvanceMission(FOOD_UPGRADED_MISSION_ID, MissionProgress{1}, SaveNow);
    }
}

Task<> ProgressionController::UpgradeBaseHealth(const AgeConfig& age)
{
    // As with food, this is the level from before the purchase.
    const int level = GetVerurAvivezerSaveState(_saveState).CurrentAgeHealthUpgradeIndex;
    if (const auto report =
            co_await Buy<UpgradeBaseHealthSaveStateCommand>(age, age.GetBaseHealthUpgradeCost(level), "upgrade-health"))
    {
        _analytics.SendUpgradeBaseHealth(*report, level);
        _missions.AdvanceMission(BASE_HEALTH_UPGRADED_MISSION_ID, MissionProgress{1}, SaveNow);
    }
}

Task<> ProgressionController::EvolveAge(const AgeConfig& age, const AgeConfig& nextAge)
{
    const CancellationToken ct = DestructionToken();
    const auto block = _uiBlocker.AddUIBlock(UIBlockType::Blocked);
    // Holds until this function is left, early returns included.
    // `PreparationPhaseController::Prepare` waits for false before the battle, and the evolution
    // tutorial waits for true.
    const Utils::Scope attempt = Utils::ScopedValue(_isAttemptingToEvolve, true);
    if (_gameCurrency.CurrentAmount().Get() < age.EvolutionCost)
    {
        // With too few coins the currency service tries to cover the price, and the attempt ends
        // whatever comes of it. To evolve, the player has to press again.
        co_await _gameCurrency.TryToEnsureAmount(age.EvolutionCost, age, {"td", EvolutionSource}, ct);
        co_return;
    }
    const auto confirmation = MakeHandle<EvolutionConfirmationUIHandle>({nextAge});
    _ui.ShowUI(confirmation, ct).Forget();
    co_await confirmation->WaitUntilHide(ct);
    // Whatever is not a clear yes ends the attempt before any coins are spent.
    if (confirmation->Result() != true)
    {
        co_return;
    }
    // `age` and `nextAge` still mean the ages at the time of the press, although this purchase
    // moves the saved age on.
    const auto report = co_await Buy<EvolvePlayerAgeSaveStateCommand>(age, age.EvolutionCost, EvolutionSource);
    if (!report)
    {
        co_return;
    }
    // The report dates from before the payment: leaving age index 2 gives 2 + 1 = 3, the age just
    // reached.
    _analytics.SendEvolveAge({report->Player.AgeIndex + 1, report->Player.AgeBattleCount},
                             report->RelativeCurrentGameCurrencyAmount);
    // Opening the progression section does not clear this dot, so it is put out here.
    _dots.ClearDots(Dots::AgeEvolution);
    _enemyAgeSelection.ResetSelectedAge();
    // Both run at once, and the attempt lasts until the slower one is done, so the battle waits
    // for the switch to the new age.
    co_await WhenAll(_battleSetup.SwitchPlayerAge(nextAge, ct), _ui.ShowUI(MakeHandle<NewAgeUIHandle>({nextAge}), ct));
}

Task<> ProgressionController::ShowUnitInfo(const VerurAvivezerConfig& config, const AgeConfig& age, int slot)
{
    // Sets the unit beside the one in the same slot of the selected enemy's age, so `slot` must
    // exist in both. If the config has no such age, no popup opens.
    if (const AgeConfig* const enemyAge = config.TryGetAge(_enemyAgeSelection.CurrentSelectedAge()))
    {
        co_await _ui.ShowUI(MakeHandle<UnitInfoUIHandle>({*age.Units().at(slot), *enemyAge->Units().at(slot),
                                                          ReactiveCardsMultipliers::Of(_cards, config)}),
                            DestructionToken());
    }
}
}
