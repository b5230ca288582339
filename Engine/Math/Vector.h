#pragma once

#include <glm/geometric.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

// The world's axes: x right, y up, z forward. All angles are degrees.
// `glm::length`, `distance`, `dot`, `cross`, `mix` are used as they are; here stands what that library lacks.
namespace Corvalenta
{
using Vector2 = glm::vec2;
using Vector3 = glm::vec3;
using Vector4 = glm::vec4;
using Vector2Int = glm::ivec2;
using Vector3Int = glm::ivec3;
using Matrix4 = glm::mat4;

namespace Axis
{
inline constexpr Vector3 Right{1, 0, 0};
inline constexpr Vector3 Up{0, 1, 0};
inline constexpr Vector3 Forward{0, 0, 1};
}

// Zero for a vector too short to have a direction, where `glm::normalize` gives not-a-number.
Vector2 Normalized(Vector2 vector);
Vector3 Normalized(Vector3 vector);

Vector2 ClampLength(Vector2 vector, float maxLength);
Vector3 ClampLength(Vector3 vector, float maxLength);

// Arrives exactly at `to`; a negative distance moves away from it.
Vector2 MoveTowards(Vector2 from, Vector2 to, float maxDistance);
Vector3 MoveTowards(Vector3 from, Vector3 to, float maxDistance);

// The share is held within 0..1; `glm::mix` goes beyond.
Vector2 Lerp(Vector2 from, Vector2 to, float share);
Vector3 Lerp(Vector3 from, Vector3 to, float share);

// The angle between two directions, 0..180. It is 0 if one of them has no length.
float Angle(Vector3 from, Vector3 to);

// The angle between two directions, -180..180. It is positive if a positive rotation about the axis leads from one to
// the other.
float SignedAngle(Vector3 from, Vector3 to, Vector3 axis);

// The angle between two directions, -180..180: positive from x towards y, thus counter-clockwise on the screen.
float SignedAngle(Vector2 from, Vector2 to);

// Heading of a direction, -180..180: 0 is forward, 90 right.
float Yaw(Vector3 direction);

// The horizontal direction of that heading, length 1.
Vector3 DirectionOfYaw(float degrees);

inline Vector3 WithX(Vector3 vector, float x)
{
    return {x, vector.y, vector.z};
}
inline Vector3 WithY(Vector3 vector, float y)
{
    return {vector.x, y, vector.z};
}
inline Vector3 WithZ(Vector3 vector, float z)
{
    return {vector.x, vector.y, z};
}

// `normal` has length 1.
inline Vector3 ProjectOnPlane(Vector3 vector, Vector3 normal)
{
    return vector - normal * glm::dot(vector, normal);
}
}
