/*
 * Plays one climb from the start menu back to the start menu, heading for stars on the way and
 * declining a revive if one is offered.
 */
#include "Engine/Testing/Player.h"
#include "Games/RozIderuvu/Testing/Alpinist.h"
#include "Shared/Testing/Pastime.h"

namespace Corvalenta::RozIderuvu
{
// The numbers are the missions' progress per minute of play.
PASTIME("RozIderuvu", {"level_complete", 1.7}, {"match_won", 1}, {"meters_climbed", 82})
{
    return [&player, alpinist = Alpinist{player}]() mutable
    {
        alpinist.WantsStars = true;
        alpinist.StartClimb();
        // Not every failed climb brings an offer, so the wait for it is limited.
        if (!alpinist.Climb() && player.AdvanceUntil([&] { return player.IsShown(Alpinist::GiveUpButton); }, 3))
        {
            player.Tap(Alpinist::GiveUpButton);
        }
        alpinist.LeaveResult();
    };
}
}
