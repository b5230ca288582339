/*
 * Plays from the first level to a surrender in the fifth, through the buttons that a player would
 * press. Between fights the skipper gathers wood and metal, and once each he pays for a fire boost
 * with tokens and doubles his stars by watching an advertisement.
 */
#include "Engine/Testing/PlayThrough.h"
#include "Games/RiviRuzozu/Scripts/Raft/RaftBehaviour.h"
#include "Games/RiviRuzozu/Scripts/Resource/IResource.h"
#include "Games/RiviRuzozu/Testing/Skipper.h"
#include "Shared/Testing/MetaPlay.h"

using namespace Corvalenta;
using RiviRuzozu::ResourceType;
using RiviRuzozu::Skipper;

namespace
{
// Repeats a lost level until it is won. The third loss throws, since losses is still 0 at the
// first and 1 at the second. The restarted level has to be awaited before PlayLevel may steer in
// it.
void Win(Player& player, Skipper& skipper, int wantedCannons)
{
    for (int losses = 0; !skipper.PlayLevel(wantedCannons); ++losses)
    {
        if (losses == 2)
        {
            throw PlayerError("He has sunk three times in a level that everybody wins.");
        }
        player.Tap(Skipper::TryAgain);
        skipper.AwaitLevel();
    }
}
}

PLAY_THROUGH("RiviRuzozu")
{
    Skipper skipper{player};
    skipper.AwaitLevel();
    player.Advance(2);
    Win(player, skipper, 1);
    skipper.Continue();

    // The raft has four pieces and one cannon at the start. He wants one more of each.
    skipper.Gather(ResourceType::Wood, [] { return Skipper::Raft()->CurrentSize() > 4; });
    skipper.Gather(ResourceType::Metal, [] { return Skipper::Raft()->CannonCount() > 1; });
    player.Await([&] { return player.IsShown("RiviRuzozuUpgradeUIRoot/Fire/_boostTokenUseIcon"); }, "he has tokens", 0);
    player.Tap(Skipper::FireBoost);
    player.Await([&] { return player.IsShown("RiviRuzozuUpgradeUIRoot/Fire/_loadingIndicator"); }, "the boost runs");
    Win(player, skipper, 2);
    player.Advance(1.5);
    Shared::WatchRewardedAd(player, Skipper::DoubleStars);
    skipper.AwaitLevel();

    for (int level = 3; level <= 4; ++level)
    {
        // A barge waits for those who come unprepared.
        const int size = Skipper::Raft()->CurrentSize();
        // The size is taken anew in each level, so this asks for at least three more pieces every
        // time.
        skipper.Gather(ResourceType::Wood, [size] { return Skipper::Raft()->CurrentSize() > size + 2; });
        skipper.Gather(ResourceType::Metal, [] { return Skipper::Raft()->CannonCount() > 2; });
        Win(player, skipper, 3);
        skipper.Continue();
    }

    skipper.Surrender();
    player.Advance(1.5);
    player.Tap(Skipper::TryAgain);
    skipper.AwaitLevel();
}
