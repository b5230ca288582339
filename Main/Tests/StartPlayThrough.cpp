#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"

namespace Corvalenta::Main
{
// A new player's first minutes, and a second start that goes on with the same game.
PLAY_THROUGH("Start")
{
    constexpr const char* agree = "UserConsentAcceptTermsUI/_acceptAllButton";
    player.Advance(4);
    // With the files of an earlier run nobody is asked again.
    if (player.IsShown(agree))
    {
        player.Tap(agree);
    }
    player.Advance(8);
    player.Restart();
    player.Advance(8);
}
}
