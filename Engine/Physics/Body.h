#pragma once

#include "Engine/Physics/PhysicsTypes.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Physics;

// Makes its node move as one physical thing, together with all solid colliders on and below it. A body is either
// simulated, or kinematic: moved by code, pushing others and pushed by nobody. Its center of mass is the node's
// position. A velocity that is set while the body is inactive counts from the moment it is activated.
class Body final : public Component, private NodeObserver
{
public:
    void Fields(FieldVisitor& visit) override;

    const BodySettings& Settings() const { return _settings; }
    void SetSettings(const BodySettings& settings);
    bool IsKinematic() const { return _settings.IsKinematic; }
    // Changing this stops the body.
    void SetKinematic(bool isKinematic);

    // In units per second. For a kinematic body, this is the speed of its last movement.
    Vector3 Velocity() const;
    void SetVelocity(Vector3 velocity);
    void AddVelocity(Vector3 change) { SetVelocity(Velocity() + change); }
    // In degrees per second about each axis.
    Vector3 AngularVelocity() const;
    void SetAngularVelocity(Vector3 velocity);

    // Acts during the next step only. A force of 60,000 gives a mass of 100 a speed of 12.
    void AddForce(Vector3 force);
    void AddTorque(Vector3 torque);
    // Pushes the body away from `center`. The force falls with the distance and ends at the radius.
    void AddExplosion(float force, Vector3 center, float radius);

    // Moves the node at once, without pushing what is at the new place and without touching anything on the way.
    void Teleport(const Pose& pose);
    void Teleport(Vector3 position) { Teleport({position, GetNode().Rotation()}); }

    void OnEnabled() override;
    void OnDisabled() override { Leave(); }
    void OnVanished() override { Leave(); }

private:
    friend class Collider;
    friend class Link;
    friend class Physics;
    friend class Wheel;

    // The nearest body on the node or above it that takes part in the simulation; null if there is none.
    static Body* Above(const Node& node);
    void Leave();
    void OnTransformChanged() override;

    BodySettings _settings;
    Physics* _physics = nullptr; // set since the first `OnEnabled`
    BodyId _id;                  // empty while the body takes no part in the simulation
    std::vector<Collider*> _colliders;
    Vector3 _startVelocity{0};
    Vector3 _startAngularVelocity{0};
};
}
