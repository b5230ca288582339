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
// The player's racer. It slides along the chute with its `SplineFollower`, while a finger moves it sideways. Beyond the
// edge of the chute it flies, until it lands on the chute again or falls into the sea.
class SlidePlayerController final : public SingletonBehaviour<SlidePlayerController>
{
public:
    // Runs after the follower and the drag target have moved.
    static constexpr int UpdateOrder = 1;

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    // True from the start of the race to the final jump, or to a fall into the sea.
    bool IsRacing() const { return _active; }
    bool IsFlying() const { return _flying; }
    // How much of the chute lies behind the racer, also while it flies over it.
    float Share() const;
    const SplineFollower& Follower() const { return *_follower; }

    // Does nothing unless the racer `IsRacing`.
    void FinalJump();

private:
    void JumpToTrack();
    void Race();
    void Ride();
    void MatchSurface();
    void JumpOverEdge();
    // If the racer has missed the chute and still has a long way to fall, draws attention to the button for another
    // try.
    Task<> OfferAnotherTry(CancellationToken ct);
    // Turns the spray and the sound of sliding on or off.
    void Spray(bool isSliding);
    void FlyOffParticles();
    // Turns the flying racer by how far a finger has moved sideways.
    void Steer(float pixels);
    void Fly();
    // Lands the racer if the chute is right below.
    void CheckForSlide();
    // Moves the racer from where it has landed to its follower, which keeps moving.
    Task<> TweenPosition(CancellationToken ct);
    Task<> FallIntoTheSea();
    void PointCameraAt(Node& target) const;

    Ref<Node> _dragTarget; // its local x is where the racer should move
    Ref<SplineFollower> _follower;
    Ref<SplineProjector> _splineProjector;
    Ref<VirtualCamera> _flyCamera;
    Ref<ParticleEmitter> _slideParticles;
    Ref<ParticleEmitter> _flyParticles;
    Ref<Node> _startScreenPoint;
    Ref<Node> _againHint;
    float _speed = 10;
    float _rotationMultiplier = 20; // degrees of roll for each unit sideways; 0: tilted like the chute
    float _flySpeed = 15;
    float _fallSpeed = 5;
    float _flyRotateSpeed = 10;   // degrees per percent of `Screen::SwipeWidth`
    std::uint32_t _layerMask = 0; // the layers of the chute

    Ref<CharacterVisuals> _cv;
    Routine _landing;
    Routine _offer;
    float _time = 0; // seconds since the racer began to slide or to fly; stops once it can steer or land
    bool _active = false;
    bool _flying = false;
};

// A racer of the computer, with a random costume and speed. Each has a lane of its own, because racers overtake each
// other.
class SlideNPC final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    float JumpDelay() const { return _jumpDelay; }
    void SetJumpDelay(float seconds) { _jumpDelay = seconds; }
    const SplineFollower& Follower() const { return *_follower; }
    // True from the jump at the end of the chute.
    bool HasJumped() const;

    void FinalJump();

private:
    void JumpToTrack();
    Task<> JumpToTrackSequence();
    void Race();
    void MoveToEnd();

    Ref<CharacterVisuals> _cv;
    Ref<SplineFollower> _follower;
    Ref<Node> _lane; // a child of the follower, with the racer's distance from the middle
    Ref<SplineProjector> _splineProjector;
    float _minSpeed = 14;
    float _maxSpeed = 17;
    float _jumpDelay = 0;
};

// The trigger at the end of the chute. Only the player's racer ends the race.
class EndCollider final : public Component
{
public:
    void OnTriggerEnter(Collider& other) override;
};
}
