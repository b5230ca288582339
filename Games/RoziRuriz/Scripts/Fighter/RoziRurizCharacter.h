#pragma once

#include "Application/Scripts/Avatars/IAvatarsController.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Physics/PhysicsTypes.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/RoziRuriz/Scripts/Ball/RoziRurizerBall.h"
#include "Games/RoziRuriz/Scripts/Fighter/RoziRurizPlayerCharacterVisual.h"

#include <string>

namespace Corvalenta::RoziRuriz
{
class LavaWalkway;
class RoziRurizerEngine;

// How a fighter got into the water.
enum class Fall
{
    WalkedOff,
    SankWithFloe,
    ThrownByBall,
    GaveUp,
};

// A fighter. The player's fighter exists as long as the scene, a rival until he is out or his level ends. While a
// fighter walks, it pushes a snowball. A flight, a ride over lava, sinking and the jump back are called actions: each
// new action ends the previous one.
class RoziRurizCharacter final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;
    void OnContactBegin(const Contact& contact) override;

    // Must be called for each match. A rival gets its avatar and starts to walk.
    void Setup(std::string name, RoziRurizerEngine& engine);
    // Must be called after a match. Ends all actions, and moves the fighter back to where it was at `Setup`.
    void ResetCharacter();
    void Place(const Pose& pose) { _rigidbody->Teleport(pose); }

    // When the fighter starts to move, a ball is created. When it stops, the ball is launched.
    void SetMoving(bool moving);
    // Walks in the direction of `stick`, relative to the camera. The length of `stick` is at most 1; zero stops the
    // fighter.
    void Steer(Vector2 stick, float speed);
    // Called by the fighter's ball when it breaks.
    void LostBall();
    // Stops the fighter for the rest of the match, without removing him from it. Nothing in the game calls this.
    void StopCharacter();
    void ResetAnimation() { _characterVisual->ResetAnimation(); }
    // Throws the fighter away from a point in the world, like a ball of the size `forceMultiplier`.
    void Fly(Vector3 forcePoint, float forceMultiplier);
    // The fighter has fallen into the water and is out of the match, except for a rival that jumps back (`ComesBack`).
    void Drown();
    // Lets the fighter drown at once, without stars for its rank.
    void GiveUp() { Drown(Fall::GaveUp); }
    void Cheer();
    void AddBoostTime();

    RoziRurizerBall* MyBall() const { return _myBall.Get(); }
    bool IsNPC() const { return _isNPC; }
    const std::string& Name() const { return _name; }
    // Whether the fighter is on a lava walkway, with or without a ball.
    bool OnRoad() const { return _onRoad; }
    bool IsFlying() const { return _flying; }
    bool IsOut() const { return _dead; }
    Fall LastFall() const { return _lastFall; }
    // The name of the fighter whose ball has hit this one last, or "Somebody" if that fighter had gone by then.
    const std::string& HitBy() const { return _hitBy; }
    // Null if the fighter wears none.
    const Node* Hat() const;
    // The stars on the scoreboard: one for each kill, and those for the rank unless the fighter gave up.
    int Stars() const;

    int Ranking = 0; // rank in the match: how many fighters, this one included, were left when it was defeated
    int Kills = 0;
    Application::AvatarId Avatar;

private:
    // Notes whether the fighter's floe sinks. Pulls him into the water once he has been below the ice for a second.
    void CheckUnderPlatformTime();
    void CheckFlightMoveInput();
    void TurnTo(Vector2 stick);
    void GrowBall();
    void TakeHit(RoziRurizerBall& ball, Vector3 point);
    void SetGravity(bool hasGravity);
    void ShowEffect(const Template<Node>& effect, Vector3 place, float scale = 1) const;
    Task<> BoostSpeed();

    // Ends the running action and a rival's walk, and returns the token for the next action.
    CancellationToken BeginAction();
    Task<> Flight(Vector3 forcePoint, float forceMultiplier, CancellationToken ct);
    bool IsOverGround() const;
    Task<> Recover(CancellationToken ct);
    Task<> Sink(CancellationToken ct);
    void Drown(Fall fall);
    bool ComesBack() const;
    Task<> JumpBack(CancellationToken ct);
    Task<> Jump(Vector3 target, float power, double seconds, CancellationToken ct);

    // Implemented in RivalWalk.cpp:
    Task<> StartNPCCharacter();
    void StartCharacter();
    Task<> BaseLoop(CancellationToken ct);
    Task<> GoToRandomPoint(CancellationToken ct);
    bool WantsToLaunch() const;
    bool OtherPlayerOnFront() const;

    // Implemented in WalkwayRide.cpp:
    Task<> RollOnRoad(Pose nearEnd, Pose farEnd, CancellationToken ct);
    void StartRide(const LavaWalkway& lava);
    // Returns true if the ball has lasted until the far end.
    Task<bool> RollAcross(Pose farEnd, CancellationToken ct);
    void StandOnBall();

    float _baseMoveSpeed = 5;
    float _boostedMoveSpeed = 10;
    float _inflightSteeringInfluence = 0.1f; // share of the velocity that steering changes in 1/60 s
    float _npcBallMinLaunchSize = 1.2f;      // above it, a rival launches his ball if somebody is before him
    float _ballImpactFlyForce = 50000;       // of a ball of size 1
    float _maxBallImpactFlyForce = 60000;
    float _ballImpactUpwardFlyForce = 0.5f; // as a share of the force to the side
    float _npcReviveChance = 1;             // that a rival jumps back onto the ice
    float _npcMaxBallSize = 3;              // above it, a rival launches his ball in any case
    LayerMask _characterLayer = 0;
    LayerMask _groundLayer = 0;
    Ref<Node> _ballParent;
    bool _isNPC = false;
    bool _npcWalkAffectedByGravity = false;
    Ref<Body> _rigidbody;
    Template<Node> _impactEffect;
    Template<Node> _splashEffect;
    Template<Node> _cheerEffect;
    float _waterLevel = -3.4f; // height at which a fighter drowns
    Ref<RoziRurizPlayerCharacterVisual> _characterVisual;
    Ref<Node> _speedBoostEffect;
    Ref<ParticleEmitter> _flyEffect;
    Ref<ParticleEmitter> _burnEffect;
    Asset<AudioClip> _crunchSound;
    Asset<AudioClip> _giantSound;
    Asset<AudioClip> _launchSound;
    Asset<AudioClip> _hitSound;
    Asset<AudioClip> _splashSound;
    Asset<AudioClip> _burnSound;

    Ref<RoziRurizCharacter> _hittingCharacter; // whose ball has hit this fighter last
    Ref<RoziRurizerEngine> _engine;            // empty before the first match
    Ref<RoziRurizerBall> _myBall;
    bool _moving = false;
    bool _flying = false;
    bool _dead = false;
    bool _onRoad = false;
    bool _isJumpingBack = false;
    bool _hasLostFloe = false; // stands on a sinking floe, or fell from one
    Fall _lastFall = Fall::WalkedOff;
    std::string _hitBy;
    Pose _startPose;
    float _moveSpeed = 0;
    std::string _name;
    float _underPlatformTime = 0; // seconds
    float _boostTime = 0;         // seconds that are left
    float _secondsToCrunch = 0;
    CancellationSource _action;
    CancellationSource _walk;
    TweenSlot _turn;
    TweenSlot _shrink;
    TweenSlot _dismount;
};
}
