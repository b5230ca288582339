#include "Engine/Testing/Player.h"
#include "Games/VerurAvivezer/Testing/BattlePlayer.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::VerurAvivezer
{
PASTIME("VerurAvivezer", {"base-health-upgraded", 0.67}, {"collect-coins", 2900}, {"finish-battle", 0.93},
        {"first-unit-spawned", 12}, {"food-gathered", 190}, {"food-production-upgraded", 1.1}, {"kill-first-unit", 22},
        {"kill-waves-of-units", 4.5}, {"second-unit-spawned", 19}, {"third-unit-spawned", 1.9})
{
    return [general = BattlePlayer{player}]() mutable { general.PlayRound(); };
}
}
