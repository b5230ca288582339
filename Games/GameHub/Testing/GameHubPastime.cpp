#include "Engine/Testing/Player.h"
#include "Games/GameHub/Testing/HubPlay.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::GameHub
{
PASTIME("GameHub")
{
    AwaitHouse(player);
    return [&player]
    {
        WalkInHouse(player, {5, 0, -2});
        player.Stand(20);
        WalkInHouse(player, CoinPile);
        player.Stand(1.5);
    };
}
}
