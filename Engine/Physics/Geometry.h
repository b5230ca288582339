#pragma once

#include "Engine/Math/Bounds.h"
#include "Engine/Math/Pose.h"
#include "Engine/Math/Ray.h"

#include <optional>
#include <span>
#include <variant>
#include <vector>

// Exact calculations for solids and triangles. Rays and searches for the nearest point use these, because the physics
// library rounds corners and misses rims.
namespace Corvalenta
{
// A sphere, or a capsule between two points.
struct RoundSolid
{
    Vector3 From{0};
    Vector3 To{0};
    float Radius = 0;
};

struct BoxSolid
{
    Vector3 Center{0};
    Vector3 Extents{0}; // half the size
};

struct HullSolid
{
    std::vector<Vector3> Points;
    std::vector<int> Triangles; // three points each, (b - a) x (c - a) points outwards
    std::vector<Plane> Faces;   // each of one or more triangles
};

using ConvexSolid = std::variant<RoundSolid, BoxSolid, HullSolid>;

struct SurfaceHit
{
    float Distance = 0;
    Vector3 Normal{0};
};

// The bounds of the points after scaling them and placing their node at that pose.
Bounds BoundsOfPoints(std::span<const Vector3> points, Vector3 scale, const Pose& pose);
Bounds BoundsAt(const ConvexSolid& solid, const Pose& pose);
bool Contains(const ConvexSolid& solid, Vector3 point);

// The ray must start outside of the solid. A solid behind the start is not hit.
std::optional<SurfaceHit> Hit(const ConvexSolid& solid, const Ray& ray);

// The nearest point of the solid. A point inside is returned as it is.
Vector3 ClosestPoint(const ConvexSolid& solid, Vector3 point);

// Only hits from the side to which (b - a) x (c - a) points.
std::optional<SurfaceHit> HitTriangle(Vector3 a, Vector3 b, Vector3 c, const Ray& ray);
Vector3 ClosestPointOfTriangle(Vector3 a, Vector3 b, Vector3 c, Vector3 point);
}
