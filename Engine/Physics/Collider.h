#pragma once

#include "Engine/Math/Bounds.h"
#include "Engine/Physics/PhysicsTypes.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Body;
class Physics;

// Two solid colliders that begin or cease to touch, as seen from one of them.
struct Contact
{
    Collider& Own;
    Collider& Other;
    Body* OtherBody; // null if it has none

    // These only when it begins.
    std::span<const Vector3> Points;
    Vector3 Normal{0};   // points from the other to the own one
    Vector3 Velocity{0}; // of the other, seen from the own one, before the collision changed it

    float Speed() const { return glm::length(Velocity); }
};

// A shape that touches others, solid or as a trigger. Follows its node at once, its scale included. It is part of the
// nearest body on its node or above; without one it stands still unless it is moved.
class Collider : public Component, private NodeObserver
{
public:
    void Fields(FieldVisitor& visit) override;

    bool IsTrigger() const { return _isTrigger; }
    void SetTrigger(bool isTrigger);
    Body* GetBody() const { return _body; }

    // Empty at its node while it is inactive.
    Bounds WorldBounds() const;
    // The point itself if it lies inside.
    Vector3 ClosestPoint(Vector3 point) const;

    // The contacts of this collider alone, told after the components of its node.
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

    // Before the node's scale.
    virtual ColliderShape GetShape() const = 0;

protected:
    // After every change of what `GetShape` gives.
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

    Physics* _physics = nullptr; // while it takes part
    ColliderId _id;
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

// Without a mesh these two take the one that their node shows.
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
