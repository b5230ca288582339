#pragma once

#include "Engine/Math/Color.h"

namespace Corvalenta
{
class FieldVisitor;

// The look of a surface, which code can swap as a whole.
struct Material
{
    Color Tint = Color::White;
    bool IsUnlit = false;
    float Outline = 0; // width in units
    Color OutlineTint = Color::White;

    void Fields(FieldVisitor& visit);

    bool operator==(const Material&) const = default;
};
}
