/*
 * Runs one battle from the stored progress to the stored result. `Run` needs both ages in
 * `_battle` to be set beforehand. It derives the battle's parameters from the save state and the
 * cards, starts the battle, attaches the tutorials, waits for a winner and passes the outcome to
 * `SaveResult`. Pausing works independently of that: `Initialize` combines several sources into
 * `BattlePauseSpeed`, a factor of 0 or 1 for the battle's speed.
 */
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattlePhaseController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/ApplicationPause/IApplicationPauseController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Core/Log.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Reactive/Streams.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleController.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleTutorialController.h"
#include "Games/VerurAvivezer/Scripts/Cards/CardsController.h"
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerCommands.h"
#include "Games/VerurAvivezer/Scripts/VerurAvivezerContext.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"
#include "Utils/Scope.h"

#include <algorithm>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

BattlePhaseController::BattlePhaseController(CurrentBattle& battle, IAdsController& ads,
                                             VerurAvivezerAnalyticsController& analytics,
                                             BattleController& battleController, BattleTutorialController& tutorials,
                                             CardsController& cards, IUniversalMetaController& universalMeta,
                                             IApplicationPauseController& applicationPause,
                                             ISaveStateController& saveState, IUIController& ui,
                                             ITargetFrameRateController& frameRates)
    : _battle(battle),
      _ads(ads),
      _analytics(analytics),
      _battleController(battleController),
      _tutorials(tutorials),
      _cards(cards),
      _universalMeta(universalMeta),
      _applicationPause(applicationPause),
      _saveState(saveState),
      _ui(ui),
      _frameRates(frameRates)
{
}

void BattlePhaseController::Initialize()
{
    // One source is enough to pause, and the battle goes on only when none of them applies. Focus
    // is inverted, since losing it is what pauses.
    OrLatest(_battle.IsGamePausedByUser, _universalMeta.IsBusy(), NotLatest(_applicationPause.IsFocused()),
             _ui.HasBlockingUIRoots(), _ads.IsShowingAd())
        .Subscribe(this, [this](bool isPaused) { _battle.State->BattlePauseSpeed.Set(isPaused ? 0 : 1); });
}

Task<BattleResult> BattlePhaseController::Run(const VerurAvivezerConfig& config, CancellationToken ct)
{
    const auto fluent = _frameRates.AddTarget(FrameRate::High);
    _frameRates.ResetFrameRateTracking();
    // Health values and costs come from the ages, so without both of them an empty result is
    // returned and nothing is saved.
    if (!_battle.PlayerAge || !_battle.EnemyAge)
    {
        LogError("Player and enemy age were not set in battle controller");
        co_return BattleResult{};
    }
    const VerurAvivezerSaveState& record = GetVerurAvivezerSaveState(_saveState);
    _analytics.SendStartBattle(AgeProgressOf(record), _battle.Progress().EnemyAgeIndex,
                               RatioOf(record.GameCurrency, _battle.PlayerAge->EvolutionCost));
    co_await _battleController.StartBattle(MakeParameters(config), ct);
    // The tutorials read the ages and subscribe to the battle's state. The scope ends them on
    // every way out of `Run`.
    const Utils::Scope lessons = _tutorials.HookToBattle(config);
    const Side winner = co_await _battleController.RunBattle(ct);

    // Stays as it is when the player gives up: no coins, no saved result and no star pass points.
    BattleResult result{.PlayerForfeitedBattle = true};
    if (winner != Side::Nobody)
    {
        result = co_await SaveResult(config, winner, ct);
        ct.ThrowIfCancelled(); // a player who has left meanwhile sees no result screen
    }
    _frameRates.SendFrameRateTrackingReport(VerurAvivezerContext::Id(), "td_battle_phase");
    co_return result;
}

BattleParameters BattlePhaseController::MakeParameters(const VerurAvivezerConfig& config) const
{
    const VerurAvivezerSaveState& record = GetVerurAvivezerSaveState(_saveState);
    const AgeConfig& age = *_battle.PlayerAge;
    // Only completed battles count, and the comparisons below are strict: with a threshold of 3, a
    // feature appears once 4 battles are completed, so in the fifth.
    const int total = record.TotalBattlesCompletedCount;
    // Food production stays fractional, while base health is rounded down: 105 times 1.1 is 115.5
    // and gives 115.
    return {
        .FoodPerSecond = age.GetFoodProductionAtLevel(record.CurrentAgeFoodUpgradeIndex) *
                         _cards.CalculateFoodProductionMultiplier(config),
        .PlayerBaseHealth = FloorToInt(age.GetBaseHealthAtLevel(record.CurrentAgeHealthUpgradeIndex) *
                                       _cards.CalculateBaseHealthMultiplier(config)),
        .EnemyBaseHealth = _battle.EnemyAge->EnemyHealthAtAge,
        .PlayerUnitDamageMultiplier = _cards.CalculateUnitDamageMultiplier(config),
        .PlayerUnitHealthMultiplier = _cards.CalculateUnitHealthMultiplier(config),
        .CoinsGainedMultiplier = _cards.CalculateCoinMultiplier(config),
        .HasUnlockedSecondUnit = record.HasSecondUnit,
        .HasUnlockedThirdUnit = record.HasThirdUnit,
        .ShowPauseButton = total > config.UnlockPauseAfterTotalBattles,
        .ShowBoostButtons = total > config.UnlockBoostButtonsAfterTotalBattles,
        .ShowRewardedAdForFood = total > config.UnlockRewardedAdForFoodAfterTotalBattles,
        .ShowRewardedAdForGameSpeed = total > config.UnlockRewardedAdForGameSpeedAfterTotalBattles,
        .CanAirdropsSpawn = total > config.UnlockAirdropsAfterTotalBattles,
    };
}

Task<BattleResult> BattlePhaseController::SaveResult(const VerurAvivezerConfig& config, Side winner,
                                                     CancellationToken ct)
{
    const bool wasWin = winner == Side::Player;
    const int unlocked = GetVerurAvivezerSaveState(_saveState).UnlockedEnemyAgeIndex;
    // Only a win against the newest unlocked age unlocks the next one. With `unlocked` at 2 and a
    // last index of 5, beating age 2 counts, while beating age 1 again does not. Ages are compared
    // by address, so `EnemyAge` must come from this same `config`.
    const bool isIncreasingEnemyAge =
        wasWin && config.TryGetAge(unlocked) == _battle.EnemyAge && unlocked < config.LastAgeIndex();
    // The minimum replaces a lower count and is not added to it: 12 collected coins and a minimum
    // of 20 pay 20.
    const int coins = std::max(_battle.State->CoinCount.Get(), _battleController.MinimumCoinsForBattle());
    // Saved before the wait below, so that a player who leaves while the points are granted keeps
    // the coins.
    _saveState.ModifyState(EndBattleSaveStateCommand{isIncreasingEnemyAge, coins});
    // A battle in which the player spawned no unit earns no star pass points, although its coins
    // are saved.
    if (_battle.Lane->PlayerSpawnedUnits() >= 1)
    {
        co_await _universalMeta.GainStarPassPoints(_battleController.GetStarCount(wasWin),
                                                   {"td", "b", wasWin ? "win" : "loss"}, Shared::FromMiddleOfScreen,
                                                   ct);
    }
    co_return BattleResult{coins, wasWin};
}
}
