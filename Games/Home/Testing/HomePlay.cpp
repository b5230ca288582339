/*
 * Plays the first steps at home as a player would, by walking and touching. Each step waits for
 * its result in the scene, and then until touches reach the joystick again, so that another can
 * follow at once. AwaitGarden comes first, and BuyFirstLand strings all of them together.
 */
#include "Games/Home/Testing/HomePlay.h"

#include "Engine/Core/Ref.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/Player.h"
#include "Games/Home/Scripts/Grid/GridEngine.h"
#include "Games/Home/Scripts/Grid/GridSectionDepositPoint.h"
#include "Games/Home/Scripts/SaveState/HomeSaveState.h"
#include "Shared/Testing/MetaPlay.h"

namespace Corvalenta::Home
{
const Node* FindItem(const std::string& id)
{
    const auto* const plot = FindInSceneRoots<GridEngine>(Search::Active);
    return plot ? plot->GetNode().FindBelow(id + " Container") : nullptr;
}

void AwaitFreeInput(Player& player)
{
    // What the last step set off gets a second to cover the touch area. Without it, the wait could
    // succeed too early.
    player.Advance(1);
    player.Await([] { return Spot::TouchArea().Look().Obstacle.empty(); }, "the player can steer", 20);
}

void AwaitGarden(Player& player)
{
    Shared::DealWithMetaLayer(player);
    player.AwaitShown(BarButton, 30);
    AwaitFreeInput(player);
}

void BuyLand(Player& player)
{
    const Ref<const GridSectionDepositPoint> pad = FindInScenes<GridSectionDepositPoint>(Search::Active);
    // The pad vanishes once its section is paid. That empties the Ref, which ends the walk.
    player.FindWayTo(*pad->GetNode().FindBelow("_depositPoint"), {.Until = [&] { return !pad; }});
    player.Await([&] { return !pad; }, "the land is paid");
    AwaitFreeInput(player);
}

void OpenHiddenChest(Player& player)
{
    const Ref<const Node> chest = FindItem(HiddenChestItemId);
    player.FindWayTo(chest->Position(), {.Distance = 0.2f, .Until = [&] { return !chest; }});
    AwaitFreeInput(player);
}

void BuyFirstLand(Player& player)
{
    AwaitGarden(player);
    for (int piece = 0; piece < 2; ++piece)
    {
        BuyLand(player);
        OpenHiddenChest(player);
    }
}
}
