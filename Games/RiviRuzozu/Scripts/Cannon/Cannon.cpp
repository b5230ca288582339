/*
 * Lets a cannon pick a target, turn to it, charge and fire, until it sinks. Trigger events keep
 * the list of pieces in reach, `Retarget` claims one of them, and `CannonLoop` charges and shoots
 * while `OnUpdate` turns the barrel. Claims are marked on the pieces themselves, so cannons share
 * out the targets, and a claim has to be given back before a cannon takes another. `Setup` must
 * come first, as it sets the raft and starts the loop.
 */
#include "Games/RiviRuzozu/Scripts/Cannon/Cannon.h"

#include "Engine/Audio/AudioSource.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Games/RiviRuzozu/Scripts/Cannon/Projectile.h"
#include "Games/RiviRuzozu/Scripts/Raft/IRaft.h"
#include "Games/RiviRuzozu/Scripts/Sea.h"
#include "Games/RiviRuzozu/Scripts/Stats/AboveZero.h"
#include "Shared/Scripts/Motions/Squash.h"
#include "Utils/Options/Contains.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::RiviRuzozu
{
namespace
{
constexpr float TurnIn60thOfASecond = 0.1f; // share of the remaining turn
constexpr double ChargeSecondsWithoutRaft = 2;
constexpr double JumpSeconds = 0.5;
constexpr double DeathSeconds = 0.8;

// The player's cannons fire at all enemies, and the enemies' cannons only at the player.
bool CanTargetRaft(const IRaft* myself, const IRaft* target)
{
    return myself && target && myself->IsPlayerRaft() != target->IsPlayerRaft();
}
}

COMPONENT(Cannon, Component, As<AboveZero<float>>(_playerProjectileUnitsPerSecond),
          As<AboveZero<float>>(_enemyProjectileUnitsPerSecond), _model, _rotatingContainer, _carriage, _cannonBall,
          _projectileSpawnPoint, _muzzleBlastParticles, _shotSound, _chargeMeter, _splashEffect, _modelRotator)

void Cannon::Setup(Ref<IRaft> raft)
{
    _raft = std::move(raft);
    // The node has two colliders, the reach of the player's cannons and that of an enemy's. Both must be on this node,
    // because triggers report only to components of their own node.
    GetNode().GetAll<CapsuleCollider>().at(IsOnPlayerRaft() ? 0 : 1)->SetEnabled(true);
    if (_raft)
    {
        _carriage->SetTint(_raft->CharacterMaterial().Tint);
    }
    // Comes last, because the loop reads the raft. Each call starts a loop that does not end by
    // itself, so a cannon is to be set up once.
    CannonLoop().Forget();
}

void Cannon::OnUpdate()
{
    // Must come before the validation, which clears a destroyed target; after that nothing would
    // tell that one was lost during the charge.
    ReplaceDestroyedTarget();
    ValidateCurrentTarget();
    if (const std::optional<Vector3> way = CurrentTargetVector())
    {
        const Quaternion now = _rotatingContainer->Rotation();
        const Quaternion aim = LookRotation(*way);
        // A quaternion and its negative are the same rotation. Choosing the sign nearer to the
        // present one keeps the cannon from turning the long way round.
        const Quaternion shortWay = glm::dot(now, aim) < 0 ? -aim : aim;
        // Makes the turn independent of the frame rate: a frame at 60 per second covers 0.1 of the
        // way, and one at 30 covers 1 - 0.9 * 0.9 = 0.19, as much as two short ones.
        const float turn = 1 - std::pow(1 - TurnIn60thOfASecond, DeltaTime() * 60);
        _rotatingContainer->SetRotation(glm::normalize(glm::lerp(now, shortWay, turn)));
    }
}

void Cannon::OnTriggerEnter(Collider& other)
{
    const Ref<ICannonTargetable> piece = other.Get<ICannonTargetable>();
    if (piece && _raft != piece->Raft() && !Utils::Contains(_potentialTargets, piece))
    {
        // Pieces of all other rafts are kept, even those this cannon may not fire at. `CanClaim`
        // sorts them out later.
        _potentialTargets.push_back(piece);
        Retarget();
    }
}

void Cannon::OnTriggerExit(Collider& other)
{
    if (const Ref<ICannonTargetable> piece = other.Get<ICannonTargetable>())
    {
        std::erase(_potentialTargets, piece);
        if (piece == CurrentTarget())
        {
            Retarget();
        }
    }
}

void Cannon::CheckForSecondaryTarget()
{
    // A cannon with a target keeps it. `Retarget` sets its target before it notifies the raft, so
    // a call that comes back to the same cannon ends here.
    if (!_currentTarget)
    {
        Retarget();
    }
}

double Cannon::JumpOutOfBasket(double delay)
{
    Sequence entrance(*this);
    _motion = entrance.AppendInterval(delay)
                  .Append(LocalJumpTo(*_model, Vector3{0}, 1, JumpSeconds))
                  .Join(ScaleTo(*_model, 1, 0.25).From(0))
                  .Append(Shared::Squash(*_model));
    // The time from the call until the entrance is over. The growth runs along with the jump and
    // adds nothing: a delay of 1 gives 1.5 and the squash.
    return delay + JumpSeconds + Shared::SquashSeconds;
}

void Cannon::Die(Vector3 direction)
{
    if (std::exchange(_isDying, true))
    {
        LogWarning("Attempt to kill a cannon that is already dying.");
        return;
    }
    // Leaves the raft, so that the fall neither follows the raft's movement nor ends with its
    // node.
    GetNode().SetParent(nullptr);
    GetNode().SetRotation(LookRotation(-direction));
    // The cannon may be hit while it is still growing in its entrance.
    _model->SetLocalScale(1);

    const Vector3 seabed = WithY(GetNode().Position() + 2.0f * direction, -3);
    Sequence fall(*this);
    fall.Append(JumpTo(*this, seabed, 2, DeathSeconds).Eased(Ease::Linear))
        .Join(RotateTo(*_modelRotator, {-100, 0, 0}, DeathSeconds));
    fall.OnUpdate(
        [this, hasSplashed = false]() mutable
        {
            // The fall stays below the surface for many frames, but only the first of them makes a
            // splash.
            if (GetNode().Position().y <= 0 && !std::exchange(hasSplashed, true))
            {
                _splashEffect.Instantiate(nullptr, {WithY(GetNode().Position(), 0)});
            }
        });
    // The node lives until the fall is over. Meanwhile the loop may go on, but `Shoot` does
    // nothing for a dying cannon.
    _motion = fall.OnDone([this] { Destroy(GetNode()); });
}

std::optional<Vector3> Cannon::CurrentTargetVector() const
{
    const ICannonTargetable* const target = CurrentTarget();
    return target ? std::optional(target->Position() - GetNode().Position()) : std::nullopt;
}

Task<> Cannon::CannonLoop()
{
    while (true)
    {
        if (_currentTarget && MayShoot())
        {
            co_await Charge();
            Shoot();
            // Chooses anew after each shot, so a piece that has come nearer in the meantime is
            // next.
            Retarget();
        }
        else
        {
            co_await WaitForTarget();
        }
    }
}

Task<> Cannon::Charge()
{
    _meterTween = FillMeter(1, _raft ? _raft->CannonChargeTime() : ChargeSecondsWithoutRaft);
    _isCharging = true;
    do
    {
        co_await NextFrame();
        // Done before the condition is checked, or a destroyed target would end the charge. The
        // loop ends early only if there is no replacement or the claim has been taken back, and
        // then `Shoot` finds no target and just empties the meter.
        ReplaceDestroyedTarget();
    } while (_meterTween.IsActive() && CurrentTarget() && CurrentTarget()->HasBeenTargeted());
    _isCharging = false;
    _meterTween.Kill();
}

Task<> Cannon::WaitForTarget()
{
    _meterTween = FillMeter(0, 0.1);
    // Wait at least a frame: the cannon may have a target already, and just not be allowed to shoot.
    co_await NextFrame();
    co_await WaitUntil(
        [this]
        {
            // A piece in reach may have been claimed by a cannon that has sunk since, which nobody reports.
            if (!_currentTarget &&
                std::ranges::any_of(_potentialTargets, [this](const auto& piece) { return CanClaim(piece); }))
            {
                Retarget();
            }
            return _currentTarget.has_value();
        });
    // Stops the emptying if it still runs, so that it does not work against the next charge.
    _meterTween.Kill();
}

void Cannon::Shoot()
{
    // A pause may have begun during the charge. That charge is lost, because the loop then goes on
    // to `WaitForTarget`, which empties the meter.
    if (_isDying || !MayShoot())
    {
        return;
    }
    ValidateCurrentTarget();
    if (const ICannonTargetable* const target = CurrentTarget(); target && _raft)
    {
        ShootTarget(*target);
    }
    _chargeMeter->SetLocalScale(WithY(_chargeMeter->LocalScale(), 0));
}

void Cannon::ShootTarget(const ICannonTargetable& target)
{
    // Brings an entrance or an earlier punch to its end, so that the new punch starts from the
    // model's full size.
    _motion.Complete();
    _motion = PunchScale(*_model, Vector3{0.1f}, 0.5, /*vibration=*/10, /*elasticity=*/1);

    const float speed = IsOnPlayerRaft() ? _playerProjectileUnitsPerSecond : _enemyProjectileUnitsPerSecond;
    // The ball gets the point where the target is now. Its direction is taken from the positions
    // and not from the barrel, which may still be turning.
    _cannonBall.Instantiate(nullptr, {_projectileSpawnPoint->Position(), _rotatingContainer->Rotation()})
        .FlyToTarget(target.Position(), Normalized(target.Position() - GetNode().Position()), _raft, speed);
    _muzzleBlastParticles->Play();
    _shotSound->Play();
}

Tween Cannon::FillMeter(float share, double seconds)
{
    return ScaleTo(*_chargeMeter, WithY(_chargeMeter->LocalScale(), share), seconds).Eased(Ease::Linear);
}

void Cannon::Retarget()
{
    // Gives back its own claim first. Otherwise the present target would count as claimed, and the
    // cannon could not choose it again.
    ClearCurrentTarget();
    std::erase_if(_potentialTargets, [](const Ref<ICannonTargetable>& piece) { return !piece; });

    std::vector<Ref<ICannonTargetable>> unclaimed = _potentialTargets;
    std::erase_if(unclaimed, [this](const Ref<ICannonTargetable>& piece) { return !CanClaim(piece); });
    if (!_raft)
    {
        return;
    }

    _isTargetInReach = !unclaimed.empty();
    // With nothing to claim in reach, the cannon aims at the nearest of the raft's primary
    // targets, even if another cannon has claimed it already.
    if (const Ref<ICannonTargetable> target =
            Nearest(_isTargetInReach ? unclaimed : _raft->CurrentPrimaryTargetsOfAllCannons()))
    {
        _currentTarget = target;
        target->SetTargeted();
        if (_isTargetInReach)
        {
            _raft->NotifyCannonsToCheckForSecondaryTarget();
        }
    }
}

bool Cannon::CanClaim(const Ref<ICannonTargetable>& piece) const
{
    return piece && !piece->HasBeenTargeted() && CanTargetRaft(_raft.Get(), piece->Raft());
}

// If the target is destroyed while the cannon charges, it takes the next one and keeps its charge.
void Cannon::ReplaceDestroyedTarget()
{
    if (_isCharging && _currentTarget && !CurrentTarget())
    {
        Retarget();
    }
}

void Cannon::ValidateCurrentTarget()
{
    // Several cannons can share a primary target, and the first to give it back takes the mark
    // away for the others too. They drop it here.
    if (!CurrentTarget() || !CurrentTarget()->HasBeenTargeted())
    {
        ClearCurrentTarget();
    }
}

void Cannon::ClearCurrentTarget()
{
    // A destroyed target has no mark to remove, but the reference to it is still reset below.
    if (ICannonTargetable* const target = CurrentTarget())
    {
        target->UnsetTargeted();
    }
    _currentTarget.reset();
}

Ref<ICannonTargetable> Cannon::Nearest(const std::vector<Ref<ICannonTargetable>>& targets) const
{
    // Every entry is used without a check, so the list must not hold destroyed pieces; `CanClaim`
    // has removed them from those in reach. An empty list gives null.
    const auto nearest =
        std::ranges::min_element(targets, {}, [this](const Ref<ICannonTargetable>& target)
                                 { return SquaredDistance(target->Position(), GetNode().Position()); });
    return nearest == targets.end() ? nullptr : *nearest;
}

bool Cannon::IsOnPlayerRaft() const
{
    return _raft && _raft->IsPlayerRaft();
}

bool Cannon::MayShoot() const
{
    return !_isShootingDisabled && !(_raft && _raft->IsGameplayPaused().Get());
}
}
