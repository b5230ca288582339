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

// Called by the ball when it bounces, and when it hits a hard segment.
class IBallBounceCallbacks
{
public:
    virtual void OnBounce() = 0;

protected:
    ~IBallBounceCallbacks() = default;
};

// The ball that the player controls. It bounces on the top ring, and drills down through the stack while a finger is
// held. The origin of the node `_ball` is its lowest point.
class BallBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    // Must be called once. Before that the ball does nothing.
    void Setup(Stack& stack, const ReadOnlyProperty<Shared::PressStatus>& pressStatus, IBallBounceCallbacks& callbacks);
    // Revives the ball after a death. It lands on the ring on which it died, with a boost that can break that ring.
    void ContinueGame();

    float GetShortenedBoostTime(float amount) const { return _boostTime - amount; }
    // True after the ball has hit a hard segment. It dies unless the finger is lifted in time.
    bool IsStuck() const { return static_cast<bool>(_deathSegment); }
    // The nearest segment below the ball that is not broken, even if the ball has sunk into it already. Null if there
    // is none near.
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

    // The first segment below the point that lies `fromAbove` units above the ball.
    Segment* FindSegment(float fromAbove) const;
    void PutAt(float height);
    void LandAt(float height);
    void Spawn(const Template<Node>& effect) const;
    Node& Splash(Segment& segment);

    Ref<Node> _ball;
    Ref<Collider> _ballCollider;      // enabled only while the ball falls
    float _fallspeed = 10;            // units per second
    float _boostRequirement = 10;     // the charge that starts a boost, in seconds of falling
    float _boostTime = 3;             // seconds
    float _boostSpeedIncrease = 1.3f; // factor on the speed of the fall
    float _extraResponseTime = 0.5f;  // seconds until the ball dies on a hard segment
    // Seconds of charge that the ball loses for each second in which it doesn't fall.
    float _boostDecreaseRate = 0.4f;
    Template<Node> _bounceEffect;
    Template<Node> _splash;
    Template<Node> _deathEffect;
    Template<Node> _victoryEffect;
    Ref<Trail> _basicTrail;
    Ref<Node> _boostStartEffect;
    Ref<Node> _boostEffect; // visible while the ball falls during a boost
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
    bool _passedFirstRing = false;   // whether the ball has touched a ring since the finger was pressed
    float _boostActivationTimer = 0; // seconds of falling that are collected for the next boost
    float _boostTimer = 0;           // seconds that are left of the boost
    Ref<Segment> _deathSegment;
    float _deathTimer = 0;
    Ref<Node> _contactEffect;        // the splash where the ball has died
    std::deque<Ref<Node>> _splashes; // the oldest first
    TweenSlot _jump;
    TweenSlot _squash;
    TweenSlot _characterMove;
    TweenSlot _cameraRise;
};
}
