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
// A random generator that is only used for shuffling, so that shuffling does not influence other random results.
Random& RNG();

template <class List>
void Shuffle(List& list)
{
    RNG().Shuffle(list);
}

// Not used at present.
void HideChildren(const Node& node);
// Returns `text` with each occurrence of `part` cut out.
std::string Without(std::string text, std::string_view part);
}
