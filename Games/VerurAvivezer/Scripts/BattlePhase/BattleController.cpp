/*
 * Drives a battle frame by frame and turns its events into food, coins, mission progress and
 * analytics. `StartBattle` must come first: it resets the shared state, opens the screen and
 * subscribes to the lane, and `RunBattle` then loops until a side is decided. Between frames,
 * presses of the spawn button spend the food that the frames produce. Kills come back as events of
 * the lane and are passed on to the loot and mission controllers. After the decision, the order
 * is: wait for the coins, close the screen, report, save the missions.
 */
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleController.h"

#include "Application/Scripts/MissionSystem/IMissionSystemController.h"
#include "Application/Scripts/MissionSystem/Mission.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleAidsController.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleLootController.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/EnemyPlayerBattleController.h"
#include "Shared/Scripts/UniversalMeta/IUniversalMetaController.h"

#include <algorithm>
#include <fmt/format.h>
#include <functional>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

namespace
{
// Limits the wait in `WaitForBasesAndCoins`, so that a coin which does not arrive cannot hold up
// the result.
constexpr double LongestWaitForCoins = 10; // seconds

const MissionTypeId FOOD_GATHERED_MISSION_ID{"food-gathered"};
// Indexed by the unit's position in `PlayerAge->Units()`, so the order must be the same, and a
// fourth unit would need a fourth entry.
const MissionTypeId UNITS_SPAWNED_MISSION_IDS[] = {
    MissionTypeId{"first-unit-spawned"}, MissionTypeId{"second-unit-spawned"}, MissionTypeId{"third-unit-spawned"}};
const MissionTypeId KILL_FIRST_UNITS_MISSION_ID{"kill-first-unit"};
const MissionTypeId KILL_WAVES_OF_UNITS_MISSION_ID{"kill-waves-of-units"};
const MissionTypeId FINISH_BATTLE_MISSION_ID{"finish-battle"};
}

BattleController::BattleController(CurrentBattle& battle, BattleAidsController& aids, BattleLootController& loot,
                                   IUIController& ui, EnemyPlayerBattleController& enemyPlayer,
                                   VerurAvivezerAnalyticsController& analytics, ITweenedIconsController& tweenedIcons,
                                   IUniversalMetaController& universalMeta, IMissionSystemController& missions)
    : _battle(battle),
      _aids(aids),
      _loot(loot),
      _ui(ui),
      _enemyPlayer(enemyPlayer),
      _analytics(analytics),
      _tweenedIcons(tweenedIcons),
      _universalMeta(universalMeta),
      _missions(missions)
{
}

void BattleController::Initialize()
{
    // Subscribed once, because this controller keeps the same `_enemyPlayer` for all battles. The
    // lane is taken from `_battle` for each battle, so `StartBattle` subscribes to its events.
    _enemyPlayer.OnWaveStarted.Subscribe(this, &BattleController::HandleWaveStarting);
}

Task<> BattleController::StartBattle(BattleParameters parameters, CancellationToken ct)
{
    const AgeConfig& age = *_battle.PlayerAge;
    BattleState& state = *_battle.State;
    // Kept for the whole battle: food, spawned units, air drops and coins are calculated from
    // these parameters long after this method has returned.
    _battle.Parameters = parameters;
    state.FoodBarCount.Set(static_cast<float>(age.StartingFood));
    _aids.RecheckFreeBoostTokenCheck();
    _battle.IsGamePausedByUser.Set(false);
    state.ShowBoostButtons.Set(parameters.ShowBoostButtons);
    state.ShowPauseButton.Set(parameters.ShowPauseButton);
    state.ShowRewardedAdForFood.Set(parameters.ShowRewardedAdForFood);
    state.ShowRewardedAdForGameSpeed.Set(parameters.ShowRewardedAdForGameSpeed);
    state.IsBattleUIOpen.Set(true);

    // A locked unit is passed as null instead of being left out, so the other units keep their
    // slots.
    const auto screen = MakeHandle<BattleUIHandle>({
        .Battle = _battle.State,
        .BattleSpeedBoostLeft = _battle.BattleSpeedBoost.Duration,
        .FoodForRewardedAd = _battle.CalculateFoodForRewardedAd(),
        .Units = {age.FirstUnit.Get(), parameters.HasUnlockedSecondUnit ? age.SecondUnit.Get() : nullptr,
                  parameters.HasUnlockedThirdUnit ? age.ThirdUnit.Get() : nullptr},
        .TweenedIcons = _tweenedIcons,
        .Callbacks = *this,
        .Aids = _aids,
    });
    // Not awaited, because the task of `ShowUI` lasts until the screen is closed. `WaitUntilShown`
    // below waits only for the opening.
    _ui.ShowUI(screen, ct).Forget();

    VerurAvivezerBattleEngine& lane = *_battle.Lane;
    lane.ConfigureAtBattleStart(parameters.PlayerBaseHealth, parameters.EnemyBaseHealth);
    lane.UnitKilled.Subscribe(this, &BattleController::UnitWasKilledInBattle);
    lane.EnemyBaseHpLost.Subscribe(this, [this](const Ref<ITroop>& base, float damage)
                                   { _loot.HandleCoinForBaseHp(*base, damage); });
    lane.PlayRoundStartSound();
    _enemyPlayer.SetupForBattle(*_battle.EnemyAge);
    co_await screen->WaitUntilShown(ct);
    _loot.SetHighlightRect(screen->HighlightRect);
}

Task<Side> BattleController::RunBattle(CancellationToken ct)
{
    while (_battle.IsUndecided())
    {
        RunFrame();
        co_await NextFrame();
    }
    // If the pause popup is still open, the scope in `BattleAidsController::Pause` keeps this
    // value, because the battle is decided by then.
    _battle.IsGamePausedByUser.Set(true);
    // `Side::Nobody` is a decided result too. It skips the wait for coins and the mission for a
    // finished battle, but is still reported.
    const Side winningSide = *_battle.Lane->WinningSide().Get();
    if (winningSide != Side::Nobody)
    {
        co_await WaitForBasesAndCoins(ct);
    }
    _battle.State->IsBattleUIOpen.Set(false);
    // Sent after the wait, so that coins counted during it are part of the reported `CoinCount`.
    SendBattleCompleteAnalyticsEvent(winningSide);
    if (winningSide != Side::Nobody)
    {
        _missions.AdvanceMission(FINISH_BATTLE_MISSION_ID, MissionProgress{1}, SaveNow);
    }
    // Food, spawns and kills were advanced with `SaveLater`. The flush is outside the condition,
    // so that their progress is also written when nobody has won.
    _missions.FlushMissionState();
    co_return winningSide;
}

void BattleController::RunFrame()
{
    BattleState& state = *_battle.State;
    // Two times are needed: `seconds` moves food and enemies, while the boosts run down in
    // `unpaused` time. With a frame of 0.02 s, a pause speed of 1 and a multiplier of 1.5, the
    // battle advances by 0.03 s, but the boosts lose 0.02 s. At a pause speed of 0, both stand
    // still.
    const float unpaused = DeltaTime() * state.BattlePauseSpeed.Get();
    const float seconds = unpaused * _battle.BattleSpeedBoost.Multiplier.Get();
    state.PassedEffectiveBattleTime += TimeSpan::FromSeconds(seconds);
    RunFoodLogic(seconds);
    _enemyPlayer.UpdateCycle(seconds);
    _battle.Lane->UpdateCycle();
    // Comes last, so that the frame in which a boost runs out is still played with it.
    _aids.CountDown(unpaused);
}

void BattleController::RunFoodLogic(float seconds)
{
    Property<float>& food = _battle.State->FoodBarCount;
    // The bar keeps fractions, but the mission counts whole units. With 0.25 food per frame, the
    // four frames from 7 to 8 report 1 in all. Food from advertisements is added outside this
    // method, so it does not count as gathered.
    const int before = ToInt(food.Get());
    food.Set(food.Get() + _battle.Parameters.FoodPerSecond * seconds);
    if (const int gained = ToInt(food.Get()) - before; gained >= 1)
    {
        _missions.AdvanceMission(FOOD_GATHERED_MISSION_ID, MissionProgress{gained}, SaveLater);
    }
}

Task<> BattleController::WaitForBasesAndCoins(CancellationToken ct)
{
    try
    {
        co_await WaitUntil([this] { return _battle.Lane->LessThanTwoBasesAlive(); });
        // `std::logical_not` makes the counter a condition that is met at 0 coins. The race ends
        // with that or with the time limit, whichever is first.
        co_await Race(First(_battle.State->ActiveCoinsCounter, std::logical_not<>{}), Delay(LongestWaitForCoins));
    }
    catch (const Cancelled&)
    {
        // The player leaves the game. The battle is decided, so it counts all the same, and so do the coins that are
        // still on their way. Since this task returns, its callers go on too, and save the result before their next
        // wait ends them.
        _loot.CountRemainingCoins();
    }
}

bool BattleController::OnSpawnButtonPress(const TroopData& data)
{
    Property<float>& food = _battle.State->FoodBarCount;
    const auto cost = static_cast<float>(data.FoodCost);
    // Food equal to the cost is enough: 5 food buy a unit for 5 and leave 0. A refused press
    // changes nothing.
    if (!_battle.IsUndecided() || food.Get() < cost)
    {
        return false;
    }
    food.Set(food.Get() - cost);
    _battle.SpawnPlayerTroop(_battle.Parameters.Adjust(data));
    const auto units = _battle.PlayerAge->Units();
    // Compares the data as it was passed in, not the adjusted copy that was spawned, which might
    // no longer equal the age's unit. A unit that is not found is still spawned, but advances no
    // mission.
    if (const auto slot = std::ranges::find_if(units, [&](const TroopData* unit) { return *unit == data; });
        slot != units.end())
    {
        _missions.AdvanceMission(UNITS_SPAWNED_MISSION_IDS[slot - units.begin()], MissionProgress{1}, SaveLater);
    }
    return true;
}

void BattleController::HandleWaveStarting(const WaveInfo& info)
{
    if (_battle.Parameters.CanAirdropsSpawn)
    {
        _loot.SpawnAirDrop();
    }
    // `WaveIndex` starts at 0, so index 0 is shown as "Wave 1". The text stays until the screen
    // calls `OnWaveTextFaded`.
    _battle.State->WaveText.Set(info.IsLastWave ? "Final Wave" : fmt::format("Wave {}", info.WaveIndex + 1));
}

void BattleController::UnitWasKilledInBattle(const Ref<ITroop>& unit, Side side)
{
    // Null if the unit is not a `TroopBehaviour`. Such an enemy still pays its coins, but a fallen
    // unit of the player then cannot be revived.
    const auto* const troop = dynamic_cast<const TroopBehaviour*>(unit.Get());
    if (side == Side::Enemy)
    {
        RewardKill(*unit, troop);
        return;
    }
    _battle.State->AlivePlayerTroops.Remove(unit);
    // `Resurrect` takes its troop from this list. Leaving out resurrected troops limits each to
    // one revival.
    if (troop && !troop->IsResurrectedUnit())
    {
        _battle.State->DeadPlayerTroops.Add(troop->Data());
    }
}

void BattleController::RewardKill(const ITroop& unit, const TroopBehaviour* troop)
{
    ++_battle.State->EnemyKillCount;
    // Rounded down: a reward of 3 with a multiplier of 1.5 gives 4.5, and so 4 coins.
    const int coins = FloorToInt(_battle.Parameters.CoinsGainedMultiplier * static_cast<float>(unit.CoinReward()));
    _loot.DropCoin(coins, unit.SeenAt(), CoinSplashType::BattleField);
    if (unit.LastOfItsWave())
    {
        // Without a config there are no stars, but the mission below advances all the same.
        if (_battle.Config)
        {
            _universalMeta
                .GainStarPassPoints(_battle.Config->StarsForKillingLastUnitOfWave, {"td", "wave_killed"},
                                    Shared::FromMiddleOfScreen, DestructionToken())
                .Forget();
        }
        _missions.AdvanceMission(KILL_WAVES_OF_UNITS_MISSION_ID, MissionProgress{1}, SaveLater);
    }
    if (troop && troop->Data() == *_battle.EnemyAge->FirstUnit)
    {
        _missions.AdvanceMission(KILL_FIRST_UNITS_MISSION_ID, MissionProgress{1}, SaveLater);
    }
}

int BattleController::GetStarCount(bool wasWin) const
{
    const BattleConfig* const config = _battle.Config;
    // Without a config, the count is 0. What is not a win counts as a loss here, so a caller must
    // handle `Side::Nobody` itself.
    return !config ? 0 : wasWin ? config->StarsForWin : config->StarsForLoss;
}

void BattleController::SendBattleCompleteAnalyticsEvent(Side winningSide)
{
    const BattleState& state = *_battle.State;
    // The earnings are relative: 30 coins at an evolution cost of 120 are sent as 0.25. The two
    // flags come from counters, so repeated use looks the same as a single one.
    _analytics.SendBattleCompleted(
        _battle.Progress(),
        {
            .WinningSide = winningSide,
            .RelativeGameCurrencyEarned = RatioOf(state.CoinCount, _battle.PlayerAge->EvolutionCost),
            .KillingBlowUnitId = _battle.Lane->LastUnitIdThatDamagedABase().value_or("none"),
            .BoostTokensUsed = state.BoostTokensUsed,
            .AirDropsCollected = state.AirDropsCollected,
            .HasWatchedFoodAd = state.ExtraFoodCollected > 0,
            .HasActivatedSpeedUp = state.SpeedUpsUsed > 0,
            .PlayerUnitsSpawned = _battle.Lane->PlayerSpawnedUnits(),
        });
}
}
