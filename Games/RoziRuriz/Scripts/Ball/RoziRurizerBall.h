#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::RoziRuriz
{
class RoziRurizCharacter;

// A snowball: held and growing, then launched, then gone. Its node is the anchor from which it grows forwards and
// upwards, so that it never touches the one who pushes it.
class RoziRurizerBall final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    // Once let go, the ball and what it leaves behind lie below `field`, and go with it.
    void Setup(RoziRurizCharacter& owner, Node& field);
    // Null once he has gone.
    RoziRurizCharacter* Owner() const;
    float Size() const { return _size; }
    float SizeImpactMultiplier() const { return _sizeImpactMultiplier; }
    Vector3 StandingPoint() const { return _standingPoint->Position(); }

    // The amounts are seconds.
    void Grow(float growAmount, bool boosted);
    void Melt(float meltAmount);
    void EmitMeltParticles(bool emit);
    // One that is too small shrinks away instead. True if it rolls.
    bool Launch();
    // Does nothing while its owner rides on a walkway.
    void Break();

private:
    void SetSize(float size);
    Task<> Roll();
    void DisableParticles();

    float _growSpeed = 1;
    float _meltSpeed = 1;
    float _boostedGrowSpeed = 3;
    float _sizeImpactMultiplier = 1;
    float _minLaunchSize = 1.1f;
    float _launchedRollSpeed = 5;
    float _ballLifetimeAfterLaunch = 5;
    Ref<Node> _modelParent;
    Ref<Node> _model; // the only part that turns: the ball rolls along its own forward axis
    Ref<Body> _rigidbody;
    Template<ParticleEmitter> _breakEffect;
    Ref<ParticleEmitter> _snowEraseParticles;
    Ref<ParticleEmitter> _trailParticles;
    Ref<Node> _standingPoint;
    Ref<ParticleEmitter> _meltParticles;

    Ref<RoziRurizCharacter> _owner;
    Ref<Node> _field;
    Vector3 _lastPlace{0};
    float _outline = 0; // of the model, while it is opaque
    float _size = 1;
    bool _dead = false;
};

// Marks the collider of a ball, and settles which of two balls that meet breaks.
class RoziRurizerBallCollider final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    Ref<RoziRurizerBall> MyBall;

private:
    void Meet(const Contact& contact);
};
}
