#pragma once

#include "Engine/Navigation/NavigationGrid.h"

#include <memory>
#include <span>

namespace Corvalenta
{
struct FreeNavigationTile
{
    void operator()(unsigned char* data) const;
};

// One tile of the walkable surface, in the format of the path library.
struct NavigationTile
{
    std::unique_ptr<unsigned char, FreeNavigationTile> Data; // null if there is nothing to walk on
    int Size = 0;
};

NavigationTile BuildNavigationTile(const NavigationGrid& grid, NavigationGrid::Tile tile,
                                   std::span<const NavigationShape* const> shapes);
}
