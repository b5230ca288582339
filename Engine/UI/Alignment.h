#pragma once

#include "Engine/Math/Vector.h"

namespace Corvalenta
{
class FieldType;

// Where something lies in a larger area, on each axis: 0 is left and bottom, 1 right and top.
struct Alignment
{
    Vector2 Share{0.5f};

    bool operator==(const Alignment&) const = default;
};

// In JSON, an alignment is a name ("Center", "TopLeft", "Left", ...) or a point [x, y].
const FieldType& FieldTypeOf(const Alignment*);
}
