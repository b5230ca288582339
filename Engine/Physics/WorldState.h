#pragma once

#include "Engine/Physics/ContactList.h"
#include "Engine/Physics/PhysicsTypes.h"
#include "Engine/Physics/ShapeParts.h"
#include "Engine/Physics/Slots.h"

#include <array>
#include <memory>
#include <unordered_map>
#include <vector>

class btCollisionObject;
class btCompoundShape;
class btRigidBody;
class btTypedConstraint;

namespace Corvalenta::Detail
{
struct BodyRecord;
struct Car;
struct ColliderRecord;
class Simulation;

// On which layers something is, and which it touches.
struct LayerFilter
{
    LayerMask Layers = 0;
    LayerMask Touches = 0;

    bool MayTouch(const LayerFilter& other) const { return (Touches & other.Layers) && (other.Touches & Layers); }
    void Join(const LayerFilter& other)
    {
        Layers |= other.Layers;
        Touches |= other.Touches;
    }
};

// What the library's objects carry: a collider of its own, or all solid colliders of a body.
struct Participant
{
    BodyRecord* Body = nullptr;
    ColliderRecord* Collider = nullptr; // none: several, told apart by the number of their piece
    LayerFilter Filter;

    ColliderRecord& ColliderAt(int piece) const;
};

struct ObjectDelete
{
    void operator()(btCollisionObject* object) const;
};
template <class Object>
using ObjectPtr = std::unique_ptr<Object, ObjectDelete>;

struct ColliderRecord
{
    ColliderId Id;
    ColliderSettings Settings;
    std::uint64_t Order = 0;
    Pose Place; // in its body, or in the world
    BodyRecord* Body = nullptr;
    LayerFilter Filter;
    ShapeParts Parts;

    // Only triggers and what has no body; the solids of a body are one object together.
    Participant Self;
    ObjectPtr<btCollisionObject> Object;
    ShapePtr Joined; // of several pieces

    Pose WorldPose() const;
    Pose ObjectPose() const;
};

struct BodyRecord
{
    BodyId Id;
    BodySettings Settings;
    Participant Self;
    ObjectPtr<btRigidBody> Object;
    ShapePtr Compound;
    std::vector<ColliderRecord*> Colliders; // in the order in which they were added
    std::vector<ColliderRecord*> Pieces;    // whose each child of the compound is

    // Of a kinematic body: where its movement is counted from, and its speed over this frame.
    Pose CountedFrom;
    Vector3 FrameVelocity{0};
    Vector3 FrameSpin{0};
    Pose SweptFrom;
    bool HasStepped = false; // before its first step it is put into its place, not moved

    std::shared_ptr<Car> Wheels; // none: it is no car
};

struct LinkRecord
{
    LinkId Id;
    LinkSettings Settings;
    std::unique_ptr<btTypedConstraint, void (*)(btTypedConstraint*)> Constraint{nullptr, nullptr};
};

struct WheelRecord
{
    WheelId Id;
    WheelSettings Settings;
    WheelControls Controls;
    int Index = 0; // among the wheels of its car
};

struct WorldState
{
    WorldState();
    ~WorldState();

    // A collider becomes part of the library's world as its settings say, or leaves it. Between the two it may change.
    void Attach(ColliderRecord& collider);
    void Detach(ColliderRecord& collider);
    // Tells the library where a collider with an object of its own is now.
    void PlaceObject(ColliderRecord& collider);
    // The same for all triggers of a body that has moved.
    void PlaceTriggers(BodyRecord& body);
    // After a change of the body's settings or of its colliders.
    void RefreshShape(BodyRecord& body);
    void RefreshMass(BodyRecord& body);

    std::shared_ptr<MeshSurface> SurfaceOf(const MeshShape& shape);
    std::uint32_t NextNumber() { return ++LastNumber; }

    std::uint32_t LastNumber = 0;
    Vector3 Gravity{0, -9.81f, 0};
    std::array<LayerMask, 32> LayerTable;
    Slots<BodyRecord> Bodies;
    Slots<ColliderRecord> Colliders;
    Slots<LinkRecord> Links;
    Slots<WheelRecord> Wheels;
    // Only ever looked up, never walked.
    std::unordered_map<const MeshData*, std::weak_ptr<MeshSurface>> Surfaces;
    std::unique_ptr<Simulation> Steps;
    std::vector<BodyMove> Moves;
    LayerFilter Resting; // of all simulated bodies that sleep or soon will, as of the last step

private:
    LayerFilter FilterOf(const ColliderSettings& settings) const;
    void AddObject(ColliderRecord& collider);
};
}
