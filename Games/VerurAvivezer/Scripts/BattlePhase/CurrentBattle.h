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

// What the controllers of a battle share. Everything is replaced for each battle, except the speed boost, which an
// advertisement may have given for longer.
class CurrentBattle final : public Service
{
public:
    CurrentBattle(ISaveStateController& saveState, EnemyAgeSelectionController& enemyAgeSelection,
                  EnemyPlayerBattleController& enemyPlayer);

    Ref<VerurAvivezerBattleEngine> Lane;
    // Never null. Tasks that may last longer than the battle keep a copy of the pointer.
    std::shared_ptr<BattleState> State = std::make_shared<BattleState>();
    BattleParameters Parameters;
    // Null if the assets could not be loaded.
    const BattleConfig* Config = nullptr;
    const AgeConfig* PlayerAge = nullptr;
    const AgeConfig* EnemyAge = nullptr;

    // True while the pause popup or a tutorial is open, and after the battle.
    Property<bool> IsGamePausedByUser;
    TimedBoost BattleSpeedBoost;

    // True until one side has won or the player has given up.
    bool IsUndecided() const { return Lane && !Lane->WinningSide().Get(); }
    BattleProgress Progress() const;
    int CalculateFoodForRewardedAd() const;
    // `data` must already contain the bonuses of the cards (`BattleParameters::Adjust`).
    void SpawnPlayerTroop(const TroopData& data, bool isResurrected = false);

private:
    ISaveStateController& _saveState;
    EnemyAgeSelectionController& _enemyAgeSelection;
    EnemyPlayerBattleController& _enemyPlayer;
};
}
