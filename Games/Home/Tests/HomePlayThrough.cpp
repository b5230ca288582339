/*
 * Plays through a whole first visit: buying land, starting a chest, rearranging an item and
 * leaving through the portal. Each step ends with a wait for its visible result, because the next
 * one needs a free joystick or a closed bar. The steps for the chest and the portal also cope with
 * a player who has no chest or no other game to go to.
 */
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindOnScreens.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Engine/Testing/Spot.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/ScrollView.h"
#include "Games/Home/Scripts/SaveState/HomeSaveState.h"
#include "Games/Home/Testing/HomePlay.h"
#include "Shared/Scripts/Chests/PedestalChestBehaviour.h"

namespace Corvalenta::Home
{
namespace
{
// Only a player who has won a chest in another game finds one on the pedestal.
void StartChestTimer(Player& player)
{
    if (FindInScenes<Shared::PedestalChestBehaviour>(Search::Active))
    {
        const Vector3 besidePedestal{4, 0, 29};
        // He goes around by way of the first point, and stops beside the pedestal, near enough for
        // its button to appear.
        player.WalkAlong({{1, 0, 27}, besidePedestal}, {.Distance = 0.6f});
        player.Tap("ChestSlotItemsUI/_startOpenButton");
        player.Await([&] { return !player.IsShown("ChestSlotItemsUI/_startOpenButton"); }, "the timer runs");
        player.Advance(1);
    }
}

// Leaves for the first other game that is open. If there is none, returns to the garden.
void UsePortal(Player& player)
{
    constexpr const char* close = "PortalItemUI/_closeButton";
    player.WalkAlong({{-2, 0, 25}, {-2.2f, 0, 27.8f}});
    // He keeps pushing until the list opens, since the portal reacts to his walking into it. Only
    // then is the joystick released.
    player.Steer(-0.5f, 0.85f); // into the portal
    player.AwaitShown(close);
    player.Steer(0, 0);
    player.Advance(1);
    for (const Node* entry : FindOnScreens<ScrollView>()->Content().GetNode().Children())
    {
        // Home is passed over because he is there already. The others must be unlocked and not
        // covered, as a tap on a covered entry would hit what lies above it.
        if (entry->Name() != "home" && entry->Get<Button>()->IsInteractable() && Spot{*entry}.Look().Obstacle.empty())
        {
            player.Tap(*entry);
            player.Await([] { return !FindItem(PortalItemId); }, "Home is left");
            return;
        }
    }
    player.Tap(close);
    AwaitFreeInput(player);
}

void StoreAndPlaceAndTurn(Player& player)
{
    player.WalkTo(Vector3{-2, 0, 21});
    player.Tap(BarButton);
    player.Advance(1);
    player.Drag(*FindItem("flower_bed"), "_panel/Tray", 0.8);
    // A stored item has no node in the garden any more, so the search comes back empty.
    player.Await([] { return !FindItem("flower_bed"); }, "the flower bed is stored");
    player.Advance(0.5);
    player.Drag("_panel/flower_bed", Vector3{-1, 0, 22.5f}, 0.8);
    player.Advance(0.7);
    player.Await([] { return FindItem("flower_bed") != nullptr; }, "the flower bed stands again");
    player.Tap(*FindItem("flower_bed"));
    player.Tap("_infoBubble/_rotateRightButton");
    // The turn takes time, so the test waits until the item faces almost fully along x.
    player.Await([] { return FindItem("flower_bed")->Forward().x > 0.9f; }, "it is turned");
    // With the bar open he could not walk, and the portal comes next.
    player.Tap("_panel/_closeButton");
}
}

PLAY_THROUGH("Home")
{
    BuyFirstLand(player);
    player.WalkTo(Vector3{1, 0, 24});
    StartChestTimer(player);
    StoreAndPlaceAndTurn(player);
    UsePortal(player);
}
}
