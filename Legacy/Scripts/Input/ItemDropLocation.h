#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Legacy
{
// Marks a UI element onto which things can be dropped. Elements that cover it make no difference.
class ItemDropLocation final : public Component
{
public:
    // Whether a finger is over any element with this component.
    static bool IsPointerOver();
};
}
