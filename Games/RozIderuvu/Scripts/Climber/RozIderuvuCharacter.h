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

// A climber: the player's or a rival. The climber hangs on one axe and swings around it. A grip strikes the other axe
// into whatever is behind that axe's tip. After finishing or dying, the climber no longer jumps or grips.
class RozIderuvuCharacter final : public Component
{
public:
    bool IsPlayer = false;
    Ref<Node> Character; // the body; its origin is between the tips of the two axes
    std::string ClimberName;

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // Must be called before `Activate`.
    void Setup(RozIderuvuEngine& engine);
    // Grips whatever is there, and takes part in the race from now on.
    void Activate();
    // A rival that has already started to look for a hold may still make one more grip.
    void Deactivate();
    // The climber jumps up in the middle of the cliff. For `boostTime` more seconds, every grip holds.
    void StartBoost(float jumpHeight, float boostTime);
    void ShelterUntilBoostLands() { _isSheltered = true; }
    // Does nothing unless `CanDie`.
    void Die();
    void CollectStar(RozIderuvuStar& star);
    // Moves the axes to the hands of the figure below `root`.
    void SetAxePositions(const Node& root);

    bool Active() const { return _active; }
    bool Dead() const { return _dead; }
    bool HasFinished() const { return _hasFinished; }
    bool IsJumping() const { return _jumps > 0; }
    bool IsBoosted() const { return _boostActive; }
    // Whether the water is harmless to the climber. True during the jump after a revive, and on the summit.
    bool IsSheltered() const { return _isSheltered || _hasFinished; }
    bool CanDie() const;

    // The place of the last strike, even if that did not hold.
    Vector3 Grip() const { return _pivotPoint->Position(); }
    float CurrectHeight() const { return Grip().y; }
    float BodyHeight() const { return Character->Position().y; }
    // The tip of the axe that will grip next.
    Node& FreePoint() const { return _lastPointWasRight ? *_leftPoint : *_rightPoint; }
    Node& NameParent() const { return *_nameParent; }
    RozIderuvuCharacterVisuals& CharacterVisuals() const { return *_characterVisuals; }

private:
    static std::optional<QueryHit> LookIntoWall(Vector3 from);

    void OnTap();
    // Strikes the free axe into whatever is there. If that does not hold, the climber dies. With `alwaysLatch`,
    // everything holds, even air; only a player who strikes air far from the middle of the cliff jumps back instead.
    // `rotateMultiplier` is the share of a full swing that follows.
    void TryToLatchOn(bool alwaysLatch, float rotateMultiplier);
    void ChangeHands();
    // `wall` is null if the axe holds in empty air.
    void LatchOn(float rotateMultiplier, RozIderuvuWall* wall);
    void BiteInto(RozIderuvuWall& wall);
    void Swing(float targetAngle);
    void Finish();
    void Fall();
    void StopIndicator();
    void SpawnAtGrip(const Template<Node>& effect) const;

    // All jumps end with a grip that holds anywhere. `Jump` lands a little beside the middle of the cliff, `BoostJump`
    // in the middle, and `Leap` at `x`.
    Task<> Jump(float height, CancellationToken ct);
    Task<> BoostJump(float jumpHeight);
    Task<> Leap(float x, float height, float rotateMultiplier, CancellationToken ct);
    Task<> CountBoostDown();

    // Starts a rival's search for the next grip, and ends a previous search.
    void StartSearch();
    // Waits for good rock to come before the free axe. After too many looks, the rival jumps or takes whatever is
    // there.
    Task<> NPCFindLatchPoint(CancellationToken ct);
    // Must be called once in each search, because it counts those without a new greatest height.
    bool IsStuck();

    Ref<Node> _rightPoint; // the tip of the right axe
    Ref<Node> _leftPoint;
    Ref<Node> _rightPivotParent; // the right axe, whose origin is in the hand
    Ref<Node> _leftPivotParent;
    Ref<Node> _pivotPoint; // the place of the last strike, around which the body swings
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
    float _rotateAmount = 50;   // angle of a swing in degrees
    float _rotateTime = 1;      // seconds for a swing there and back
    Vector2 _autoClimbRange{0}; // shortest and longest time in seconds after which a rival looks for a hold
    int _npcAttemptsToFindGoodPoint = 5;
    float _npcSaveChance = 0.6f; // chance that a rival jumps after it has found no hold in all attempts

    Ref<RozIderuvuEngine> _engine;
    Ref<RozIderuvuWall> _attachedWall;
    CancellationSource _search;
    float _pivotAngle = 0; // stored here, because an angle read from the node would be limited to 360 degrees
    float _boostTime = 0;
    float _highestHeight = 0;
    int _lowerTurns = 0; // number of searches in a row without a new greatest height
    int _jumps = 0;      // number of running jumps; boost jumps can overlap
    bool _active = false;
    bool _dead = false;
    bool _hasFinished = false;
    bool _isSheltered = false;
    bool _lastPointWasRight = false; // whether the last grip was that of the right axe
    bool _boostActive = false;
};

// Collects the stars that the player's climber touches.
class RozIderuvuCharacterCollider final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerEnter(Collider& other) override;

private:
    Ref<RozIderuvuCharacter> _myCharacter;
};
}
