/*
 * Computes bounds, containment, ray hits and nearest points for round, box and hull solids, and
 * the last two for single triangles. The public functions for solids pass their argument to a
 * visitor with one overload per kind of solid. Apart from the bounds, which take a pose, the point
 * or ray must be in the same space as the solid. Nothing here keeps state between calls.
 */
#include "Engine/Physics/Geometry.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Corvalenta
{
namespace
{
constexpr float Infinity = std::numeric_limits<float>::infinity();

float LengthSquared(Vector3 vector)
{
    return glm::dot(vector, vector);
}

// Clamping the share keeps the result between the ends: from (0,0,0) to (4,0,0), the point (6,1,0)
// has the share 24 / 16 = 1.5, which becomes 1 and gives (4,0,0). A segment without length returns
// its start instead of dividing by 0.
Vector3 ClosestPointOfSegment(Vector3 from, Vector3 to, Vector3 point)
{
    const Vector3 way = to - from;
    const float length = LengthSquared(way);
    return length > 0 ? from + way * std::clamp(glm::dot(point - from, way) / length, 0.0f, 1.0f) : from;
}

// The direction must have length 1. With radius 1 and a start 5 before the center, `along` is -5
// and `depth` is 1, so the distance is 5 - 1 = 4. From a start inside, the near crossing lies
// behind it, which counts as no hit.
std::optional<SurfaceHit> HitSphere(Vector3 center, float radius, const Ray& ray)
{
    const Vector3 toStart = ray.Origin - center;
    const float along = glm::dot(toStart, ray.Direction);
    // By the nearest point of the line: the difference of two squares would lose the digits of a far start.
    const float depth = radius * radius - LengthSquared(toStart - ray.Direction * along);
    // The root is taken before a miss is ruled out, so a negative depth is raised to 0 here.
    const float distance = -along - std::sqrt(std::max(depth, 0.0f));
    if (depth < 0 || distance < 0)
    {
        return std::nullopt;
    }
    return SurfaceHit{distance, Normalized(ray.At(distance) - center)};
}

struct SolidBounds
{
    const Pose& Place;

    Bounds operator()(const RoundSolid& solid) const
    {
        const Vector3 ends[] = {(Place * Pose{solid.From}).Position, (Place * Pose{solid.To}).Position};
        Bounds bounds = Bounds::Of(ends);
        bounds.Extents += solid.Radius;
        return bounds;
    }
    Bounds operator()(const BoxSolid& solid) const
    {
        // Each world axis adds up what the three turned box axes contribute to it. A box with
        // extents of 1, turned by 45 degrees about y, reaches 0.71 + 0.71 = 1.41 along x.
        const Vector3 reach = glm::abs(Place.Right()) * solid.Extents.x + glm::abs(Place.Up()) * solid.Extents.y +
                              glm::abs(Place.Forward()) * solid.Extents.z;
        return {(Place * Pose{solid.Center}).Position, reach};
    }
    Bounds operator()(const HullSolid& solid) const { return BoundsOfPoints(solid.Points, Vector3{1}, Place); }
};

struct SolidContains
{
    Vector3 Point;

    bool operator()(const RoundSolid& solid) const
    {
        const Vector3 nearest = ClosestPointOfSegment(solid.From, solid.To, Point);
        return LengthSquared(Point - nearest) < solid.Radius * solid.Radius;
    }
    bool operator()(const BoxSolid& solid) const
    {
        return glm::all(glm::lessThan(glm::abs(Point - solid.Center), solid.Extents));
    }
    bool operator()(const HullSolid& solid) const
    {
        // Without the check for faces, a hull that has none would contain every point, because
        // `all_of` is true for an empty list.
        return !solid.Faces.empty() &&
               std::ranges::all_of(solid.Faces, [this](const Plane& face) { return face.DistanceTo(Point) < 0; });
    }
};

// Of a box or hull, the ray hits the last face whose plane it crosses inwards, unless it has crossed another plane
// outwards before.
struct SolidHit
{
    const Ray& Line;

    std::optional<SurfaceHit> operator()(const RoundSolid& solid) const
    {
        const Vector3 axis = Normalized(solid.To - solid.From);
        const float length = glm::distance(solid.From, solid.To);
        const Vector3 toStart = Line.Origin - solid.From;
        // Seen along the axis, the wall is a circle.
        const Vector3 flatStart = ProjectOnPlane(toStart, axis);
        const Vector3 flatWay = ProjectOnPlane(Line.Direction, axis);
        const float speed = LengthSquared(flatWay);

        // Where the ray meets the wall, along the axis. A ray that runs along the axis meets no wall: then only the
        // sign counts, and tells from which end it comes.
        float height = -glm::dot(Line.Direction, axis);
        if (length > 0 && speed > 1e-10f)
        {
            // `flatWay` is shorter than 1 when the ray is slanted, hence the divisions by `speed`.
            // With radius 1, a flat start 3 before the axis and a flat way of 0.6, `nearest` is
            // 1.8 / 0.36 = 5 and the wall is met at 5 - 1.67 = 3.33.
            const float nearest = -glm::dot(flatStart, flatWay) / speed;
            const float depth = solid.Radius * solid.Radius - LengthSquared(flatStart + flatWay * nearest);
            if (depth < 0)
            {
                // The caps don't reach beyond the endless wall, so a ray that misses the wall
                // misses them too.
                return std::nullopt;
            }
            const float distance = nearest - std::sqrt(depth / speed);
            height = glm::dot(toStart + Line.Direction * distance, axis);
            if (height >= 0 && height <= length)
            {
                return distance >= 0 ? std::optional(SurfaceHit{distance, Normalized(flatStart + flatWay * distance)})
                                     : std::nullopt;
            }
        }
        // Beyond the wall's ends only the cap on that side can be hit. For a sphere both points
        // are the same, so the choice doesn't matter.
        return HitSphere(height > 0 ? solid.To : solid.From, solid.Radius, Line);
    }

    std::optional<SurfaceHit> operator()(const BoxSolid& solid) const
    {
        const Vector3 start = Line.Origin - solid.Center;
        SurfaceHit hit{-Infinity, {}};
        float exit = Infinity;
        for (int axis = 0; axis < 3; ++axis)
        {
            const float way = Line.Direction[axis];
            if (way == 0)
            {
                // A ray parallel to these two faces never crosses them. It misses if it runs
                // outside of them, and otherwise they set no limit.
                if (std::abs(start[axis]) > solid.Extents[axis])
                {
                    return std::nullopt;
                }
                continue;
            }
            // The ray enters through the face that looks against it. From x = -5 with extents of 1
            // and a way of 1, it enters at (-1 + 5) / 1 = 4 and leaves at (1 + 5) / 1 = 6.
            const float side = way > 0 ? -1.0f : 1.0f;
            const float distance = (side * solid.Extents[axis] - start[axis]) / way;
            if (distance > hit.Distance)
            {
                hit = {distance, Vector3{0}};
                hit.Normal[axis] = side;
            }
            exit = std::min(exit, (-side * solid.Extents[axis] - start[axis]) / way);
        }
        // If the ray enters on one axis at 4 but has left on another at 3, it passes the box by. A
        // negative entry means that the start is inside or already past the box.
        return hit.Distance >= 0 && hit.Distance <= exit ? std::optional(hit) : std::nullopt;
    }

    std::optional<SurfaceHit> operator()(const HullSolid& solid) const
    {
        SurfaceHit hit{-Infinity, {}};
        float exit = Infinity;
        for (const Plane& face : solid.Faces)
        {
            const float height = face.DistanceTo(Line.Origin);
            const float sinking = -glm::dot(face.Normal, Line.Direction);
            // Dividing by a sinking this small would give a useless distance, so the face only
            // decides whether the ray runs outside of it.
            if (std::abs(sinking) < 1e-7f)
            {
                if (height > 0)
                {
                    return std::nullopt;
                }
            }
            else if (sinking < 0)
            {
                exit = std::min(exit, height / sinking);
            }
            else if (height / sinking > hit.Distance)
            {
                hit = {height / sinking, face.Normal};
            }
        }
        return hit.Distance >= 0 && hit.Distance <= exit ? std::optional(hit) : std::nullopt;
    }
};

struct SolidClosestPoint
{
    Vector3 Point;

    Vector3 operator()(const RoundSolid& solid) const
    {
        const Vector3 nearest = ClosestPointOfSegment(solid.From, solid.To, Point);
        return nearest + ClampLength(Point - nearest, solid.Radius);
    }
    Vector3 operator()(const BoxSolid& solid) const
    {
        return glm::clamp(Point, solid.Center - solid.Extents, solid.Center + solid.Extents);
    }
    Vector3 operator()(const HullSolid& solid) const
    {
        // The triangles only form the surface. Without this test, a point inside would be moved
        // out to it.
        if (SolidContains{Point}(solid))
        {
            return Point;
        }
        Vector3 best = Point;
        float bestDistance = Infinity;
        for (std::size_t i = 0; i < solid.Triangles.size(); i += 3)
        {
            const int* corner = &solid.Triangles[i];
            const Vector3 nearest = ClosestPointOfTriangle(solid.Points[corner[0]], solid.Points[corner[1]],
                                                           solid.Points[corner[2]], Point);
            if (const float distance = LengthSquared(nearest - Point); distance < bestDistance)
            {
                best = nearest;
                bestDistance = distance;
            }
        }
        return best;
    }
};
}

Bounds BoundsOfPoints(std::span<const Vector3> points, Vector3 scale, const Pose& pose)
{
    std::vector<Vector3> placed(points.size());
    std::ranges::transform(points, placed.begin(),
                           [&](Vector3 point) { return pose.Position + pose.Rotation * (point * scale); });
    return Bounds::Of(placed);
}

Bounds BoundsAt(const ConvexSolid& solid, const Pose& pose)
{
    return std::visit(SolidBounds{pose}, solid);
}

bool Contains(const ConvexSolid& solid, Vector3 point)
{
    return std::visit(SolidContains{point}, solid);
}

std::optional<SurfaceHit> Hit(const ConvexSolid& solid, const Ray& ray)
{
    return std::visit(SolidHit{ray}, solid);
}

Vector3 ClosestPoint(const ConvexSolid& solid, Vector3 point)
{
    return std::visit(SolidClosestPoint{point}, solid);
}

std::optional<SurfaceHit> HitTriangle(Vector3 a, Vector3 b, Vector3 c, const Ray& ray)
{
    const Vector3 normal = glm::cross(b - a, c - a);
    const float sinking = -glm::dot(normal, ray.Direction);
    const Vector3 toStart = ray.Origin - a;
    const float height = glm::dot(normal, toStart);
    // This rules out rays from behind, rays along the plane, starts behind it, and triangles
    // without area, whose normal is zero.
    if (sinking <= 0 || height < 0)
    {
        return std::nullopt;
    }
    // The shares of b and c at the point where the ray crosses the plane, times `sinking`.
    const Vector3 turned = glm::cross(toStart, ray.Direction);
    const float shareB = glm::dot(c - a, turned);
    const float shareC = -glm::dot(b - a, turned);
    // Comparing with `sinking` saves a division. For the corners (0,0,0), (1,0,0) and (0,1,0) and
    // a ray down z through (0.25, 0.5), the shares are 0.25 and 0.5 and `sinking` is 1, so it
    // hits. Points on an edge count as hits.
    if (shareB < 0 || shareC < 0 || shareB + shareC > sinking)
    {
        return std::nullopt;
    }
    return SurfaceHit{height / sinking, Normalized(normal)};
}

Vector3 ClosestPointOfTriangle(Vector3 a, Vector3 b, Vector3 c, Vector3 point)
{
    const Vector3 normal = glm::cross(b - a, c - a);
    const bool isAboveFace = glm::dot(glm::cross(b - a, point - a), normal) >= 0 &&
                             glm::dot(glm::cross(c - b, point - b), normal) >= 0 &&
                             glm::dot(glm::cross(a - c, point - c), normal) >= 0;
    const float size = LengthSquared(normal);
    // A triangle without area passes the three tests above with zeros. The size check sends it to
    // the edges instead of dividing by 0.
    if (isAboveFace && size > 0)
    {
        // The normal isn't of length 1, so its squared length divides out both uses. With the
        // normal (0,0,4) and a point 3 above the plane, the share is 12 / 16 = 0.75, which moves
        // the point by 3.
        return point - normal * (glm::dot(point - a, normal) / size);
    }
    const Vector3 edges[] = {ClosestPointOfSegment(a, b, point), ClosestPointOfSegment(b, c, point),
                             ClosestPointOfSegment(c, a, point)};
    return *std::ranges::min_element(edges, {}, [point](Vector3 edge) { return LengthSquared(edge - point); });
}
}
