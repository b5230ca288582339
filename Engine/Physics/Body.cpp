/*
 * Connects a node with a body in the physics simulation, which exists from `OnEnabled` to `Leave`.
 * The id tells whether it exists: with one, calls go to the simulation, without one, velocities
 * are kept for the next activation and forces are dropped. Colliders are told to look for their
 * body again whenever this one joins or leaves.
 */
#include "Engine/Physics/Body.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"

namespace Corvalenta
{
COMPONENT(Body, Component, _settings.IsKinematic, _settings.Mass, _settings.Drag, _settings.AngularDrag,
          _settings.Gravity, _settings.Friction, _settings.Bounce, _settings.FrozenPosition, _settings.FrozenRotation,
          _settings.IsSwept)

void Body::SetSettings(const BodySettings& settings)
{
    _settings = settings;
    // The given settings may be copied from another body and would then name that one as the
    // owner.
    _settings.Owner = this;
    if (_id)
    {
        _physics->Configure(_id, _settings);
    }
}

void Body::SetKinematic(bool isKinematic)
{
    if (_settings.IsKinematic != isKinematic)
    {
        BodySettings settings = _settings;
        settings.IsKinematic = isKinematic;
        SetSettings(settings);
    }
}

Vector3 Body::Velocity() const
{
    return _id ? _physics->VelocityOf(_id) : _startVelocity;
}

void Body::SetVelocity(Vector3 velocity)
{
    if (_id)
    {
        _physics->SetVelocity(_id, velocity);
    }
    else
    {
        _startVelocity = velocity;
    }
}

Vector3 Body::AngularVelocity() const
{
    return _id ? _physics->AngularVelocityOf(_id) : _startAngularVelocity;
}

void Body::SetAngularVelocity(Vector3 velocity)
{
    if (_id)
    {
        _physics->SetAngularVelocity(_id, velocity);
    }
    else
    {
        _startAngularVelocity = velocity;
    }
}

void Body::AddForce(Vector3 force)
{
    if (_id)
    {
        _physics->AddForce(_id, force);
    }
}

void Body::AddTorque(Vector3 torque)
{
    if (_id)
    {
        _physics->AddTorque(_id, torque);
    }
}

void Body::AddExplosion(float force, Vector3 center, float radius)
{
    if (_id)
    {
        _physics->AddExplosion(_id, force, center, radius);
    }
}

void Body::Teleport(const Pose& pose)
{
    GetNode().SetWorldPose(pose);
    GetNode().ShowAtOnce();
    if (_id)
    {
        _physics->Teleport(_id, GetNode().WorldPose());
    }
}

void Body::OnEnabled()
{
    _settings.Owner = this;
    _physics = &Physics::Current();
    _id = _physics->AddBody(_settings, GetNode().WorldPose());
    // The stored velocities are used up here, so a later activation does not start with them
    // again.
    _physics->SetVelocity(_id, std::exchange(_startVelocity, Vector3{0}));
    _physics->SetAngularVelocity(_id, std::exchange(_startAngularVelocity, Vector3{0}));
    GetNode().AddObserver(*this);
    // Colliders that were active earlier belong to a body further up or to none. The id must be
    // set by now, because `Above` passes over bodies without one.
    for (Collider* collider : GetNode().GetAllBelow<Collider>(Search::Active))
    {
        collider->Refresh();
    }
}

Body* Body::Above(const Node& start)
{
    for (const Node* node = &start; node; node = node->Parent())
    {
        if (Body* body = node->Get<Body>(); body && body->_id)
        {
            return body;
        }
    }
    return nullptr;
}

void Body::Leave()
{
    // The id is emptied first, so the colliders below no longer find this body. It also makes a
    // second call harmless, as both `OnDisabled` and `OnVanished` lead here.
    if (const BodyId id = std::exchange(_id, {}))
    {
        GetNode().RemoveObserver(*this);
        // The loop needs a copy, because `Refresh` takes the collider out of the list.
        for (Collider* collider : std::vector(_colliders))
        {
            collider->Refresh(); // joins another body, or none
        }
        _physics->Remove(id);
    }
}

void Body::OnTransformChanged()
{
    // The node is observed just while the id is set, so `_physics` is not null here.
    _physics->FollowNode(*this);
}
}
