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

// A cannon aims at its primary target, the nearest enemy piece in its reach that no other cannon has claimed. Without
// one it aims at a secondary target: the primary target of another cannon on the same raft. It fires each time its
// meter is full.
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
    // Looks for a target if the cannon has none. Called when another cannon of the raft has found one, which may serve
    // this cannon as its secondary target.
    void CheckForSecondaryTarget();
    // Shows the cannon after `delay` seconds, jumping out of its basket. Returns the seconds from now until it stands
    // still.
    double JumpOutOfBasket(double delay);
    // Detaches the cannon from its piece, lets it tumble into the sea in that direction, and destroys it.
    void Die(Vector3 direction);

    bool IsDying() const { return _isDying; }
    // The primary target, or null if the cannon has none or aims at a secondary one.
    ICannonTargetable* CurrentTargetInReach() const { return _isTargetInReach ? CurrentTarget() : nullptr; }
    // The way from the cannon to its primary or secondary target.
    std::optional<Vector3> CurrentTargetVector() const;

private:
    Task<> CannonLoop();
    Task<> Charge();
    Task<> WaitForTarget();
    void Shoot();
    void ShootTarget(const ICannonTargetable& target);
    Tween FillMeter(float share, double seconds);

    void Retarget();
    bool CanClaim(const Ref<ICannonTargetable>& piece) const;
    void ReplaceDestroyedTarget();
    // Gives the target up if it has been destroyed, or if another cannon that aimed at it too has given it up.
    void ValidateCurrentTarget();
    void ClearCurrentTarget();
    Ref<ICannonTargetable> Nearest(const std::vector<Ref<ICannonTargetable>>& targets) const;

    ICannonTargetable* CurrentTarget() const { return _currentTarget ? _currentTarget->Get() : nullptr; }
    bool IsOnPlayerRaft() const;
    bool MayShoot() const;

    float _playerProjectileUnitsPerSecond = 5;
    float _enemyProjectileUnitsPerSecond = 3;
    Ref<Node> _model;             // squash this node instead of the cannon's own, which would change the cannon's reach
    Ref<Node> _rotatingContainer; // turns towards the target
    Ref<Renderer> _carriage;      // gets the crew's colour
    Template<Projectile> _cannonBall;
    Ref<Node> _projectileSpawnPoint;
    Ref<ParticleEmitter> _muzzleBlastParticles;
    Ref<AudioSource> _shotSound;
    Ref<Node> _chargeMeter; // its height shows how full it is
    Template<Node> _splashEffect;
    Ref<Node> _modelRotator; // tips over when the cannon is lost

    Ref<IRaft> _raft;
    std::vector<Ref<ICannonTargetable>> _potentialTargets; // the pieces in reach, the first to enter first
    // A destroyed target stays here as an empty `Ref` until the cannon notices that it is gone. Without a target there
    // is no value.
    std::optional<Ref<ICannonTargetable>> _currentTarget;
    bool _isTargetInReach = false; // true for a primary target
    bool _isCharging = false;
    bool _isDying = false;
    bool _isShootingDisabled = false;
    TweenSlot _meterTween;
    TweenSlot _motion;
};
}
