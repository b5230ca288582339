/*
 * Plays the game through its interface as a new player would: a win with a star, a fall with a
 * revive, and a climb with a boost. All three climbs share one Alpinist, and each ends with
 * LeaveResult, because the next StartClimb needs the start menu.
 */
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

void ReachSummit(Player& player, Alpinist& alpinist)
{
    if (!alpinist.Climb())
    {
        // A fall ends the whole play-through, since the later steps need the win.
        throw PlayerError{"he has fallen"};
    }
    player.AwaitShown("RozIderuvuUI/_winPlacementText", 1);
}

void WinWithAStar(Player& player, Alpinist& alpinist)
{
    alpinist.WantsStars = true;
    alpinist.StartClimb();
    const int stars = StarsOnTheCliff();
    ReachSummit(player, alpinist);
    // A wait of 0 means that the star must already be gone.
    player.Await([stars] { return StarsOnTheCliff() < stars; }, "he has taken a star", 0);
    alpinist.WantsStars = false;
    alpinist.LeaveResult();
}

void FallAndDrown(Player& player, Alpinist& alpinist)
{
    alpinist.StartClimb();
    alpinist.Miss();
    player.AwaitShown(Alpinist::ReviveButton, 2);
    player.Advance(1.5);
    Shared::WatchRewardedAd(player, Alpinist::ReviveButton);
    player.Await([] { return !Alpinist::Own().Dead() && Alpinist::Own().Active(); }, "he hangs there again");
    player.Advance(2);
    // Two seconds after his return he must still be alive; only then may the water take him.
    player.Await([] { return !Alpinist::Own().Dead(); }, "he has survived his return", 0);
    player.Await([&] { return player.IsShown("RozIderuvuUI/_gameLostObject"); }, "the water has taken him", 30);
    alpinist.LeaveResult();
}

// A new player has no token, and is offered some.
void BuyBoost(Player& player)
{
    // The handler would deal with the offer itself, so it is put aside until the purchase is done.
    const auto dealWithMetaLayer = std::exchange(player.OnWaiting, nullptr);
    player.Tap(Alpinist::BoostButton);
    player.Tap("BoostTokensUpsellPopupUI/Small/_buyButton");
    player.OnWaiting = dealWithMetaLayer;
    // The first tap only opened the offer. This one spends a token.
    player.Tap(Alpinist::BoostButton);
    player.Await([&] { return player.IsShown("RozIderuvuUI/_timerText"); }, "the boost counts down", 1);
}
}

PLAY_THROUGH("RozIderuvu")
{
    Shared::DealWithMetaLayer(player);
    Alpinist alpinist{player};
    WinWithAStar(player, alpinist);
    FallAndDrown(player, alpinist);

    // Use the boost in a climb of its own. In the last one it could have carried him past all slate that he can strike.
    alpinist.StartClimb();
    BuyBoost(player);
    ReachSummit(player, alpinist);
    alpinist.LeaveResult();
}
}
