#pragma once

#include "Engine/Physics/WorldState.h"

class btDiscreteDynamicsWorld;

namespace Corvalenta::Detail
{
// The world of the physics library, adapted to our rules on which pairs may touch, what counts as touching, and how
// kinematic bodies push.
class Simulation
{
public:
    explicit Simulation(WorldState& state);
    ~Simulation();

    btDiscreteDynamicsWorld& Library() const;
    const ContactList& Contacts() const;

    void Step(float seconds);

    // Must be called at once after moving an object or changing its shape. Otherwise results would depend on when
    // somebody asks for them.
    void UpdateBounds(btCollisionObject& object) const;
    // Deletes the library's stored contacts of an object. They are wrong after a change of its shape, kind or layer.
    void ForgetContacts(btCollisionObject& object) const;
    // Must be called after changing an object's layers, because it was never paired with the objects that it could not
    // touch before.
    void FindPairs(btCollisionObject& object) const;
    // Wakes the sleeping bodies near an object that may touch it. Without this, they would float in the air when the
    // floor below them moves away.
    void WakeAround(const btCollisionObject& object) const;

    // Adds the colliders of `other` that touch `asked`, by the same test as for triggers. One collider may be added
    // several times.
    void FindTouching(const btCollisionObject& asked, const btCollisionObject& other,
                      std::vector<ColliderRecord*>& found) const;

private:
    struct Parts;

    std::unique_ptr<Parts> _parts;
};
}
