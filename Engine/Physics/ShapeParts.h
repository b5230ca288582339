#pragma once

#include "Engine/Math/Bounds.h"
#include "Engine/Math/Pose.h"
#include "Engine/Physics/ColliderShape.h"
#include "Engine/Physics/Geometry.h"

#include <memory>
#include <vector>

class btBvhTriangleMeshShape;
class btCollisionShape;

namespace Corvalenta::Detail
{
// The triangles of a mesh with their search tree: made once, shared by all its colliders.
class MeshSurface
{
public:
    explicit MeshSurface(std::shared_ptr<const MeshData> mesh);
    ~MeshSurface();

    std::optional<SurfaceHit> Hit(const Ray& ray, float maxDistance, Vector3 scale) const;
    std::optional<Vector3> ClosestPoint(Vector3 point, float radius, Vector3 scale) const;

    const MeshData& Mesh() const { return *_mesh; }
    btBvhTriangleMeshShape& Shape() const;

private:
    struct Tree;

    std::shared_ptr<const MeshData> _mesh;
    std::unique_ptr<Tree> _tree;
};

struct ShapeDelete
{
    void operator()(btCollisionShape* shape) const;
};
using ShapePtr = std::unique_ptr<btCollisionShape, ShapeDelete>;

// What a collider is made of, around its node's position and in its node's turn, the node's scale included: exactly for
// queries, and rounded for the simulation.
struct ShapeParts
{
    struct Piece
    {
        ShapePtr Shape;
        Vector3 Offset{0};
    };

    std::vector<ConvexSolid> Solids;
    std::shared_ptr<MeshSurface> Surface; // in place of solids
    Vector3 SurfaceScale{1};
    std::vector<Piece> Pieces;

    // With the node at that pose.
    Bounds BoundsAt(const Pose& pose) const;
    bool Contains(Vector3 point) const;
    // Nothing if the ray starts inside, whatever the solid is made of.
    std::optional<SurfaceHit> Hit(const Ray& ray, float maxDistance) const;
    // Nothing if none is within the radius.
    std::optional<Vector3> ClosestPoint(Vector3 point, float radius) const;
};

// How much larger than asked a trigger is built: what rests against its surface must count as touching.
inline constexpr float TriggerGrowth = 0.005f;

// `surface` serves a `MeshShape`.
ShapeParts MakeShapeParts(const ColliderShape& shape, Vector3 scale, bool isTrigger,
                          std::shared_ptr<MeshSurface> surface);
}
