#pragma once

#include "Engine/Scene/Component.h"
#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

#include <cstdint>

namespace Corvalenta
{
class Collider;
class ParticleEmitter;
class SplineFollower;
class SplineProjector;
class VirtualCamera;
}

namespace Corvalenta::Legacy
{
class CharacterVisuals;
}

namespace Corvalenta::Legacy::Slide
{
// The player's racer. He rides below his follower, where a finger leads him aside; beyond the rim he flies until he
// finds the chute again, or the sea.
class SlidePlayerController final : public SingletonBehaviour<SlidePlayerController>
{
public:
    // After its follower and the drag target have moved.
    static constexpr int UpdateOrder = 1;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    // From his start to his final jump.
    bool IsRacing() const { return _active; }
    bool IsFlying() const { return _flying; }
    const SplineFollower& Follower() const { return *_follower; }

    // Nothing unless he is racing.
    void FinalJump();

private:
    void JumpToTrack();
    void Race();
    void Ride();
    void MatchSurface();
    void JumpOverEdge();
    // Points a player who has missed the chute, and has a long way down, at the button for another try.
    Task<> OfferAnotherTry(CancellationToken ct);
    // What is seen and heard of the water below him.
    void Spray(bool isSliding);
    void FlyOffParticles();
    void Fly();
    void CheckForSlide();
    // From where he has landed to his follower, which goes on meanwhile.
    Task<> TweenPosition(CancellationToken ct);
    Task<> FallIntoTheSea();
    void PointCameraAt(Node& target) const;

    Ref<Node> _dragTarget; // its local x is where he wants to be
    Ref<SplineFollower> _follower;
    Ref<SplineProjector> _splineProjector;
    Ref<VirtualCamera> _flyCamera;
    Ref<ParticleEmitter> _slideParticles;
    Ref<ParticleEmitter> _flyParticles;
    Ref<Node> _startScreenPoint;
    Ref<Node> _againHint;
    float _speed = 10;
    float _rotationMultiplier = 20; // degrees of roll per unit aside
    float _flySpeed = 15;
    float _fallSpeed = 5;
    float _flyRotateSpeed = 10;   // degrees per hundredth of `Screen::SwipeWidth`
    std::uint32_t _layerMask = 0; // of the chute

    Ref<CharacterVisuals> _cv;
    Routine _landing;
    Routine _offer;
    float _time = 0; // since he began to ride or to fly
    bool _active = false;
    bool _flying = false;
};

// A racer of the computer, in any costume and at any speed of its range. He rides on a lane of his own, since racers
// pass each other.
class SlideNPC final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    float JumpDelay() const { return _jumpDelay; }
    void SetJumpDelay(float seconds) { _jumpDelay = seconds; }
    const SplineFollower& Follower() const { return *_follower; }

    void FinalJump();

private:
    void JumpToTrack();
    Task<> JumpToTrackSequence();
    void Race();
    void MoveToEnd();

    Ref<CharacterVisuals> _cv;
    Ref<SplineFollower> _follower;
    Ref<Node> _lane; // below the follower, and aside of it
    Ref<SplineProjector> _splineProjector;
    float _minSpeed = 14;
    float _maxSpeed = 17;
    float _jumpDelay = 0;
};

// The trigger at the end of the chute, which only the player's racer sets off.
class EndCollider final : public Component
{
public:
    void OnTriggerEnter(Collider& other) override;
};
}
