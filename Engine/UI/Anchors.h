#pragma once

#include "Engine/Math/Vector.h"

namespace Corvalenta
{
class FieldType;

// Where an element is attached to its parent, as fractions (0 to 1) of the parent's rectangle. On an axis where `Min`
// and `Max` are equal, the element has its own size; otherwise it is stretched between the two.
struct Anchors
{
    Vector2 Min{0.5f};
    Vector2 Max{0.5f};

    bool IsStretched(int axis) const { return Min[axis] != Max[axis]; }

    bool operator==(const Anchors&) const = default;

    static const Anchors Center;
    static const Anchors Fill;
};

inline constexpr Anchors Anchors::Center{};
inline constexpr Anchors Anchors::Fill{Vector2(0), Vector2(1)};

// In JSON, anchors are a name ("Center", "TopLeft", "Top", "Fill", "FillTop", "FillWidth", ...), a point [x, y], or
// both points [x, y, x, y].
const FieldType& FieldTypeOf(const Anchors*);

// Widths along the four sides.
struct Margin
{
    float Left = 0;
    float Right = 0;
    float Top = 0;
    float Bottom = 0;

    Vector2 LowerLeft() const { return {Left, Bottom}; }
    Vector2 UpperRight() const { return {Right, Top}; }
    Vector2 Size() const { return LowerLeft() + UpperRight(); }

    bool operator==(const Margin&) const = default;
};

// In JSON, a margin is one number for all sides, [sides, top and bottom], or [left, right, top, bottom].
const FieldType& FieldTypeOf(const Margin*);
}
