#pragma once

#include "Engine/Scene/Scene.h"
#include "Engine/Scene/World.h"

#include <memory>

namespace Corvalenta::Shared
{
// Destroys one component `T` in the first loaded scene that has one. Later scenes stay as they are. Ends when the
// returned subscription does.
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
