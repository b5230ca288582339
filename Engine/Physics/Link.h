#pragma once

#include "Engine/Physics/Body.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
// Holds a point of another body near a point of the body on its own node. It rests while one of both is inactive.
class Link final : public Component
{
public:
    using Companions = WithCompanions<Body>;

    void Fields(FieldVisitor& visit) override;

    Body* Other() const { return _other.Get(); }
    void SetOther(Body* other);
    // Each in the space of its body's node.
    void SetAnchors(Vector3 own, Vector3 other);
    // How far the other point may be from the own one along each axis of the own node, to either side.
    Vector3 Reach() const { return _reach; }
    void SetReach(Vector3 reach);
    // Above 0 it is a rope: both bodies turn freely, the x of its reach counts in every direction, and beyond that it
    // gives way like a damped spring of that force per unit.
    void SetSpring(float spring);
    // Whether both bodies turn as one.
    void SetLockingRotation(bool locksRotation);

    void OnEnabled() override { Refresh(); }
    void OnFixedUpdate() override;
    void OnDisabled() override { Leave(); }
    void OnVanished() override { Leave(); }

private:
    void Refresh();
    void Leave();

    Ref<Body> _other;
    Vector3 _anchor{0};
    Vector3 _otherAnchor{0};
    Vector3 _reach{0};
    float _spring = 0;
    bool _locksRotation = true;
    bool _doBodiesTouch = false;
    LinkId _id;
};
}
