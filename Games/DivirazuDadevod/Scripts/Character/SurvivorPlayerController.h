#pragma once

#include "Engine/Audio/AudioClip.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Content/Template.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"
#include "Games/DivirazuDadevod/Scripts/Character/DivirazuDadevodCharacterVisuals.h"
#include "Games/DivirazuDadevod/Scripts/Weapons/Weapons.h"

#include <vector>

namespace Corvalenta::DivirazuDadevod
{
class DivirazuDadevodPickup;
class SurvivorEnemy;
class SurvivorEngine;

// The player's character: he walks by the joystick, and climbs, jumps, aims, shoots and collects by himself.
class SurvivorPlayerController final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;

    // Begins an attempt at the origin, and ends whatever he was doing.
    void Initialize(SurvivorEngine& engine);
    void TakeDamage(float damage);
    // To the initial health and this share of it, for the attempt. Heals fully.
    void RaiseMaxHealth(float share);
    void ShowLevelUp() { _levelUpEffect->Play(); }

    // While he does not walk he is carried, cannot be hurt and collects nothing, but goes on shooting.
    void SetWalking(bool walking);
    void SetSittingAnimation(bool sitting) { _characterVisuals->SetFlag("Sitting", sitting); }
    void JumpAnimation();

    DivirazuDadevodCharacterVisuals& CharacterVisuals() const { return *_characterVisuals; }
    float Health() const { return _health; }
    bool IsClimbing() const { return _climbing; }
    bool IsJumping() const { return _jumping; }
    // In an attempt, alive, and neither climbing nor jumping.
    bool IsFree() const { return _engine && !_climbing && !_jumping && !_dead; }

private:
    void CheckMoveInput();
    void CheckClimbable();
    void CheckJump();
    Task<> Climb(Vector3 targetPoint, CancellationToken ct);
    Task<> Jump(CancellationToken ct);

    Task<> UpdateTargetEnemy(CancellationToken ct);
    Task<> ShootCycle(CancellationToken ct);
    void Aim();
    void Shoot();
    void Collect(Collider& other);

    Task<> UpdateHealth(CancellationToken ct);
    void Die();
    void SetUpright(bool isUpright);

    Ref<Body> _rigidbody;
    Ref<Collider> _collider;
    Ref<Collider> _reach; // collects crystals
    Ref<DivirazuDadevodCharacterVisuals> _characterVisuals;
    Ref<Node> _gunParent;
    Ref<Node> _shootPoint;
    Ref<Node> _fireEffectPoint;
    Ref<ParticleEmitter> _shellParticle;
    Ref<ParticleEmitter> _hurtEffect;
    Ref<ParticleEmitter> _levelUpEffect;
    Template<SurvivorProjectile> _projectileTemplate;
    Template<Node> _fireEffect;
    Template<SurvivorBomb> _bombTemplate;
    std::vector<Ref<AudioSource>> _firingSounds;
    Ref<AudioSource> _voice;
    Asset<AudioClip> _jumpSound;
    Asset<AudioClip> _pickupSound;
    Asset<AudioClip> _hurtSound;
    Asset<AudioClip> _deathSound;
    float _jumpForce = 100; // an impulse
    float _jumpTime = 1;
    float _projectileSpeed = 10;
    float _climbSpeed = 2;
    float _attackRange = 10;
    float _initialHealth = 100;

    Ref<SurvivorEngine> _engine;
    Ref<SurvivorEnemy> _targetEnemy; // may be dead
    CancellationSource _cts;         // ends with the attempt
    float _health = 0;
    float _maxHealth = 0;
    bool _walking = true;
    bool _climbing = false;
    bool _jumping = false;
    bool _canJump = false; // only after a climb or a landing
    bool _enableShooting = true;
    bool _dead = false;
};
}
