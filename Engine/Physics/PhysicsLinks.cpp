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

// Keeps two points within a distance, and gives way beyond it. The library's own limits form a box: a weight on a chain
// of those would never swing below its hook.
class Rope final : public btTypedConstraint
{
public:
    Rope(btRigidBody& a, btRigidBody& b, const LinkSettings& settings)
        : btTypedConstraint(CONTACT_CONSTRAINT_TYPE, a, b), _settings(settings) // any type: the solver does not ask
    {
    }

    void getInfo1(btConstraintInfo1* info) override
    {
        info->m_numConstraintRows = Way().fuzzyZero() ? 0 : 1;
        info->nub = 0;
    }

    void getInfo2(btConstraintInfo2* info) override
    {
        const btVector3 direction = Way().normalized();
        const btVector3 turnA = ArmA().cross(direction);
        const btVector3 turnB = ArmB().cross(direction);
        for (int axis = 0; axis < 3; ++axis)
        {
            info->m_J1linearAxis[axis] = direction[axis];
            info->m_J1angularAxis[axis] = turnA[axis];
            info->m_J2linearAxis[axis] = -direction[axis];
            info->m_J2angularAxis[axis] = -turnB[axis];
        }
        // For ends that do not move, the solver settles where
        //     softness * impulse = error / (sum of both inverse masses)
        // An error of stretch * fps * softness * ratio makes that impulse stretch * spring / fps: the spring's force,
        // acting for one step. More softness than this would keep the solver from settling.
        constexpr float MostSoftness = 0.5f;
        const float ratio = _settings.Spring * (m_rbA.getInvMass() + m_rbB.getInvMass()) / (info->fps * info->fps);
        const float softness = ratio > 0 ? std::min(Stiffness / ratio, MostSoftness) : 0;
        // A slack rope lets its ends part as far as it is long.
        const float stretch = Way().length() - _settings.MaxOffset.x;
        info->m_constraintError[0] = stretch * info->fps * (stretch > 0 ? softness * ratio : 1);
        info->cfm[0] = softness;
        info->m_lowerLimit[0] = 0;
        info->m_upperLimit[0] = SIMD_INFINITY;
    }

    void setParam(int, btScalar, int) override {}
    btScalar getParam(int, int) const override { return 0; }

private:
    btVector3 ArmA() const { return m_rbA.getCenterOfMassTransform().getBasis() * ToBullet(_settings.AnchorA); }
    btVector3 ArmB() const { return m_rbB.getCenterOfMassTransform().getBasis() * ToBullet(_settings.AnchorB); }
    btVector3 Way() const
    {
        return m_rbB.getCenterOfMassPosition() + ArmB() - m_rbA.getCenterOfMassPosition() - ArmA();
    }

    LinkSettings _settings;
};

btTypedConstraint* MakeConstraint(btRigidBody& a, btRigidBody& b, const LinkSettings& settings)
{
    if (settings.Spring > 0)
    {
        return new Rope(a, b, settings);
    }
    constexpr bool areLimitsAlongA = true; // and not along the axes of B
    auto* const box = new btGeneric6DofConstraint{a, b, ToBullet(Pose{settings.AnchorA}),
                                                  ToBullet(Pose{settings.AnchorB}), areLimitsAlongA};
    for (int axis = 0; axis < 6; ++axis)
    {
        box->setParam(BT_CONSTRAINT_STOP_ERP, Stiffness, axis);
    }
    const float turn = settings.LocksRotation ? 0 : 1; // lower above upper: free
    box->setAngularLowerLimit({turn, turn, turn});
    box->setAngularUpperLimit({-turn, -turn, -turn});
    return box;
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
    // New limits need no new constraint, unless the link is a rope.
    LinkSettings withOldLimits = settings;
    withOldLimits.MinOffset = link.Settings.MinOffset;
    withOldLimits.MaxOffset = link.Settings.MaxOffset;
    if (!link.Constraint || settings.Spring > 0 || withOldLimits != link.Settings)
    {
        Dissolve(link, *_state);
        btRigidBody& a = *_state->Bodies.Get(settings.A).Object;
        btRigidBody& b = *_state->Bodies.Get(settings.B).Object;
        link.Constraint = {MakeConstraint(a, b, settings), &Free};
        _state->Steps->Library().addConstraint(link.Constraint.get(), /*disableCollisionsBetweenLinkedBodies=*/true);
        ForgetContactsOfBoth(*link.Constraint, *_state->Steps);
    }
    if (!(settings.Spring > 0))
    {
        ConstraintOf(link).setLinearLowerLimit(ToBullet(settings.MinOffset));
        ConstraintOf(link).setLinearUpperLimit(ToBullet(settings.MaxOffset));
    }
    link.Settings = settings;
    link.Constraint->getRigidBodyA().activate(true);
    link.Constraint->getRigidBodyB().activate(true);
}

bool PhysicsWorld::Contains(LinkId id) const
{
    return _state->Links.Find(id) != nullptr;
}
}
