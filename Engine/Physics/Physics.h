#pragma once

#include "Engine/Engine.h"
#include "Engine/Physics/PhysicsWorld.h"

namespace Corvalenta
{
class Component;
struct Contact;

// The physics of all nodes. Simulates bodies in every fixed step, and tells components of their contacts. Answers
// queries such as `if (auto hit = Physics::Current().Raycast(ray)) { hit->GetNode()...`
class Physics final : public EngineSystem, private PhysicsWorld
{
public:
    explicit Physics(Engine& engine);

    static Physics& Current();

    using PhysicsWorld::SetGravity;
    using PhysicsWorld::SetLayersTouch;

    using PhysicsWorld::BoxCast;
    using PhysicsWorld::BoxCastAll;
    using PhysicsWorld::Endless;
    using PhysicsWorld::OverlapBox;
    using PhysicsWorld::OverlapSphere;
    using PhysicsWorld::Raycast;
    using PhysicsWorld::RaycastAll;

private:
    friend class Body;
    friend class Collider;
    friend class Link;
    friend class Wheel;

    // Called before a step and before each movement of a body by code. Decides whether that movement belongs to the
    // last frame or to the fixed step that is running.
    void BeginStep();
    void RunStep();
    void PlaceNodes();
    void FollowNode(Body& body);

    void TellContacts();
    // `side` is 1 if `own` is the contact's `A`, and -1 if it is `B`.
    void Tell(const ColliderContact& contact, ColliderId own, ColliderId other, float side);
    static void Tell(Component& listener, ContactEvent event, const Contact& contact);

    const Clock& _clock;
    double _stepEnd = 0;                // in fixed time
    double _frameStart = 0;             // in scaled time: the start of the frame in which the last step ran
    std::vector<Component*> _listeners; // to the contact that is being told

    // While the nodes of simulated bodies are placed after a step:
    bool _isPlacingNodes = false;
    Body* _placed = nullptr;       // the body whose node is being placed
    std::vector<Body*> _displaced; // bodies whose nodes were moved along with a node above them
};
}
