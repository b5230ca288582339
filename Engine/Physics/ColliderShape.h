#pragma once

#include "Engine/Math/Vector.h"

#include <memory>
#include <variant>

namespace Corvalenta
{
struct MeshData;

// On a stretched node, a sphere stays round and takes the largest scale.
struct SphereShape
{
    Vector3 Center{0};
    float Radius = 0.5f;

    bool operator==(const SphereShape&) const = default;
};

struct BoxShape
{
    Vector3 Center{0};
    Vector3 Size{1};

    bool operator==(const BoxShape&) const = default;
};

// An upright capsule. For a lying one, rotate its node. On a stretched node it stays round, and its radius takes the
// larger scale of x and z.
struct CapsuleShape
{
    Vector3 Center{0};
    float Radius = 0.5f;
    float Height = 2; // including both caps

    bool operator==(const CapsuleShape&) const = default;
};

// A part of a thick-walled pipe, between two headings in degrees. `ToYaw` must be the greater one.
struct RingSectorShape
{
    float InnerRadius = 0.5f;
    float OuterRadius = 1;
    float Height = 1;
    float FromYaw = 0;
    float ToYaw = 90;

    bool operator==(const RingSectorShape&) const = default;
};

// The smallest convex solid around a mesh.
struct HullShape
{
    std::shared_ptr<const MeshData> Mesh;

    bool operator==(const HullShape&) const = default;
};

// The triangles of a mesh, for the ground and other things that don't move. They are only hit from outside. A trigger,
// and a collider of a simulated body, get the mesh's hull instead, as with a `HullShape`.
struct MeshShape
{
    std::shared_ptr<const MeshData> Mesh;

    bool operator==(const MeshShape&) const = default;
};

using ColliderShape = std::variant<SphereShape, BoxShape, CapsuleShape, RingSectorShape, HullShape, MeshShape>;
}
