#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Physics/PhysicsTypes.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Shared/Scripts/PressInput/IPressInputEngine.h"

#include <deque>

namespace Corvalenta
{
class Trail;
}

namespace Corvalenta::ZazerOrivuv
{
class PlayerCharacterVisuals;
class Segment;
class Stack;
class ZazerOrivuvEngine;

class IBallBounceCallbacks
{
public:
    virtual void OnBounce() = 0;

protected:
    ~IBallBounceCallbacks() = default;
};

// The player's piece. It bounces on its ring, and drills through the stack while a finger is held. Its origin is its
// lowest point.
class BallBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    // Once; it does nothing before.
    void Setup(Stack& stack, const ReadOnlyProperty<Shared::PressStatus>& pressStatus, IBallBounceCallbacks& callbacks);
    // After a death: lands on the ring on which it died, with a boost that breaks it.
    void ContinueGame();

    float GetShortenedBoostTime(float amount) const { return _boostTime - amount; }
    // It has hit a hard segment, and dies unless the finger is lifted in time.
    bool IsStuck() const { return static_cast<bool>(_deathSegment); }
    // The first one that is not broken, also if the ball has sunk into it; null where there is none near.
    Segment* SegmentBelow() const { return FindSegment(3); }

private:
    void RegisterRelease(Shared::PressStatus status);
    void HandleBallFalling();
    void HandleBallFallingStop();
    Task<> WaitToStopFalling();
    void StopFalling();
    void Fall(float seconds);
    void Touch(Collider* other);

    void IdleJump();
    void MoveCharacter(float newY);
    void UpdateUI();
    void FollowWithCamera();

    void ActivateBoost();
    void DeActivateBoost();
    void ShowBoostEffect();
    void HideBoostEffect();

    void Die(Segment& segment);
    void Win(Segment& segment);

    Segment* FindSegment(float fromAbove) const;
    void PutAt(float height);
    void LandAt(float height);
    void Spawn(const Template<Node>& effect) const;
    Node& Splash(Segment& segment);

    Ref<Node> _ball;
    Ref<Collider> _ballCollider; // on only while falling
    float _fallspeed = 10;
    float _boostRequirement = 10; // seconds of falling
    float _boostTime = 3;
    float _boostSpeedIncrease = 1.3f;
    float _extraResponseTime = 0.5f; // on a hard segment
    float _boostDecreaseRate = 0.4f; // charge lost per second of rest
    Template<Node> _bounceEffect;
    Template<Node> _splash;
    Template<Node> _deathEffect;
    Template<Node> _victoryEffect;
    Ref<Trail> _basicTrail;
    Ref<Node> _boostStartEffect;
    Ref<Node> _boostEffect; // while falling in a boost
    Ref<Node> _boostActiveEffect;
    Ref<ZazerOrivuvEngine> _engine;
    Ref<PlayerCharacterVisuals> _character;
    LayerMask _segmentLayer = AllLayers;
    Ref<Node> _cameraParent;

    Ref<IBallBounceCallbacks> _callbacks;
    Ref<Stack> _stack;
    float _currentFallSpeed = 0;
    bool _active = false;
    bool _falling = false;
    bool _boosting = false;
    bool _passedFirstRing = false;   // this fall has touched a ring
    float _boostActivationTimer = 0; // the charge, in seconds
    float _boostTimer = 0;           // seconds left
    Ref<Segment> _deathSegment;
    float _deathTimer = 0;
    Ref<Node> _contactEffect;
    std::deque<Ref<Node>> _splashes; // the oldest first
    TweenSlot _jump;
    TweenSlot _squash;
    TweenSlot _characterMove;
    TweenSlot _cameraRise;
};
}
