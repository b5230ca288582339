#pragma once

#include "Engine/Random/Random.h"

#include <string>
#include <string_view>

namespace Corvalenta
{
class Node;
}

namespace Corvalenta::Legacy::Utilities
{
// Draws for shuffling alone: how often somebody shuffles changes nothing for others.
Random& RNG();

template <class List>
void Shuffle(List& list)
{
    RNG().Shuffle(list);
}

void HideChildren(const Node& node);
// With every `part` of it left out.
std::string Without(std::string text, std::string_view part);
}
