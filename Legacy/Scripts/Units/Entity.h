#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Legacy
{
class HealthBar;

// Something that can be hurt until it dies.
class Entity : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override { _originalHealth = _health; }
    void OnDisabled() override;

    // `attacker` is null for hits that no unit stands behind, such as a projectile's.
    virtual void TakeDamage(float amount, Node* attacker);
    // Called once, when there is no health left.
    virtual void Die();

    float Health() const { return _health; }
    float OriginalHealth() const { return _originalHealth; }
    HealthBar* GetHealthBar() const { return _healthBar.Get(); }
    bool IsDead() const { return _dead; }

private:
    float _health = 5;
    Ref<HealthBar> _healthBar;

    float _originalHealth = 0;
    bool _dead = false;
};
}
