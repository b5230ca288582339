#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/CurrentBattle.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/UI/BattleUI.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"

namespace Corvalenta::VerurAvivezer
{
class BattleAidsController;
class BattleLootController;
struct WaveInfo;

// Runs a battle that `BattleSetupController` has prepared: food, units, waves and kills, until one side has won.
class BattleController final : public Service, public IInitializable, public BattleUIHandle::ICallbacks
{
public:
    BattleController(CurrentBattle& battle, BattleAidsController& aids, BattleLootController& loot, IUIController& ui,
                     EnemyPlayerBattleController& enemyPlayer, VerurAvivezerAnalyticsController& analytics,
                     ITweenedIconsController& tweenedIcons, IUniversalMetaController& universalMeta,
                     IMissionSystemController& missions);

    void Initialize() override;

    // Opens the battle's screen, and returns when that is shown. `CurrentBattle` must know both ages.
    Task<> StartBattle(BattleParameters parameters, CancellationToken ct);
    // Returns the winner. After a win or a defeat, waits some seconds for the coins to reach the counter. If the player
    // leaves the game meanwhile, returns at once, so that the result can still be saved.
    Task<Side> RunBattle(CancellationToken ct);

    int MinimumCoinsForBattle() const { return _battle.Config ? _battle.Config->MinimumCoinsForBattle : 1; }
    int GetStarCount(bool wasWin) const;

    bool OnSpawnButtonPress(const TroopData& data) override;
    void OnWaveTextFaded() override { _battle.State->WaveText.Set(std::nullopt); }

private:
    void RunFrame();
    void RunFoodLogic(float seconds);
    Task<> WaitForBasesAndCoins(CancellationToken ct);
    void HandleWaveStarting(const WaveInfo& info);
    void UnitWasKilledInBattle(const Ref<ITroop>& unit, Side side);
    void RewardKill(const ITroop& unit, const TroopBehaviour* troop);
    void SendBattleCompleteAnalyticsEvent(Side winningSide);

    CurrentBattle& _battle;
    BattleAidsController& _aids;
    BattleLootController& _loot;
    IUIController& _ui;
    EnemyPlayerBattleController& _enemyPlayer;
    VerurAvivezerAnalyticsController& _analytics;
    ITweenedIconsController& _tweenedIcons;
    IUniversalMetaController& _universalMeta;
    IMissionSystemController& _missions;
};
}
