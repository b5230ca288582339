#pragma once

#include "Engine/Animation/Animator.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Games/VerurAvivezer/Scripts/Config/AgeConfig.h"
#include "Games/VerurAvivezer/Scripts/Lane/DamageDisplays.h"
#include "Games/VerurAvivezer/Scripts/Lane/ITroop.h"
#include "Games/VerurAvivezer/Scripts/Lane/ProjectileBehaviour.h"

#include <optional>
#include <string>
#include <string_view>

namespace Corvalenta::VerurAvivezer
{
class TroopBehaviour;

// Performs the attacks of the units. Implemented by `VerurAvivezerBattleEngine`.
class IFightTrigger
{
public:
    virtual ~IFightTrigger() = default;
    // Performs the wind-up and then the blow or shot.
    virtual Task<> TriggerAnAttack(TroopBehaviour& troop, CancellationToken ct) = 0;
};

// Everything that a new unit needs to know.
struct TroopSpawn
{
    // For a unit of the player, including the bonuses of the cards.
    TroopData Data;
    VerurAvivezer::Side Side = Side::Nobody;
    std::string Id{};
    bool IsResurrected = false;
    // `SpeedBoost` and `DamageBoost` may change during the unit's life. The unit always uses the current value.
    ReadOnlyProperty<float> SpeedBoost{1.0f};
    ReadOnlyProperty<float> DamageBoost{1.0f};
};

// A unit on the lane: its health, state, movement and looks. `VerurAvivezerBattleEngine` decides what it attacks.
// Templates must face left, like units of the enemy.
class TroopBehaviour final : public Component, public ITroop
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnFixedUpdate() override;

    void Setup(IFightTrigger& callback, TroopSpawn spawn, Vector2 position, ReadOnlyProperty<float> battleSpeed);
    void EnableEnemyGraphics() { _colors->EnableEnemyGraphics(); }

    Side GetSide() const override { return _spawn.Side; }
    TroopState State() const override { return _state; }
    Vector2 Position() const override { return _position; }
    Vector2 SeenAt() const override { return Vector2(GetNode().Position()); }
    FighterType GetFighterType() const override { return _fighterType->GetFighterType(); }
    int CoinReward() const override { return Data().CoinReward; }
    bool LastOfItsWave() const override { return _lastOfItsWave; }
    float Health() const override { return _currentHealth; }
    std::string Id() const override { return _spawn.Id; }
    const std::optional<std::string>& LastDamageDealerId() const override { return _lastDamageDealer; }
    bool TakeDamage(const Damager& damager, float damage) override;
    void DoDeathCheck() override;
    void StartDieing() override;
    void ForceKillWhenSidesBaseIsDestroyed() override { EndBattle("Die"); }
    void Cheer() override;
    void Remove() override { Destroy(GetNode()); }

    const TroopData& Data() const { return _spawn.Data; }
    const BaseFighterType& TroopFighterType() const { return *_fighterType; }
    // Null if the unit has no such point.
    const Node* ProjectileSpawnPosition() const { return _projectileSpawnPoint.Get(); }
    bool IsResurrectedUnit() const { return _spawn.IsResurrected; }
    // The seconds that are left of the cooldown.
    float AttackCooldownTime() const { return _attackCooldownTimer; }
    // Including the current boost.
    float GetDamage() const { return Data().Damage * _spawn.DamageBoost.Get(); }
    Damager AsDamager() const { return {_spawn.Id, GetFighterType(), _currentHealth <= 0}; }
    void PlaceAt(Vector2 position) { _position = position; }
    void MarkAsLastOfItsWave() { _lastOfItsWave = true; }
    // Where the unit is drawn on the lane. For the rules of fighting only `Position` counts.
    Vector2 StandsAt() const { return _position + _sidestep; }
    Vector2 Sidestep() const { return _sidestep; }
    void SetSidestep(Vector2 way) { _sidestep = way; }

    ITroop* Target() const { return _targetEnemy.Get(); }
    // The target, or null if there is none or it is dead.
    ITroop* FilteredTarget() const { return _targetEnemy && !_targetEnemy->IsDead() ? Target() : nullptr; }
    bool TargetIsValid() const { return FilteredTarget() != nullptr; }
    void SetTarget(ITroop& target) { _targetEnemy = target; }
    void ResetTarget();

    void StartMoving() { ProposeStateChange(TroopState::Moving); }
    void StartMovingToTarget() { ProposeStateChange(TroopState::MovingToTarget); }
    void TargetReached() { ProposeStateChange(TroopState::Targeting); }
    // Not used.
    void SetToTriggered() { ProposeStateChange(TroopState::DamageTriggered); }
    // Changes to `WaitingOnAttackCooldown` and starts the cooldown.
    void SetWaiting();
    void AttackFinishedAndMovingToDamageState();
    Task<> StartAttack(CancellationToken ct);
    void MoveUnit(Vector2 direction);
    void MoveToTarget();

private:
    void ProposeStateChange(TroopState state);
    void Trigger(std::string_view name);
    // From now on the unit plays its animations even though the battle is paused.
    void EndBattle(std::string_view lastTrigger);
    void SetMovementTarget(std::optional<Vector2> point);
    void Stand();
    Task<> DieSoon();

    Ref<Node> _visuals;
    Ref<TeamColors> _colors;
    Ref<HealthBar> _healthBar;
    Ref<Animator> _animator;
    Asset<BaseFighterType> _fighterType;
    Ref<Node> _projectileSpawnPoint;
    Ref<Node> _damageBoostEffect;
    Ref<Node> _speedBoostEffect;
    Ref<Node> _reviveEffect;
    Template<Node> _deathEffect;

    TroopSpawn _spawn{};
    // Empty until `Setup`.
    Ref<IFightTrigger> _callback;
    ReadOnlyProperty<float> _battleSpeed{0.0f};
    TroopState _state = TroopState::Idle;
    Vector2 _position{0};
    Vector2 _sidestep{0};
    float _currentHealth = 0;
    float _attackCooldownTimer = 0;
    bool _lastOfItsWave = false;
    bool _isBattleOver = false;
    Ref<ITroop> _targetEnemy;
    std::optional<Vector2> _movementTargetPosition;
    std::optional<std::string> _lastDamageDealer;
};
}
