#include "Engine/Testing/Player.h"
#include "Games/ZazerOrivuv/Testing/Driller.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::ZazerOrivuv
{
PASTIME("ZazerOrivuv", {"break-blocks", 230}, {"complete-levels", 2.5})
{
    return [&player, driller = Driller{player}]() mutable
    {
        driller.AwaitLevel();
        driller.Dig();
        player.Advance(1.5);
        player.Tap(Driller::NextLevel);
    };
}
}
