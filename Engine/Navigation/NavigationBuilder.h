#pragma once

#include "Engine/Navigation/NavigationShape.h"

#include <memory>
#include <span>

namespace Corvalenta
{
struct FreeNavigationTile
{
    void operator()(unsigned char* data) const;
};

// The walkable surface in the form in which the path library takes it over.
struct NavigationTile
{
    std::unique_ptr<unsigned char, FreeNavigationTile> Data; // null: nothing to walk on
    int Size = 0;
};

NavigationTile BuildNavigationTile(std::span<const NavigationShape> shapes, const NavigationSettings& settings);
}
