#pragma once

#include "Engine/Physics/Body.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
// Links the body of its node to another body, by keeping one point of each near the other. Linked bodies pass through
// each other. The link has no effect while one of them is inactive.
class Link final : public Component
{
public:
    using Companions = WithCompanions<Body>;

    void Fields(FieldVisitor& visit) override;

    void SetOther(Body* other);
    // Sets the linked points, each in the space of its body's node.
    void SetAnchors(Vector3 own, Vector3 other);
    // How far the other body's point may be from this body's, in both directions along each axis of this node.
    Vector3 Reach() const { return _reach; }
    void SetReach(Vector3 reach);
    // A spring above 0 makes the link a rope: both bodies turn freely, the x of `Reach` is the rope's length in every
    // direction, and beyond that length the rope gives way like a damped spring. The value is the force per unit.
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
    LinkId _id;
};
}
