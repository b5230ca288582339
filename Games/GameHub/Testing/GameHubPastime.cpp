/*
 * Keeps a scripted player busy in the house by letting coins gather beside him and then walking
 * onto the pile for them.
 */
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
        WalkInHouse(player, BesideCoinPile);
        player.Stand(20); // until some guests have paid
        WalkInHouse(player, CoinPile);
        player.Stand(1.5);
    };
}
}
