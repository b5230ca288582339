#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"

using namespace Corvalenta;

namespace
{
constexpr const char* SayHello = "ExampleUI/_logButton";
constexpr const char* JustWatch = "ExampleUI/_exitButton";
constexpr const char* SendHome = "ChestUnlockSlotUI/_sendHomeButton";
// The longest wait for a chest, which takes 20 seconds and the time in which its progress is shown.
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
    player.AwaitShown(SayHello, 20);
    player.Tap(SayHello);
    player.Await([] { return FindNode("Friend")->Get<ClipPlayer>()->IsPlaying("Cheer"); }, "he is greeted back", 1);
    player.Advance(2);
    player.Tap(JustWatch);
    player.TapWorld(*FindNode("Friend"));
    player.Await([] { return FindNode("Friend")->Get<ClipPlayer>()->IsPlaying("Bow"); }, "he answers a touch", 1);

    // At home there are slots for three chests, so he gives up the fourth.
    for (int chest = 1; chest <= 4; ++chest)
    {
        SendNextChestHome(player);
    }
    GiveUpChest(player);

    // If the program ends while the fifth waits for his choice, he is asked again before the game begins.
    player.AwaitShown(SendHome, SecondsToNextChest);
    player.Restart();
    player.Await([&] { return player.IsShown("PregameUI/Content") && !player.IsShown(SayHello); }, "chests come first",
                 20);
    SendNextChestHome(player);
    GiveUpChest(player);
    player.AwaitShown(SayHello, 20);
}
