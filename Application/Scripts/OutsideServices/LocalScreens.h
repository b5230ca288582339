#pragma once

#include "Engine/Scene/Component.h"
#include "Utils/Scope.h"

namespace Corvalenta::Application
{
// Destroys the node of `part` when the returned scope ends. Used for windows that an outside service would show by
// itself.
inline Utils::Scope DestroyAtEnd(const Component& part)
{
    return Utils::Scope{[node = Ref<Node>(part.GetNode())]
                        {
                            if (node)
                            {
                                Destroy(*node);
                            }
                        }};
}
}
