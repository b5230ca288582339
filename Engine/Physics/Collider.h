#pragma once

#include "Engine/Math/Bounds.h"
#include "Engine/Physics/PhysicsTypes.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Body;
class Physics;

// Describes that two solid colliders begin or cease to touch, as seen from one of them.
struct Contact
{
    Collider& Own;
    Collider& Other;
    Body* OtherBody; // null if the other collider has no body

    // Points, normal and velocity are only set when a contact begins.
    std::span<const Vector3> Points;
    Vector3 Normal{0};   // points from the other collider to this one
    Vector3 Velocity{0}; // velocity of the other collider, relative to this one, before the collision

    float Speed() const { return glm::length(Velocity); }
};

// A shape that touches other colliders, as a solid or as a trigger. It follows its node at once, including the scale.
// It belongs to the nearest body on its node or above; without a body it stands still unless code moves it.
class Collider : public Component, private NodeObserver
{
public:
    void Fields(FieldVisitor& visit) override;

    bool IsTrigger() const { return _isTrigger; }
    void SetTrigger(bool isTrigger);
    Body* GetBody() const { return _body; }

    // While the collider is inactive, the bounds have no size and lie at its node.
    Bounds WorldBounds() const;

    // Events for the contacts of this one collider. They are raised after the components have been told.
    struct Events
    {
        Event<Collider*> Enter;
        Event<Collider*> Stay;
        Event<Collider*> Exit;
        Event<Contact> Begin;
        Event<Contact> End;

        void Tell(ContactEvent event, const Contact& contact) const;
    };
    const Events& Contacts();

    void OnEnabled() final { Refresh(); }
    void OnDisabled() final { Leave(); }
    void OnVanished() final { Leave(); }

    // The shape without the node's scale.
    virtual ColliderShape GetShape() const = 0;

protected:
    // Subclasses call this after every change of what `GetShape` returns.
    void Refresh();

private:
    friend class Body;
    friend class Physics;

    void Leave();
    void SetBody(Body* body);
    Pose Place() const;

    void OnTransformChanged() override;
    void OnParentChanged() override { Refresh(); }
    void OnLayerChanged() override { Refresh(); }

    Physics* _physics = nullptr; // set since the first `OnEnabled`
    ColliderId _id;              // empty while the collider takes no part in the simulation
    Body* _body = nullptr;
    Vector3 _scale{1};
    std::unique_ptr<Events> _events;
    bool _isTrigger = false;
};

template <class Kind>
class ColliderOf : public Collider
{
public:
    const Kind& Shape() const { return _shape; }
    void SetShape(const Kind& shape)
    {
        if (_shape != shape)
        {
            _shape = shape;
            Refresh();
        }
    }

protected:
    Kind _shape;

private:
    ColliderShape GetShape() const override { return _shape; }
};

class SphereCollider final : public ColliderOf<SphereShape>
{
public:
    void Fields(FieldVisitor& visit) override;
};

class BoxCollider final : public ColliderOf<BoxShape>
{
public:
    void Fields(FieldVisitor& visit) override;
};

class CapsuleCollider final : public ColliderOf<CapsuleShape>
{
public:
    void Fields(FieldVisitor& visit) override;
};

class RingSectorCollider final : public ColliderOf<RingSectorShape>
{
public:
    void Fields(FieldVisitor& visit) override;
};

// `HullCollider` and `MeshCollider` take the mesh that their node shows, unless they were given another one. They do
// not notice when the node shows a new mesh later.
class HullCollider final : public ColliderOf<HullShape>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    ColliderShape GetShape() const override;
};

class MeshCollider final : public ColliderOf<MeshShape>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    ColliderShape GetShape() const override;
};
}
