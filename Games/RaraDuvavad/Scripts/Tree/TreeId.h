#pragma once

#include <algorithm>

namespace Corvalenta::RaraDuvavad
{
// A tree's index among the trees of its level. The saved record names trees by it.
struct TreeId
{
    int Value = 0;

    bool operator==(const TreeId&) const = default;
};

// A kind of tree, which is also the kind of its logs.
struct TreeType
{
    int Index = 0;

    // The entry for this kind in `list`, which must not be empty. A kind that is not in the list gets the nearest
    // entry.
    template <class List>
    const auto& In(const List& list) const
    {
        return list.at(std::clamp(Index, 0, std::max(static_cast<int>(list.size()) - 1, 0)));
    }
};
}
