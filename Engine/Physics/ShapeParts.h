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
// The triangles of a mesh with a search tree. It is made once, and shared by all colliders of that mesh.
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

// The pieces of a collider, including its node's scale, relative to the node's position and rotation. `Solids` or
// `Surface` are exact, for rays and nearest points; `Pieces` are slightly rounded, for the simulation and for boxes
// that ask what they touch.
struct ShapeParts
{
    struct Piece
    {
        ShapePtr Shape;
        Vector3 Offset{0};
    };

    std::vector<ConvexSolid> Solids;
    std::shared_ptr<MeshSurface> Surface; // set instead of `Solids` for a mesh
    Vector3 SurfaceScale{1};
    std::vector<Piece> Pieces;

    // The bounds if the node is at that pose.
    Bounds BoundsAt(const Pose& pose) const;
    bool Contains(Vector3 point) const;
    // Returns nothing if the ray starts inside one of the `Solids`. A `Surface` is only hit from outside.
    std::optional<SurfaceHit> Hit(const Ray& ray, float maxDistance) const;
    // Returns nothing if no point is within the radius.
    std::optional<Vector3> ClosestPoint(Vector3 point, float radius) const;
};

// Triggers are built larger by this many units, so that a solid that rests against a trigger's surface counts as
// touching it.
inline constexpr float TriggerGrowth = 0.005f;

// `surface` is only needed for a `MeshShape`.
ShapeParts MakeShapeParts(const ColliderShape& shape, Vector3 scale, bool isTrigger,
                          std::shared_ptr<MeshSurface> surface = nullptr);
}
