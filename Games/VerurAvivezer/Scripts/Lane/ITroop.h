#pragma once

#include "Engine/Math/Vector.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/BattleResult.h"

#include <optional>
#include <string>

namespace Corvalenta::VerurAvivezer
{
enum class FighterType
{
    Weapon,
    Projectile,
    Base
};

// The state of a unit. `VerurAvivezerBattleEngine::UpdateCycle` moves units from one state to the next.
enum class TroopState
{
    Idle,
    Moving,
    PreAttackWait, // has a target and waits until the cooldown is over
    Attacking,     // from the start of the wind-up to the blow, or until the shot has ended its flight
    Targeting,     // will start an attack in the next cycle
    MarkedAsDieing,
    Dieing,
    Dead,                  // a unit will be removed in the next cycle, a base stays
    DealingDamageToTarget, // the blow will be collected in the next cycle (see `ApplyPooledDamage`)
    MovingToTarget,
    WaitingOnAttackCooldown,
    DamageTriggered // not used
};

// Information about the unit that dealt a hit. A copy, because that unit may no longer exist.
struct Damager
{
    std::string Id;
    FighterType Type = FighterType::Weapon;
    bool HasFallen = false;
};

// A unit or a base. Positions are two-dimensional, with the lane along the x axis.
class ITroop
{
public:
    virtual ~ITroop() = default;

    virtual Side GetSide() const = 0;
    virtual TroopState State() const = 0;
    virtual Vector2 Position() const = 0;
    // Where the unit is drawn in the scene. This differs from `Position`, because the lane may rise and units make room
    // for each other.
    virtual Vector2 SeenAt() const = 0;
    virtual FighterType GetFighterType() const = 0;
    virtual int CoinReward() const = 0;
    virtual bool LastOfItsWave() const = 0;
    virtual float Health() const = 0;
    virtual std::string Id() const = 0;
    virtual const std::optional<std::string>& LastDamageDealerId() const = 0;

    // Returns true if no health is left. A dead unit takes no damage and returns false.
    virtual bool TakeDamage(const Damager& damager, float damage) = 0;
    // If no health is left, changes the state to `MarkedAsDieing`.
    virtual void DoDeathCheck() = 0;
    virtual void StartDieing() = 0;
    // Called when the unit's side has lost. Only looks like death: the state and the health stay.
    virtual void ForceKillWhenSidesBaseIsDestroyed() = 0;
    // Called when the unit's side has won.
    virtual void Cheer() = 0;
    virtual void Remove() = 0;

    bool IsBase() const { return GetFighterType() == FighterType::Base; }
    bool IsDead() const { return State() == TroopState::Dieing || State() == TroopState::Dead; }
};
}
