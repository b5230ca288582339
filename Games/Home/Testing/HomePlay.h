#pragma once

#include <string>

namespace Corvalenta
{
class Node;
class Player;
}

namespace Corvalenta::Home
{
// What a person does in his garden. Nothing here needs the test framework.

constexpr const char* BarButton = "_panel/_toggleButton";

// Null where none stands.
const Node* FindItem(const std::string& id);
void AwaitFreeInput(Player& player);
// From the start of the game on.
void AwaitGarden(Player& player);
// The first piece that is for sale.
void BuyLand(Player& player);
void OpenHiddenChest(Player& player);
// On his first visit: two pieces of land, and the chest that is hidden on each.
void BuyFirstLand(Player& player);
}
