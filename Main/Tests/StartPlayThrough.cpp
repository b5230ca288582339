#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"

namespace Corvalenta::Main
{
// A new player's first minutes: the logo, the first game, and a second start that goes on with it.
PLAY_THROUGH("Start")
{
    player.Advance(10);
    player.Restart();
    player.Advance(6);
}
}
