#include "Games/Home/Testing/HomePlay.h"

#include "Engine/Core/Ref.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/Player.h"
#include "Games/Home/Scripts/Grid/GridEngine.h"
#include "Games/Home/Scripts/SaveState/HomeSaveState.h"
#include "Shared/Testing/MetaPlay.h"

namespace Corvalenta::Home
{
namespace
{
void BuyLand(Player& player, Vector3 pad, const std::string& itemOnIt)
{
    player.WalkTo(pad, {.Distance = 0.8f, .Until = [&] { return FindItem(itemOnIt) != nullptr; }});
    player.Await([&] { return FindItem(itemOnIt) != nullptr; }, "the land has come with its " + itemOnIt);
    AwaitFreeInput(player);
}

void OpenHiddenChest(Player& player)
{
    const Ref<const Node> chest = FindItem(HiddenChestItemId);
    player.WalkTo(chest->Position(), {.Distance = 0.2f, .Until = [&] { return !chest; }});
    AwaitFreeInput(player);
}
}

const Node* FindItem(const std::string& id)
{
    const auto* const plot = FindInSceneRoots<GridEngine>(Search::Active);
    return plot ? plot->GetNode().FindBelow(id + " Container") : nullptr;
}

void AwaitFreeInput(Player& player)
{
    player.Advance(1);
    player.Await([] { return Spot::TouchArea().Look().Obstacle.empty(); }, "the player can steer", 20);
}

void BuyFirstLand(Player& player)
{
    Shared::DealWithMetaLayer(player);
    player.AwaitShown(BarButton, 30);
    AwaitFreeInput(player);

    BuyLand(player, {0, 0, 18.5f}, "flower_bed");
    OpenHiddenChest(player);
    BuyLand(player, {4.5f, 0, 26}, "fruit_tree");
    OpenHiddenChest(player);
}
}
