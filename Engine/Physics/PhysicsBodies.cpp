/*
 * Adds, configures, moves, pushes and removes the bodies of a `PhysicsWorld`, each a record around
 * a Bullet rigid body. `AddBody` fills the record, puts the object into Bullet's world with
 * `Enter` and leaves the rest to `Configure`, which enters the object anew when its kind changes.
 * `Move` and `Teleport` share `Place`. Current poses and speeds are read straight from the Bullet
 * object; turning speeds are degrees outside and radians inside.
 */
#include "Engine/Physics/BulletMath.h"
#include "Engine/Physics/PhysicsWorld.h"
#include "Engine/Physics/Simulation.h"

#include <btBulletDynamicsCommon.h>

namespace Corvalenta
{
using namespace Detail;

namespace
{
// 1 for a free axis and 0 for a frozen one, to multiply with: x frozen gives (0, 1, 1).
Vector3 FreeAxes(const std::array<bool, 3>& frozen)
{
    return {!frozen[0], !frozen[1], !frozen[2]};
}

// Reads `body.Settings`, so they must be stored before the call. The object must not be in
// Bullet's world yet.
void Enter(WorldState& state, BodyRecord& body)
{
    btRigidBody& object = *body.Object;
    state.RefreshMass(body);
    // A sleeping kinematic body pushes nothing when it is moved.
    object.forceActivationState(body.Settings.IsKinematic ? DISABLE_DEACTIVATION : ACTIVE_TAG);
    state.Steps->Library().addRigidBody(&object, 1, -1); // one group for all: `PairFilter` decides who may touch
    state.Steps->UpdateBounds(object);
}

// Leaves the velocity as it is. The callers decide whether the change counts as a way travelled.
void Place(WorldState& state, BodyRecord& body, const Pose& pose)
{
    RequireNumbers(pose);
    btRigidBody& object = *body.Object;
    // Waking others takes time, so it is left out for kinematic bodies and where nothing sleeps that the body could
    // touch.
    if (!body.Settings.IsKinematic && state.Resting.MayTouch(body.Self.Filter))
    {
        // Comes before the new transform is set, while the object is still at the place it leaves.
        state.Steps->WakeAround(object);
    }
    object.setWorldTransform(ToBullet(pose));
    // Bullet keeps this second transform apart from the first, and it would otherwise stay at the
    // old pose.
    object.setInterpolationWorldTransform(object.getWorldTransform());
    // Queries search by these bounds, and would look for the body at its old place without this.
    state.Steps->UpdateBounds(object);
    // Bullet does not let this replace `DISABLE_DEACTIVATION`, so a kinematic body stays awake for
    // good.
    object.activate(true);
    state.PlaceTriggers(body);
}
}

BodyId PhysicsWorld::AddBody(const BodySettings& settings, const Pose& pose)
{
    RequireNumbers(pose);
    BodyRecord& body = _state->Bodies.Add(_state->NextNumber());
    body.Compound.reset(new btCompoundShape);
    constexpr float massForNow = 1;               // until `Enter`
    btMotionState* const noMotionState = nullptr; // `Moves` tells where bodies are
    btRigidBody::btRigidBodyConstructionInfo info{massForNow, noMotionState, body.Compound.get()};
    info.m_startWorldTransform = ToBullet(pose);
    body.Object.reset(new btRigidBody{info});
    body.Object->setFlags(BT_DISABLE_WORLD_GRAVITY); // each body has its own
    // Queries get from Bullet's object to the record through this pointer, so the record must keep
    // its address while the object exists.
    body.Object->setUserPointer(&body.Self);
    body.Self.Body = &body;
    body.CountedFrom = body.SweptFrom = pose;
    // Stored before `Configure` runs, which therefore sees no change of kind and does not enter
    // the body a second time.
    body.Settings = settings;
    Enter(*_state, body);
    Configure(body.Id, settings);
    return body.Id;
}

// Links and wheels go with the body, but its colliders stay in the world without one. Links must
// go first, since dissolving one still wakes both of its bodies.
void PhysicsWorld::Remove(BodyId id)
{
    BodyRecord& body = _state->Bodies.Get(id);
    for (LinkRecord& link : _state->Links.All())
    {
        if (link.Settings.A == id || link.Settings.B == id)
        {
            Remove(link.Id);
        }
    }
    for (WheelRecord& wheel : _state->Wheels.All())
    {
        if (wheel.Settings.Car == id)
        {
            Remove(wheel.Id);
        }
    }
    while (!body.Colliders.empty())
    {
        ColliderRecord& collider = *body.Colliders.back();
        // Taken while the collider still belongs to the body, so that it stays where it is in the
        // world.
        const Pose place = collider.WorldPose();
        ColliderSettings settings = collider.Settings;
        settings.Body = {};
        // Has to take the collider off the body's list, or the loop would not end.
        Configure(collider.Id, settings, place);
    }
    _state->Steps->Library().removeRigidBody(body.Object.get());
    _state->Bodies.Remove(id);
}

void PhysicsWorld::Configure(BodyId id, const BodySettings& settings)
{
    BodyRecord& body = _state->Bodies.Get(id);
    btRigidBody& object = *body.Object;
    // Compared before the next line overwrites the old settings.
    const bool isKindNew = body.Settings.IsKinematic != settings.IsKinematic;
    body.Settings = settings;
    if (isKindNew)
    {
        _state->Steps->WakeAround(object);
        _state->Steps->Library().removeRigidBody(&object);
        // The speed with which code has moved a kinematic body is not the speed of the simulated one.
        object.setLinearVelocity({0, 0, 0});
        object.setAngularVelocity({0, 0, 0});
        body.CountedFrom = PoseOf(id);
        Enter(*_state, body);
        for (ColliderRecord* collider : body.Colliders)
        {
            if (std::holds_alternative<MeshShape>(collider->Settings.Shape))
            {
                _state->Detach(*collider);
                _state->Attach(*collider); // hollow or filled, as the body allows
            }
        }
    }
    object.setFriction(settings.Friction);
    object.setRestitution(settings.Bounce);
    object.setLinearFactor(ToBullet(FreeAxes(settings.FrozenPosition)));
    object.setAngularFactor(ToBullet(FreeAxes(settings.FrozenRotation)));
    _state->RefreshShape(body);
    // The factors hold back only later changes of speed. Speed along a newly frozen axis has to be
    // taken away here: (3, 4, 0) becomes (0, 4, 0) when x is frozen.
    object.setLinearVelocity(object.getLinearVelocity() * object.getLinearFactor());
    object.setAngularVelocity(object.getAngularVelocity() * object.getAngularFactor());
}

Pose PhysicsWorld::PoseOf(BodyId id) const
{
    return FromBullet(_state->Bodies.Get(id).Object->getWorldTransform());
}

// Once the body has stepped, `CountedFrom` and `SweptFrom` keep the earlier pose, so the move
// remains a way from there to here. Before that there is no way yet, and the pose is a new start.
void PhysicsWorld::Move(BodyId id, const Pose& pose)
{
    BodyRecord& body = _state->Bodies.Get(id);
    Place(*_state, body, pose);
    if (!body.HasStepped)
    {
        body.CountedFrom = body.SweptFrom = pose;
    }
}

// Both starting poses jump along, so no way remains between the old place and the new one.
void PhysicsWorld::Teleport(BodyId id, const Pose& pose)
{
    BodyRecord& body = _state->Bodies.Get(id);
    Place(*_state, body, pose);
    body.CountedFrom = body.SweptFrom = pose;
}

Vector3 PhysicsWorld::VelocityOf(BodyId id) const
{
    return FromBullet(_state->Bodies.Get(id).Object->getLinearVelocity());
}

void PhysicsWorld::SetVelocity(BodyId id, Vector3 velocity)
{
    RequireNumbers(velocity);
    const BodyRecord& body = _state->Bodies.Get(id);
    // Bullet would take a speed along a frozen axis as it is, so it is removed here.
    body.Object->setLinearVelocity(ToBullet(velocity * FreeAxes(body.Settings.FrozenPosition)));
    body.Object->activate(true);
}

Vector3 PhysicsWorld::AngularVelocityOf(BodyId id) const
{
    return glm::degrees(FromBullet(_state->Bodies.Get(id).Object->getAngularVelocity()));
}

void PhysicsWorld::SetAngularVelocity(BodyId id, Vector3 velocity)
{
    RequireNumbers(velocity);
    const BodyRecord& body = _state->Bodies.Get(id);
    body.Object->setAngularVelocity(ToBullet(glm::radians(velocity) * FreeAxes(body.Settings.FrozenRotation)));
    body.Object->activate(true);
}

// Forces add up in Bullet until it clears them after stepping, so several calls before a step act
// together.
void PhysicsWorld::AddForce(BodyId id, Vector3 force)
{
    RequireNumbers(force);
    btRigidBody& object = *_state->Bodies.Get(id).Object;
    object.activate(true);
    object.applyCentralForce(ToBullet(force));
}

void PhysicsWorld::AddTorque(BodyId id, Vector3 torque)
{
    RequireNumbers(torque);
    btRigidBody& object = *_state->Bodies.Get(id).Object;
    object.activate(true);
    object.applyTorque(ToBullet(torque));
}

// Weakens evenly with the distance to the body's position: at 5 of a radius of 10, a force of 100
// pushes with 50. From the radius on, nothing happens, nor with a radius of 0.
void PhysicsWorld::AddExplosion(BodyId id, float force, Vector3 center, float radius)
{
    const Vector3 way = PoseOf(id).Position - center;
    const float share = 1 - glm::length(way) / radius;
    if (share > 0)
    {
        // A body exactly at the center has no direction away from it, and is pushed up.
        AddForce(id, (way == Vector3{0} ? Axis::Up : Normalized(way)) * force * share);
    }
}
}
