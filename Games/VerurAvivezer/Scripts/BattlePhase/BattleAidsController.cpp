/*
 * Turns button presses into tasks that wait for an advertisement, a token payment or the pause
 * popup, and then change the shared `CurrentBattle`. A press goes through `Offer`, which starts
 * the matching task only while the battle is undecided. The three boosts that cost a token share
 * `TryPayBoost`, which pays, reports and counts before the effect is applied. Running boosts are
 * shortened by `CountDown`, which `BattleController` calls once per frame.
 */
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleAidsController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Core/Ref.h"
#include "Engine/Reactive/ReactiveList.h"
#include "Engine/Time/TimeSpan.h"
#include "Utils/Scene/ScopedValue.h"

#include <memory>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

BattleAidsController::BattleAidsController(CurrentBattle& battle, IAdsController& ads,
                                           IBoostTokensController& boostTokens, IUIController& ui,
                                           VerurAvivezerAnalyticsController& analytics)
    : _battle(battle), _ads(ads), _boostTokens(boostTokens), _ui(ui), _analytics(analytics)
{
}

void BattleAidsController::CountDown(float seconds)
{
    // The battle speed boost belongs to `CurrentBattle` and the two troop boosts to its `State`,
    // but all three lose the same time. Another timed boost would have to be added here to run
    // down with them.
    for (TimedBoost* const boost : {&_battle.BattleSpeedBoost, &_battle.State->SpeedBoost, &_battle.State->DamageBoost})
    {
        boost->CountDown(TimeSpan::FromSeconds(seconds));
    }
}

void BattleAidsController::RecheckFreeBoostTokenCheck()
{
    _battle.State->HasGottenFreeBoosts.Set(_boostTokens.HasReceivedFreeTutorialTokens());
}

Utils::Scope BattleAidsController::ForceBoostTokens()
{
    return Utils::ScopedValue(_isForcingBoostTokens, true);
}

void BattleAidsController::OnPauseButtonClicked()
{
    Offer(&BattleAidsController::Pause);
}

void BattleAidsController::OnExtraFoodPressed()
{
    Offer(&BattleAidsController::GainExtraFood);
}

void BattleAidsController::OnBattleSpeedPressed()
{
    Offer(&BattleAidsController::SpeedBattleUp);
}

void BattleAidsController::OnTroopSpeedBoostPressed()
{
    Offer(&BattleAidsController::BoostSpeed);
}

void BattleAidsController::OnTroopDamageBoostPressed()
{
    Offer(&BattleAidsController::BoostDamage);
}

void BattleAidsController::OnResurrectionBoostButtonPressed()
{
    Offer(&BattleAidsController::Resurrect);
}

// The battle is tested once, at the press. A task may resume after the battle has been decided, so
// what it needs then must be held or tested by the task itself, as `Pause` and `Resurrect` do with
// the lane.
void BattleAidsController::Offer(Task<> (BattleAidsController::*aid)(CancellationToken))
{
    if (_battle.IsUndecided())
    {
        (this->*aid)(DestructionToken()).Forget();
    }
}

Task<> BattleAidsController::Pause(CancellationToken ct)
{
    // If the battle has ended meanwhile, the pause is kept, so that units do not move behind the result.
    const Utils::Scope paused([this, wasPaused = _battle.IsGamePausedByUser.Get()]
                              { _battle.IsGamePausedByUser.Set(wasPaused || !_battle.IsUndecided()); });
    // Must come after the scope has captured the old value. Otherwise `wasPaused` would be true
    // each time, and closing the popup would not resume the battle.
    _battle.IsGamePausedByUser.Set(true);
    const Ref<VerurAvivezerBattleEngine> lane = _battle.Lane;
    const auto popup = MakeHandle<PausePopupUIHandle>({lane->WinningSide()});
    co_await _ui.ShowUI(popup, ct);
    // The lane may be gone when the popup closes, hence the test of the `Ref`. A response other
    // than `Exit` just ends the scope.
    if (lane && popup->Result() == PausePopupUIHandle::Response::Exit)
    {
        lane->ConcludeFightByForfeit();
    }
}

Task<> BattleAidsController::GainExtraFood(CancellationToken ct)
{
    // Holds the state from before the advertisement, so that the food and the counter go to that
    // battle even if `_battle.State` is replaced meanwhile.
    const std::shared_ptr<BattleState> state = _battle.State;
    if (co_await _ads.ShowPreloadedRewardedAd("td_extra_food", ct))
    {
        const int foodGained = _battle.CalculateFoodForRewardedAd();
        ++state->ExtraFoodCollected;
        state->FoodBarCount.Set(state->FoodBarCount.Get() + static_cast<float>(foodGained));
        // Ends the offer after one use. `StartBattle` sets it again from the battle's parameters.
        state->ShowRewardedAdForFood.Set(false);
        _analytics.SendWatchedExtraFoodAd(_battle.Progress(), foodGained);
    }
}

Task<> BattleAidsController::SpeedBattleUp(CancellationToken ct)
{
    if (co_await _ads.ShowPreloadedRewardedAd("td_battle_speed", ct))
    {
        _analytics.SendActivateTimeSpeedUp(_battle.Progress());
        ++_battle.State->SpeedUpsUsed;
        const BattleConfig* const config = _battle.Config;
        // A second advertisement starts the full time again. The rest of the first one is not added.
        _battle.BattleSpeedBoost.Reset();
        // Without a config, the factor 1 for one second leaves the speed as it is.
        _battle.BattleSpeedBoost.Extend(config ? config->BattleSpeedBoostEffect : 1,
                                        TimeSpan::FromSeconds(config ? config->BattleSpeedBoostDuration : 1));
    }
}

Task<bool> BattleAidsController::TryPayBoost(const char* source, BoostReport report, CancellationToken ct)
{
    // Read before the wait, so that the payment and the report agree even if the scope of
    // `ForceBoostTokens` ends in between.
    const bool isForced = _isForcingBoostTokens;
    // Nothing is saved with the payment, because a boost ends with its battle.
    if (!co_await _boostTokens.TryUseTokens(1, {}, {"td", source}, isForced, ct))
    {
        co_return false;
    }
    (_analytics.*report)(_battle.Progress(), isForced);
    ++_battle.State->BoostTokensUsed;
    co_return true;
}

Task<> BattleAidsController::BoostSpeed(CancellationToken ct)
{
    const BattleConfig* const config = _battle.Config;
    // The config is tested first, so that no token is spent on a boost without known strength and
    // duration.
    if (config &&
        co_await TryPayBoost("troop_speed_boost", &VerurAvivezerAnalyticsController::SendActivateSpeedBoost, ct))
    {
        _battle.State->SpeedBoost.Extend(config->TroopSpeedBoost,
                                         TimeSpan::FromSeconds(config->TroopSpeedBoostDuration));
    }
}

Task<> BattleAidsController::BoostDamage(CancellationToken ct)
{
    const BattleConfig* const config = _battle.Config;
    if (config &&
        co_await TryPayBoost("troop_damage_boost", &VerurAvivezerAnalyticsController::SendActivateAttackBoost, ct))
    {
        _battle.State->DamageBoost.Extend(config->TroopDamageBoost,
                                          TimeSpan::FromSeconds(config->TroopDamageBoostDuration));
    }
}

Task<> BattleAidsController::Resurrect(CancellationToken ct)
{
    const std::shared_ptr<BattleState> state = _battle.State;
    ReactiveList<TroopData>& dead = state->DeadPlayerTroops;
    // With nobody to revive, the task ends before a token is spent.
    if (dead.IsEmpty())
    {
        co_return;
    }
    // A copy, since the list can change during the payment. `BattleController` does not add
    // resurrected troops to this list when they fall, so they cannot be revived a second time.
    const TroopData troop = dead.Values().back();
    if (co_await TryPayBoost("resurrection_boost", &VerurAvivezerAnalyticsController::SendActivateReviveBoost, ct) &&
        _battle.Lane)
    {
        _battle.SpawnPlayerTroop(troop, /*isResurrected=*/true);
        // Tested again after the wait, because an empty list would give the index -1.
        if (!dead.IsEmpty())
        {
            dead.RemoveAt(dead.Count().Get() - 1);
        }
    }
}
}
