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

// One runner, either in the squad or waiting on the track. He knows only his two neighbours. `CharacterEngine` decides
// what he does and when.
class RunnerCharacter final : public Component
{
public:
    static constexpr float Spacing = 0.5f;     // distance between neighbours
    static constexpr float TrackEdge = 3.9f;   // distance from the middle of the track at which a runner is lost
    static constexpr float UnitsPerScreen = 6; // movement for a drag across `Screen::SwipeWidth`

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    void Setup(PrefabPoolProvider& prefabPoolProvider, Ref<IProjectileShotCallbacks> projectileShotCallbacks,
               Ref<IProjectileHitCallbacks> projectileHitCallbacks);
    Collider& GetCollider() const { return *_collider; }
    Collider& GetTrigger() const { return *_trigger; }

    // ---- Shooting ----

    // The damage of each of the runner's pellets is his power plus the additional damage.
    int GetPower() const { return _power; }
    void SetPower(int power) { _power.Set(power); }
    int GetAdditionalDamage() const { return _additionalDamage; }
    void SetAdditionalDamage(int damage) { _additionalDamage.Set(damage); }
    float GetFireRate() const { return _fireRate; }
    void SetFireRate(float fireRate) { _fireRate.Set(fireRate); }
    // Seconds between two shots. Below 0 for fire rates from 17 on, with which the runner shoots in every frame.
    static float ShootingInterval(float fireRate) { return 0.5f - 0.03f * fireRate; }
    void StartShooting();
    void StopShooting();
    void ShowPowerText();
    void HidePowerText();

    // ---- Running ----

    void StartMoveAnimation();
    void StopMoveAnimation();
    void SetFrictionless() { SetBodyFriction(_frictionlessMaterial); }
    void SetFriction() { SetBodyFriction(_frictionMaterial); }
    // Sets the runner's speed along the track, and stops any movement sideways.
    void MoveForward(float moveSpeed);
    // Moves the runner at once. `normalizedDelta` is a share of `Screen::SwipeWidth`.
    void MoveSideways(float normalizedDelta);
    // Stops the runner and fixes him to his place, so that nothing can push him any more.
    void KillVelocity();
    bool IsOutOfBounds() const;
    void TakeDamageAndDie();
    bool HasDied() const { return _hasDied; }

    // ---- Neighbours ----

    // The runners beside this one. Null at the ends of the row.
    RunnerCharacter* LeftConnection() const { return _leftConnection.Other.Get(); }
    RunnerCharacter* RightConnection() const { return _rightConnection.Other.Get(); }
    RunnerCharacter* Connection(bool isLeft) const { return isLeft ? LeftConnection() : RightConnection(); }
    // Pulls both runners together. `otherCharacter` takes over this runner's fire rate and additional damage.
    // `isLeftConnection` tells whether his place is at this runner's left.
    void ConnectToCharacter(RunnerCharacter& otherCharacter, bool isLeftConnection);
    void DisconnectFromCharacter(RunnerCharacter& otherCharacter);
    // Unlinks this runner from his neighbours, and links these to each other.
    void DisconnectFromAndConnectNeighbors();

    // ---- Merging ----

    // Sets the power, and gives the runner the next color.
    Task<> Grow(int power, CancellationToken ct);
    // Lets `absorb` slide into this runner, destroys him, and adds his power to this one's.
    Task<> AbsorbAndGrow(Ref<RunnerCharacter> absorb, CancellationToken ct);
    // The colors of a runner who has grown `level` times, and of his pellets.
    Color GetBodyColor(int level) const;
    Color GetShooterColor(int level) const;

    // ---- The final run ----

    void ActivateFinalRunVisuals();
    // The more power the runner of the final run has left, the larger he is.
    void UpdateFinalRunSize();
    void EmitFinalRunParticles() { Sparkle(_finalColor); }
    // Jumps into the center runner. On landing, this runner adds his power to the center runner's and is destroyed.
    void FinalJumpInto(RunnerCharacter& centerCharacter);
    // Gives the runner the size and color of one who has never grown, and hides his power.
    void RevertBackToNormal();

private:
    // The neighbour on one side. Both neighbours share the link that holds them together.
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
    Ref<Collider> _collider; // on the runner's own node, where the squad looks for it
    Ref<Collider> _trigger;  // wider than the collider, so that a waiting runner joins before he is pushed
    Ref<Body> _rigidBody;
    Ref<Shooter> _shooter;
    float _frictionlessMaterial = 0;           // the body's friction in the squad
    float _frictionMaterial = 0.7f;            // the body's friction once the runner is lost
    Ref<Legacy::CharacterBackText> _levelText; // shows the power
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
    Property<int> _visualLevel{0}; // how often the runner has grown
};
}
