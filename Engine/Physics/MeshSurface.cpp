/*
 * Makes a triangle mesh searchable through a Bullet tree, while the exact results come from the
 * triangle functions of the geometry code. The tree is built once from the unscaled mesh. Each
 * query divides its ray or point by the scale to search the tree, then scales the triangles it
 * finds and measures those. So one tree serves any scale that has no 0 in it.
 */
#include "Engine/Math/MeshData.h"
#include "Engine/Physics/BulletMath.h"
#include "Engine/Physics/ShapeParts.h"

#include <BulletCollision/CollisionDispatch/btInternalEdgeUtility.h>
#include <btBulletCollisionCommon.h>

#include <algorithm>
#include <array>
#include <limits>

namespace Corvalenta::Detail
{
namespace
{
// The array points into the mesh's own memory instead of copying it, so the mesh must outlive it
// and keep its points and triangles in place.
btTriangleIndexVertexArray MakeArray(const MeshData& mesh)
{
    // The library only reads, though it asks for pointers to write through.
    return {static_cast<int>(mesh.Triangles.size() / 3), const_cast<int*>(mesh.Triangles.data()),    3 * sizeof(int),
            static_cast<int>(mesh.Points.size()),        const_cast<float*>(&mesh.Points.data()->x), sizeof(Vector3)};
}

// The corners of a scaled triangle. A mirroring scale turns its front to the back, so two corners are swapped.
std::array<Vector3, 3> Scaled(const btVector3* triangle, Vector3 scale)
{
    std::array corners{FromBullet(triangle[0]) * scale, FromBullet(triangle[1]) * scale,
                       FromBullet(triangle[2]) * scale};
    // One mirrored axis, as in (-1,1,1), makes the product negative. Two mirrored axes amount to a
    // rotation and need no swap.
    if (scale.x * scale.y * scale.z < 0)
    {
        std::swap(corners[1], corners[2]);
    }
    return corners;
}

template <class Visit>
struct TriangleVisitor final : btTriangleCallback
{
    explicit TriangleVisitor(Visit visit) : Call(visit) {}
    void processTriangle(btVector3* triangle, int, int) override { Call(triangle); }

    Visit Call;
};
}

struct MeshSurface::Tree
{
    explicit Tree(const MeshData& mesh) : Array(MakeArray(mesh)), Shape(&Array, IsCompressed)
    {
        // Tells which edges lie within a floor. Without that, walkers would stumble over them.
        btGenerateInternalEdgeInfo(&Shape, &Edges);
    }

    static constexpr bool IsCompressed = true; // takes less memory

    // The order matters: the shape is built from the array and keeps a pointer to it. It also
    // points to the edges, so a `Tree` must not be copied or moved.
    btTriangleIndexVertexArray Array;
    btBvhTriangleMeshShape Shape;
    btTriangleInfoMap Edges;
};

// The tree reads `_mesh` because the parameter has been moved from. This needs `_mesh` to be
// declared before `_tree`, and the mesh must not be null.
MeshSurface::MeshSurface(std::shared_ptr<const MeshData> mesh)
    : _mesh(std::move(mesh)), _tree(std::make_unique<Tree>(*_mesh))
{
}

MeshSurface::~MeshSurface() = default;

btBvhTriangleMeshShape& MeshSurface::Shape() const
{
    return _tree->Shape;
}

std::optional<SurfaceHit> MeshSurface::Hit(const Ray& ray, float maxDistance, Vector3 scale) const
{
    std::optional<SurfaceHit> nearest;
    TriangleVisitor visitor{[&](const btVector3* triangle)
                            {
                                const auto [a, b, c] = Scaled(triangle, scale);
                                const auto hit = HitTriangle(a, b, c, ray);
                                // The limit shrinks with each hit, so the order in which the tree
                                // reports triangles doesn't matter.
                                if (hit && hit->Distance <= (nearest ? nearest->Distance : maxDistance))
                                {
                                    nearest = hit;
                                }
                            }};
    // The search tree spans a finite ray: one that surely leaves the mesh behind.
    btVector3 min;
    btVector3 max;
    _tree->Shape.getAabb(btTransform::getIdentity(), min, max);
    // No point of the mesh is farther from the start than both distances to the origin together.
    // With a start 10 away and a farthest corner 3 away, 13 is enough, even if `maxDistance` is
    // infinite.
    const float reach = glm::length(ray.Origin) +
                        glm::length(glm::max(glm::abs(FromBullet(min)), glm::abs(FromBullet(max))) * glm::abs(scale));
    _tree->Shape.performRaycast(&visitor, ToBullet(ray.Origin / scale),
                                ToBullet(ray.At(std::min(maxDistance, reach)) / scale));
    return nearest;
}

std::optional<Vector3> MeshSurface::ClosestPoint(Vector3 point, float radius, Vector3 scale) const
{
    std::optional<Vector3> best;
    float bestDistance = radius;
    TriangleVisitor visitor{[&](const btVector3* triangle)
                            {
                                const auto [a, b, c] = Scaled(triangle, scale);
                                const Vector3 nearest = ClosestPointOfTriangle(a, b, c, point);
                                if (const float distance = glm::distance(nearest, point); distance <= bestDistance)
                                {
                                    best = nearest;
                                    bestDistance = distance;
                                }
                            }};
    // A negative scale would swap the ends of the search box, hence `abs`. Radius 1 at the scale
    // (2,1,-0.5) gives a reach of (0.5,1,2). The box may also yield triangles beyond the radius,
    // which the visitor drops.
    const Vector3 reach = Vector3{radius} / glm::abs(scale);
    _tree->Shape.processAllTriangles(&visitor, ToBullet(point / scale - reach), ToBullet(point / scale + reach));
    return best;
}
}
