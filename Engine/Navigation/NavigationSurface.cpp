/*
 * Collects colliders into triangle shapes in world space, builds the walkable mesh from them and
 * answers queries across surfaces. A rebuild visits the colliders below the node, converts the
 * eligible ones, passes them to the mesh together and then notifies the navigation system, so that
 * agents can react to the new floor. The free functions at the end combine the answers of the
 * active surfaces.
 */
#include "Engine/Navigation/NavigationSurface.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/MeshData.h"
#include "Engine/Navigation/NavigationSystem.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"

#include <algorithm>

namespace Corvalenta
{
namespace
{
constexpr int RoundSegments = 12;

// In the collider's space, around its center.
MeshData SurfaceOf(const SphereShape& sphere)
{
    return MeshData::Sphere(sphere.Radius, RoundSegments);
}
MeshData SurfaceOf(const BoxShape& box)
{
    return MeshData::Box(box.Size);
}
MeshData SurfaceOf(const CapsuleShape& capsule)
{
    return MeshData::Capsule(capsule.Radius, capsule.Height, RoundSegments);
}
MeshData SurfaceOf(const RingSectorShape& ring)
{
    return MeshData::RingSector(ring.InnerRadius, ring.OuterRadius, ring.Height, ring.FromYaw, ring.ToYaw);
}
// Takes the shapes that have no overload above, since an exact match that is no template wins.
// Without a mesh it yields no triangles, so the collider adds an empty shape.
template <class Shape>
MeshData SurfaceOf(const Shape& shape)
{
    return shape.Mesh ? *shape.Mesh : MeshData{};
}

template <class Shape>
Vector3 CenterOf(const Shape& shape)
{
    if constexpr (requires { shape.Center; })
    {
        return shape.Center;
    }
    else
    {
        return Vector3(0);
    }
}

NavigationShape ShapeOf(const Collider& collider)
{
    const Node& node = collider.GetNode();
    const ColliderShape shape = collider.GetShape();
    const MeshData surface = std::visit([](const auto& kind) { return SurfaceOf(kind); }, shape);
    const Vector3 center = std::visit([](const auto& kind) { return CenterOf(kind); }, shape);

    NavigationShape result;
    result.Triangles = surface.Triangles;
    result.IsSolid = !std::holds_alternative<MeshShape>(shape);
    result.IsWalkable = !node.GetAbove<NavigationObstacle>(Search::Active);
    result.Points.reserve(surface.Points.size());
    const Matrix4 matrix = node.WorldMatrix();
    for (const Vector3& point : surface.Points)
    {
        result.Points.push_back(matrix * Vector4(center + point, 1));
    }
    // Else a mirrored floor would look down.
    if (glm::determinant(matrix) < 0)
    {
        // Reversing the whole list keeps each triple together but flips its winding: 0 1 2 3 4 5
        // becomes 5 4 3 2 1 0.
        std::ranges::reverse(result.Triangles);
    }
    return result;
}
}

COMPONENT(NavigationSurface, Component, _settings)

COMPONENT(NavigationObstacle, Component)

void NavigationSurface::Rebuild()
{
    std::vector<NavigationShape> shapes;
    for (const Collider* collider : GetNode().GetAllBelow<Collider>(Search::Active))
    {
        const bool isPartOfGround =
            collider->IsEnabled() && !collider->IsTrigger() && !collider->GetNode().GetAbove<Body>(Search::Active);
        if (isPartOfGround)
        {
            shapes.push_back(ShapeOf(*collider));
        }
    }
    _isRebuildRequested = false;
    _mesh.Build(shapes, _settings);
    NavigationSystem::Current().OnBuilt();
}

void NavigationSurface::OnEnabled()
{
    // Must come before the rebuild, which ends in OnBuilt: agents without a floor look for one
    // there, and Surfaces lists only registered surfaces.
    NavigationSystem::Current().Add(*this);
    Rebuild();
}

void NavigationSurface::OnDisabled()
{
    NavigationSystem::Current().Remove(*this);
}

std::optional<Vector3> NearestWalkablePoint(Vector3 point, float radius)
{
    std::optional<Vector3> nearest;
    for (const NavigationSurface* surface : NavigationSystem::Current().Surfaces())
    {
        if (const auto found = surface->Mesh().NearestPoint(point, radius))
        {
            nearest = found;
            // Later surfaces must beat this hit: with a radius of 5 and a point found 2 away, the
            // next one is searched within 2.
            radius = glm::distance(point, *found);
        }
    }
    return nearest;
}

bool HasCompletePath(Vector3 from, Vector3 to)
{
    // One surface must hold the whole path, because paths are not joined across surfaces.
    return std::ranges::any_of(NavigationSystem::Current().Surfaces(), [&](const NavigationSurface* surface)
                               { return surface->Mesh().HasCompletePath(from, to); });
}
}
