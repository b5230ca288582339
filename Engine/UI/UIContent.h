#pragma once

#include "Engine/Math/Vector.h"

namespace Corvalenta
{
// A component that gives its element a size where the element has none of its own.
class IUIContent
{
public:
    virtual ~IUIContent() = default;
    // Lines of text break at `maxWidth`.
    virtual Vector2 ContentSize(float maxWidth) const = 0;
};
}
