/*
 * Opens and closes the popup, raises the toast and visits the four tabs, ending on A.
 */
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"

namespace Corvalenta::Main
{
PLAY_THROUGH("Gallery")
{
    player.Tap("Gallery/_popupButton");
    player.Tap("Popup/_closeButton");
    player.Tap("Gallery/_toastButton");
    for (const char* tab : {"Tabs/B", "Tabs/C", "Tabs/D", "Tabs/A"})
    {
        player.Tap(tab);
        player.Advance(1);
    }
}
}
