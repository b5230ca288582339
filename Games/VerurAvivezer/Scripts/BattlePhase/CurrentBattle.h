#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Games/VerurAvivezer/Scripts/Analytics/VerurAvivezerAnalyticsController.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleConfig.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleState.h"
#include "Games/VerurAvivezer/Scripts/Lane/VerurAvivezerBattleEngine.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"

#include <memory>

namespace Corvalenta::VerurAvivezer
{
class EnemyAgeSelectionController;
class EnemyPlayerBattleController;

// What the battle's controllers share. Each set-up replaces it, but for the pause and the advertisement's speed.
class CurrentBattle final : public Service
{
public:
    CurrentBattle(ISaveStateController& saveState, EnemyAgeSelectionController& enemyAgeSelection,
                  EnemyPlayerBattleController& enemyPlayer);

    Ref<VerurAvivezerBattleEngine> Lane;
    // Never null. Flows that may outlast the battle hold it.
    std::shared_ptr<BattleState> State = std::make_shared<BattleState>();
    BattleParameters Parameters;
    // Null where they are missing.
    const BattleConfig* Config = nullptr;
    const AgeConfig* PlayerAge = nullptr;
    const AgeConfig* EnemyAge = nullptr;

    // By the pause popup, by a tutorial, and after the battle.
    Property<bool> IsGamePausedByUser;
    TimedBoost BattleSpeedBoost;

    // Nobody has won or given up yet.
    bool IsUndecided() const { return Lane && !Lane->WinningSide().Get(); }
    BattleProgress Progress() const;
    int CalculateFoodForRewardedAd() const;
    // `data` is adjusted already.
    void SpawnPlayerTroop(const TroopData& data, bool isResurrected);

private:
    ISaveStateController& _saveState;
    EnemyAgeSelectionController& _enemyAgeSelection;
    EnemyPlayerBattleController& _enemyPlayer;
};
}
