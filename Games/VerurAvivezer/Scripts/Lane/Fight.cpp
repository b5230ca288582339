// The part of `VerurAvivezerBattleEngine` that applies the rules of fighting.

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Engine/Core/Ref.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tasks/Waits.h"
#include "Games/VerurAvivezer/Scripts/Lane/VerurAvivezerBattleEngine.h"
#include "Utils/Values/Precision.h"

#include <algorithm>
#include <optional>
#include <utility>
#include <vector>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

namespace
{
// From the first blow on, blows are collected for some cycles and then applied together. Two units that strike at
// nearly the same time therefore both hit.
constexpr int CyclesPerPool = 5;
}

// Blows of this cycle enter the pool before it is applied. With the counter at 1, a first blow in
// cycle 10 raises it to 2, and it reaches 5 at the end of cycle 13. Cycle 14 adds its own blows,
// applies them all and sets the counter back to 1. While the pool is empty, the counter rests.
void VerurAvivezerBattleEngine::UpdateCycle()
{
    HandleSide(Side::Player);
    HandleSide(Side::Enemy);
    if (_damagePoolCounter % CyclesPerPool == 0)
    {
        ApplyPooledDamage();
        _damagePoolCounter = 1;
    }
    if (!_pooledDamage.empty())
    {
        ++_damagePoolCounter;
    }
}

void VerurAvivezerBattleEngine::HandleSide(Side side)
{
    Army& army = Of(side).Units;
    for (std::size_t i = 0; i < army.size();)
    {
        ITroop& entry = *army[i];
        // Erasing moves the next entry to `i`, so the index stays. A dead base is kept, so it
        // remains at the front of the army.
        if (!entry.IsBase() && entry.State() == TroopState::Dead)
        {
            entry.Remove();
            army.erase(army.begin() + static_cast<std::ptrdiff_t>(i));
            continue;
        }
        // The cast below is only valid for units, so a base skips the states and gets just the
        // death check.
        if (!entry.IsBase())
        {
            HandleState(static_cast<TroopBehaviour&>(entry));
        }
        // The check follows the state, so a unit that lost its last health in the previous cycle
        // can still hand in a blow that was due. `HandleDeath` runs once per unit, because a dying
        // unit cannot return to `MarkedAsDieing`.
        entry.DoDeathCheck();
        if (entry.State() == TroopState::MarkedAsDieing)
        {
            HandleDeath(entry);
        }
        ++i;
    }
}

void VerurAvivezerBattleEngine::HandleState(TroopBehaviour& unit)
{
    const ITroop* const target = unit.FilteredTarget();
    switch (unit.State())
    {
    case TroopState::Moving:
        SearchAndWalk(unit);
        break;
    case TroopState::Targeting:
        unit.StartAttack(DestructionToken()).Forget();
        break;
    case TroopState::DealingDamageToTarget:
        if (unit.Target())
        {
            // The amount of damage is fixed now but dealt later. `SetWaiting` then ends this
            // state, so one attack gives at most one blow.
            _pooledDamage.push_back({unit, unit.Target(), unit.GetDamage()});
        }
        unit.SetWaiting();
        break;
    case TroopState::MovingToTarget:
        if (target && glm::distance(target->Position(), unit.Position()) <= unit.Data().Range)
        {
            unit.TargetReached();
        }
        // Also needed without a target: it then stops the unit and lets it search again.
        unit.MoveToTarget();
        break;
    case TroopState::WaitingOnAttackCooldown:
        if (unit.AttackCooldownTime() <= 0)
        {
            // Only melee units get here: after a shot, `Shoot` lets the unit choose its target again. After a blow at a
            // base a melee unit chooses again too, but stays, because the scene sets a negative `PenaltyForBase`.
            target && !target->IsBase() ? unit.TargetReached() : unit.ResetTarget();
        }
        break;
    default:
        break;
    }
}

void VerurAvivezerBattleEngine::SearchAndWalk(TroopBehaviour& unit)
{
    switch (LookForTarget(unit))
    {
    case LookForTargetResult::TargetInRange:
        unit.TargetReached();
        break;
    case LookForTargetResult::TargetOutOfRange:
        unit.StartMovingToTarget();
        unit.MoveToTarget();
        break;
    case LookForTargetResult::NoTarget:
        unit.MoveUnit({unit.GetSide() == Side::Player ? 1 : -1, 0});
        break;
    }
}

LookForTargetResult VerurAvivezerBattleEngine::LookForTarget(TroopBehaviour& unit)
{
    return _targeting.LookForTarget(unit, Of(unit.GetSide()).Units, Against(unit.GetSide()).Units);
}

void VerurAvivezerBattleEngine::HandleDeath(ITroop& entry)
{
    if (entry.IsBase())
    {
        _lastUnitIdThatDamagedABase = entry.LastDamageDealerId();
    }
    else if (entry.GetSide() == Side::Enemy)
    {
        Play(_enemyDeathSound, Channel::FX2);
    }
    // Raised before `StartDieing`, so listeners still find the state `MarkedAsDieing`. Bases are
    // reported here too.
    UnitKilled.Raise(entry, entry.GetSide());
    entry.StartDieing();
}

void VerurAvivezerBattleEngine::ApplyPooledDamage()
{
    std::vector<DamageInstance> blows = std::exchange(_pooledDamage, {});
    // Has to come before the sorting, which reads the side of each striker.
    std::erase_if(blows, [](const DamageInstance& blow) { return !blow.Damager || !blow.Target; });
    // The player's blows come first. If two units kill each other, his may survive (see `TroopBehaviour::TakeDamage`).
    std::ranges::stable_partition(blows,
                                  [](const DamageInstance& blow) { return blow.Damager->GetSide() == Side::Player; });
    for (const DamageInstance& blow : blows)
    {
        // `AsDamager` is called here, not when the blow is collected, so it can take the earlier
        // blows of this loop into account. A unit without health is not `IsDead` until
        // `StartDieing`, so several blows can return true for it, and each of their strikers then
        // looks for a new target.
        if (blow.Target->TakeDamage(blow.Damager->AsDamager(), blow.Damage))
        {
            blow.Damager->ResetTarget();
        }
    }
}

Task<> VerurAvivezerBattleEngine::TriggerAnAttack(TroopBehaviour& troop, CancellationToken ct)
{
    co_await WaitUntil([this] { return _battleSpeed.Get() > 0; });
    if (troop.TargetIsValid())
    {
        // The speed is read once, and values below 1 count as 1: a wind-up of 0.6 seconds takes
        // 0.3 at speed 2, but still 0.6 at speed 0.5.
        const float windUp = troop.Data().AttackWindUpTime / std::max(_battleSpeed.Get(), 1.0f);
        co_await Delay(Utils::SecondsToMilliseconds(windUp) / 1000.0);
    }
    // Checked again, because the target may have died during the wind-up. A melee attack deals no
    // damage here; `HandleState` collects the blow.
    if (!troop.TargetIsValid())
    {
        troop.ResetTarget();
    }
    else if (troop.GetFighterType() == FighterType::Weapon)
    {
        Play(_meleeSwing, ChannelOf(troop.GetSide()));
        troop.AttackFinishedAndMovingToDamageState();
    }
    else
    {
        co_await Shoot(troop, ct);
    }
}

Task<> VerurAvivezerBattleEngine::Shoot(TroopBehaviour& troop, CancellationToken ct)
{
    if (_winningSide.Get())
    {
        co_return; // a new projectile would stand still in the air until the result is shown
    }
    // Chooses anew, so the shot may go to another target than the one the wind-up began with.
    if (LookForTarget(troop) != LookForTargetResult::TargetInRange)
    {
        troop.ResetTarget();
        co_return;
    }
    const auto* const type = dynamic_cast<const ProjectileFighterType*>(&troop.TroopFighterType());
    // A unit that began to die during the wind-up is no longer `Attacking` and does not shoot.
    if (troop.State() != TroopState::Attacking || !type)
    {
        co_return;
    }
    const Node* const muzzle = troop.ProjectileSpawnPosition();
    Play(type->ProjectileSound, ChannelOf(troop.GetSide()));
    const Vector2 start((muzzle ? *muzzle : GetNode()).Position());
    // A child of the engine's node and not of the shooter, so `OnDeath` can find it there.
    const Ref<ProjectileBehaviour> projectile = type->ProjectilePrefab.Instantiate(GetNode(), {{start, Foremost}});
    // The damage boost does not apply to projectiles, so this is not `GetDamage()`.
    const Shot shot{troop.AsDamager(), troop.GetSide(), troop.Data().Damage, type->ProjectileHitSound};
    projectile->Setup(type->ProjectileSpeed, shot, *troop.Target(), _battleSpeed, *this);
    // The shooter stays in `Attacking` until the projectile is gone, whether it hit or not.
    // `SetWaiting` is called for the cooldown it starts; after `StartMoving` the unit can search
    // while that runs, and `StartAttack` waits for the rest.
    co_await WaitUntil([projectile] { return !projectile; });
    troop.SetWaiting();
    troop.StartMoving();
}

void VerurAvivezerBattleEngine::OnProjectileHit(const Shot& shot, ITroop& target, std::optional<float> splashRadius)
{
    Play(shot.HitSound, Channel::FX1);
    if (!splashRadius)
    {
        // Applied at once, without the pool that melee blows go through.
        target.TakeDamage(shot.Thrower, shot.Damage);
        return;
    }
    for (const Ref<ITroop>& entry : Against(shot.ThrowerSide).Units)
    {
        // Measured between positions on the lane, not where units are drawn. The target is at
        // distance 0, so this loop hits it too. The damage does not shrink with the distance.
        if (glm::distance(entry->Position(), target.Position()) <= *splashRadius)
        {
            entry->TakeDamage(shot.Thrower, shot.Damage);
        }
    }
}

void VerurAvivezerBattleEngine::OnDeath(ITroop& base)
{
    Play(_baseDefeated, Channel::FX3);
    for (const Ref<ITroop>& entry : Of(base.GetSide()).Units)
    {
        entry->ForceKillWhenSidesBaseIsDestroyed();
    }
    for (const Ref<ITroop>& entry : Against(base.GetSide()).Units)
    {
        entry->Cheer();
    }
    // Ends the flights that are under way. `Shoot` starts no new ones once the winner is set.
    for (const ProjectileBehaviour* shot : GetNode().GetAllBelow<ProjectileBehaviour>(Search::Active))
    {
        Destroy(shot->GetNode());
    }
    if (base.GetSide() == Side::Player && _haptics)
    {
        _haptics->LightFeedback();
    }
    _winningSide.Set(base.GetSide() == Side::Enemy ? Side::Player : Side::Enemy);
}

void VerurAvivezerBattleEngine::OnDamageDealt(float damage, ITroop& base)
{
    if (base.GetSide() == Side::Enemy)
    {
        EnemyBaseHpLost.Raise(base, damage);
    }
}

void VerurAvivezerBattleEngine::ConcludeFightByForfeit()
{
    // A fight that is already decided keeps its winner. `Nobody` is a result too, so it also stops
    // new shots.
    if (!_winningSide.Get())
    {
        _winningSide.Set(Side::Nobody);
    }
}

bool VerurAvivezerBattleEngine::LessThanTwoBasesAlive() const
{
    // A missing base counts as fallen, but one that is only `MarkedAsDieing` does not yet.
    return !_player.Base || _player.Base->IsDead() || !_enemy.Base || _enemy.Base->IsDead();
}
}
