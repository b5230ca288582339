#include "Engine/Testing/Player.h"
#include "Games/VerurAvivezer/Testing/BattlePlayer.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::VerurAvivezer
{
PASTIME("VerurAvivezer", {"base-health-upgraded", 0.57}, {"collect-coins", 1800}, {"finish-battle", 1.2},
        {"first-unit-spawned", 13}, {"food-gathered", 170}, {"food-production-upgraded", 1}, {"kill-first-unit", 10},
        {"kill-waves-of-units", 2.1}, {"second-unit-spawned", 17}, {"third-unit-spawned", 1.6})
{
    return [general = BattlePlayer{player}]() mutable { general.PlayRound(); };
}
}
