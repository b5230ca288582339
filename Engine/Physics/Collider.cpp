/*
 * Keeps each collider in the simulation in line with its node. `Refresh` is the center of it: it
 * finds the body, gathers the settings and then adds, changes or just moves the collider, or takes
 * it out if it is inactive. Changes of the node, of the trigger flag and of bodies above lead
 * there. The list in the body and the pointer in the collider mirror each other and are changed
 * together in `SetBody`.
 */
#include "Engine/Physics/Collider.h"

#include "Engine/Fields/ValueKind.h"
#include "Engine/Math/IMeshSource.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Physics.h"

namespace Corvalenta
{
namespace
{
// Meshes are shared by copies, and made by code, not by JSON.
struct SharedMesh
{
    static Json Write(const std::shared_ptr<const MeshData>&) { return {}; }
    static std::shared_ptr<const MeshData> Read(const Json&) { throw JsonError{"a mesh cannot be written here"}; }
};

std::shared_ptr<const MeshData> MeshFor(const Collider& collider, const std::shared_ptr<const MeshData>& own)
{
    // A mesh of its own comes first; otherwise the collider takes the one that its node shows. The
    // result is null if there is neither.
    const auto* shown = own ? nullptr : collider.Get<IMeshSource>();
    return shown ? shown->ShownMesh() : own;
}
}

DERIVED_FIELDS(Collider, Component, _isTrigger)

COMPONENT(SphereCollider, Collider, _shape.Center, _shape.Radius)

COMPONENT(BoxCollider, Collider, _shape.Center, _shape.Size)

COMPONENT(CapsuleCollider, Collider, _shape.Center, _shape.Radius, _shape.Height)

COMPONENT(RingSectorCollider, Collider, _shape.InnerRadius, _shape.OuterRadius, _shape.Height, _shape.FromYaw,
          _shape.ToYaw)

COMPONENT(HullCollider, Collider, CloneOnly(As<SharedMesh>(_shape.Mesh)))

COMPONENT(MeshCollider, Collider, CloneOnly(As<SharedMesh>(_shape.Mesh)))

ColliderShape HullCollider::GetShape() const
{
    return HullShape{MeshFor(*this, _shape.Mesh)};
}

ColliderShape MeshCollider::GetShape() const
{
    return MeshShape{MeshFor(*this, _shape.Mesh)};
}

Node& QueryHit::GetNode() const
{
    return Owner->GetNode();
}

void Collider::SetTrigger(bool isTrigger)
{
    if (std::exchange(_isTrigger, isTrigger) != isTrigger)
    {
        Refresh();
    }
}

Bounds Collider::WorldBounds() const
{
    // Outside the simulation, there is no shape to measure, so the node's position has to do.
    return _id ? _physics->BoundsOf(_id) : Bounds{GetNode().Position()};
}

const Collider::Events& Collider::Contacts()
{
    // The events are made on the first request, so a collider that nobody has asked for them
    // carries none.
    if (!_events)
    {
        _events = std::make_unique<Events>();
    }
    return *_events;
}

// The first three kinds pass on just the other collider, `Begin` and `End` the whole contact.
void Collider::Events::Tell(ContactEvent event, const Contact& contact) const
{
    switch (event)
    {
    case ContactEvent::Enter:
        return Enter.Raise(&contact.Other);
    case ContactEvent::Stay:
        return Stay.Raise(&contact.Other);
    case ContactEvent::Exit:
        return Exit.Raise(&contact.Other);
    case ContactEvent::Begin:
        return Begin.Raise(contact);
    case ContactEvent::End:
        return End.Raise(contact);
    }
}

void Collider::Refresh()
{
    if (!IsActive() || !GetNode().IsActive())
    {
        Leave();
        return;
    }
    // The body comes first, since both the settings and `Place` depend on it.
    SetBody(Body::Above(GetNode()));
    _scale = GetNode().WorldScale();
    const ColliderSettings settings{.Shape = GetShape(),
                                    .Scale = _scale,
                                    .IsTrigger = _isTrigger,
                                    .Layer = GetNode().Layer(),
                                    .Body = _body ? _body->_id : BodyId{},
                                    .Owner = this,
                                    .Order = CreationNumber()};
    // Equal settings mean that at most the place is new. A change of shape, scale, layer or body
    // needs `Configure`.
    if (_id && _physics->SettingsOf(_id) == settings)
    {
        _physics->Move(_id, Place());
    }
    else if (_id)
    {
        _physics->Configure(_id, settings, Place());
    }
    else
    {
        _physics = &Physics::Current();
        _id = _physics->AddCollider(settings, Place());
        // This happens just when the collider is added, so it is registered once, and `Leave`
        // undoes it once.
        GetNode().AddObserver(*this);
    }
}

void Collider::Leave()
{
    if (const ColliderId id = std::exchange(_id, {}))
    {
        GetNode().RemoveObserver(*this);
        _physics->Remove(id);
        // Otherwise the body would keep a pointer to a collider that has left.
        SetBody(nullptr);
    }
}

void Collider::SetBody(Body* body)
{
    if (_body != body)
    {
        if (_body)
        {
            std::erase(_body->_colliders, this);
        }
        if (body)
        {
            body->_colliders.push_back(this);
        }
        _body = body;
    }
}

// The collider's pose relative to its body or to the world. Within a body, it is calculated from local poses only, so
// that it stays exactly the same while the body moves.
Pose Collider::Place() const
{
    if (!_body)
    {
        return GetNode().WorldPose();
    }
    const Node& bodyNode = _body->GetNode();
    Pose place;
    // Goes from the collider up to the body's node, without that node itself. A collider at x = 1,
    // below a node at x = 2 with a scale of 3, is at 2 + 3 * 1 = 5.
    for (const Node* node = &GetNode(); node && node != &bodyNode; node = node->Parent())
    {
        place.Position = node->LocalPosition() + node->LocalRotation() * (node->LocalScale() * place.Position);
        place.Rotation = node->LocalRotation() * place.Rotation;
    }
    // The body's own scale is still missing. With a scale of 2, the 5 become 10.
    place.Position *= bodyNode.WorldScale();
    return place;
}

void Collider::OnTransformChanged()
{
    if (_scale != GetNode().WorldScale())
    {
        // The scale is part of the settings, so moving the collider would not be enough.
        Refresh();
    }
    else if (!_body || &_body->GetNode() != &GetNode())
    {
        // A collider on the body's own node is left out: relative to the body, its place is the
        // same wherever the node goes.
        _physics->Move(_id, Place());
    }
}
}
