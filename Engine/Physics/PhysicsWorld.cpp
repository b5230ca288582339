/*
 * Keeps the records of bodies and colliders in line with the objects of the physics library. New
 * settings for a collider follow a fixed path: detach it with its old data, change the record,
 * attach it again. A step drives the wheels, lets the library simulate, and then collects the
 * poses of the awake bodies for callers to read until the next step. Before the steps of a frame,
 * the movement of kinematic bodies is turned into speeds.
 */
#include "Engine/Physics/PhysicsWorld.h"

#include "Engine/Physics/BulletMath.h"
#include "Engine/Physics/Simulation.h"

#include <btBulletDynamicsCommon.h>

namespace Corvalenta
{
using namespace Detail;

namespace
{
// Any other body stays awake for long enough to notice by itself that its floor has gone.
bool IsResting(const BodyRecord& body)
{
    // An awake body already counts after half the time that the library waits before sleep: with
    // its default of 2 seconds, after just over 1 second of stillness.
    return !body.Settings.IsKinematic && (body.Object->getActivationState() != ACTIVE_TAG ||
                                          body.Object->getDeactivationTime() > gDeactivationTime / 2);
}
}

PhysicsWorld::PhysicsWorld() : _state(std::make_unique<WorldState>()) {}

// Defined here because the header only declares WorldState, and deleting it needs the full type.
PhysicsWorld::~PhysicsWorld() = default;

void PhysicsWorld::SetGravity(Vector3 gravity)
{
    _state->Gravity = gravity;
    for (BodyRecord& body : _state->Bodies.All())
    {
        body.Object->setGravity(ToBullet(gravity * body.Settings.Gravity));
        // Sleeping bodies would not react to the new gravity.
        body.Object->activate(true);
    }
}

void PhysicsWorld::SetLayersTouch(int layer, int other, bool doTouch)
{
    const auto set = [&](int from, int to)
    {
        // The table stays symmetric: for layers 0 and 3, the mask of layer 0 changes by 8 and that
        // of layer 3 by 1.
        const LayerMask bit = LayerMask{1} << to;
        _state->LayerTable[from] = doTouch ? _state->LayerTable[from] | bit : _state->LayerTable[from] & ~bit;
    };
    set(layer, other);
    set(other, layer);
    for (ColliderRecord& collider : _state->Colliders.All())
    {
        if (collider.Settings.Layer == layer || collider.Settings.Layer == other)
        {
            _state->Detach(collider);
            _state->Attach(collider);
        }
    }
}

ColliderId PhysicsWorld::AddCollider(const ColliderSettings& settings, const Pose& pose)
{
    RequireNumbers(pose);
    ColliderRecord& collider = _state->Colliders.Add(_state->NextNumber());
    Configure(collider.Id, settings, pose);
    return collider.Id;
}

void PhysicsWorld::Remove(ColliderId id)
{
    ColliderRecord& collider = _state->Colliders.Get(id);
    _state->Detach(collider);
    if (collider.Body)
    {
        // The body lists its colliders by address, and this address is about to become invalid.
        std::erase(collider.Body->Colliders, &collider);
    }
    _state->Colliders.Remove(id);
}

void PhysicsWorld::Configure(ColliderId id, const ColliderSettings& settings)
{
    Configure(id, settings, _state->Colliders.Get(id).Place);
}

void PhysicsWorld::Configure(ColliderId id, const ColliderSettings& settings, const Pose& pose)
{
    RequireNumbers(pose);
    ColliderRecord& collider = _state->Colliders.Get(id);
    // Must come before any change, while the record still holds the old body and settings. A
    // collider that was just added passes through here too, without having been attached before.
    _state->Detach(collider);
    BodyRecord* body = settings.Body ? &_state->Bodies.Get(settings.Body) : nullptr;
    if (collider.Body != body)
    {
        if (collider.Body)
        {
            std::erase(collider.Body->Colliders, &collider);
        }
        if (body)
        {
            body->Colliders.push_back(&collider);
        }
        collider.Body = body;
    }
    collider.Settings = settings;
    collider.Place = pose;
    // An order of 0 means that none was chosen: the collider with number 17 then gets 17.
    collider.Order = settings.Order ? settings.Order : id.Number;
    _state->Attach(collider);
}

const ColliderSettings& PhysicsWorld::SettingsOf(ColliderId id) const
{
    return _state->Colliders.Get(id).Settings;
}

void PhysicsWorld::Move(ColliderId id, const Pose& pose)
{
    ColliderRecord& collider = _state->Colliders.Get(id);
    if (collider.Place == pose)
    {
        return;
    }
    RequireNumbers(pose);
    if (collider.Object)
    {
        collider.Place = pose;
        _state->PlaceObject(collider);
    }
    else
    {
        // This collider has no object of its own to move, so it is attached again with the new
        // pose.
        _state->Detach(collider);
        collider.Place = pose;
        _state->Attach(collider);
    }
}

bool PhysicsWorld::Contains(ColliderId id) const
{
    return _state->Colliders.Find(id) != nullptr;
}

void PhysicsWorld::BeginFrame(float seconds)
{
    for (BodyRecord& body : _state->Bodies.All())
    {
        if (body.Settings.IsKinematic)
        {
            const Pose now = FromBullet(body.Object->getWorldTransform());
            // A way of 0.1 in 0.02 seconds makes a speed of 5. If no time has passed the speed is
            // 0, but CountedFrom still moves on, so that movement is not counted later either.
            const float perSecond = seconds > 0 ? 1 / seconds : 0;
            body.FrameVelocity = (now.Position - body.CountedFrom.Position) * perSecond;
            body.FrameSpin = SpinBetween(body.CountedFrom.Rotation, now.Rotation) * perSecond;
            body.CountedFrom = now;
        }
    }
}

void PhysicsWorld::Step(float seconds)
{
    DriveWheels(seconds);
    _state->Steps->Step(seconds);
    _state->Moves.clear();
    _state->Resting = {};
    for (BodyRecord& body : _state->Bodies.All())
    {
        body.HasStepped = true;
        // Must come before the check below, which skips the sleeping bodies that matter here.
        if (IsResting(body))
        {
            _state->Resting.Join(body.Self.Filter);
        }
        if (body.Settings.IsKinematic || !body.Object->isActive())
        {
            continue;
        }
        _state->Moves.push_back({body.Id, body.Settings.Owner, FromBullet(body.Object->getWorldTransform())});
        _state->PlaceTriggers(body);
    }
}

std::span<const ColliderContact> PhysicsWorld::Contacts() const
{
    return _state->Steps->Contacts().Events();
}

bool PhysicsWorld::IsCurrent(const ColliderContact& contact) const
{
    return Contains(contact.A) && Contains(contact.B);
}

std::span<const BodyMove> PhysicsWorld::Moves() const
{
    return _state->Moves;
}
}
