#pragma once

#include "Engine/Physics/PhysicsTypes.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Physics;

// Makes its node, with all solid colliders on and below it, one thing that moves: simulated, or kinematic, which is
// moved by code and pushes others. Its middle is the node. While it is inactive, velocities are kept for when it
// returns.
class Body final : public Component, private NodeObserver
{
public:
    void Fields(FieldVisitor& visit) override;

    const BodySettings& Settings() const { return _settings; }
    void SetSettings(const BodySettings& settings);
    bool IsKinematic() const { return _settings.IsKinematic; }
    // Stops it.
    void SetKinematic(bool isKinematic);

    // Units per second. Of a kinematic body the speed with which it was last moved.
    Vector3 Velocity() const;
    void SetVelocity(Vector3 velocity);
    void AddVelocity(Vector3 change) { SetVelocity(Velocity() + change); }
    // Degrees per second about each axis.
    Vector3 AngularVelocity() const;
    void SetAngularVelocity(Vector3 velocity);

    // For the next step only: a force of 60,000 gives a mass of 100 a speed of 12.
    void AddForce(Vector3 force);
    void AddTorque(Vector3 torque);
    // Away from the center, weaker with the distance and gone at the radius.
    void AddExplosion(float force, Vector3 center, float radius);

    // Moves the node without pushing what is there, and without meeting anything on the way.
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

    // The nearest one that takes part, on the node or above.
    static Body* Above(const Node& node);
    void Leave();
    void OnTransformChanged() override;

    BodySettings _settings;
    Physics* _physics = nullptr; // while it takes part
    BodyId _id;
    std::vector<Collider*> _colliders;
    Vector3 _startVelocity{0};
    Vector3 _startAngularVelocity{0};
};
}
