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
// On his first visit: two pieces of land, and the chest that is hidden on each.
void BuyFirstLand(Player& player);
}
