/*
 * Lets a simulated player wait until the game can be played, then survive in rounds of 600 checks,
 * each with a limit of 60 seconds.
 */
#include "Engine/Testing/Player.h"
#include "Games/DivirazuDadevod/Testing/Survivor.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::DivirazuDadevod
{
PASTIME("DivirazuDadevod")
{
    Survivor survivor{player};
    survivor.AwaitStart();
    constexpr int framesPerRound = 600; // a whole attempt would take minutes
    constexpr double secondsAllowed = 60;
    return [survivor]() mutable
    { survivor.Survive([frames = 0]() mutable { return ++frames > framesPerRound; }, secondsAllowed); };
}
}
