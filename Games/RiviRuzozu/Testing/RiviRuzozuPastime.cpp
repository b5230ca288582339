#include "Engine/Testing/Player.h"
#include "Games/RiviRuzozu/Testing/Skipper.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::RiviRuzozu
{
// The numbers are the missions' progress per minute of play.
PASTIME("RiviRuzozu", {"collect-metal", 32}, {"collect-wood", 64}, {"complete-levels", 0.97},
        {"destroy-enemy-raft", 1.9})
{
    return [&player, skipper = Skipper{player}]() mutable
    {
        skipper.AwaitLevel();
        skipper.PlayLevel(/*wantedCannons=*/3) ? skipper.Continue() : player.Tap(Skipper::TryAgain);
    };
}
}
