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

// A piece of the walkable surface, in the form in which the path library takes it over.
struct NavigationTile
{
    std::unique_ptr<unsigned char, FreeNavigationTile> Data; // null: nothing to walk on
    int Size = 0;
};

NavigationTile BuildNavigationTile(const NavigationGrid& grid, NavigationGrid::Tile tile,
                                   std::span<const NavigationShape* const> shapes);
}
