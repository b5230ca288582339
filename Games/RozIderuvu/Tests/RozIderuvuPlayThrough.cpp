#include "Engine/Scene/Scene.h"
#include "Engine/Testing/PlayThrough.h"
#include "Games/RozIderuvu/Testing/Alpinist.h"
#include "Shared/Testing/MetaPlay.h"

#include <utility>

namespace Corvalenta::RozIderuvu
{
namespace
{
int StarsOnTheCliff()
{
    return static_cast<int>(FindAllInScenes<RozIderuvuStar>(Search::Active).size());
}

// Returns how many stars he has taken.
int WinLevel(Player& player, Alpinist& alpinist)
{
    alpinist.StartClimb();
    const int stars = StarsOnTheCliff();
    if (!alpinist.Climb())
    {
        throw PlayerError{"he has fallen"};
    }
    player.AwaitShown("RozIderuvuUI/_winPlacementText", 1);
    const int taken = stars - StarsOnTheCliff();
    alpinist.LeaveResult();
    return taken;
}

// A new player has no token, and is offered some.
void BuyBoost(Player& player)
{
    const auto dealWithMetaLayer = std::exchange(player.OnWaiting, nullptr);
    player.Tap(Alpinist::BoostButton);
    player.Tap("BoostTokensUpsellPopupUI/Small/_buyButton");
    player.OnWaiting = dealWithMetaLayer;
    player.Tap(Alpinist::BoostButton);
    player.Await([&] { return player.IsShown("RozIderuvuUI/_timerText"); }, "the boost counts down", 1);
}
}

PLAY_THROUGH("RozIderuvu")
{
    Shared::DealWithMetaLayer(player);
    Alpinist alpinist{player};
    alpinist.WantsStars = true;
    const int stars = WinLevel(player, alpinist);
    player.Await([stars] { return stars > 0; }, "he has taken a star", 0);

    alpinist.WantsStars = false;
    alpinist.StartClimb();
    BuyBoost(player);
    alpinist.Climb([] { return !Alpinist::Own().IsBoosted(); });
    alpinist.Miss();
    player.AwaitShown(Alpinist::ReviveButton, 1);
    player.Advance(1.5);
    Shared::WatchRewardedAd(player, Alpinist::ReviveButton);
    player.Await([] { return !Alpinist::Own().Dead() && Alpinist::Own().Active(); }, "he hangs there again");
    player.Advance(2);
    player.Await([] { return !Alpinist::Own().Dead(); }, "he has survived his return", 0);
    player.Await([&] { return player.IsShown("RozIderuvuUI/_gameLostObject"); }, "the water has taken him", 30);
    alpinist.LeaveResult();
}
}
