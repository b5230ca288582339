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

// Names one thing in a `PhysicsWorld` from the moment it is added until it is removed; never used again.
template <class Kind>
struct PhysicsId
{
    std::uint32_t Slot = 0;
    std::uint32_t Number = 0; // grows with everything added; 0: names nothing

    explicit operator bool() const { return Number != 0; }
    bool operator==(const PhysicsId&) const = default;
};
using BodyId = PhysicsId<struct BodyKind>;
using ColliderId = PhysicsId<struct ColliderKind>;
using LinkId = PhysicsId<struct LinkKind>;
using WheelId = PhysicsId<struct WheelKind>;

// One bit per layer, layers 0 to 31.
using LayerMask = std::uint32_t;
inline constexpr LayerMask AllLayers = ~LayerMask{0};

struct BodySettings
{
    bool IsKinematic = false; // moved by code, pushes others, is pushed by nobody
    float Mass = 1;
    float Drag = 0; // share of the speed lost per second
    float AngularDrag = 0.05f;
    float Gravity = 1;     // times the world's
    float Friction = 0.7f; // the product of both sides counts
    float Bounce = 0;      // the higher of both sides counts
    // World axes along which it does not move and about which it does not turn: x, y, z.
    std::array<bool, 3> FrozenPosition{};
    std::array<bool, 3> FrozenRotation{};
    // For fast movers: meets everything on the way between two steps, in the order of the path. A dynamic one stops at
    // the first solid, if its only solid collider is a convex one around the body's middle.
    bool IsSwept = false;

    Body* Owner = nullptr; // handed back, never looked into

    bool operator==(const BodySettings&) const = default;
};

struct ColliderSettings
{
    ColliderShape Shape;
    Vector3 Scale{1};
    bool IsTrigger = false;
    int Layer = 0;
    LayerMask Touches = AllLayers; // in addition to the world's layer table
    BodyId Body{};
    // Without a body; with one, the body's count.
    float Friction = 0.7f;
    float Bounce = 0;

    Collider* Owner = nullptr; // handed back, never looked into
    std::uint64_t Order = 0;   // contacts are told in this order; 0: as added

    bool operator==(const ColliderSettings&) const = default;
};

enum class ContactEvent
{
    Enter, // one of both is a trigger
    Stay,  // once per step
    Exit,
    Begin, // both are solid
    End,
};

struct ColliderContact
{
    ContactEvent Event;
    // The first in order is A.
    ColliderId A;
    ColliderId B;
    // Of `Begin` only, valid until the next step.
    std::span<const Vector3> Points;
    Vector3 Normal{0};   // points from B to A
    Vector3 Velocity{0}; // of A, seen from B, before the collision changed it
};

struct WheelSettings
{
    BodyId Car;
    // In the space of the car: the wheel's middle where its spring is fully pressed in.
    Vector3 Place{0};
    float Radius = 0.35f;
    float SpringLength = 0.3f;
    float SpringStrength = 30; // carries a mass of 1 with so much force per unit pressed in
    float Grip = 2;            // the share of its load that it can pass on to the ground sideways

    bool operator==(const WheelSettings&) const = default;
};

// What the driver does. Torques are forces times units of length.
struct WheelControls
{
    float Torque = 0;
    float Brake = 0;
    float Steering = 0; // degrees, positive to the right
};

// What a simulated body did in the last step.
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
    // Of a collider that is a component.
    Collider& GetCollider() const { return *Owner; }
    Node& GetNode() const;

    ColliderId Id;
    Collider* Owner = nullptr;
    Vector3 Point{0};
    Vector3 Normal{0}; // points out of the collider; of overlaps towards the middle of the asked shape
    float Distance = 0;
};

struct LinkSettings
{
    BodyId A;
    BodyId B;
    // The points held together, each in the space of its body.
    Vector3 AnchorA{0};
    Vector3 AnchorB{0};
    // How far anchor B may be from anchor A along each axis of A.
    Vector3 MinOffset{0};
    Vector3 MaxOffset{0};
    float Spring = 0; // force per unit beyond these limits; 0: they do not give way
    bool LocksRotation = true;
    bool DoBodiesTouch = false;

    bool operator==(const LinkSettings&) const = default;
};
}
