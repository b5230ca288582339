/*
 * Runs a single unit: its walking, cooldown, health, animation and death. `Setup` must come first,
 * because the fixed update does nothing without the callback. The engine moves the unit through
 * its states, and changes go through `ProposeStateChange`, which protects a dying unit from late
 * calls. An attack waits here for the cooldown and is then handed to the callback. The position
 * for the rules is kept apart from the place where the figure is drawn.
 */
#include "Games/VerurAvivezer/Scripts/Lane/TroopBehaviour.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/VerurAvivezer/Scripts/Lane/LaneView.h"

#include <algorithm>

namespace Corvalenta::VerurAvivezer
{
namespace
{
constexpr double DeathSeconds = 1.5;
constexpr float Depth = -1;            // less than that of a base, so that units are drawn in front of it
constexpr float SmallestFigure = 0.8f; // random sizes, because a crowd of equal toys would look like a single one
constexpr float LargestFigure = 0.94f;
constexpr float HopHeight = 0.16f;

// A multiplier of exactly 1 changes nothing and so shows no effect.
bool IsBoosted(float multiplier)
{
    return multiplier > 1;
}
}

COMPONENT(TroopBehaviour, Component, _visuals, _colors, _healthBar, _animator, _fighterType,
          Optional(_projectileSpawnPoint), _damageBoostEffect, _speedBoostEffect, _reviveEffect, _deathEffect)

void TroopBehaviour::Setup(IFightTrigger& callback, TroopSpawn spawn, Vector2 position,
                           ReadOnlyProperty<float> battleSpeed)
{
    _callback = callback;
    _position = position;
    _spawn = std::move(spawn);
    _battleSpeed = std::move(battleSpeed);
    _currentHealth = Data().Health;

    _reviveEffect->SetActive(_spawn.IsResurrected);
    _healthBar->Hide();
    // `_isBattleOver` is read at each change, so a later change of the battle speed does not slow
    // down or stop the final animation.
    _battleSpeed.Subscribe(this, [this](float speed) { _animator->SetSpeed(_isBattleOver ? 1 : speed); });
    _speedBoostEffect->ActiveWhile(Map(_spawn.SpeedBoost, IsBoosted));
    _damageBoostEffect->ActiveWhile(Map(_spawn.DamageBoost, IsBoosted));
    GetNode().SetLocalScale(GetRandom().Float(SmallestFigure, LargestFigure));
    const Vector3 scale(GetSide() == Side::Player ? -1 : 1, 1, 1);
    // Only the visuals are mirrored and grow, so the random size on the node stays untouched. The
    // start has the same sign as the end, for the player from -0.4 to -1 in x, so the figure does
    // not flip while it grows.
    ScaleTo(*_visuals, scale, 0.2).From(scale * 0.4f).Eased(Ease::OutBack);
    Stand();
    StartMoving();
}

void TroopBehaviour::OnFixedUpdate()
{
    if (!_callback)
    {
        return;
    }
    // Cooldown and walking share this scaled time, so battle speed 0 pauses both.
    const float seconds = DeltaTime() * _battleSpeed.Get();
    _attackCooldownTimer = std::max(0.0f, _attackCooldownTimer - seconds);
    if (_movementTargetPosition)
    {
        const float step = seconds * Data().MovementSpeed * _spawn.SpeedBoost.Get();
        _position = MoveTowards(_position, *_movementTargetPosition, step);
    }
    Stand();
}

void TroopBehaviour::Stand()
{
    StandOnLane(GetNode(), StandsAt(), Depth);
}

void TroopBehaviour::ProposeStateChange(TroopState state)
{
    // `Dead` is final, and `Dieing` can only become `Dead`. Without this, an attack that resumes
    // after its wait could bring a dying unit back into the fight.
    if (_state == TroopState::Dead || (_state == TroopState::Dieing && state != TroopState::Dead))
    {
        return;
    }
    _state = state;
    if (state == TroopState::Moving || state == TroopState::MovingToTarget)
    {
        Trigger("Moving");
    }
    else if (state == TroopState::Attacking)
    {
        Trigger("Attack");
    }
    else if (state == TroopState::Dieing)
    {
        Trigger("Die");
    }
}

// Resets earlier triggers first. A trigger that no state has used yet would end the next clip too early.
void TroopBehaviour::Trigger(std::string_view name)
{
    _animator->ResetTrigger("Moving");
    _animator->ResetTrigger("Attack");
    _animator->SetTrigger(name);
}

void TroopBehaviour::EndBattle(std::string_view lastTrigger)
{
    _isBattleOver = true;
    _healthBar->Hide();
    _animator->SetSpeed(1);
    // A unit that is already dying only finishes its fall. Another trigger would begin the fall anew.
    if (!IsDead())
    {
        Trigger(lastTrigger);
    }
}

void TroopBehaviour::Cheer()
{
    EndBattle("Moving");
    if (!IsDead())
    {
        // The random duration keeps the crowd from hopping in step.
        LocalJumpTo(*_visuals, _visuals->LocalPosition(), HopHeight, GetRandom().Float(0.35f, 0.5f)).Repeated();
    }
}

void TroopBehaviour::SetMovementTarget(std::optional<Vector2> point)
{
    _movementTargetPosition = point;
    _animator->SetNumber("Pace", point ? _spawn.SpeedBoost.Get() : 0);
}

void TroopBehaviour::ResetTarget()
{
    // The cooldown goes on, so a new target does not allow an earlier attack.
    StartMoving();
    _targetEnemy = nullptr;
}

void TroopBehaviour::SetWaiting()
{
    ProposeStateChange(TroopState::WaitingOnAttackCooldown);
    _attackCooldownTimer = Data().AttackCooldown;
}

void TroopBehaviour::AttackFinishedAndMovingToDamageState()
{
    TargetIsValid() ? ProposeStateChange(TroopState::DealingDamageToTarget) : ResetTarget();
}

void TroopBehaviour::MoveUnit(Vector2 direction)
{
    if (!IsDead())
    {
        // The point is only 1 ahead of the unit, so it has to be renewed while the unit walks.
        // Otherwise the unit stops there.
        SetMovementTarget(Position() + Normalized(direction));
    }
}

void TroopBehaviour::MoveToTarget()
{
    if (const ITroop* const target = FilteredTarget())
    {
        MoveUnit(target->Position() - Position());
        return;
    }
    SetMovementTarget(std::nullopt);
    ResetTarget();
}

Task<> TroopBehaviour::StartAttack(CancellationToken ct)
{
    if (!TargetIsValid())
    {
        ResetTarget();
        co_return;
    }
    ProposeStateChange(TroopState::PreAttackWait);
    co_await WaitUntil([this] { return _attackCooldownTimer <= 0; });
    ProposeStateChange(TroopState::Attacking);
    // The change is refused if the unit began to die while it waited, so the state is tested
    // before the attack goes on. Only now does the unit stop; during the wait it could still walk
    // to its last point.
    if (_state == TroopState::Attacking)
    {
        SetMovementTarget(std::nullopt);
        co_await _callback->TriggerAnAttack(*this, DestructionToken());
    }
}

bool TroopBehaviour::TakeDamage(const Damager& damager, float damage)
{
    if (IsDead())
    {
        return false;
    }
    _lastDamageDealer = damager.Id;
    // If two melee units would kill each other at the same time, the player's keeps 1 health, unless it had no more.
    const bool survivesTrade = GetSide() == Side::Player && _currentHealth > 1 && _currentHealth <= damage &&
                               GetFighterType() == FighterType::Weapon && damager.Type == FighterType::Weapon &&
                               damager.HasFallen;
    _currentHealth = survivesTrade ? 1 : _currentHealth - damage;
    _healthBar->Show();
    _healthBar->SetColor(_colors->TeamColor());
    _healthBar->SetHealth(_currentHealth, Data().Health);
    // Stays true for further blows until `StartDieing` changes the state.
    if (_currentHealth <= 0)
    {
        return true;
    }
    _colors->Flash();
    return false;
}

void TroopBehaviour::DoDeathCheck()
{
    // Goes by health alone, so it still works if another state was set after the deadly hit.
    if (_currentHealth <= 0)
    {
        ProposeStateChange(TroopState::MarkedAsDieing);
    }
}

void TroopBehaviour::StartDieing()
{
    ProposeStateChange(TroopState::Dieing);
    DieSoon().Forget();
    _healthBar->Hide();
    SetMovementTarget(std::nullopt);
    // Placed under the parent, so the effect does not depend on the unit's own node.
    _deathEffect.Instantiate(GetNode().Parent(), {GetNode().Position()});
}

Task<> TroopBehaviour::DieSoon()
{
    // Leaves time for the fall, because the engine removes the unit once it is `Dead`.
    co_await Delay(DeathSeconds);
    ProposeStateChange(TroopState::Dead);
}
}
