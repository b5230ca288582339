#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta::RoziRuriz
{
class RoziRurizCharacter;

// A snowball. It grows while a fighter pushes it, rolls after `Launch`, and disappears after a while. The node's origin
// is at the fighter's side of the ball, from which the ball grows forwards and upwards. So it never touches the fighter
// who pushes it.
class RoziRurizerBall final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    // After the launch, the ball and its effects are children of `field`.
    void Setup(RoziRurizCharacter& owner, Node& field);
    // Null if the fighter has been destroyed.
    RoziRurizCharacter* Owner() const;
    // The diameter, as a multiple of a new ball's.
    float Size() const { return _size; }
    // A giant throws everybody far away. The player's giant turns to shining ice.
    bool IsGiant() const { return _size >= GiantSize; }
    float SizeImpactMultiplier() const { return _sizeImpactMultiplier; }
    Vector3 Middle() const { return _model->Position(); }
    Vector3 StandingPoint() const { return _standingPoint->Position(); }

    // Both amounts are in seconds.
    void Grow(float growAmount, bool boosted);
    void Melt(float meltAmount);
    void EmitMeltParticles(bool emit);
    // Lets the ball roll, and returns true. A ball that is too small disappears instead, and false is returned.
    bool Launch();
    // Does nothing while the owner is on a lava walkway.
    void Break();

private:
    static constexpr float GiantSize = 3.5f;

    void SetSize(float size);
    void UpdateOpacity();
    Task<> Roll();
    void DisableParticles();

    float _growSpeed = 1;        // size per second
    float _meltSpeed = 1;        // size per second
    float _boostedGrowSpeed = 3; // size per second
    float _sizeImpactMultiplier = 1;
    float _minLaunchSize = 1.1f;
    float _launchedRollSpeed = 5;
    float _ballLifetimeAfterLaunch = 5; // seconds
    Ref<Node> _modelParent;
    // The only part that turns, because the ball's node must keep its forward axis to roll straight ahead.
    Ref<Node> _model;
    Ref<Body> _rigidbody;
    Template<ParticleEmitter> _breakEffect;
    Ref<ParticleEmitter> _snowEraseParticles; // the track in the snow
    Ref<ParticleEmitter> _trailParticles;     // snow that sprays from under the ball
    Ref<Node> _standingPoint;                 // where the fighter stands while he rides over lava
    Ref<ParticleEmitter> _meltParticles;

    Ref<RoziRurizCharacter> _owner;
    Ref<Node> _field;
    Vector3 _lastPlace{0};
    Color _rivalsOutline = Color::White;
    float _outline = 0;   // width of the outline while the ball is opaque
    float _faintness = 0; // 0 for an opaque ball, 1 for the most transparent one
    float _size = 1;
    bool _dead = false;
};

// Belongs on the collider of a ball. When two balls collide, decides which of them breaks.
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
