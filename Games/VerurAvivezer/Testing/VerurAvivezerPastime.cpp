/*
 * Registers a pastime in which one call plays one round. The closure owns its `BattlePlayer` and
 * is mutable, so a defeat in one round still affects the choice of enemy in the next.
 */
#include "Engine/Testing/Player.h"
#include "Games/VerurAvivezer/Testing/BattlePlayer.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::VerurAvivezer
{
// The numbers are the missions' progress per minute of play.
PASTIME("VerurAvivezer", {"base-health-upgraded", 0.5}, {"collect-coins", 2500}, {"finish-battle", 1.1},
        {"first-unit-spawned", 14}, {"food-gathered", 170}, {"food-production-upgraded", 0.77}, {"kill-first-unit", 6},
        {"kill-waves-of-units", 1.1}, {"second-unit-spawned", 6}, {"third-unit-spawned", 0.5})
{
    return [general = BattlePlayer{player}]() mutable { general.PlayRound(); };
}
}
