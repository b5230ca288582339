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

// Simulates bodies, colliders and their contacts, and knows nothing of nodes. Lengths are in units, masses in
// kilograms, times in seconds.
//
// The pose of a collider is relative to its body, or to the world if it has none. Changes count for queries at once,
// and for contacts from the next step on. Never pass on an id that was removed; only `Contains` and `IsCurrent` accept
// one.
class PhysicsWorld
{
public:
    PhysicsWorld();
    ~PhysicsWorld();

    void SetGravity(Vector3 gravity);                        // at first 9.81 downwards
    void SetLayersTouch(int layer, int other, bool doTouch); // at first all layers do

    // Removing a body does not remove its colliders: they stay where they are, without a body.
    BodyId AddBody(const BodySettings& settings, const Pose& pose);
    void Remove(BodyId id);
    void Configure(BodyId id, const BodySettings& settings);
    Pose PoseOf(BodyId id) const;
    // Moves the body. A kinematic one pushes others with the speed of its movement over the whole frame; before its
    // first step, it is only placed.
    void Move(BodyId id, const Pose& pose);
    // Places the body without pushing anything, and without touching anything on the way.
    void Teleport(BodyId id, const Pose& pose);

    Vector3 VelocityOf(BodyId id) const;
    void SetVelocity(BodyId id, Vector3 velocity);
    // In degrees per second about each axis.
    Vector3 AngularVelocityOf(BodyId id) const;
    void SetAngularVelocity(BodyId id, Vector3 velocity);
    // Forces and torques act during the next step only.
    void AddForce(BodyId id, Vector3 force);
    void AddTorque(BodyId id, Vector3 torque);
    // Pushes the body away from `center`. The force falls with the distance and ends at the radius.
    void AddExplosion(BodyId id, float force, Vector3 center, float radius);

    ColliderId AddCollider(const ColliderSettings& settings, const Pose& pose);
    // Contacts of a removed collider end without an `Exit` or `End`.
    void Remove(ColliderId id);
    void Configure(ColliderId id, const ColliderSettings& settings);
    void Configure(ColliderId id, const ColliderSettings& settings, const Pose& pose);
    const ColliderSettings& SettingsOf(ColliderId id) const;
    void Move(ColliderId id, const Pose& pose);
    bool Contains(ColliderId id) const;
    Bounds BoundsOf(ColliderId id) const;
    // For tests: the point of the collider that is nearest to the given one. A point inside is returned as it is, but a
    // bare mesh has no inside.
    Vector3 ClosestPointOf(ColliderId id, Vector3 point) const;

    LinkId AddLink(const LinkSettings& settings);
    void Remove(LinkId id);
    void Configure(LinkId id, const LinkSettings& settings);
    // False once the link or one of its bodies was removed.
    bool Contains(LinkId id) const;

    // Wheels roll where a ray along their spring hits the ground. They are removed together with their car.
    WheelId AddWheel(const WheelSettings& settings);
    void Remove(WheelId id);
    bool Contains(WheelId id) const;
    void Control(WheelId id, const WheelControls& controls);
    // The wheel's pose in the world, including steering and rolling.
    Pose PoseOf(WheelId id) const;

    // Call this once per frame, before its first step. `seconds` is the scaled time since the last call, during which
    // kinematic bodies were moved.
    void BeginFrame(float seconds);
    void Step(float seconds);

    // The contacts of the last step: first those that begin, ordered by the mover's path and then by creation, then
    // those that go on, and last those that end.
    std::span<const ColliderContact> Contacts() const;
    // False once one of the two colliders was removed. Such a contact must not be reported any more.
    bool IsCurrent(const ColliderContact& contact) const;
    // The new poses of the simulated bodies after the last step.
    std::span<const BodyMove> Moves() const;

    // Queries use the current positions of everything. A ray or a cast box hits no collider in which it starts. The
    // nearest hit comes first, and `direction` must have length 1.
    std::optional<QueryHit> Raycast(const Ray& ray, float maxDistance = Endless, QueryFilter filter = {}) const;
    std::vector<QueryHit> RaycastAll(const Ray& ray, float maxDistance = Endless, QueryFilter filter = {}) const;
    std::optional<QueryHit> BoxCast(const Pose& start, Vector3 size, Vector3 direction, float distance,
                                    QueryFilter filter = {}) const;
    std::vector<QueryHit> BoxCastAll(const Pose& start, Vector3 size, Vector3 direction, float distance,
                                     QueryFilter filter = {}) const;
    // Hits are sorted by the distance of the collider's nearest point from the center.
    std::vector<QueryHit> OverlapSphere(Vector3 center, float radius, QueryFilter filter = {}) const;
    std::vector<QueryHit> OverlapBox(const Pose& pose, Vector3 size, QueryFilter filter = {}) const;

    static constexpr float Endless = std::numeric_limits<float>::infinity();

private:
    void DriveWheels(float seconds);
    void BuildCar(BodyId id);

    std::unique_ptr<Detail::WorldState> _state;
};
}
