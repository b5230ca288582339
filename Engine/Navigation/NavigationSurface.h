#pragma once

#include "Engine/Navigation/NavigationMesh.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
// Where agents can walk: built from the solid colliders below its node, except those that belong to a moving body.
// A collider below a `NavigationObstacle` blocks the way and is never walked on.
class NavigationSurface final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Usable when the call returns. Agents keep their destinations and plan anew.
    void Rebuild();
    // Once at the end of this frame, however often it was asked for.
    void RequestRebuild() { _isRebuildRequested = true; }

    const NavigationMesh& Mesh() const { return _mesh; }

    // Built each time.
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class NavigationSystem;

    NavigationMesh _mesh;
    NavigationSettings _settings;
    bool _isRebuildRequested = false;
};

// Marks furniture, walls and whatever else agents go round and never step onto, with all that is below its node.
class NavigationObstacle final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
};

// The point next to `point` on any surface, if there is one within the radius.
std::optional<Vector3> NearestWalkablePoint(Vector3 point, float radius);

// Whether an agent could walk all the way. Both ends may lie up to 1 unit beside the surface.
bool HasCompletePath(Vector3 from, Vector3 to);
}
