/*
 * Drives the whole game with simulated touches through its first level and well into its second.
 * The first level is won by following the markers and finishing the tasks, and its reward is
 * doubled by an ad; the second tries colors, both ways of erasing and turning the island. Each
 * step waits for the state that the next one needs, so their order matters.
 */
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/PlayThrough.h"
#include "Games/RiruRazadav/Scripts/Island/Block.h"
#include "Games/RiruRazadav/Scripts/Island/Island.h"
#include "Games/RiruRazadav/Scripts/Scene/RiruRazadavEngine.h"
#include "Games/RiruRazadav/Testing/Builder.h"
#include "Shared/Testing/MetaPlay.h"

using namespace Corvalenta;
using RiruRazadav::Builder;

namespace
{
void AwaitErased(Player& player, Vector3Int cell)
{
    player.Await([cell] { return !Builder::Town().GetBlock(cell); }, "the block is erased", 0.5);
    player.Advance(0.8);
}

void WinFirstLevel(Player& player, Builder& builder)
{
    builder.AwaitLevel(0);
    for (int marker = 0; marker < 4; ++marker)
    {
        builder.FollowMarker();
    }
    player.Advance(1.5);
    builder.WorkOnTasks();
    player.AwaitShown(Builder::VictoryScreen);
    player.Advance(1.5);
    Shared::WatchRewardedAd(player, Builder::DoubleReward);
}

void TryColorAndErasing(Player& player, Builder& builder)
{
    constexpr Vector3Int house{0, 1, 0};
    builder.Build({0, 0, 0});
    player.Await([] { return FindNode("_blockButtonsContainer")->ChildCount() == 2; }, "two colors are offered");
    // The buttons count from 0, so this picks the second color, which the house must then report
    // as type 1.
    player.Tap(FindNode("_blockButtonsContainer")->Child(1));
    builder.Build(house);
    player.Await([&] { return Builder::Town().GetBlock(house)->TypeIndex() == 1; }, "the house has the new color", 0);
    player.Advance(1.5);
    player.Hold(Vector3(house), 1.6);
    AwaitErased(player, house);

    builder.Build(house);
    player.Tap(Builder::EraseButton);
    player.Advance(0.8);
    player.TapWorld(Vector3(house));
    AwaitErased(player, house);
    // Back to building: with the eraser still chosen, the taps of the later steps would remove
    // blocks.
    player.Tap(Builder::CreateButton);
}
}

PLAY_THROUGH("RiruRazadav")
{
    Shared::DealWithMetaLayer(player);
    Builder builder{player};
    WinFirstLevel(player, builder);

    builder.AwaitLevel(1);
    TryColorAndErasing(player, builder);
    builder.WorkOnTasks([&] { return player.IsShown(Builder::RotateHint); });
    player.Advance(1.5);
    // Forty degrees is enough, as the hint goes after thirty.
    player.Twist(40, 1);
    player.Await([&] { return !player.IsShown(Builder::RotateHint); }, "the hint to turn the island has gone", 2);
    player.Await([] { return Builder::Level().CurentTask() > 2; }, "a field has been planted", 30);
    builder.WorkOnTasks([] { return Builder::Town().BuildingAmount() == 5; });
    player.Advance(3);
}
