#pragma once

#include "Engine/Engine.h"
#include "Engine/Physics/PhysicsWorld.h"

namespace Corvalenta
{
class Component;
struct Contact;

// The physics of all nodes: simulates in every fixed step and tells components of their contacts.
// `if (auto hit = Physics::Current().Raycast(ray)) { hit->GetNode()...`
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

    // Movements of kinematic bodies up to here belong to frames, later ones to the fixed step now running.
    void BeginStep();
    void RunStep();
    void PlaceNodes();
    void FollowNode(Body& body);

    void TellContacts();
    void Tell(const ColliderContact& contact, ColliderId own, ColliderId other, float side);
    static void Tell(Component& listener, ContactEvent event, const Contact& contact);

    const Clock& _clock;
    double _stepEnd = 0;    // in fixed time
    double _frameStart = 0; // in scaled time: where the frame with the last step began
    std::vector<Component*> _listeners;

    bool _isPlacingNodes = false;
    Body* _placed = nullptr;
    std::vector<Body*> _displaced;
};
}
