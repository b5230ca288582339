#pragma once

#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"

#include <string_view>

namespace Corvalenta
{
// Finds a node in any scene, active or not, by its name, or by the end of its path without the root. Null if there is
// none.
inline Node* FindNode(std::string_view name)
{
    for (const Scene& scene : Scene::All())
    {
        for (Node* const root : scene.Roots())
        {
            if (Node* const found = root->Name() == name ? root : root->FindBelow(name))
            {
                return found;
            }
        }
    }
    return nullptr;
}
}
