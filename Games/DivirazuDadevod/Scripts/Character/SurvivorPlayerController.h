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

// The player's character. The joystick makes him walk; he climbs, jumps, aims, shoots and collects crystals by himself.
class SurvivorPlayerController final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;

    // Begins a new attempt with the character at the origin, and ends whatever he was doing.
    void Initialize(SurvivorEngine& engine);
    void TakeDamage(float damage);
    // Sets the maximum health for this attempt to the initial health plus `share` of it, and heals the character fully.
    void RaiseMaxHealth(float share);
    void ShowLevelUp() { _levelUpEffect->Play(); }

    // With `false` the character is carried, as by the truck: he can't be hurt and collects nothing, but goes on
    // shooting. Meanwhile, the level's bombs are hidden.
    void SetWalking(bool walking);
    void SetSittingAnimation(bool sitting) { _characterVisuals->SetFlag("Sitting", sitting); }
    void JumpAnimation();

    DivirazuDadevodCharacterVisuals& CharacterVisuals() const { return *_characterVisuals; }
    float Health() const { return _health; }
    bool IsClimbing() const { return _climbing; }
    bool IsJumping() const { return _jumping; }
    // Whether an attempt has begun, and the character is alive and neither climbing nor jumping.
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
    Ref<Collider> _reach; // the trigger that collects crystals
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
    float _jumpForce = 100; // as an impulse
    float _jumpTime = 1;    // seconds in the air before he begins to fall
    float _projectileSpeed = 10;
    float _climbSpeed = 2;
    float _attackRange = 10;
    float _initialHealth = 100;

    Ref<SurvivorEngine> _engine;
    Ref<SurvivorEnemy> _targetEnemy; // it may have died since it was chosen
    CancellationSource _cts;         // cancelled at the end of the attempt
    float _health = 0;
    float _maxHealth = 0;
    bool _walking = true;
    bool _climbing = false;
    bool _jumping = false;
    bool _canJump = false; // the character jumps off an edge only after a climb or a landing
    bool _enableShooting = true;
    bool _dead = false;
};
}
