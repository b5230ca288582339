/*
 * Joins the shared state of the current battle with the services around it: a progress snapshot,
 * the food an advertisement is worth, and the spawning of player troops. The lane creates a troop,
 * while the battle state keeps the list of living ones, so both are updated in one place.
 */
#include "Games/VerurAvivezer/Scripts/BattlePhase/CurrentBattle.h"

#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Math/Numbers.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/EnemyPlayerBattleController.h"
#include "Games/VerurAvivezer/Scripts/EnemyAgeSelection/EnemyAgeSelectionController.h"
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerSaveState.h"

#include <fmt/format.h>
#include <string>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

CurrentBattle::CurrentBattle(ISaveStateController& saveState, EnemyAgeSelectionController& enemyAgeSelection,
                             EnemyPlayerBattleController& enemyPlayer)
    : _saveState(saveState), _enemyAgeSelection(enemyAgeSelection), _enemyPlayer(enemyPlayer)
{
}

BattleProgress CurrentBattle::Progress() const
{
    // The kill ratio is measured against one round of enemy waves.
    return {AgeProgressOf(GetVerurAvivezerSaveState(_saveState)), _enemyAgeSelection.CurrentSelectedAge(),
            RatioOf(State->EnemyKillCount, _enemyPlayer.GetTotalEnemyUnitsCount()), State->PassedEffectiveBattleTime};
}

int CurrentBattle::CalculateFoodForRewardedAd() const
{
    // Rounded down: 30 seconds at 0.25 food per second are 7.5, so 7 is given. Without a config
    // the result is 1.
    return Config ? FloorToInt(Config->SecondsWorthOfFoodForRewardedAd * Parameters.FoodPerSecond) : 1;
}

void CurrentBattle::SpawnPlayerTroop(const TroopData& data, bool isResurrected)
{
    const std::string id = fmt::format("P-{}{}", Lane->PlayerSpawnedUnits(), isResurrected ? " (r)" : "");
    // The lane may return no troop, and then nothing is added to the living ones. The multipliers
    // are read at this moment, so a troop that joins during a boost is created with it.
    if (TroopBehaviour* const troop = Lane->SpawnTroop(
            {data, Side::Player, id, isResurrected, State->SpeedBoost.Multiplier, State->DamageBoost.Multiplier}))
    {
        State->AlivePlayerTroops.Add(*troop);
    }
}
}
