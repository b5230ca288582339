#pragma once

#include "Engine/Math/Bounds.h"
#include "Engine/Math/Ray.h"
#include "Engine/Physics/PhysicsTypes.h"

#include <limits>
#include <memory>
#include <optional>
#include <vector>

namespace Corvalenta
{
namespace Detail
{
struct WorldState;
}

// Bodies, colliders and their contacts, without knowing of nodes. Lengths in units, masses in kilograms, seconds.
//
// A collider with a body lives in the space of that body, one without in the world. What is written counts at once for
// queries, and from the next step on for contacts. An id that was removed must not be used again; only `Contains` and
// `IsCurrent` take one.
class PhysicsWorld
{
public:
    PhysicsWorld();
    ~PhysicsWorld();

    void SetGravity(Vector3 gravity);
    void SetLayersTouch(int layer, int other, bool doTouch);

    // Bodies. A removed one leaves its colliders behind, standing where they are.
    BodyId AddBody(const BodySettings& settings, const Pose& pose);
    void Remove(BodyId id);
    void Configure(BodyId id, const BodySettings& settings);
    const BodySettings& SettingsOf(BodyId id) const;
    Pose PoseOf(BodyId id) const;
    // A kinematic body pushes with the speed of its movement over the frame. Before its first step it is merely placed.
    void Move(BodyId id, const Pose& pose);
    // Pushes nobody, and meets nothing on the way.
    void Teleport(BodyId id, const Pose& pose);

    Vector3 VelocityOf(BodyId id) const;
    void SetVelocity(BodyId id, Vector3 velocity);
    // Degrees per second about each axis.
    Vector3 AngularVelocityOf(BodyId id) const;
    void SetAngularVelocity(BodyId id, Vector3 velocity);
    // For the next step only.
    void AddForce(BodyId id, Vector3 force);
    void AddTorque(BodyId id, Vector3 torque);
    // Away from the center, weaker with the distance and gone at the radius.
    void AddExplosion(BodyId id, float force, Vector3 center, float radius);

    ColliderId AddCollider(const ColliderSettings& settings, const Pose& pose);
    // Raises no `Exit` and no `End`: the contacts are forgotten.
    void Remove(ColliderId id);
    void Configure(ColliderId id, const ColliderSettings& settings);
    void Configure(ColliderId id, const ColliderSettings& settings, const Pose& pose);
    const ColliderSettings& SettingsOf(ColliderId id) const;
    void Move(ColliderId id, const Pose& pose);
    bool Contains(ColliderId id) const;
    Bounds BoundsOf(ColliderId id) const;
    // The point itself if it lies inside.
    Vector3 ClosestPointOf(ColliderId id, Vector3 point) const;

    LinkId AddLink(const LinkSettings& settings);
    void Remove(LinkId id);
    void Configure(LinkId id, const LinkSettings& settings);
    // False once one of its bodies was removed.
    bool Contains(LinkId id) const;

    // Wheels roll where their rays hit the ground. They end with their car.
    WheelId AddWheel(const WheelSettings& settings);
    void Remove(WheelId id);
    void Configure(WheelId id, const WheelSettings& settings);
    bool Contains(WheelId id) const;
    void Control(WheelId id, const WheelControls& controls);
    // In the world, steered and rolled.
    Pose PoseOf(WheelId id) const;
    bool IsOnGround(WheelId id) const;

    // Once per frame, before its steps; `seconds` is the scaled time in which bodies were moved since the last call.
    void BeginFrame(float seconds);
    void Step(float seconds);

    // Of the last step: those that begin by the order of the path, then by creation; those that go on; those that end.
    std::span<const ColliderContact> Contacts() const;
    // False once one of both was removed: whoever hands contacts on skips these.
    bool IsCurrent(const ColliderContact& contact) const;
    // Where the last step took the simulated bodies.
    std::span<const BodyMove> Moves() const;

    // Queries see everything where it is now. A ray that starts inside a collider does not hit that collider.
    std::optional<QueryHit> Raycast(const Ray& ray, float maxDistance = Endless, QueryFilter filter = {}) const;
    std::vector<QueryHit> RaycastAll(const Ray& ray, float maxDistance = Endless, QueryFilter filter = {}) const;
    std::optional<QueryHit> BoxCast(const Pose& start, Vector3 size, Vector3 direction, float distance,
                                    QueryFilter filter = {}) const;
    std::vector<QueryHit> BoxCastAll(const Pose& start, Vector3 size, Vector3 direction, float distance,
                                     QueryFilter filter = {}) const;
    // By the distance of the nearest point from the middle.
    std::vector<QueryHit> OverlapSphere(Vector3 center, float radius, QueryFilter filter = {}) const;
    std::vector<QueryHit> OverlapBox(const Pose& pose, Vector3 size, QueryFilter filter = {}) const;

    static constexpr float Endless = std::numeric_limits<float>::infinity();

private:
    void DriveWheels(float seconds);
    void BuildCar(BodyId id);

    std::unique_ptr<Detail::WorldState> _state;
};
}
