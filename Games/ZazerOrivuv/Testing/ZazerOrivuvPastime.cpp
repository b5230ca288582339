/*
 * Plays one level per call with the scripted player. A call ends by asking for the next level or,
 * after a death, for another attempt, so the following call can wait for a fresh one.
 */
#include "Engine/Testing/Player.h"
#include "Games/ZazerOrivuv/Testing/Driller.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::ZazerOrivuv
{
// The numbers are the missions' progress per minute of play.
PASTIME("ZazerOrivuv", {"break-blocks", 185}, {"complete-levels", 2.1})
{
    return [&player, driller = Driller{player}]() mutable
    {
        driller.Carelessness = 0.1f;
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
