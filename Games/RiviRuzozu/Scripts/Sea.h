#pragma once

#include "Engine/Math/Vector.h"

// Conversions between the world and the sea: a place or direction on the sea is a `Vector2` of the world's x and z. The
// water lies at height 0.
namespace Corvalenta::RiviRuzozu
{
inline Vector2 ToSea(Vector3 point)
{
    return {point.x, point.z};
}

inline Vector3 FromSea(Vector2 point, float height = 0)
{
    return {point.x, height, point.y};
}

template <class Vector>
float SquaredDistance(Vector a, Vector b)
{
    return glm::dot(a - b, a - b);
}
}
