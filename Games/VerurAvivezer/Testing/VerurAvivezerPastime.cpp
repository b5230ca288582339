#include "Engine/Testing/Player.h"
#include "Games/VerurAvivezer/Testing/BattlePlayer.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::VerurAvivezer
{
PASTIME("VerurAvivezer", {"base-health-upgraded", 0.5}, {"collect-coins", 2100}, {"finish-battle", 1},
        {"first-unit-spawned", 21}, {"food-gathered", 170}, {"food-production-upgraded", 0.73}, {"kill-first-unit", 15},
        {"kill-waves-of-units", 3}, {"second-unit-spawned", 13}, {"third-unit-spawned", 0.9})
{
    return [general = BattlePlayer{player}]() mutable { general.PlayRound(); };
}
}
