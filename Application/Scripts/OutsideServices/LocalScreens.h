#pragma once

#include "Engine/Scene/Scene.h"
#include "Utils/Scope.h"

namespace Corvalenta::Application
{
// Destroys the node of `part` when the returned scope ends, and not before. Used for windows that an outside service
// would show by itself.
inline Utils::Scope DestroyAtEnd(const Component& part)
{
    // The game's scene may end below the window. Whoever waits for the window's end would then wait forever, with the
    // input blocked.
    Scene::Persistent().Adopt(part.GetNode());
    return Utils::Scope{[node = Ref<Node>(part.GetNode())]
                        {
                            if (node)
                            {
                                Destroy(*node);
                            }
                        }};
}
}
