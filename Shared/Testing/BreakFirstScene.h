#pragma once

#include "Engine/Scene/Scene.h"
#include "Engine/Scene/World.h"

#include <memory>

namespace Corvalenta::Shared
{
// While the result is kept: the first scene that comes with such a component loses it, and later ones stay whole.
template <class T>
[[nodiscard]] Subscription BreakFirstSceneWith()
{
    return World::Current().SceneLoaded.Subscribe(
        [isBroken = std::make_shared<bool>(false)]
        {
            if (T* const component = *isBroken ? nullptr : FindInScenes<T>(Search::All))
            {
                *isBroken = true;
                Destroy(*component);
            }
        });
}
}
