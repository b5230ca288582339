#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"

PLAY_THROUGH("ExampleGame")
{
    player.AwaitShown("ExampleUI/_logButton", 20);
    player.Tap("ExampleUI/_logButton");
    player.Advance(2);
    player.Tap("ExampleUI/_exitButton");
    player.Advance(12);
}
