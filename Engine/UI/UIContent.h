#pragma once

#include "Engine/Math/Vector.h"

namespace Corvalenta
{
// A component whose content decides the size of its element, if the element has no size of its own.
class IUIContent
{
public:
    virtual ~IUIContent() = default;
    // The size that the content needs. Lines of text are broken at `maxWidth`; 0 means any width.
    virtual Vector2 ContentSize(float maxWidth) const = 0;
};
}
