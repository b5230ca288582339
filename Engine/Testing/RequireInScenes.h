#pragma once

#include "Engine/Scene/Scene.h"
#include "Engine/Testing/Player.h"

#include <fmt/format.h>

namespace Corvalenta
{
// What a script counts on: the component of that class in any scene. A `PlayerError` names the class where there is
// none, as when the script has not waited for its world.
template <class T>
T& RequireInScenes(Search search = Search::Active)
{
    T* const found = FindInScenes<T>(search);
    return found ? *found : throw PlayerError{fmt::format("There is no {} in the scenes.", Detail::TypeName<T>())};
}
}
