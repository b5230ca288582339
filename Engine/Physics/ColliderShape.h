#pragma once

#include "Engine/Math/Vector.h"

#include <memory>
#include <variant>

namespace Corvalenta
{
struct MeshData;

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

// Upright: lay its node down for a lying one.
struct CapsuleShape
{
    Vector3 Center{0};
    float Radius = 0.5f;
    float Height = 2; // with both caps

    bool operator==(const CapsuleShape&) const = default;
};

// A piece of a thick-walled pipe between two headings, `ToYaw` being the greater one.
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

// The triangles themselves: for the ground and whatever else stands still. Always solid, hit from outside only.
struct MeshShape
{
    std::shared_ptr<const MeshData> Mesh;

    bool operator==(const MeshShape&) const = default;
};

using ColliderShape = std::variant<SphereShape, BoxShape, CapsuleShape, RingSectorShape, HullShape, MeshShape>;
}
