#pragma once

#include "Engine/Fields/Lazy.h"

#include <utility>
#include <vector>

namespace Corvalenta::Application
{
// Says for each step of a road or pass, by its index, whether its reward has been claimed. The list ends with the last
// claimed step.
using ClaimedFlags = Lazy<std::vector<bool>>;

inline bool IsClaimed(const ClaimedFlags& flags, int index)
{
    return index >= 0 && std::cmp_less(index, flags->size()) && (*flags)[static_cast<std::size_t>(index)];
}

// `index` must not be negative.
inline void MarkClaimed(ClaimedFlags& flags, int index)
{
    std::vector<bool>& list = flags.Edit();
    const auto place = static_cast<std::size_t>(index);
    if (list.size() <= place)
    {
        list.resize(place + 1);
    }
    list[place] = true;
}
}
