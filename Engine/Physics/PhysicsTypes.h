#pragma once

#include "Engine/Math/Pose.h"
#include "Engine/Physics/ColliderShape.h"

#include <array>
#include <cstdint>
#include <span>

namespace Corvalenta
{
class Body;
class Collider;
class Node;

// Identifies one thing in a `PhysicsWorld` until that is removed. An id is never used for anything else later.
template <class Kind>
struct PhysicsId
{
    std::uint32_t Slot = 0;
    std::uint32_t Number = 0; // grows with everything that is added; 0 for an id that stands for nothing

    explicit operator bool() const { return Number != 0; }
    bool operator==(const PhysicsId&) const = default;
};
using BodyId = PhysicsId<struct BodyKind>;
using ColliderId = PhysicsId<struct ColliderKind>;
using LinkId = PhysicsId<struct LinkKind>;
using WheelId = PhysicsId<struct WheelKind>;

// One bit for each of the layers 0 to 31.
using LayerMask = std::uint32_t;
inline constexpr LayerMask AllLayers = ~LayerMask{0};

struct BodySettings
{
    bool IsKinematic = false; // moved by code, pushes others, is pushed by nobody
    float Mass = 1;
    float Drag = 0;            // per second: 1 takes 2 % of the speed in a step of 0.02 s
    float AngularDrag = 0.05f; // the same for turning
    float Gravity = 1;         // multiplied with the world's gravity
    float Friction = 0.7f;     // the friction of a contact is the product of both sides
    float Bounce = 0;          // the bounce of a contact is the higher value of both sides
    // For each world axis x, y and z: whether the body cannot move along it, or turn about it.
    std::array<bool, 3> FrozenPosition{};
    std::array<bool, 3> FrozenRotation{};
    // For fast bodies: notices everything on the way between two steps, in the order of the path. A simulated body also
    // stops at the first solid, but only if its single solid collider is convex and lies around the body's center.
    bool IsSwept = false;

    Body* Owner = nullptr; // only returned to the caller; `PhysicsWorld` never uses it

    bool operator==(const BodySettings&) const = default;
};

struct ColliderSettings
{
    ColliderShape Shape;
    Vector3 Scale{1};
    bool IsTrigger = false;
    int Layer = 0;
    LayerMask Touches = AllLayers; // further restricts what the world's layer table allows
    BodyId Body{};
    // Only for colliders without a body and for a `MeshShape` on a kinematic one; otherwise the body's values count.
    float Friction = 0.7f;
    float Bounce = 0;

    Collider* Owner = nullptr; // only returned to the caller; `PhysicsWorld` never uses it
    std::uint64_t Order = 0;   // contacts are reported in this order; 0 for the order in which colliders were added

    bool operator==(const ColliderSettings&) const = default;
};

enum class ContactEvent
{
    Enter, // `Enter`, `Stay` and `Exit` are for pairs with a trigger
    Stay,  // once in every step
    Exit,
    Begin, // `Begin` and `End` are for two solid colliders
    End,
};

struct ColliderContact
{
    ContactEvent Event;
    // `A` is the collider with the lower `Order`.
    ColliderId A;
    ColliderId B;
    // Points, normal and velocity are only set for `Begin`. The points are valid until the next step.
    std::span<const Vector3> Points;
    Vector3 Normal{0};   // points from B to A
    Vector3 Velocity{0}; // velocity of A relative to B, before the collision
};

struct WheelSettings
{
    BodyId Car;
    // The wheel's center while its spring is fully compressed, in the space of the car.
    Vector3 Place{0};
    float Radius = 0.35f;
    float SpringLength = 0.3f;
    float SpringStrength = 30; // force per unit of compression, for each unit of the car's mass
    float Grip = 2;            // the largest sideways force, as a multiple of the wheel's load
};

// The driver's commands. Torques are forces multiplied with units of length.
struct WheelControls
{
    float Torque = 0;
    float Brake = 0;    // a torque; above 0, `Torque` has no effect
    float Steering = 0; // degrees, positive to the right
};

// Where a simulated body was moved in the last step.
struct BodyMove
{
    BodyId Id;
    Body* Owner = nullptr;
    Pose To;
};

struct QueryFilter
{
    LayerMask Layers = AllLayers;
    bool IncludesTriggers = false;
};

struct QueryHit
{
    // `GetCollider` and `GetNode` only work for colliders that are components, not for those added to a `PhysicsWorld`
    // directly.
    Collider& GetCollider() const { return *Owner; }
    Node& GetNode() const;

    ColliderId Id;
    Collider* Owner = nullptr;
    Vector3 Point{0};
    Vector3 Normal{0}; // points out of the collider; for overlap queries, towards the center of the query's shape
    float Distance = 0;
};

struct LinkSettings
{
    BodyId A;
    BodyId B;
    // The linked points, each in the space of its body.
    Vector3 AnchorA{0};
    Vector3 AnchorB{0};
    // The limits of anchor B's position relative to anchor A, along each axis of A.
    Vector3 MinOffset{0};
    Vector3 MaxOffset{0};
    // Above 0, the link is a rope of the length `MaxOffset.x`, and this is the force per unit by which it is stretched.
    // The other limits and `LocksRotation` then have no effect.
    float Spring = 0;
    bool LocksRotation = true;

    bool operator==(const LinkSettings&) const = default;
};
}
