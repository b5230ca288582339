/*
 * Drives one `Roller` through a fixed course: master the first level, gather stars for tokens,
 * start a boosted match, cross the second level and quit a last match. Every match ends on the
 * result screen, and `LeaveResults` closes it before the next `StartMatch`.
 */
#include "Engine/Testing/PlayThrough.h"
#include "Games/RoziRuriz/Testing/Roller.h"
#include "Shared/Testing/MetaPlay.h"

#include <functional>

namespace Corvalenta::RoziRuriz
{
namespace
{
constexpr int StarsForTokens = 20;

// Rivals can spoil any plan, so he may come round to the level again. Ends on its result screen.
void Master(Roller& roller, const char* level, const std::function<bool()>& play)
{
    // Only matches on the wanted level use up a try; the inner loop quits all others.
    for (int tries = 0; tries < 4; ++tries)
    {
        for (roller.StartMatch(); Roller::LevelName() != level; roller.StartMatch())
        {
            roller.Quit();
            roller.LeaveResults();
        }
        if (play())
        {
            return;
        }
        roller.LeaveResults();
    }
    throw PlayerError{std::string("he does not master ") + level};
}

// A new player has no token until the star pass gives him some.
void EarnTokens(Player& player, Roller& roller)
{
    // Begins on the result screen that `Master` left, so that match counts too. With 8 stars a
    // match the sum runs 8, 16, 24, which takes two more fights.
    for (int stars = Roller::Own().Stars(); stars < StarsForTokens; stars += Roller::Own().Stars())
    {
        roller.LeaveResults();
        roller.StartMatch();
        roller.Fight();
    }
    roller.LeaveResults();
    player.Advance(3);
    Shared::ClaimStarPassRewards(player);
}
}

PLAY_THROUGH("RoziRuriz")
{
    Shared::DealWithMetaLayer(player);
    Roller roller{player};
    Master(roller, "First Frost", [&] { return roller.Fight(); });
    EarnTokens(player, roller);

    roller.StartMatch();
    player.Tap(Roller::BoostButton);
    player.Await([&] { return player.IsShown("RoziRurizUI/_timerText"); }, "the boost counts down", 1);
    roller.WalkIntoTheSea();
    roller.LeaveResults();

    Master(roller, "Hot Crossing",
           [&]
           {
               constexpr float NoBall = 0, BigBall = 2;
               // Stored first, because `&&` between the calls would skip the second ride whenever
               // the first one succeeds.
               const bool isBurnt = !roller.RideWalkway(NoBall);
               const bool hasCrossed = roller.RideWalkway(BigBall);
               roller.Fight();
               return isBurnt && hasCrossed;
           });
    roller.LeaveResults();

    roller.StartMatch();
    roller.Quit();
    roller.LeaveResults();
}
}
