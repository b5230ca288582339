#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"

using namespace Corvalenta;

namespace
{
constexpr const char* SendHome = "ChestUnlockSlotUI/_sendHomeButton";
// The game gains a chest every 20 seconds, and shows its progress in between.
constexpr double SecondsToNextChest = 30;

void SendNextChestHome(Player& player)
{
    player.AwaitShown(SendHome, SecondsToNextChest);
    player.Tap(SendHome);
    player.Advance(1.5);
}

void GiveUpChest(Player& player)
{
    player.Tap("ChestSlotsFullConfirmationUI/_preliminaryDiscardButton");
    player.Tap("ChestSlotsFullConfirmationUI/_finalDiscardButton");
    player.Await([&] { return !player.IsShown("ChestUnlockSlotUI/Content"); }, "the chest has fallen apart");
}
}

PLAY_THROUGH("ExampleGame")
{
    player.AwaitShown("ExampleUI/_logButton", 20);
    player.Tap("ExampleUI/_logButton");
    player.Await([] { return FindNode("Friend")->Get<ClipPlayer>()->IsPlaying("Cheer"); }, "he is greeted back", 1);
    player.Advance(2);
    player.Tap("ExampleUI/_exitButton");
    player.TapWorld(*FindNode("Friend"));
    player.Await([] { return FindNode("Friend")->Get<ClipPlayer>()->IsPlaying("Bow"); }, "he answers a touch", 1);

    // Three chests find a slot; the fourth does not.
    for (int chest = 1; chest <= 4; ++chest)
    {
        SendNextChestHome(player);
    }
    GiveUpChest(player);

    // The fifth is still there after a restart, before the game begins.
    player.AwaitShown(SendHome, SecondsToNextChest);
    player.Restart();
    player.Await([&] { return player.IsShown("PregameUI/Content") && !player.IsShown("ExampleUI/_logButton"); },
                 "chests come first", 20);
    SendNextChestHome(player);
    GiveUpChest(player);
    player.AwaitShown("ExampleUI/_logButton", 20);
}
