#pragma once

#include "Engine/Scene/Scene.h"
#include "Engine/Testing/Player.h"

#include <fmt/format.h>

namespace Corvalenta
{
// Finds a component of that class in any scene. Throws a `PlayerError` with the name of the class if there is none, for
// example because the script did not wait until its world was loaded.
template <class T>
T& RequireInScenes(Search search = Search::Active)
{
    T* const found = FindInScenes<T>(search);
    return found ? *found : throw PlayerError{fmt::format("There is no {} in the scenes.", Detail::TypeName<T>())};
}
}
