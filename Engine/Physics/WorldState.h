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

// The layers that something is on, and the layers that it touches.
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

// Attached to each object of the physics library. An object stands for a single collider, or for all solid colliders of
// a body.
struct Participant
{
    BodyRecord* Body = nullptr;
    // Null for a body that has not exactly one piece: `ColliderAt` finds the collider by the number of its piece.
    ColliderRecord* Collider = nullptr;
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
    std::uint64_t Order = 0; // that of `Settings`, or the number of `Id` if that is 0
    Pose Place;              // relative to its body, or to the world without one
    BodyRecord* Body = nullptr;
    LayerFilter Filter;
    ShapeParts Parts;

    // Only set for triggers, colliders without a body and bare meshes. All other colliders of a body share its object.
    Participant Self;
    ObjectPtr<btCollisionObject> Object;
    ShapePtr Joined; // joins the pieces if there are several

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
    std::vector<ColliderRecord*> Pieces;    // the collider to which each child of `Compound` belongs

    // For a kinematic body: the pose from which its movement is measured, and its speed over this frame.
    Pose CountedFrom;
    Vector3 FrameVelocity{0};
    Vector3 FrameSpin{0};    // radians per second about each axis
    Pose SweptFrom;          // for a swept body: the pose up to which its path has been searched
    bool HasStepped = false; // before its first step, a kinematic body is only placed and pushes nothing

    std::shared_ptr<Car> Wheels; // null if the body is no car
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
    int Index = 0; // the wheel's index among those of its car
};

struct WorldState
{
    WorldState();
    ~WorldState();

    // Adds a collider to the library's world as its settings say, or removes it. Its settings may only change while it
    // is detached.
    void Attach(ColliderRecord& collider);
    void Detach(ColliderRecord& collider);
    // Tells the library where a collider with an object of its own is now.
    void PlaceObject(ColliderRecord& collider);
    // Like `PlaceObject`, for all triggers and bare meshes of a body that has moved.
    void PlaceTriggers(BodyRecord& body);
    // Call these after a change of the body's settings or colliders.
    void RefreshShape(BodyRecord& body);
    void RefreshMass(BodyRecord& body);

    std::shared_ptr<MeshSurface> SurfaceOf(const MeshShape& shape);
    std::uint32_t NextNumber() { return ++LastNumber; }

    std::uint32_t LastNumber = 0;
    Vector3 Gravity{0, -9.81f, 0};
    std::array<LayerMask, 32> LayerTable; // for each layer, those that it may touch
    Slots<BodyRecord> Bodies;
    Slots<ColliderRecord> Colliders;
    Slots<LinkRecord> Links;
    Slots<WheelRecord> Wheels;
    // Only for looking up: the order of an unordered map differs between runs, so never iterate over it.
    std::unordered_map<const MeshData*, std::weak_ptr<MeshSurface>> Surfaces;
    std::unique_ptr<Simulation> Steps;
    std::vector<BodyMove> Moves;
    LayerFilter Resting; // the joined layers of all simulated bodies that were asleep, or about to be, in the last step

private:
    LayerFilter FilterOf(const ColliderSettings& settings) const;
    void AddObject(ColliderRecord& collider);
};
}
