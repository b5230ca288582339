#pragma once

#include "Engine/Random/Random.h"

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
}
