#pragma once

#include <algorithm>

namespace Corvalenta::RaraDuvavad
{
// A tree's place among those of its level, by which the record knows it.
struct TreeId
{
    int Value = 0;

    bool operator==(const TreeId&) const = default;
};

// A kind of tree, and of its logs.
struct TreeType
{
    int Index = 0;

    // Its entry of a list that has at least one; a kind beyond the list has the nearest.
    template <class List>
    const auto& In(const List& list) const
    {
        return list.at(std::clamp(Index, 0, std::max(static_cast<int>(list.size()) - 1, 0)));
    }
};
}
