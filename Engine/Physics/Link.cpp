/*
 * Keeps one link in the simulation in line with the fields of its component. The setters store
 * their value and call `Refresh`, which adds, reconfigures or removes the link depending on
 * whether both bodies are there. `OnFixedUpdate` tries again while no link exists.
 */
#include "Engine/Physics/Link.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Physics.h"

namespace Corvalenta
{
COMPONENT(Link, Component, _other, _anchor, _otherAnchor, _reach, _spring, _locksRotation)

void Link::SetOther(Body* other)
{
    _other = other;
    Refresh();
}

void Link::SetAnchors(Vector3 own, Vector3 other)
{
    _anchor = own;
    _otherAnchor = other;
    Refresh();
}

void Link::SetReach(Vector3 reach)
{
    _reach = reach;
    Refresh();
}

void Link::SetSpring(float spring)
{
    _spring = spring;
    Refresh();
}

void Link::SetLockingRotation(bool locksRotation)
{
    _locksRotation = locksRotation;
    Refresh();
}

// Links as soon as both bodies are active, and again after one of them was inactive: activating it has made a new body
// in the simulation.
void Link::OnFixedUpdate()
{
    // An id can outlast its link, so it is not enough that `_id` is set.
    if (!_id || !Physics::Current().Contains(_id))
    {
        Refresh();
    }
}

void Link::Refresh()
{
    const Body* own = Get<Body>();
    if (!IsActive() || !own || !own->_id || !_other || !_other->_id)
    {
        Leave();
        return;
    }
    // The anchors are scaled with their nodes: (0,1,0) on a node scaled by 2 becomes (0,2,0). A
    // reach of 0.5 allows offsets from -0.5 to 0.5.
    const LinkSettings settings{.A = own->_id,
                                .B = _other->_id,
                                .AnchorA = _anchor * GetNode().WorldScale(),
                                .AnchorB = _otherAnchor * _other->GetNode().WorldScale(),
                                .MinOffset = -_reach,
                                .MaxOffset = _reach,
                                .Spring = _spring,
                                .LocksRotation = _locksRotation};
    Physics& physics = Physics::Current();
    if (_id && physics.Contains(_id))
    {
        physics.Configure(_id, settings);
    }
    else
    {
        _id = physics.AddLink(settings);
    }
}

void Link::Leave()
{
    // The id is cleared first, so a second call, such as `OnVanished` after `OnDisabled`, does
    // nothing.
    if (const LinkId id = std::exchange(_id, {}); id && Physics::Current().Contains(id))
    {
        Physics::Current().Remove(id);
    }
}
}
