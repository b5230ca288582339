#include "Engine/Testing/Player.h"
#include "Games/ZazerOrivuv/Testing/Driller.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::ZazerOrivuv
{
PASTIME("ZazerOrivuv", {"break-blocks", 220}, {"complete-levels", 2.3})
{
    return [&player, driller = Driller{player}]() mutable
    {
        driller.Carelessness = 0.02f;
        driller.AwaitLevel();
        driller.Dig();
        player.Advance(1.5);
        if (player.IsShown(Driller::Revive))
        {
            player.Tap(Driller::GiveUp);
            player.Tap(Driller::TryAgain);
            return;
        }
        player.Tap(Driller::NextLevel);
    };
}
}
