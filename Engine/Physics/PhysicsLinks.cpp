#include "Engine/Physics/BulletMath.h"
#include "Engine/Physics/PhysicsWorld.h"
#include "Engine/Physics/Simulation.h"

#include <algorithm>
#include <btBulletDynamicsCommon.h>

namespace Corvalenta
{
using namespace Detail;

namespace
{
// The share of its error that a link mends per step: less leaves a row of ten loose for long, more makes it swing.
constexpr float Stiffness = 0.3f;

btGeneric6DofConstraint& ConstraintOf(const LinkRecord& link)
{
    return static_cast<btGeneric6DofConstraint&>(*link.Constraint);
}

// The library knows no spring beyond a limit, but it can mend less of the error and let the force give way. The ratio
// of both is the spring; more softness than this would keep its solver from settling.
void Soften(btGeneric6DofConstraint& constraint, float spring)
{
    constexpr float MostSoftness = 0.5f;
    constexpr float UsualStep = 0.02f;
    const float lightness = constraint.getRigidBodyA().getInvMass() + constraint.getRigidBodyB().getInvMass();
    const float ratio = spring * UsualStep * UsualStep * lightness;
    if (ratio <= 0)
    {
        return;
    }
    const float softness = std::min(Stiffness / ratio, MostSoftness);
    for (int axis = 0; axis < 3; ++axis)
    {
        constraint.setParam(BT_CONSTRAINT_STOP_CFM, softness, axis);
        constraint.setParam(BT_CONSTRAINT_STOP_ERP, softness * ratio, axis);
    }
}

void Free(btTypedConstraint* constraint)
{
    delete constraint;
}

void ForgetContactsOfBoth(const btTypedConstraint& constraint, const Simulation& steps)
{
    steps.ForgetContacts(const_cast<btRigidBody&>(constraint.getRigidBodyA()));
    steps.ForgetContacts(const_cast<btRigidBody&>(constraint.getRigidBodyB()));
}

void Dissolve(LinkRecord& link, WorldState& state)
{
    if (link.Constraint)
    {
        state.Steps->Library().removeConstraint(link.Constraint.get());
        link.Constraint->getRigidBodyA().activate(true);
        link.Constraint->getRigidBodyB().activate(true);
        link.Constraint.reset();
    }
}
}

LinkId PhysicsWorld::AddLink(const LinkSettings& settings)
{
    const LinkId id = _state->Links.Add(_state->NextNumber()).Id;
    Configure(id, settings);
    return id;
}

void PhysicsWorld::Remove(LinkId id)
{
    Dissolve(_state->Links.Get(id), *_state);
    _state->Links.Remove(id);
}

void PhysicsWorld::Configure(LinkId id, const LinkSettings& settings)
{
    LinkRecord& link = _state->Links.Get(id);
    LinkSettings limitsOnly = settings;
    limitsOnly.MinOffset = link.Settings.MinOffset;
    limitsOnly.MaxOffset = link.Settings.MaxOffset;
    if (!link.Constraint || limitsOnly != link.Settings)
    {
        Dissolve(link, *_state);
        btRigidBody& a = *_state->Bodies.Get(settings.A).Object;
        btRigidBody& b = *_state->Bodies.Get(settings.B).Object;
        link.Constraint = {
            new btGeneric6DofConstraint{a, b, ToBullet(Pose{settings.AnchorA}), ToBullet(Pose{settings.AnchorB}), true},
            &Free};
        for (int axis = 0; axis < 6; ++axis)
        {
            ConstraintOf(link).setParam(BT_CONSTRAINT_STOP_ERP, Stiffness, axis);
        }
        Soften(ConstraintOf(link), settings.Spring);
        const float turn = settings.LocksRotation ? 0 : 1; // lower above upper: free
        ConstraintOf(link).setAngularLowerLimit({turn, turn, turn});
        ConstraintOf(link).setAngularUpperLimit({-turn, -turn, -turn});
        _state->Steps->Library().addConstraint(link.Constraint.get(), !settings.DoBodiesTouch);
        ForgetContactsOfBoth(*link.Constraint, *_state->Steps);
    }
    ConstraintOf(link).setLinearLowerLimit(ToBullet(settings.MinOffset));
    ConstraintOf(link).setLinearUpperLimit(ToBullet(settings.MaxOffset));
    link.Settings = settings;
    link.Constraint->getRigidBodyA().activate(true);
    link.Constraint->getRigidBodyB().activate(true);
}

bool PhysicsWorld::Contains(LinkId id) const
{
    return _state->Links.Find(id) != nullptr;
}
}
