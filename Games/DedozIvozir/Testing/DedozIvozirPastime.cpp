#include "Engine/Testing/Player.h"
#include "Games/DedozIvozir/Testing/Runner.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::DedozIvozir
{
// The numbers are the missions' progress per minute of play.
PASTIME("DedozIvozir", {"complete-levels", 1})
{
    return [&player, runner = Runner{player}]() mutable
    {
        runner.AwaitMenu();
        runner.Run();
        runner.Fight();
        player.Advance(1);
        if (player.IsShown(Runner::Claim))
        {
            player.Tap(Runner::Claim);
        }
    };
}
}
