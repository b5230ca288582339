/*
 * Plays the sandbox from its start to a fight, as a player would: by walking, tapping and
 * dragging. The steps keep a fixed order, because later ones use what earlier ones left: the hut
 * takes the wood and soil that were mined first, sand from the pond counts towards the bricks, and
 * one piece of wood is kept for placing and erasing. Between the steps the code waits until the
 * grid, the bar or the monsters' health shows the result.
 */
#include "Engine/Core/Object.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Legacy/Scripts/Menus/InventoryButton.h"
#include "Legacy/Scripts/SandBox/Block.h"
#include "Legacy/Scripts/SandBox/GridManager.h"
#include "Legacy/Scripts/SandBox/Menus.h"
#include "Legacy/Scripts/SandBox/Units.h"

#include <algorithm>

namespace Corvalenta::Legacy::SandBox
{
namespace
{
int Owned(const std::string& block)
{
    const InventoryButton* button = ItemInventoryMenu::Instance()->GetBlockInvetoryButton(block);
    return button ? button->Amount() : 0;
}

int CountOf(std::string_view name)
{
    // The list can hold empty references, so each is checked before its name is read.
    return static_cast<int>(std::ranges::count_if(GridManager::Instance()->Blocks(), [=](const Ref<Block>& block)
                                                  { return block && block->Name() == name; }));
}

// Walks up to the nearest block of a kind and hacks at it, until the player has that many.
void Mine(Player& player, const std::string& name, int amount)
{
    for (int tries = 0; Owned(name) < amount; ++tries)
    {
        // A round may bring nothing, so there are five for each piece and one more. For 9 pieces
        // that makes 46 rounds before it gives up.
        if (tries > 5 * amount)
        {
            throw PlayerError("There is no way to mine enough of " + name);
        }
        const Vector3 place = FindNode("Player")->Position();
        const auto distance = [&](const Ref<Block>& block)
        {
            // Blocks of other kinds and dead ones rank behind all that are nearer than this.
            constexpr float farAway = 1000;
            const bool canBeMined = block && !block->IsDead() && block->Name() == name;
            return canBeMined ? glm::distance(block->GetNode().Position(), place) : farAway;
        };
        const Ref<Block> nearest = std::ranges::min(GridManager::Instance()->Blocks(), {}, distance);
        // Ends the walk early, because the block may break, or the amount be reached, before he
        // arrives.
        const auto isGone = [&] { return !nearest || nearest->IsDead() || Owned(name) >= amount; };
        player.WalkTo(nearest->GetNode().Position(), {.Distance = 0.3f, .Until = isGone});
        player.Stand(0.1);
    }
    player.Stand(0.3);
}

// Mines the sand that holds the pond's water back, and puts some on the first puddle, which makes soil.
void DrainThePond(Player& player)
{
    player.WalkAlong({{4.5f, 0, 7.3f}, {2.5f, 0, 7.6f}}, {.Distance = 0.2f});
    const auto findPuddle = []() -> Block*
    {
        for (const Ref<Block>& block : GridManager::Instance()->Blocks())
        {
            // Liquid above the lowest level does not count, as it has still to run down.
            if (block && block->Liquid && block->Coordinates().z == 0)
            {
                return block.Get();
            }
        }
        return nullptr;
    };
    // `Mine` takes a total, not an addition, so each round brings one more piece: 1, then 2, until
    // there is a puddle.
    for (int sand = 1; !findPuddle(); ++sand)
    {
        Mine(player, "Block Sand", sand);
    }
    // Taken before the drag, so that soil that was there already is not mistaken for the new one.
    const int soil = CountOf("Block Soil");
    player.Drag("Bar/Button Block Sand", findPuddle()->GetNode().Position(), 0.8);
    player.Await([&] { return CountOf("Block Soil") > soil; }, "water and sand have become soil");
    player.Stand(2);
}

void BakeBricks(Player& player)
{
    constexpr int sandForFourBricks = 8;
    player.WalkAlong({{2.5f, 0, 7.2f}, {17, 0, 7}, {20.5f, 0, 7.6f}}); // to the dune
    // Sand left over from the pond counts too, so he digs only what is missing to 8.
    Mine(player, "Block Sand", sandForFourBricks);
    player.WalkAlong({{20.5f, 0, 7.6f}, {17.3f, 0, 7}, {17.6f, 0, 4}}); // to the kiln's input
    player.Await([] { return Owned("Block Sand") == 0; }, "the kiln has the sand");
    player.WalkAlong({{18.5f, 0, 2.4f}, {22.5f, 0, 2.4f}, {22.6f, 0, 3.5f}}); // round the kiln to its output
    player.Await([] { return Owned("Block Brick") >= 4; }, "four bricks are baked", 12);
}

void PlaceAndErase(Player& player)
{
    player.Tap("Screen/_mineButton");
    const Vector3Int freeCell{13, 1, 0};
    const Vector3 place = GridManager::Instance()->CoodinatesToWorldPosition(freeCell);
    const auto isTaken = [=] { return GridManager::Instance()->GetBlock(freeCell) != nullptr; };
    player.Drag("Bar/Button Block Wood", WithY(place, 0), 0.8);
    player.Await(isTaken, "the block stands");
    player.Advance(1);
    player.Tap("Screen/Erase");
    player.Tap(place);
    player.Await([&] { return !isTaken(); }, "the block is erased");
    player.Tap("Screen/Build");
}

void WatchTheTurrets(Player& player)
{
    const auto monstersHealth = []
    {
        float health = 0;
        for (const NPC* monster : FindAllInScenes<NPC>(Search::Active))
        {
            health += monster->Health();
        }
        return health;
    };
    player.WalkAlong({{17, 0, 2}, {17, 0, 15}, {13, 0, 15.2f}, {11, 0, 19}});
    // Measured only after the walk, so that he has to be there when the monster is hit.
    const float before = monstersHealth();
    player.Await([&] { return monstersHealth() < before; }, "a monster is shot before his eyes", 45);
    player.Stand(3);
}
}

PLAY_THROUGH("SandBox")
{
    player.Advance(1.5);
    Mine(player, "Block Wood", 9); // eight for the hut, and one for `PlaceAndErase`
    Mine(player, "Block Soil", 4); // for the hut's roof
    DrainThePond(player);
    BakeBricks(player);
    player.WalkAlong({{22.5f, 0, 2.2f}, {15, 0, 2.8f}}); // to the hut's site
    player.Await([] { return CountOf("Block Hut") == 1; }, "the hut stands");
    player.Stand(2);
    PlaceAndErase(player);
    WatchTheTurrets(player);
}
}
