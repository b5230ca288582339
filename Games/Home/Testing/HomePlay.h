#pragma once

#include <string>

namespace Corvalenta
{
class Node;
class Player;
}

namespace Corvalenta::Home
{
// What a player does at home, for play-throughs, tests and benchmarks. Nothing here needs the test framework.

// Opens and closes the inventory bar.
constexpr const char* BarButton = "_panel/_toggleButton";

// Null if there is no such item.
const Node* FindItem(const std::string& id);
void AwaitFreeInput(Player& player);
// Must be called first. Waits until the garden is shown and the player can move.
void AwaitGarden(Player& player);
// Buys the first section that is for sale.
void BuyLand(Player& player);
void OpenHiddenChest(Player& player);
// Does what a player does on the first visit: buys two sections, and opens the chest that is hidden on each.
void BuyFirstLand(Player& player);
}
