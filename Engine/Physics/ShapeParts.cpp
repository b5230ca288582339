/*
 * Builds two forms of a collider's shape: exact solids or a triangle surface for the queries
 * below, and pieces for the physics library. PartsMaker is called with the kind of shape at hand,
 * applies the scale and fills in both forms side by side. Only the library's pieces carry margins
 * and the growth of triggers, so the queries work without them. Bounds, hits and nearest points
 * come from the surface if there is one, and otherwise from all solids together.
 */
#include "Engine/Physics/ShapeParts.h"

#include "Engine/Math/MeshData.h"
#include "Engine/Physics/BulletMath.h"

#include <LinearMath/btConvexHullComputer.h>
#include <btBulletCollisionCommon.h>

#include <algorithm>
#include <cmath>

namespace Corvalenta::Detail
{
namespace
{
// The library's default of 0.04 would round corners and edges visibly.
constexpr float Margin = 0.005f;

// Shapes without any size make the library divide by zero.
constexpr float SmallestSize = 1e-4f;

// Needs at least one point. Points inside the hull are dropped, and the triangles' indices refer
// to the remaining ones.
HullSolid MakeHull(std::span<const Vector3> points)
{
    btConvexHullComputer computer;
    constexpr float noShrinking = 0;
    computer.compute(&points[0].x, sizeof(Vector3), static_cast<int>(points.size()), noShrinking, noShrinking);

    HullSolid hull;
    for (int i = 0; i < computer.vertices.size(); ++i)
    {
        hull.Points.push_back(FromBullet(computer.vertices[i]));
    }
    for (int i = 0; i < computer.faces.size(); ++i)
    {
        // The library lists a face's corners in such an order that (b - a) x (c - a) points outwards.
        const auto* first = &computer.edges[computer.faces[i]];
        const int a = first->getSourceVertex();
        Vector3 normal{0};
        // Each face becomes a fan around its first corner: a, b, c, d gives the triangles a b c
        // and a c d. The walk starts at the second edge and stops at the one that leads back to a.
        for (const auto* edge = first->getNextEdgeOfFace(); edge->getTargetVertex() != a;
             edge = edge->getNextEdgeOfFace())
        {
            const int b = edge->getSourceVertex();
            const int c = edge->getTargetVertex();
            hull.Triangles.insert(hull.Triangles.end(), {a, b, c});
            // Each cross product is twice as long as its triangle's area is large, so slivers
            // barely affect the direction of the sum.
            normal += glm::cross(hull.Points[b] - hull.Points[a], hull.Points[c] - hull.Points[a]);
        }
        hull.Faces.push_back({hull.Points[a], Normalized(normal)});
    }
    return hull;
}

ShapePtr MakeHullShape(const HullSolid& hull, bool isTrigger)
{
    // The library's hulls stand their margin outside of their points: a solid one is shrunken by as much.
    btConvexHullComputer computer;
    const float shrink = isTrigger ? 0 : Margin;
    constexpr float mostShrinking = 0.5f; // of the way from the nearest face to the middle
    // The library shrinks a thin hull by less and returns how far it went. A plate 0.004 thick has
    // faces 0.002 from its middle, so it shrinks by 0.001 instead of 0.005.
    const float margin = computer.compute(&hull.Points[0].x, sizeof(Vector3), static_cast<int>(hull.Points.size()),
                                          shrink, mostShrinking);
    auto shape = std::make_unique<btConvexHullShape>();
    // A flat hull cannot shrink and yields 0. It keeps its points and gets only a tiny margin.
    const bool isShrunken = !isTrigger && margin > 0;
    constexpr bool updatesBounds = false; // once is enough, after the last point
    if (isShrunken)
    {
        for (int i = 0; i < computer.vertices.size(); ++i)
        {
            shape->addPoint(computer.vertices[i], updatesBounds);
        }
    }
    else
    {
        for (const Vector3& point : hull.Points)
        {
            shape->addPoint(ToBullet(point), updatesBounds);
        }
    }
    shape->setMargin(isShrunken ? margin : isTrigger ? TriggerGrowth : SmallestSize);
    // Must follow the points and the margin, because the bounds include both.
    shape->recalcLocalAabb();
    return ShapePtr{shape.release()};
}

// Builds the exact and the rounded form of every kind of shape.
struct PartsMaker
{
    Vector3 Scale;
    bool IsTrigger;
    std::shared_ptr<MeshSurface> Surface;
    ShapeParts Parts;

    float Growth() const { return IsTrigger ? TriggerGrowth : 0; }

    void AddRound(Vector3 center, float radius, float height)
    {
        radius = std::max(radius, SmallestSize);
        // The height includes both round ends: radius 0.5 and height 2 leave 1 for the straight
        // part. Height 0.8 leaves nothing, which makes a sphere of radius 0.5.
        const float middle = std::max(height - 2 * radius, 0.0f);
        const Vector3 toTop{0, middle / 2, 0};
        Parts.Solids.push_back(RoundSolid{center - toTop, center + toTop, radius});
        const float grown = radius + Growth();
        Parts.Pieces.push_back({ShapePtr{middle > 0 ? static_cast<btCollisionShape*>(new btCapsuleShape(grown, middle))
                                                    : new btSphereShape(grown)},
                                center});
    }

    void AddHull(std::span<const Vector3> points)
    {
        if (!points.empty())
        {
            HullSolid hull = MakeHull(points);
            Parts.Pieces.push_back({MakeHullShape(hull, IsTrigger), Vector3{0}});
            Parts.Solids.push_back(std::move(hull));
        }
    }

    void operator()(const SphereShape& shape)
    {
        const Vector3 size = glm::abs(Scale);
        // A sphere stays round under an uneven scale, because the largest axis counts: radius 0.5
        // with scale (1, 2, -3) becomes 1.5.
        AddRound(shape.Center * Scale, shape.Radius * std::max({size.x, size.y, size.z}), 0);
    }

    void operator()(const BoxShape& shape)
    {
        const Vector3 extents = glm::max(glm::abs(shape.Size * Scale) * 0.5f, Vector3{SmallestSize});
        Parts.Solids.push_back(BoxSolid{shape.Center * Scale, extents});
        const btVector3 grown = ToBullet(extents + Growth());
        auto box = std::make_unique<btBoxShape>(grown);
        // A box's margin lies inside its extents, so unlike a hull it needs no shrinking.
        box->setMargin(Margin);
        box->setSafeMargin(grown); // a smaller one for a very thin box
        Parts.Pieces.push_back({ShapePtr{box.release()}, shape.Center * Scale});
    }

    void operator()(const CapsuleShape& shape)
    {
        const Vector3 size = glm::abs(Scale);
        AddRound(shape.Center * Scale, shape.Radius * std::max(size.x, size.z), shape.Height * size.y);
    }

    void operator()(const RingSectorShape& shape)
    {
        constexpr float degreesPerPiece = 20;
        // How far each piece reaches into its neighbors, as a share of its angle. Otherwise a ray could pass exactly
        // between two pieces, or between two sectors of a ring.
        constexpr float overlap = 0.001f;
        const float angle = shape.ToYaw - shape.FromYaw;
        // An angle of 90 degrees makes 5 pieces of 18 degrees each. An angle of 0 still makes one
        // piece.
        const int count = std::max(static_cast<int>(std::ceil(angle / degreesPerPiece)), 1);
        const Vector3 toTop{0, shape.Height / 2, 0};
        for (int piece = 0; piece < count; ++piece)
        {
            std::vector<Vector3> corners;
            for (const float end : {static_cast<float>(piece) - overlap, static_cast<float>(piece + 1) + overlap})
            {
                // With 5 pieces over 90 degrees, the first reaches from -0.018 to 18.018 degrees,
                // counted from FromYaw.
                const float yaw = shape.FromYaw + angle * end / static_cast<float>(count);
                for (const float radius : {shape.InnerRadius, shape.OuterRadius})
                {
                    const Vector3 middle = DirectionOfYaw(yaw) * radius;
                    corners.push_back((middle - toTop) * Scale);
                    corners.push_back((middle + toTop) * Scale);
                }
            }
            AddHull(corners);
        }
    }

    void operator()(const HullShape& shape)
    {
        // Copied, because scaling must not change the mesh itself. Without a mesh there are no
        // points, and the collider gets no piece.
        std::vector<Vector3> points = shape.Mesh ? shape.Mesh->Points : std::vector<Vector3>{};
        std::ranges::transform(points, points.begin(), [this](Vector3 point) { return point * Scale; });
        AddHull(points);
    }

    void operator()(const MeshShape&)
    {
        const Vector3 size = glm::max(glm::abs(Scale), Vector3{SmallestSize});
        // Puts back the sign that the lower limit took away, so mirrored meshes stay mirrored:
        // scale (-2, 0, 1) becomes (-2, 0.0001, 1).
        Parts.SurfaceScale = {std::copysign(size.x, Scale.x), std::copysign(size.y, Scale.y),
                              std::copysign(size.z, Scale.z)};
        // A mesh shape needs a surface. The library's piece only points to the shape inside it, so
        // Parts must hold on to it.
        Parts.Surface = std::move(Surface);
        Parts.Pieces.push_back(
            {ShapePtr{new btScaledBvhTriangleMeshShape(&Parts.Surface->Shape(), ToBullet(Parts.SurfaceScale))},
             Vector3{0}});
    }
};
}

void ShapeDelete::operator()(btCollisionShape* shape) const
{
    delete shape;
}

Bounds ShapeParts::BoundsAt(const Pose& pose) const
{
    if (Surface)
    {
        return BoundsOfPoints(Surface->Mesh().Points, SurfaceScale, pose);
    }
    // Starting from the first solid keeps the pose's position out of the bounds if the shape lies
    // away from it. Without solids, that position alone remains.
    Bounds bounds = Solids.empty() ? Bounds{pose.Position} : Corvalenta::BoundsAt(Solids[0], pose);
    for (const ConvexSolid& solid : Solids)
    {
        bounds = bounds.Joined(Corvalenta::BoundsAt(solid, pose));
    }
    return bounds;
}

bool ShapeParts::Contains(Vector3 point) const
{
    return std::ranges::any_of(Solids,
                               [point](const ConvexSolid& solid) { return Corvalenta::Contains(solid, point); });
}

std::optional<SurfaceHit> ShapeParts::Hit(const Ray& ray, float maxDistance) const
{
    if (Surface)
    {
        return Surface->Hit(ray, maxDistance, SurfaceScale);
    }
    // Asked of all solids first: a ray that starts in one piece of a ring must not hit the next
    // piece.
    if (Contains(ray.Origin))
    {
        return std::nullopt;
    }
    std::optional<SurfaceHit> nearest;
    for (const ConvexSolid& solid : Solids)
    {
        const auto hit = Corvalenta::Hit(solid, ray);
        if (hit && hit->Distance <= maxDistance && (!nearest || hit->Distance < nearest->Distance))
        {
            nearest = hit;
        }
    }
    return nearest;
}

std::optional<Vector3> ShapeParts::ClosestPoint(Vector3 point, float radius) const
{
    if (Surface)
    {
        return Surface->ClosestPoint(point, radius, SurfaceScale);
    }
    std::optional<Vector3> best;
    for (const ConvexSolid& solid : Solids)
    {
        const Vector3 nearest = Corvalenta::ClosestPoint(solid, point);
        if (const float distance = glm::distance(nearest, point); distance <= radius)
        {
            best = nearest;
            // From here on only solids at most this near count: with distances 1.5, 1.8 and 1.2
            // and a radius of 2, the second is refused and the third wins.
            radius = distance;
        }
    }
    return best;
}

ShapeParts MakeShapeParts(const ColliderShape& shape, Vector3 scale, bool isTrigger,
                          std::shared_ptr<MeshSurface> surface)
{
    PartsMaker maker{scale, isTrigger, std::move(surface), {}};
    // The maker is passed by reference, so its own Parts are filled when the call returns.
    std::visit(maker, shape);
    return std::move(maker.Parts);
}
}
