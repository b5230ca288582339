#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Legacy
{
// Marks an element onto which things can be dropped, whatever is drawn over it.
class ItemDropLocation final : public Component
{
public:
    // Whether a finger is over any of them.
    static bool IsPointerOver();
};
}
