#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

#include <optional>
#include <vector>

namespace Corvalenta
{
class AudioSource;
class ParticleEmitter;
class Renderer;
}

namespace Corvalenta::RiviRuzozu
{
class ICannonTargetable;
class IRaft;
class Projectile;

// Aims at the nearest piece in its reach that no other cannon has claimed, its primary target, or else at one that a
// cannon of its raft has in reach. It fires each time its meter is full.
class Cannon final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnDestroyed() override { ClearCurrentTarget(); }

    void Setup(Ref<IRaft> raft);
    void DisableShooting(bool isShootingDisabled) { _isShootingDisabled = isShootingDisabled; }
    // Looks for a target if it has none.
    void CheckForSecondaryTarget();
    // It is hidden until `delay` has passed. Returns the seconds from now until it stands.
    double JumpOutOfBasket(double delay);
    // It leaves its piece, and tumbles into the sea in that direction.
    void Die(Vector3 direction);

    bool IsDying() const { return _isDying; }
    // Null unless it has a primary target.
    ICannonTargetable* CurrentTargetInReach() const { return _isTargetInReach ? CurrentTarget() : nullptr; }
    // From the cannon to its target of either kind.
    std::optional<Vector3> CurrentTargetVector() const;

private:
    Task<> CannonLoop();
    Task<> Charge();
    Task<> WaitForTarget();
    void Shoot();
    void ShootTarget(const ICannonTargetable& target);
    Tween FillMeter(float share, double seconds);

    void Retarget();
    void ReplaceDestroyedTarget();
    void ValidateCurrentTarget();
    void ClearCurrentTarget();
    Ref<ICannonTargetable> Nearest(const std::vector<Ref<ICannonTargetable>>& targets) const;

    ICannonTargetable* CurrentTarget() const { return _currentTarget ? _currentTarget->Get() : nullptr; }
    bool IsOnPlayerRaft() const;
    bool MayShoot() const;

    float _playerProjectileUnitsPerSecond = 5;
    float _enemyProjectileUnitsPerSecond = 3;
    Ref<Node> _model; // is squashed in place of the cannon, whose reach must not change
    Ref<Node> _rotatingContainer;
    Ref<Renderer> _carriage; // in the crew's colour
    Template<Projectile> _cannonBall;
    Ref<Node> _projectileSpawnPoint;
    Ref<ParticleEmitter> _muzzleBlastParticles;
    Ref<AudioSource> _shotSound;
    Ref<Node> _chargeMeter; // as high as it is full
    Template<Node> _splashEffect;
    Ref<Node> _modelRotator;

    Ref<IRaft> _raft;
    std::vector<Ref<ICannonTargetable>> _potentialTargets; // in the order in which they came into reach
    // One that is destroyed stays here until that is noticed.
    std::optional<Ref<ICannonTargetable>> _currentTarget;
    bool _isTargetInReach = false;
    bool _isCharging = false;
    bool _isDying = false;
    bool _isShootingDisabled = false;
    TweenSlot _meterTween;
    TweenSlot _motion;
};
}
