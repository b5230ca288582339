#pragma once

#include "Engine/Physics/WorldState.h"

class btDiscreteDynamicsWorld;

namespace Corvalenta::Detail
{
// The physics library's world, brought to our rules: which pairs meet, what counts as touching, how kinematic bodies
// push.
class Simulation
{
public:
    explicit Simulation(WorldState& state);
    ~Simulation();

    btDiscreteDynamicsWorld& Library() const;
    const ContactList& Contacts() const;

    void Step(float seconds);

    // Whoever moves an object or changes its shape calls it at once: later would depend on who asks when.
    void UpdateBounds(btCollisionObject& object) const;
    // Forgets what the library keeps of an object's contacts, which is wrong after a change of shape, kind or layer.
    void ForgetContacts(btCollisionObject& object) const;
    // Whoever changes the layers of an object calls it: it was never paired with those that it could not touch.
    void FindPairs(btCollisionObject& object) const;
    // The library lets sleepers float when their floor changes. Wakes only those that the object may touch.
    void WakeAround(const btCollisionObject& object) const;

    // Adds the colliders of `other` that touch the asked object, by the same test as the contacts of triggers; one may
    // come several times.
    void FindTouching(const btCollisionObject& asked, const btCollisionObject& other,
                      std::vector<ColliderRecord*>& found) const;

private:
    struct Parts;

    std::unique_ptr<Parts> _parts;
};
}
