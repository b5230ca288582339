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
void Win(Skipper& skipper, int wantedCannons)
{
    if (!skipper.PlayLevel(wantedCannons))
    {
        throw PlayerError("He has sunk in a level that everybody wins.");
    }
}
}

PLAY_THROUGH("RiviRuzozu")
{
    Skipper skipper{player};
    skipper.AwaitLevel();
    player.Advance(2);
    Win(skipper, 1);
    skipper.Continue();

    skipper.Gather(ResourceType::Wood, [] { return Skipper::Raft()->CurrentSize() > 4; });
    skipper.Gather(ResourceType::Metal, [] { return Skipper::Raft()->CannonCount() > 1; });
    player.Await([&] { return player.IsShown("RiviRuzozuUpgradeUIRoot/Fire/_boostTokenUseIcon"); }, "he has tokens", 0);
    player.Tap(Skipper::FireBoost);
    player.Await([&] { return player.IsShown("RiviRuzozuUpgradeUIRoot/Fire/_loadingIndicator"); }, "the boost runs");
    Win(skipper, 2);
    player.Advance(1.5);
    Shared::WatchRewardedAd(player, Skipper::DoubleStars);
    skipper.AwaitLevel();

    Win(skipper, 2);
    skipper.Continue();
    Win(skipper, 2);
    skipper.Continue();

    skipper.Surrender();
    player.Advance(1.5);
    player.Tap(Skipper::TryAgain);
    skipper.AwaitLevel();
}
