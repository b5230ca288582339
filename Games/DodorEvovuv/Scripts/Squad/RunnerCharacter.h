#pragma once

#include "Engine/Drawing/Material.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta
{
class Animator;
class Body;
class Link;
class ParticleEmitter;
class Renderer;
}

namespace Corvalenta::Legacy
{
class CharacterBackText;
}

namespace Corvalenta::DodorEvovuv
{
class IProjectileHitCallbacks;
class IProjectileShotCallbacks;
class PrefabPoolProvider;
class Shooter;

// One runner, be he of the squad or waiting on the track. He knows nobody but his two neighbours; when he does what is
// for the `CharacterEngine` to say.
class RunnerCharacter final : public Component
{
public:
    static constexpr float Spacing = 0.5f;     // between neighbours
    static constexpr float TrackEdge = 3.9f;   // from the middle
    static constexpr float UnitsPerScreen = 6; // of a drag

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    void Setup(PrefabPoolProvider& prefabPoolProvider, Ref<IProjectileShotCallbacks> projectileShotCallbacks,
               Ref<IProjectileHitCallbacks> projectileHitCallbacks);
    Collider& GetCollider() const { return *_collider; }
    Collider& GetTrigger() const { return *_trigger; }

    // A pellet does the damage of both together.
    int GetPower() const { return _power; }
    void SetPower(int level) { _power.Set(level); }
    int GetAdditionalDamage() const { return _additionalDamage; }
    void SetAdditionalDamage(int damage) { _additionalDamage.Set(damage); }
    float GetFireRate() const { return _fireRate; }
    void SetFireRate(float fireRate) { _fireRate.Set(fireRate); }

    void ShowPowerText();
    void HidePowerText();
    void StartShooting();
    void StopShooting();
    void StartMoveAnimation();
    void StopMoveAnimation();
    void SetFrictionless() { SetBodyFriction(_frictionlessMaterial); }
    void SetFriction() { SetBodyFriction(_frictionMaterial); }

    // Also ends all sideways speed.
    void MoveForward(float moveSpeed);
    // At once, by a share of `Screen::SwipeWidth`.
    void MoveSideways(float normalizedDelta);
    // He stays where he is from then on.
    void KillVelocity();
    bool IsOutOfBounds() const;
    void TakeDamageAndDie();
    bool HasDied() const { return _hasDied; }

    // Null at the ends of the row.
    RunnerCharacter* LeftConnection() const { return _leftConnection.Other.Get(); }
    RunnerCharacter* RightConnection() const { return _rightConnection.Other.Get(); }
    RunnerCharacter* Connection(bool isLeft) const { return isLeft ? LeftConnection() : RightConnection(); }
    // Pulls both together. The other one takes this one's fire rate and additional damage.
    void ConnectToCharacter(RunnerCharacter& otherCharacter, bool isLeftConnection);
    void DisconnectFromCharacter(RunnerCharacter& otherCharacter);
    void DisconnectFromAndConnectNeighbors();

    // To that power and the next color.
    Task<> Grow(int power, CancellationToken ct);
    // The other one slides into him and is destroyed.
    Task<> AbsorbAndGrow(Ref<RunnerCharacter> absorb, CancellationToken ct);
    Color GetBodyColor(int level) const;
    Color GetShooterColor(int level) const;

    void ActivateFinalRunVisuals();
    void UpdateFinalRunSize();
    void EmitFinalRunParticles() { Sparkle(_finalColor); }
    // On landing he gives his power to the center and is destroyed.
    void FinalJumpInto(RunnerCharacter& centerCharacter);
    void RevertBackToNormal();

private:
    // Both neighbours know the one link that holds them.
    struct Neighbor
    {
        Ref<RunnerCharacter> Other;
        Ref<Link> Joint;
    };

    Neighbor& Side(bool isLeft) { return isLeft ? _leftConnection : _rightConnection; }
    Link& PullTogether(RunnerCharacter& other, bool isLeft);
    void BecomePartOf(RunnerCharacter& host);
    void OnPowerChanged(int power);
    void OnVisualLevelChanged(int level);
    void Wear(Color color);
    void Sparkle(Color color);
    void SetBodyFriction(float friction);
    Task<> FinalMergeParticles(Ref<RunnerCharacter> centerCharacter);
    Task<> ShrinkToNormal();

    Ref<Animator> _animator;
    Ref<Collider> _collider; // on his own node: by it the squad finds him
    Ref<Collider> _trigger;  // wider, so that he is met before he is bumped
    Ref<Body> _rigidBody;
    Ref<Shooter> _shooter;
    float _frictionlessMaterial = 0;
    float _frictionMaterial = 0.7f;
    Ref<Legacy::CharacterBackText> _levelText;
    std::vector<Color> _levelColors;
    Material _defaultMaterial;
    Color _finalColor = Color::White;
    Material _finalMaterial;
    Ref<Renderer> _skinnedMeshRenderer;
    Ref<ParticleEmitter> _mergeParticles;

    Neighbor _leftConnection;
    Neighbor _rightConnection;
    bool _hasDied = false;
    bool _hasFinalLook = false;
    Property<int> _power{1};
    Property<int> _additionalDamage{0};
    Property<float> _fireRate{1};
    Property<int> _visualLevel{0};
};
}
