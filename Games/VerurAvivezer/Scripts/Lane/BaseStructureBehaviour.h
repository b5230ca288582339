#pragma once

#include "Engine/Animation/Animator.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Games/VerurAvivezer/Scripts/Lane/DamageDisplays.h"
#include "Games/VerurAvivezer/Scripts/Lane/ITroop.h"

#include <optional>
#include <string>

namespace Corvalenta::VerurAvivezer
{
class IOnBaseInteractionCallback
{
public:
    virtual ~IOnBaseInteractionCallback() = default;
    virtual void OnDeath(ITroop& base) = 0;
    // `damage` is the damage of the whole hit, even if less health was left.
    virtual void OnDamageDealt(float damage, ITroop& base) = 0;
};

// The castle of a side. While it collapses its state is `MarkedAsDieing`, and hits still count until it is `Dead`.
class BaseStructureBehaviour final : public Component, public ITroop
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnFixedUpdate() override { Stand(); }

    void SetAsBase(Side side, IOnBaseInteractionCallback& callback);
    Node& AvatarSlot() const { return *_avatarSlot; }
    void SetHealth(int health);
    // Must be called when the battle begins. Also lets the guard in front of the base disappear.
    void ShowHealth();

    Side GetSide() const override { return _side; }
    TroopState State() const override { return _state; }
    Vector2 Position() const override { return Vector2(GetNode().LocalPosition()); }
    Vector2 SeenAt() const override { return Vector2(GetNode().Position()); }
    FighterType GetFighterType() const override { return FighterType::Base; }
    int CoinReward() const override { return 100; }
    bool LastOfItsWave() const override { return false; }
    float Health() const override { return _currentHealth; }
    std::string Id() const override;
    const std::optional<std::string>& LastDamageDealerId() const override { return _lastDamageDealer; }
    bool TakeDamage(const Damager& damager, float damage) override;
    void DoDeathCheck() override;
    void StartDieing() override;
    void ForceKillWhenSidesBaseIsDestroyed() override {}
    void Cheer() override;
    void Remove() override { Destroy(GetNode()); }

private:
    void Stand();
    Task<> DieSoon();

    Ref<Node> _visuals;
    Ref<Node> _avatarSlot;
    Ref<Node> _guard; // toys in front of the base before a battle, for decoration only
    Ref<TeamColors> _colors;
    Ref<HealthBar> _healthBar;
    Ref<Animator> _animator;
    Ref<Node> _smoke;
    Ref<Node> _flames;
    float _baseDeathAnimation = 2; // seconds

    Side _side = Side::Nobody;
    TroopState _state = TroopState::Idle;
    float _currentHealth = 0;
    float _maximumHealth = 0;
    Ref<IOnBaseInteractionCallback> _callback;
    std::optional<std::string> _lastDamageDealer;
};
}
