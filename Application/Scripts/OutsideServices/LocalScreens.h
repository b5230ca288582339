#pragma once

#include "Engine/Scene/Component.h"
#include "Utils/Scope.h"

namespace Corvalenta::Application
{
// For what an outside service would show itself: it goes with the scope.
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
