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

enum class TroopState
{
    Idle,
    Moving,
    PreAttackWait, // has a target, and waits for its cooldown
    Attacking,     // winds up
    Targeting,     // the next cycle starts an attack
    MarkedAsDieing,
    Dieing,
    Dead,                  // the next cycle removes it
    DealingDamageToTarget, // the next cycle pools its blow
    MovingToTarget,
    WaitingOnAttackCooldown,
    DamageTriggered
};

// What a hit tells of the unit that dealt it, which may be gone by then.
struct Damager
{
    std::string Id;
    FighterType Type = FighterType::Weapon;
    bool HasFallen = false;
};

// A unit or a base. The lane is the x axis; all places are flat.
class ITroop
{
public:
    virtual ~ITroop() = default;

    virtual Side GetSide() const = 0;
    virtual TroopState State() const = 0;
    virtual Vector2 Position() const = 0;
    // In the scene, where the lane may climb and units make room for each other.
    virtual Vector2 SeenAt() const = 0;
    virtual FighterType GetFighterType() const = 0;
    virtual int CoinReward() const = 0;
    virtual bool LastOfItsWave() const = 0;
    virtual float Health() const = 0;
    virtual std::string Id() const = 0;
    virtual const std::optional<std::string>& LastDamageDealerId() const = 0;

    // True if no health is left. One that is dead takes none, and says false.
    virtual bool TakeDamage(const Damager& damager, float damage) = 0;
    // Marks one without health as dying.
    virtual void DoDeathCheck() = 0;
    virtual void StartDieing() = 0;
    virtual void ForceKillWhenSidesBaseIsDestroyed() = 0;
    // Its side has won.
    virtual void Cheer() = 0;
    virtual void Remove() = 0;

    bool IsBase() const { return GetFighterType() == FighterType::Base; }
    bool IsDead() const { return State() == TroopState::Dieing || State() == TroopState::Dead; }
};
}
