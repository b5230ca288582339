#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"

namespace Corvalenta::Main
{
// A new player's first minutes, and a second start that goes on with the same game.
PLAY_THROUGH("Start")
{
    player.Tap("UserConsentAcceptTermsUI/_acceptAllButton");
    player.Advance(8);
    player.Restart();
    player.Advance(8);
}
}
