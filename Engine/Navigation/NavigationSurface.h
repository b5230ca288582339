#pragma once

#include "Engine/Navigation/NavigationMesh.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
// The floor on which agents can walk. It is built from the solid colliders on and below its node, except for those
// that belong to a `Body`. A collider that belongs to a `NavigationObstacle` blocks the way and is never walked on.
class NavigationSurface final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Builds the surface again, at once. Agents keep their destinations and plan new paths.
    void Rebuild();
    // Asks for a rebuild after this frame's late updates. Several requests lead to a single one.
    void RequestRebuild() { _isRebuildRequested = true; }

    const NavigationMesh& Mesh() const { return _mesh; }

    // The surface is built each time it is enabled.
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class NavigationSystem;

    NavigationMesh _mesh;
    NavigationSettings _settings;
    bool _isRebuildRequested = false;
};

// Makes everything on and below its node an obstacle: agents go round it and never step onto it.
class NavigationObstacle final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
};

// The point of any surface nearest to `point`, if there is one within the radius.
std::optional<Vector3> NearestWalkablePoint(Vector3 point, float radius);

// Whether an agent could walk the whole way. Both ends may lie up to 1 unit beside the surface.
bool HasCompletePath(Vector3 from, Vector3 to);
}
