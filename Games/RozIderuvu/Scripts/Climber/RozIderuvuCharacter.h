#pragma once

#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Template.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/PhysicsTypes.h"
#include "Engine/Scene/Component.h"
#include "Games/RozIderuvu/Scripts/Climber/RozIderuvuCharacterVisuals.h"

#include <optional>
#include <string>

namespace Corvalenta::RozIderuvu
{
class RozIderuvuEngine;
class RozIderuvuStar;
class RozIderuvuWall;

// A climber, the player's or a rival. He hangs by one axe and swings about it; a grip strikes the other axe into
// whatever lies behind it. Once he has finished or is dead, he neither jumps nor grips again.
class RozIderuvuCharacter final : public Component
{
public:
    bool IsPlayer = false;
    Ref<Node> Character; // the body, with its origin between the two grip points
    std::string ClimberName;

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // Before he is activated.
    void Setup(RozIderuvuEngine& engine);
    // Grips, whatever lies there, and races from then on.
    void Activate();
    // A rival who is waiting for a look may still make that one grip.
    void Deactivate();
    // He leaps up the middle, and for so much longer every tap holds.
    void StartBoost(float jumpHeight, float boostTime);
    void ShelterUntilBoostLands() { _isSheltered = true; }
    // Does nothing unless he `CanDie`.
    void Die();
    void CollectStar(RozIderuvuStar& star);
    // Moves the axes into the hands that are found below `root`.
    void SetAxePositions(const Node& root);

    bool Active() const { return _active; }
    bool Dead() const { return _dead; }
    bool HasFinished() const { return _hasFinished; }
    bool IsJumping() const { return _jumps > 0; }
    bool IsBoosted() const { return _boostActive; }
    // The water does not touch him: he is on his way back after a revive, or is seen standing on the summit.
    bool IsSheltered() const { return _isSheltered || _hasFinished; }
    bool CanDie() const;

    Vector3 Grip() const { return _pivotPoint->Position(); }
    float CurrectHeight() const { return Grip().y; }
    float BodyHeight() const { return Character->Position().y; }
    // The tip of the axe that grips next.
    Node& FreePoint() const { return _lastPointWasRight ? *_leftPoint : *_rightPoint; }
    Node& NameParent() const { return *_nameParent; }
    RozIderuvuCharacterVisuals& CharacterVisuals() const { return *_characterVisuals; }

private:
    static std::optional<QueryHit> LookIntoWall(Vector3 from);

    void OnTap();
    void TryToLatchOn(bool alwaysLatch, float rotateMultiplier);
    void ChangeHands();
    void LatchOn(float rotateMultiplier, RozIderuvuWall* wall);
    void BiteInto(RozIderuvuWall& wall);
    void Swing(float targetAngle);
    void Finish();
    void Fall();
    void StopIndicator();
    void SpawnAtGrip(const Template<Node>& effect) const;

    Task<> Jump(float height, CancellationToken ct);
    Task<> BoostJump(float jumpHeight);
    Task<> Leap(float x, float height, float rotateMultiplier, CancellationToken ct);
    Task<> CountBoostDown();

    // A rival has one search at a time; a new one ends the last.
    void StartSearch();
    Task<> NPCFindLatchPoint(CancellationToken ct);
    bool IsStuck();

    Ref<Node> _rightPoint;
    Ref<Node> _leftPoint;
    Ref<Node> _rightPivotParent;
    Ref<Node> _leftPivotParent;
    Ref<Node> _pivotPoint;
    Ref<Node> _nameParent;
    Ref<Node> _boostEffect;
    Ref<ParticleEmitter> _pointIndicatorEffect;
    Ref<RozIderuvuCharacterVisuals> _characterVisuals;
    Template<Node> _latchEffect;
    Template<Node> _boostLatchEffect;
    Template<Node> _wallHitDecal;
    Template<Node> _missEffect;
    Asset<AudioClip> _latchSound;
    Asset<AudioClip> _missSound;
    Asset<AudioClip> _jumpSound;
    Asset<AudioClip> _starSound;
    float _rotateAmount = 50;   // degrees of a swing
    float _rotateTime = 1;      // seconds there and back
    Vector2 _autoClimbRange{0}; // a rival's shortest and longest wait before a look, in seconds
    int _npcAttemptsToFindGoodPoint = 5;
    float _npcSaveChance = 0.6f; // that he leaps when he is out of tries

    Ref<RozIderuvuEngine> _engine;
    Ref<RozIderuvuWall> _attachedWall;
    CancellationSource _search;
    float _pivotAngle = 0; // read back from the node it would wrap
    float _boostTime = 0;
    float _highestHeight = 0;
    int _lowerTurns = 0; // searches in a row without a new best height
    int _jumps = 0;      // under way; those of boosts may overlap
    bool _active = false;
    bool _dead = false;
    bool _hasFinished = false;
    bool _isSheltered = false;
    bool _lastPointWasRight = false;
    bool _boostActive = false;
};

// Picks up stars, for the player only.
class RozIderuvuCharacterCollider final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerEnter(Collider& other) override;

private:
    Ref<RozIderuvuCharacter> _myCharacter;
};
}
