/*
 * Turns collider and body records into objects of the Bullet library. `Attach` builds a collider's
 * pieces and then goes one of two ways: the solid, filled shapes of a body become children of its
 * compound, while triggers, bare meshes and colliders without a body get a static object of their
 * own. `Detach` undoes whichever way was taken. Each change to a body's pieces is followed by
 * `RefreshShape`, which chooses the shape, joins the layer filters and passes on to `RefreshMass`.
 * The library only borrows shapes and user pointers, so records must stay in place while attached.
 */
#include "Engine/Physics/WorldState.h"

#include "Engine/Math/MeshData.h"
#include "Engine/Physics/BulletMath.h"
#include "Engine/Physics/Simulation.h"

#include <btBulletDynamicsCommon.h>

#include <algorithm>
#include <cassert>

namespace Corvalenta::Detail
{
namespace
{
// In units per step. Only for swept bodies that are faster does the library look ahead.
constexpr float SweptThreshold = 0.1f;

// The cast is unchecked: `Compound` must be set and must hold a btCompoundShape.
btCompoundShape& CompoundOf(BodyRecord& body)
{
    return static_cast<btCompoundShape&>(*body.Compound);
}

// Whether a mesh is replaced by its convex hull. The simulation cannot move bodies that are bare triangles, and a
// trigger has to notice what is wholly inside of it.
bool MustBeFilled(const ColliderSettings& settings, const BodyRecord* body)
{
    // A solid mesh without a body, or on a kinematic one, keeps its triangles.
    return settings.IsTrigger || (body && !body->Settings.IsKinematic);
}

ShapeParts MakeParts(WorldState& state, const ColliderRecord& collider)
{
    const ColliderSettings& settings = collider.Settings;
    const auto* mesh = std::get_if<MeshShape>(&settings.Shape);
    if (mesh && (!mesh->Mesh || mesh->Mesh->Triangles.empty()))
    {
        return {}; // the library crashes on a mesh without triangles
    }
    if (mesh && MustBeFilled(settings, collider.Body))
    {
        return MakeShapeParts(HullShape{mesh->Mesh}, settings.Scale, settings.IsTrigger);
    }
    return MakeShapeParts(settings.Shape, settings.Scale, settings.IsTrigger, mesh ? state.SurfaceOf(*mesh) : nullptr);
}

// Adds one entry to `Pieces` per child of the compound, so that entry i names the owner of child
// i. `ColliderAt` relies on this.
void AddPieces(BodyRecord& body, ColliderRecord& collider)
{
    for (const ShapeParts::Piece& piece : collider.Parts.Pieces)
    {
        CompoundOf(body).addChildShape(ToBullet(collider.Place * Pose{piece.Offset}), piece.Shape.get());
        body.Pieces.push_back(&collider);
    }
}

void RemovePieces(BodyRecord& body, const ColliderRecord& collider)
{
    // Runs backwards because the entry that fills a gap comes from the end and has been checked
    // already. Removing A from [A, B, A] drops the last A, keeps B, then moves B into the first
    // place.
    for (int i = static_cast<int>(body.Pieces.size()) - 1; i >= 0; --i)
    {
        if (body.Pieces[i] == &collider)
        {
            // Both lists fill the gap with their last entry, and so keep the same order.
            CompoundOf(body).removeChildShapeByIndex(i);
            body.Pieces[i] = body.Pieces.back();
            body.Pieces.pop_back();
        }
    }
    // Removing a child does not shrink the compound's bounds by itself.
    CompoundOf(body).recalculateLocalAabb();
}

// A single shape in the middle of its body needs no compound: that is faster, and swept bodies stop only so.
btCollisionShape* OnlyShape(const BodyRecord& body)
{
    if (body.Pieces.size() != 1)
    {
        return nullptr;
    }
    const ColliderRecord& collider = *body.Pieces[0];
    const ShapeParts::Piece& piece = collider.Parts.Pieces[0];
    // Place and offset must cancel out, because without the compound nothing is left to hold the
    // shape's transform within the body.
    return collider.Place * Pose{piece.Offset} == Pose{} ? piece.Shape.get() : nullptr;
}

// Half the shortest side of the shape's bounds: 0.5 for a box of 2 by 1 by 4.
float SmallestExtent(const btCollisionShape& shape)
{
    btVector3 min;
    btVector3 max;
    shape.getAabb(btTransform::getIdentity(), min, max);
    const btVector3 size = max - min;
    return size[size.minAxis()] / 2;
}
}

// `piece` is ignored if `Collider` is set; otherwise it must be a valid index into the body's
// `Pieces`.
ColliderRecord& Participant::ColliderAt(int piece) const
{
    return Collider ? *Collider : *Body->Pieces[piece];
}

// Also deletes rigid bodies correctly, since the library's base class has a virtual destructor.
void ObjectDelete::operator()(btCollisionObject* object) const
{
    delete object;
}

Pose ColliderRecord::WorldPose() const
{
    return Body ? FromBullet(Body->Object->getWorldTransform()) * Place : Place;
}

Pose ColliderRecord::ObjectPose() const
{
    // A joined shape holds the offsets in its children. A single shape has nowhere to keep its
    // offset, so the object's pose includes it. There must be at least one piece.
    return WorldPose() * Pose{Joined ? Vector3{0} : Parts.Pieces[0].Offset};
}

// The simulation receives this state half built: `LayerTable` is not filled yet, and the members
// declared after `Steps` do not exist.
WorldState::WorldState() : Steps(std::make_unique<Simulation>(*this))
{
    LayerTable.fill(AllLayers);
}

// Members are destroyed in reverse order, so `Steps` goes before the records declared ahead of it.
WorldState::~WorldState() = default;

LayerFilter WorldState::FilterOf(const ColliderSettings& settings) const
{
    assert(settings.Layer >= 0 && settings.Layer < 32);
    // Layer 3 becomes the mask 8. What it touches has to be allowed by both the table and the
    // collider.
    return {LayerMask{1} << settings.Layer, LayerTable[settings.Layer] & settings.Touches};
}

// Colliders with the same mesh share one surface. The map holds it weakly, so it goes with its
// last user, and the next call builds a new one in the same entry.
std::shared_ptr<MeshSurface> WorldState::SurfaceOf(const MeshShape& shape)
{
    std::weak_ptr<MeshSurface>& known = Surfaces[shape.Mesh.get()];
    std::shared_ptr<MeshSurface> surface = known.lock();
    if (!surface)
    {
        surface = std::make_shared<MeshSurface>(shape.Mesh);
        known = surface;
    }
    return surface;
}

// `Body`, `Place` and `Settings` must be set beforehand, as they decide which pieces are made and
// where they go.
void WorldState::Attach(ColliderRecord& collider)
{
    collider.Filter = FilterOf(collider.Settings);
    collider.Parts = MakeParts(*this, collider);
    // Such a collider gets neither an object nor a place in the compound, and `Detach` then has
    // nothing to undo.
    if (collider.Parts.Pieces.empty())
    {
        return;
    }
    for (const ShapeParts::Piece& piece : collider.Parts.Pieces)
    {
        piece.Shape->setUserPointer(&collider);
    }
    if (collider.Body && !collider.Settings.IsTrigger && !collider.Parts.Surface)
    {
        AddPieces(*collider.Body, collider);
        RefreshShape(*collider.Body);
    }
    else
    {
        AddObject(collider);
    }
}

void WorldState::Detach(ColliderRecord& collider)
{
    // Whether there is an object tells which way `Attach` went.
    if (collider.Object)
    {
        if (!collider.Settings.IsTrigger)
        {
            Steps->WakeAround(*collider.Object);
        }
        // The world keeps a plain pointer, so the object has to leave it before being deleted.
        Steps->Library().removeCollisionObject(collider.Object.get());
        collider.Object.reset();
    }
    else if (collider.Body && !collider.Parts.Pieces.empty())
    {
        RemovePieces(*collider.Body, collider);
        // The body may be using the removed piece's shape directly, through `OnlyShape`. It needs
        // another before that shape can be freed.
        RefreshShape(*collider.Body);
    }
}

void WorldState::AddObject(ColliderRecord& collider)
{
    auto& pieces = collider.Parts.Pieces;
    if (pieces.size() == 1)
    {
        // An earlier `Attach` may have left a joined shape, which `ObjectPose` would take for the
        // current one.
        collider.Joined.reset();
    }
    else
    {
        auto joined = std::make_unique<btCompoundShape>();
        for (const ShapeParts::Piece& piece : pieces)
        {
            joined->addChildShape(ToBullet(Pose{piece.Offset}), piece.Shape.get());
        }
        joined->setUserPointer(&collider);
        collider.Joined.reset(joined.release());
    }
    collider.Self = {collider.Body, &collider, collider.Filter};

    btCollisionObject& object = *new btCollisionObject;
    collider.Object.reset(&object);
    object.setCollisionShape(collider.Joined ? collider.Joined.get() : pieces[0].Shape.get());
    object.setUserPointer(&collider.Self);
    object.setFriction(collider.Settings.Friction);
    object.setRestitution(collider.Settings.Bounce);
    // Static even on a moving body: `PlaceTriggers` moves it. Without contact response, a
    // trigger's overlaps are found but push nothing.
    object.setCollisionFlags(btCollisionObject::CF_STATIC_OBJECT |
                             (collider.Settings.IsTrigger ? btCollisionObject::CF_NO_CONTACT_RESPONSE : 0) |
                             (collider.Parts.Surface ? btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK : 0));
    object.forceActivationState(ISLAND_SLEEPING); // keeps the library from looking at it in every step
    object.setWorldTransform(ToBullet(collider.ObjectPose()));
    Steps->Library().addCollisionObject(&object, 1, -1); // one group for all: `PairFilter` decides who may touch
    Steps->UpdateBounds(object);
    if (!collider.Settings.IsTrigger)
    {
        Steps->WakeAround(object);
    }
}

// Wakes the surroundings twice: at the old place for what may have rested on the collider, and at
// the new one for what it now meets.
void WorldState::PlaceObject(ColliderRecord& collider)
{
    if (!collider.Settings.IsTrigger)
    {
        Steps->WakeAround(*collider.Object);
    }
    collider.Object->setWorldTransform(ToBullet(collider.ObjectPose()));
    Steps->UpdateBounds(*collider.Object);
    if (!collider.Settings.IsTrigger)
    {
        Steps->WakeAround(*collider.Object);
    }
}

void WorldState::PlaceTriggers(BodyRecord& body)
{
    for (ColliderRecord* collider : body.Colliders)
    {
        // Colliders without an object are pieces of the compound and move along with it.
        if (collider->Object)
        {
            PlaceObject(*collider);
        }
    }
}

void WorldState::RefreshShape(BodyRecord& body)
{
    btRigidBody& object = *body.Object;
    btCollisionShape* only = OnlyShape(body);
    btCollisionShape* shape = only ? only : body.Compound.get();
    // Depends on the number of pieces alone: a single piece off center has a known owner although
    // the compound is used.
    ColliderRecord* owner = body.Pieces.size() == 1 ? body.Pieces[0] : nullptr;
    Steps->WakeAround(object);
    // The owner counts too. When a piece off center is joined by a second, the shape remains the
    // compound, but the owner becomes null.
    if (object.getCollisionShape() != shape || body.Self.Collider != owner)
    {
        object.setCollisionShape(shape);
        Steps->ForgetContacts(object);
    }
    // The filter starts out empty, so a body without pieces may touch nothing.
    body.Self = {&body, owner, {}};
    for (const ColliderRecord* collider : body.Pieces)
    {
        body.Self.Filter.Join(collider->Filter);
    }
    // Needs the new shape in place, since the inertia is calculated from it.
    RefreshMass(body);
    object.setCcdMotionThreshold(body.Settings.IsSwept ? SweptThreshold : 0);
    // The library looks ahead with this sphere, which lies inside the body.
    object.setCcdSweptSphereRadius(0.9f * SmallestExtent(*shape));
    Steps->UpdateBounds(object);
    Steps->FindPairs(object);
    Steps->WakeAround(object);
}

void WorldState::RefreshMass(BodyRecord& body)
{
    const BodySettings& settings = body.Settings;
    btRigidBody& object = *body.Object;
    btVector3 inertia{0, 0, 0};
    if (!settings.IsKinematic)
    {
        object.getCollisionShape()->calculateLocalInertia(settings.Mass, inertia);
        if (body.Pieces.empty())
        {
            // With an inertia of 0 the library would not let it turn at all.
            inertia = btVector3{1, 1, 1} * settings.Mass; // turns, though it has no size
        }
    }
    object.setMassProps(settings.IsKinematic ? 0 : settings.Mass, inertia);
    // Must follow `setMassProps`, which marks anything with a mass of 0 as static.
    object.setCollisionFlags(settings.IsKinematic ? btCollisionObject::CF_KINEMATIC_OBJECT : 0);
    object.updateInertiaTensor();
    // Must follow the mass too, by which the library multiplies this acceleration.
    object.setGravity(ToBullet(Gravity * settings.Gravity));
}
}
