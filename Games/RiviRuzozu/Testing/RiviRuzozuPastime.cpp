#include "Engine/Testing/Player.h"
#include "Games/RiviRuzozu/Testing/Skipper.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::RiviRuzozu
{
PASTIME("RiviRuzozu", {"collect-metal", 25}, {"collect-wood", 40}, {"complete-levels", 0.53},
        {"destroy-enemy-raft", 1.3})
{
    return [&player, skipper = Skipper{player}]() mutable
    {
        skipper.AwaitLevel();
        skipper.PlayLevel(3) ? skipper.Continue() : player.Tap(Skipper::TryAgain);
    };
}
}
